#pragma once

#include "engine/core/Event.h"
#include "engine/core/Vec.h"
#include "engine/reflection/Enum.h"
#include "engine/scene/Component.h"
#include "game/items/Forward.h"
#include "game/items/IItemState.h"

#include <memory>

namespace VidorudIvode {

/// Which ways a carried item may go.
ENGINE_ENUM(AllowedDragDirection, All, Horizontal, Vertical)

/// Moves a carried item after its finger, a little above it, and scrolls the room at its edges.
/// When that begins and ends is the item's to say.
class DragControllerBase : public engine::Component, public IItemState {
public:
    /// The first call counts.
    void Initialize(std::shared_ptr<InputHandler> input, BoundsCollider* bounds);
    virtual void TryToInitialize() {}

    void StartDragging();
    void StopDragging();
    bool IsDragging() const { return isDragging; }
    /// For an item that takes another's place under the finger.
    void PerformInstantPickup();

    /// Where the finger wants the item.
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
    void GlideToFinger();
    void GrowForPickup();
    void CancelTweens();

    bool ignoreOffset = false;
    bool animateScale = true;
    AllowedDragDirection allowedDragDirection = AllowedDragDirection::All;
    float scaleMultiplier = 1;

    bool isDragging = false;
    int pickupTweenId = -1;
    int pickupScaleTweenId = -1;
    engine::Vec2 offset;                        // from the finger to the item, as it was gripped
    std::shared_ptr<InputHandler> inputHandler; // none until it is initialized
    engine::Ref<BoundsCollider> boundsCollider;
};

/// For things to play with.
class DragController final : public DragControllerBase {
public:
    void TryToInitialize() override;

    void Fields(engine::FieldVisitor& f) override;
    void Validate() override;
    void Started() override;

protected:
    void UpdateScrollPos(engine::Vec2 target) override;

private:
    bool IsOverAvatarBar() const;

    engine::Ref<ItemDraggable> itemDraggable;
};

} // namespace VidorudIvode
