#pragma once

#include "engine/core/Event.h"
#include "engine/core/Vec.h"
#include "engine/reflection/Enum.h"
#include "engine/scene/Component.h"
#include "game/items/Forward.h"
#include "game/items/IItemState.h"

#include <memory>
#include <optional>

namespace VidorudIvode {

/// The axes along which an item can be dragged.
ENGINE_ENUM(AllowedDragDirection, All, Horizontal, Vertical)

/// Moves a dragged item toward a point slightly above its finger, and scrolls the room at the view's edges.
/// The item decides when the drag starts and stops.
class DragControllerBase : public engine::Component, public IItemState {
public:
    /// Only the first call has an effect.
    void Initialize(std::shared_ptr<InputHandler> input, BoundsCollider* bounds);
    virtual void TryToInitialize() {}

    void StartDragging();
    void StopDragging();
    bool IsDragging() const { return isDragging; }
    /// For a drag that begins without a move: until the finger moves, the item stays in its place, and the room still.
    void WaitForFinger();
    bool IsWaitingForFinger();
    /// Jumps to the finger without the pickup glide. For an item that replaces another one mid-drag.
    void PerformInstantPickup();
    /// Jumps to the finger, without scrolling the room, and refreshes the item's contacts.
    void CatchUp();

    /// The finger's world position plus the grip offset.
    engine::Vec2 GetInputPos() const;

    engine::Event<> OnDraggingStarted;
    engine::Event<> OnDraggingStopped;

    void Fields(engine::FieldVisitor& f) override;
    void Started() override;
    void Update() override;

protected:
    BoundsCollider* CurrBoundsCollider() const { return boundsCollider.Get(); }
    virtual void UpdatePos(engine::Vec2 target);
    virtual void UpdateScrollPos(engine::Vec2 target);

private:
    engine::Vec2 TargetPos() const; // GetInputPos, raised above the finger
    float HeightOffset() const;
    void MoveTo(engine::Vec2 target);
    void GlideToFinger();
    void GrowForPickup();
    void CancelTweens();
    void CancelPositionTweens();

    bool ignoreOffset = false;
    bool animateScale = true;
    AllowedDragDirection allowedDragDirection = AllowedDragDirection::All;
    float scaleMultiplier = 1;

    bool isDragging = false;
    bool hasFingerMoved = false; // in this drag, also if it has come back since
    int pickupTweenId = -1;
    int slipTweenId = -1;
    int pickupScaleTweenId = -1;
    engine::Vec2 offset;                        // from the finger to the item when the touch began
    engine::Vec2 slip;                          // by which the item still trails after the finger's first move
    std::optional<engine::Vec2> fingerRestsAt;  // in the world; set while waiting for it
    std::shared_ptr<InputHandler> inputHandler; // null until Initialize
    engine::Ref<BoundsCollider> boundsCollider;
};

/// The drag controller of play items (ItemDraggable).
class DragController final : public DragControllerBase {
public:
    /// A tool that works on a surface calls this in every frame in which it does: the room then keeps still.
    void KeepRoomStill() { isToolAtWork = true; }
    void TryToInitialize() override;

    void Fields(engine::FieldVisitor& f) override;
    void Validate() override;
    void Started() override;

protected:
    void UpdateScrollPos(engine::Vec2 target) override;

private:
    bool IsOverAvatarBar() const;
    bool IsAtWork(engine::Vec2 target);

    engine::Ref<ItemDraggable> itemDraggable;
    std::optional<engine::Vec2> workPlace; // the last one, until the finger moves on
    bool isToolAtWork = false;
};

} // namespace VidorudIvode
