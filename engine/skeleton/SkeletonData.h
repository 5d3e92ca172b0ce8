#pragma once

#include "engine/assets/Asset.h"
#include "engine/core/Color.h"
#include "engine/skeleton/Clip.h"
#include "engine/skeleton/Forward.h"
#include "engine/skeleton/Skin.h"

#include <array>
#include <map>
#include <memory>
#include <string>
#include <string_view>
#include <unordered_map>
#include <utility>
#include <vector>

namespace engine {

/// Where a bone stands in its parent, one number for each BoneValue.
using BonePose = std::array<float, kBoneValues>;

struct Bone {
    std::string name;
    int parent; // an earlier bone; -1: none
    BonePose setup;
    bool stretches = false; // its scale moves its children, but does not scale them
};

struct Slot {
    std::string name;
    int bone;
    std::string shows; // the name of its attachment in the setup pose
    Color color;
};

/// All that skeletons of one kind share: content of the kind "skeleton" (SkeletonReader.h shows
/// how it is written).
class SkeletonData final : public Asset {
public:
    const std::vector<Bone>& Bones() const { return bones; }
    const std::vector<Slot>& Slots() const { return slots; } // the rearmost first
    const std::vector<std::shared_ptr<Skin>>& Skins() const { return skins; }
    const std::vector<std::shared_ptr<const Clip>>& Clips() const { return clips; }

    // -1 and none: there is none of that name.
    int FindBone(std::string_view name) const;
    int FindSlot(std::string_view name) const;
    std::shared_ptr<Skin> FindSkin(std::string_view name) const;
    std::shared_ptr<const Clip> FindClip(std::string_view name) const;

    /// Its name must be new.
    void AddSkin(std::shared_ptr<Skin> skin);

    /// How many seconds it takes from one clip into the other, for all skeletons of this kind.
    float Mix(std::string_view from, std::string_view to) const;
    void SetMix(std::string_view from, std::string_view to, float seconds);

private:
    friend class SkeletonReader;

    std::vector<Bone> bones;
    std::vector<Slot> slots;
    std::vector<std::shared_ptr<Skin>> skins;
    std::unordered_map<std::string_view, size_t> skinsByName; // people have one for each catalogue item
    std::vector<std::shared_ptr<const Clip>> clips;
    std::map<std::pair<std::string, std::string>, float> mixes;
    float usualMix = 0.2f;
};

} // namespace engine
