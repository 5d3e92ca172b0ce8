#pragma once

#include "engine/core/Color.h"
#include "engine/time/Curve.h"

#include <cstdint>
#include <memory>
#include <string>
#include <vector>

namespace engine {

/// The bone property that a curve animates.
enum class BoneValue : uint8_t { X, Y, Rotation, ScaleX, ScaleY };
inline constexpr int kBoneValues = 5;

template <class T>
struct ClipKey {
    float time;
    T value;
};

/// A skeleton animation. Bone curves are relative to the setup pose: position and rotation are added, scale is
/// multiplied. Properties without keys are left unchanged.
struct Clip {
    struct BoneCurve {
        int bone;
        BoneValue value;
        Curve curve;
    };
    struct PictureKeys { // attachment names; an empty name hides the slot
        int slot;
        std::vector<ClipKey<std::string>> keys;
    };
    struct ColorKeys {
        int slot;
        std::vector<ClipKey<Color>> keys;
    };
    using Event = ClipKey<std::string>;

    std::string name;
    float seconds = 0;
    std::vector<BoneCurve> bones;
    std::vector<PictureKeys> pictures;
    std::vector<ColorKeys> colors;
    std::vector<Event> events; // sorted by time

    /// The empty clip. A track fades out by mixing to it.
    static const std::shared_ptr<const Clip>& Empty();
};

} // namespace engine
