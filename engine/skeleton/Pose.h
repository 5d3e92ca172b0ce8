#pragma once

#include "engine/skeleton/Affine2.h"
#include "engine/skeleton/SkeletonData.h"

#include <memory>
#include <vector>

namespace engine {

/// What a slot shows.
struct SlotPose {
    std::shared_ptr<Attachment> attachment;
    Color color;
    bool operator==(const SlotPose&) const = default;
};

/// Where one skeleton's bones stand and what its slots show, put together anew for each picture:
/// from the setup pose, track by track, then from the parents to the children.
class Pose {
public:
    void Begin(const SkeletonData& data, const std::vector<SlotPose>& slotsAtRest);

    /// Clips that follow share a track: they blend with each other over what the tracks below left.
    void BeginTrack();
    /// Moves what the clip has keys for, by `weight`, from where it stood when the track began.
    void Add(const Clip& clip, float time, float weight, const Skin* skin);

    void PlaceBones();
    int Parent(int bone) const { return (*bones)[static_cast<size_t>(bone)].parent; }
    bool Stretches(int bone) const { return (*bones)[static_cast<size_t>(bone)].stretches; }

    // Relative to the parent, and in the skeleton.
    const BonePose& Local(int bone) const { return local[static_cast<size_t>(bone)]; }
    BonePose& Local(int bone) { return local[static_cast<size_t>(bone)]; }
    const Affine2& Place(int bone) const { return places[static_cast<size_t>(bone)]; }
    const std::vector<SlotPose>& Slots() const { return slots; }

private:
    void AddBones(const Clip& clip, float time, float weight);
    void AddSlots(const Clip& clip, float time, float weight, const Skin* skin);

    const std::vector<Bone>* bones = nullptr;
    std::vector<BonePose> local;
    std::vector<BonePose> below; // as the tracks below left them
    std::vector<Affine2> places;
    std::vector<SlotPose> slots;
    std::vector<Color> colorsBelow;
};

} // namespace engine
