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

/// A bone's transform relative to its parent, indexed by BoneValue.
using BonePose = std::array<float, kBoneValues>;

struct Bone {
    std::string name;
    int parent; // index of an earlier bone; -1 for a root
    BonePose setup;
    bool stretches = false; // its scale moves its children, but does not scale them
};

struct Slot {
    std::string name;
    int bone;
    std::string shows; // attachment name in the setup pose
    Color color;
    int cutBy = -1; // the slot whose attachment has the outline that this one is drawn within; -1: whole
};

/// Shared skeleton definition: the asset kind "skeleton".
/// See SkeletonReader.h for the content format.
class SkeletonData final : public Asset {
public:
    const std::vector<Bone>& Bones() const { return bones; }
    const std::vector<Slot>& Slots() const { return slots; } // back to front
    const std::vector<std::shared_ptr<Skin>>& Skins() const { return skins; }
    const std::vector<std::shared_ptr<const Clip>>& Clips() const { return clips; }

    // These return -1 or null for an unknown name.
    int FindBone(std::string_view name) const;
    int FindSlot(std::string_view name) const;
    std::shared_ptr<Skin> FindSkin(std::string_view name) const;
    std::shared_ptr<const Clip> FindClip(std::string_view name) const;

    /// The skin's name must be unique.
    void AddSkin(std::shared_ptr<Skin> skin);

    /// Crossfade time between two clips, in seconds. Shared by all skeletons that use this data.
    float Mix(std::string_view from, std::string_view to) const;
    void SetMix(std::string_view from, std::string_view to, float seconds);

private:
    friend class SkeletonReader;

    std::vector<Bone> bones;
    std::vector<Slot> slots;
    std::vector<std::shared_ptr<Skin>> skins;
    std::unordered_map<std::string_view, size_t> skinsByName; // avatars have one per catalogue item
    std::vector<std::shared_ptr<const Clip>> clips;
    std::map<std::pair<std::string, std::string>, float> mixes;
    float usualMix = 0.2f;
};

} // namespace engine
