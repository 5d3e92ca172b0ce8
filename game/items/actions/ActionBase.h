#pragma once

#include "engine/reflection/Enum.h"
#include "engine/scene/Component.h"
#include "game/items/Forward.h"

#include <string>

namespace VidorudIvode {

/// When an action is tried: when the dragged item is released over the receiver, or while it overlaps it.
ENGINE_ENUM(ActivateTime, OnDragFinish = 0, WhileDragging = 1)

/// How much of the dragged item must overlap the receiver's box: its ground collider, half of its bounds, or any part.
ENGINE_ENUM(InteractionOverlapBounds, Ground = 0, FullBounds = 1, AnyTouch = 2)

/// An interaction between two items. An action belongs to the nearest item above it, one action to an
/// object, and actions are tried in tree order.
///
/// In a provider and receiver pair (a card and its reader), one side finds the other with GetActionOfType
/// and calls it. Flag actions never start: their presence is the information.
class ActionBase : public engine::Component {
public:
    ItemBase* SelfItem() const { return selfItem.Get(); }
    virtual ActivateTime GetActivateTime() const { return activateTime; }
    InteractionOverlapBounds OverlapBounds() const { return overlapBounds; }
    void OverrideInteractionBounds(InteractionOverlapBounds bounds) { overlapBounds = bounds; }

    // `other` is the item that this action's item interacts with.

    /// Called before every start and repeatedly while the action runs. Must have no side effects.
    virtual bool CanInteractWith(ItemBase& other) const = 0;
    virtual void StartAction(ItemBase& other) = 0;
    /// May be called without a preceding StartAction.
    virtual void StopAction(ItemBase& other) = 0;

    virtual std::string ToString() const;

    void Fields(engine::FieldVisitor& f) override;
    void Validate() override;
    void Created() override;

protected:
    engine::Ref<ItemBase> selfItem;

private:
    ActivateTime activateTime = ActivateTime::OnDragFinish;
    InteractionOverlapBounds overlapBounds = InteractionOverlapBounds::Ground;
};

/// Marks an action that only its owner starts; contacts between items never do.
class ISelfInvokeAction {
protected:
    virtual ~ISelfInvokeAction() = default;
};

/// Marks a placement whose distance is measured from the other item's hook point.
class IHookPosHandler {
protected:
    virtual ~IHookPosHandler() = default;
};

} // namespace VidorudIvode
