/*
 * Gives event actions short access to the avatar, its hands and its track entries, all through the
 * controller that owns them. Nothing is cached here, so each call sees the current state.
 */
#include "game/people/animation/events/EventActionBase.h"

#include "game/items/ItemDraggable.h"
#include "game/people/SavableAvatar.h"
#include "game/people/animation/AnimationController.h"
#include "game/people/animation/events/AnimationEventsController.h"
#include "game/people/hands/AvatarItemsController.h"

namespace VidorudIvode {

SavableAvatar& EventActionBase::Avatar() const { return animationEventsController.Avatar(); }
AvatarItemsController& EventActionBase::Hands() const { return animationEventsController.Hands(); }
ItemDraggable* EventActionBase::SelectedItemBase() const { return Hands().SelectedItemDraggable(); }
ItemDraggable* EventActionBase::GetHeldItem(const AnimationData& data) const { return Hands().GetItemFromHand(data); }

ItemBase* EventActionBase::GetItemBase(const AnimationData& data) const
{
    ItemBase* recorded = data.GetItemBase(Avatar());
    // Falls back straight to the hand that the animation uses; the controller's lookup of the same
    // name tries the selected item before the active one.
    return recorded ? recorded : GetHeldItem(data);
}

ItemBase* EventActionBase::GetItemBaseFromOtherHand(const ItemBase* current) const
{
    // The first held item that differs wins. Null as current excludes none, so the first in the
    // list is returned.
    for (ItemBase* item : Hands().GetHeldItems())
        if (item != current)
            return item;
    return nullptr;
}

engine::Tracks::Entry EventActionBase::GetTrackEntry(const AnimationData& data) const
{
    return animationEventsController.Controller().GetTrackEntry(data.Track());
}

bool EventActionBase::AtInterruptOrFinish(TrackName track, const engine::Delegate<AnimationData&>& listener) const
{
    return animationEventsController.TryAddAnimationInterruptOrFinishOneTimeListener(listener, track);
}

} // namespace VidorudIvode
