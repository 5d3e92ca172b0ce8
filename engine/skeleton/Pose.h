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

/// Bone transforms and slot contents of one skeleton. Rebuilt on each update: start from the setup pose, apply the
/// tracks in order, then compute transforms from parents to children.
class Pose {
public:
    void Begin(const SkeletonData& data, const std::vector<SlotPose>& slotsAtRest);

    /// Starts a track: the clips added next blend with each other, on top of the lower tracks.
    void BeginTrack();
    /// Blends the clip's keyed properties in by `weight`, relative to the pose at BeginTrack.
    void Add(const Clip& clip, float time, float weight, const Skin* skin);

    void PlaceBones();
    int Parent(int bone) const { return (*bones)[static_cast<size_t>(bone)].parent; }
    bool Stretches(int bone) const { return (*bones)[static_cast<size_t>(bone)].stretches; }

    // Local is relative to the parent bone; Place is in skeleton space.
    const BonePose& Local(int bone) const { return local[static_cast<size_t>(bone)]; }
    BonePose& Local(int bone) { return local[static_cast<size_t>(bone)]; }
    const Affine2& Place(int bone) const { return places[static_cast<size_t>(bone)]; }
    const std::vector<SlotPose>& Slots() const { return slots; }

private:
    void AddBones(const Clip& clip, float time, float weight);
    void AddSlots(const Clip& clip, float time, float weight, const Skin* skin);

    const std::vector<Bone>* bones = nullptr;
    std::vector<BonePose> local;
    std::vector<BonePose> below; // the result of the lower tracks
    std::vector<Affine2> places;
    std::vector<SlotPose> slots;
    std::vector<Color> colorsBelow;
};

} // namespace engine
