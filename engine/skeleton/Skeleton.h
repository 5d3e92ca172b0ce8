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

/// A clip that the skeleton plays from the start.
struct StartClip {
    std::string clip;
    int track = 0;
    bool loop = true;
    float time = 0; // start offset, so that avatars do not breathe in sync

    void Fields(FieldVisitor& f);
};

/// A 2D skeletal animation renderer. The pose is computed once per frame,
/// after tweens and routines: setup pose first, then the tracks, then the
/// bone handles. All methods also work before the component is switched on.
class Skeleton final : public Renderer {
public:
    void Fields(FieldVisitor& f) override;

    SkeletonData* Data() const { return data.Get(); }
    void SetData(SkeletonData* newData); // stops all clips and selects the first skin

    Tracks& GetTracks();
    /// The clip on each track.
    Dictionary<int, std::string> Playing() const;
    /// Advances only this skeleton. Advance(0) applies pending changes immediately.
    void Advance(float seconds);
    float speed = 1;
    /// Whether the start clips loop when they next begin. Clips that are playing are not changed.
    void SetStartClipsLoop(bool loop);

    const Skin* GetSkin();
    /// Also resets all slots to their setup pose.
    void SetSkin(std::shared_ptr<const Skin> newSkin);
    /// Logs an error, keeps the current skin and returns false if the name is unknown.
    bool SetSkin(std::string_view name);

    // Slots and bones are addressed by their index in Data().

    /// Sets what the slot shows unless a clip overrides it. Lasts until ResetSlots or SetSkin.
    void SetAttachment(int slot, std::shared_ptr<Attachment> attachment);
    void ResetSlots();
    /// The slot's attachment and colour in the current pose.
    const SlotPose& ShownBy(int slot);
    /// Added to the skeleton's own light factor, for lamps and screens that glow by themselves.
    void SetSlotLight(int slot, float added);

    /// The bone's transform in skeleton space.
    const Affine2& BonePlace(int bone);
    Vec3 BonePosition(int bone); // in world space
    /// In skeleton space, as if only the beginning of that clip played.
    Affine2 BonePlaceIn(const Clip& clip, int bone);

    /// Raised after a new pose was computed.
    Event<> OnUpdated;
    /// Raised when the skeleton data or the skin is replaced.
    Event<> OnRebuilt;

    Rect LocalBounds() const override;
    void Draw(Painter& painter) const override;
    void Redraw() override;

    // For SkeletonParts and BoneHandle.
    void SetParts(std::vector<Ref<SkeletonPart>> newParts); // if not empty, the parts do the drawing
    bool IsInParts() const { return !parts.empty(); }
    Rect BoundsOf(int fromSlot, int toSlot) const;
    void DrawSlots(Painter& painter, int from, int to) const;
    void AddHandle(BoneHandle& handle);
    void RemoveHandle(BoneHandle& handle);

    void Created() override;
    void SwitchedOn() override;
    void SwitchedOff() override;

    /// Advances all active skeletons by one frame.
    static void Step();

private:
    void Prepare();
    void Show();
    const std::vector<Vec2>* OutlineOf(size_t slot) const;
    bool IsHeld() const;

    Ref<SkeletonData> data;
    std::string skinName;
    std::vector<StartClip> clips;

    bool prepared = false;
    bool slotsChanged = true;
    bool wasHeld = false; // IsHeld() at the last pose
    std::shared_ptr<const Skin> skin;
    std::vector<SlotPose> slotsAtRest;
    std::vector<float> slotLights; // empty if no slot has added light
    Tracks tracks;
    Pose pose;
    std::vector<std::array<Vec2, 4>> corners; // per slot, in skeleton space
    std::vector<Ref<SkeletonPart>> parts;
    std::vector<Ref<BoneHandle>> handles;
};

} // namespace engine
