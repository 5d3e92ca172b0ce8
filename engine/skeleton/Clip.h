#pragma once

#include "engine/core/Color.h"
#include "engine/time/Curve.h"

#include <cstdint>
#include <memory>
#include <string>
#include <vector>

namespace engine {

/// What a curve moves of a bone.
enum class BoneValue : uint8_t { X, Y, Rotation, ScaleX, ScaleY };
inline constexpr int kBoneValues = 5;

template <class T>
struct ClipKey {
    float time;
    T value;
};

/// One movement of a skeleton. Curves of bones say how far from the setup pose: added to place and
/// rotation, multiplied with the scale. What a clip has no keys for it leaves as it is.
struct Clip {
    struct BoneCurve {
        int bone;
        BoneValue value;
        Curve curve;
    };
    struct PictureKeys { // by the name of an attachment; an empty one shows nothing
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
    std::vector<Event> events; // by time

    /// The clip that moves nothing: a track fades out by mixing to it.
    static const std::shared_ptr<const Clip>& Empty();
};

} // namespace engine
