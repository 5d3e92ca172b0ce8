#pragma once

#include "engine/reflection/Dictionary.h"
#include "engine/render/Renderer.h"
#include "engine/skeleton/Pose.h"
#include "engine/skeleton/Tracks.h"

#include <array>
#include <memory>
#include <string>
#include <string_view>
#include <vector>

namespace engine {

/// What a skeleton plays from the beginning.
struct StartClip {
    std::string clip;
    int track = 0;
    bool loop = true;
    float time = 0; // so that not all people breathe alike

    void Fields(FieldVisitor& f);
};

/// A figure of many pictures on bones, moved by clips. What it shows is worked out once a frame,
/// after tweens and routines: every pose starts from the setup pose, then come the tracks, then
/// whoever holds a bone. All calls also work before it was switched on.
class Skeleton final : public Renderer {
public:
    void Fields(FieldVisitor& f) override;

    SkeletonData* Data() const { return data.Get(); }
    void SetData(SkeletonData* newData); // stops all clips and puts on the first skin

    Tracks& GetTracks();
    /// The clip on each track.
    Dictionary<int, std::string> Playing() const;
    /// Lets time pass for this skeleton alone; 0 seconds show at once what has changed.
    void Advance(float seconds);
    float speed = 1;

    const Skin* GetSkin();
    /// All slots return to their setup pose in it.
    void SetSkin(std::shared_ptr<const Skin> newSkin);
    /// False, with an error in the log and the skin as it was, when there is none of that name.
    bool SetSkin(std::string_view name);

    // Slots and bones go by their index in Data().

    /// What the slot shows when no clip has a say: until ResetSlots, or another skin.
    void SetAttachment(int slot, std::shared_ptr<Attachment> attachment);
    void SetSlotColor(int slot, Color slotColor);
    void ResetSlots();
    /// What it shows now.
    const SlotPose& ShownBy(int slot);
    /// Added to the skeleton's own light factor, for lamps and screens that glow by themselves.
    void SetSlotLight(int slot, float added);

    /// The bone in the skeleton's space.
    const Affine2& BonePlace(int bone);
    const BonePose& BoneLocal(int bone); // in its parent
    Vec3 BonePosition(int bone);         // in the world

    /// There is a new pose.
    Event<> OnUpdated;
    /// There are other bones, slots or pictures than before.
    Event<> OnRebuilt;

    Rect LocalBounds() const override;
    void Draw(Painter& painter) const override;
    void Redraw() override;

    // For its parts and handles.
    void SetParts(std::vector<Ref<SkeletonPart>> newParts); // which draw it from now on, if there are any
    bool IsInParts() const { return !parts.empty(); }
    Rect BoundsOf(int fromSlot, int toSlot) const;
    void DrawSlots(Painter& painter, int from, int to) const;
    void AddHandle(BoneHandle& handle);
    void RemoveHandle(BoneHandle& handle);

    void Created() override;
    void SwitchedOn() override;
    void SwitchedOff() override;

    /// One frame of all skeletons.
    static void Step();

private:
    void Prepare();
    void Show();
    bool IsHeld() const;

    Ref<SkeletonData> data;
    std::string skinName;
    std::vector<StartClip> clips;

    bool prepared = false;
    bool slotsChanged = true;
    bool wasHeld = false; // at the last pose
    std::shared_ptr<const Skin> skin;
    std::vector<SlotPose> slotsAtRest;
    std::vector<float> slotLights; // empty: none has its own
    Tracks tracks;
    Pose pose;
    std::vector<std::array<Vec2, 4>> corners; // of each slot's picture, in the skeleton
    std::vector<Ref<SkeletonPart>> parts;
    std::vector<Ref<BoneHandle>> handles;
};

} // namespace engine
