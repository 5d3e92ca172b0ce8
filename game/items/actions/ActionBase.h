#pragma once

#include "engine/reflection/Enum.h"
#include "engine/scene/Component.h"
#include "game/items/Forward.h"

#include <string>

namespace VidorudIvode {

/// When an action is tried: as the carried item is let go over the other one, or all the while it is there.
ENGINE_ENUM(ActivateTime, OnDragFinish = 0, WhileDragging = 1)

/// How much of the carried item must lie over the other's receiving box: its feet, half of it, or any bit.
ENGINE_ENUM(InteractionOverlapBounds, Ground = 0, FullBounds = 1, AnyTouch = 2)

/// What an item does to others that it meets, or lets them do to it. Actions belong to the nearest
/// item above them, one to an object; the first in the tree is asked first.
///
/// Two that belong together, a card and its reader, find each other through ItemBase's look-ups:
/// one of them decides and calls the other. Some actions never start: that an item has one says it all.
class ActionBase : public engine::Component {
public:
    ItemBase* SelfItem() const { return selfItem.Get(); }
    virtual ActivateTime GetActivateTime() const { return activateTime; }
    InteractionOverlapBounds OverlapBounds() const { return overlapBounds; }
    void OverrideInteractionBounds(InteractionOverlapBounds bounds) { overlapBounds = bounds; }

    // `other` is the item that this one's meets.

    /// Asked before every start, and again and again while it goes on: changes nothing.
    virtual bool CanInteractWith(ItemBase& other) const = 0;
    virtual void StartAction(ItemBase& other) = 0;
    /// May come without a start.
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

/// Marks an action that is never tried when items meet, since its owner starts it.
class ISelfInvokeAction {
protected:
    virtual ~ISelfInvokeAction() = default;
};

/// Marks an action whose place is where a hook holds the other item.
class IHookPosHandler {
protected:
    virtual ~IHookPosHandler() = default;
};

} // namespace VidorudIvode
