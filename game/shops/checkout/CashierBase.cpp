/*
 * Runs the work of whoever stands behind a counter: it takes up an arriving avatar as cashier,
 * listens to both hands, and plays one clip for each queued item. StartClip selects the item and
 * locks its clicks, the step methods move it from hand to hand, and either ReleaseSelectedItem or
 * AbandonSelectedItem ends the selection and lifts the lock. A selection exists only while there
 * is a cashier. Clip events count only if they come from the entry held in clip, so clearing that
 * field detaches a running clip.
 */
#include "game/shops/checkout/CashierBase.h"

#include "engine/render/SortingGroup.h"
#include "engine/scene/Object.h"
#include "engine/skeleton/Skeleton.h"
#include "engine/skeleton/TrackEntry.h"
#include "engine/time/Ease.h"
#include "engine/time/Tween.h"
#include "game/core/TransformExtensions.h"
#include "game/core/names/AvatarEnums.h"
#include "game/core/names/TrackName.h"
#include "game/items/ItemDraggable.h"
#include "game/items/looks/OrderController.h"
#include "game/people/SavableAvatar.h"
#include "game/people/animation/AnimationController.h"
#include "game/people/animation/data/AnimationData.h"
#include "game/people/hands/AvatarItemsController.h"
#include "game/people/hands/HandPlacementSortingOrderController.h"
#include "game/placement/containers/Contents.h"
#include "game/placement/containers/ItemsContainer.h"
#include "game/saving/SavableItemsManager.h"

#include <algorithm>
#include <utility>

using engine::Ref;

namespace VidorudIvode {

void CashierBase::WatchBehindCounter()
{
    // The handlers are added only after loading, so they miss a cashier who was restored before.
    // That one is handed over directly.
    SavableItemsManager::OnItemsLoaded().Subscribe(&station, [this] {
        behindCounterPlacement->OnItemPlaced.Add(this, &CashierBase::OnPlacedBehindCounter);
        behindCounterPlacement->OnItemRemoved.Add(this, &CashierBase::OnRemovedFromBehindCounter);
        if (ItemBase* restored = FirstItemIn(*behindCounterPlacement))
            OnPlacedBehindCounter(*restored);
    });
}

/// Items that the cashier already holds come first, starting with the right hand's last one.
void CashierBase::OnPlacedBehindCounter(ItemBase& item)
{
    const auto* avatar = item.Get<SavableAvatar>();
    // A second avatar behind the counter is ignored while there is a cashier.
    if (!avatar || cashier)
        return;
    cashier = avatar->GetAnimationController();
    // Left before right, each pushed to the front: with A, B in the left hand and C, D in the
    // right, the queue starts D, C, B, A.
    for (ItemsContainer* hand : {&cashier->Hands().LeftHandContainer(), &cashier->Hands().RightHandContainer()}) {
        for (const Ref<ItemBase>& held : hand->GetItems())
            queue.push_front(held);
        hand->OnItemPlaced.Add(this, &CashierBase::OnItemPlacedInHand);
        hand->OnItemRemoved.Add(this, &CashierBase::OnItemRemovedFromHand);
    }
    OnCashierArrived();
    TakeNextItem();
}

void CashierBase::OnRemovedFromBehindCounter(ItemBase& item)
{
    if (!cashier || &cashier->Avatar() != item.Get<SavableAvatar>())
        return;
    for (ItemsContainer* hand : {&cashier->Hands().LeftHandContainer(), &cashier->Hands().RightHandContainer()}) {
        hand->OnItemPlaced.RemoveAll(&station);
        hand->OnItemRemoved.RemoveAll(&station);
    }
    // The cashier is cleared last, because OnCashierLeaving may still use the hands and the
    // selection, and ResetHandSorting uses the cashier without a check.
    OnCashierLeaving();
    ResetHandSorting();
    AbandonSelectedItem();
    cashier = nullptr;
}

bool CashierBase::IsInLeftHand(const ItemBase& item) const
{
    return cashier && cashier->Hands().LeftHandContainer().ContainsItem(item);
}

bool CashierBase::IsInHand(const ItemBase& item) const
{
    return IsInLeftHand(item) || (cashier && cashier->Hands().RightHandContainer().ContainsItem(item));
}

/// A child on the cashier's arm is not for sale.
bool CashierBase::IsWaiting(const ItemBase& item) const
{
    return !item.IsAvatar() && (Counter().ContainsItem(item) || IsInHand(item));
}

void CashierBase::SortHandsAbove(const engine::SortingGroup& group) const
{
    if (!cashier)
        return;
    cashier->Hands().LeftHandSortingGroup()->SetSortAtRoot(group.Order() + 1);
    cashier->Hands().RightHandSortingGroup()->SetSortAtRoot(group.Order() + 1);
}

// Needs a cashier, unlike SortHandsAbove, which does nothing without one.
void CashierBase::ResetHandSorting() const
{
    cashier->Hands().LeftHandSortingGroup()->ResetValues();
    cashier->Hands().RightHandSortingGroup()->ResetValues();
}

ItemBase* CashierBase::PopWaitingItem()
{
    while (!queue.empty()) {
        // A copy, since pop_front destroys the element that front refers to.
        const Ref<ItemBase> item = queue.front();
        queue.pop_front();
        if (item && IsWaiting(*item))
            return item.Get();
    }
    return nullptr;
}

// The clip

void CashierBase::StartClip(ItemBase& item, AnimationData& animation, float pace)
{
    // Stopping the old animation below can interrupt its entry. With clip cleared first, the
    // handler no longer recognises that entry and does not abandon the item selected here.
    clip = nullptr; // the last one may be interrupted now
    selectedItem = item;
    item.As<ItemDraggable>()->ResetPointerDownParams();
    item.AddDisableState(ItemDisableType::DisableClicks, station);
    cashier->StopAnimation(TrackName::PoseUpper, false);
    cashier->StopAnimation(TrackName::PoseBody, false);
    clip = cashier->ForcePlayAnimation(animation, false, true);
    // Without a clip no step would ever move the item, so the selection and the click lock are
    // undone.
    if (!clip)
        return AbandonSelectedItem();

    // The first item of a run fixes the scale: a pace of 0.5 gives 1, 1.5 stays 1.5, and 2.5 gives
    // 1.9. Later items keep it, whatever their pace.
    if (!currentAnimationTimescale)
        currentAnimationTimescale = std::clamp(pace, 1.0f, MAX_ANIMATION_TIMESCALE);
    clip->timeScale = *currentAnimationTimescale;
    clip->mixSeconds = 0;
    clip->OnCompleted.Add(this, &CashierBase::OnClipCompleted);
    clip->OnInterrupted.Add(&station, [this](engine::TrackEntry& entry) {
        if (&entry == clip.get())
            AbandonSelectedItem();
    });
}

void CashierBase::OnClipCompleted(engine::TrackEntry& entry)
{
    if (&entry != clip.get())
        return;
    // Cleared before the next item is taken, since a TakeNextItem may refuse to start while a clip
    // is set.
    clip = nullptr;
    TakeNextItem();
}

// An item on the counter goes to the right hand. One that is held already stays where it is,
// except that a pet in the left hand is lifted.
void CashierBase::TakeItemRight()
{
    if (!selectedItem)
        return;
    if (!IsWaiting(*selectedItem))
        AbandonSelectedItem(); // something else has taken it away
    else if (!IsInHand(*selectedItem))
        PassToHand(AnimatedBodyPart::RightArm);
    else if (IsInLeftHand(*selectedItem) && selectedItem->GetItemType() == ItemType::Pet)
        LiftPet();
}

void CashierBase::TakeItemLeft()
{
    if (selectedItem && !IsInLeftHand(*selectedItem))
        PassToHand(AnimatedBodyPart::LeftArm);
}

void CashierBase::PassToHand(AnimatedBodyPart hand)
{
    ItemBase& item = *selectedItem;
    // Applies only to a move from one hand to the other, and has to precede it. An item from the
    // counter leaves no hand.
    if (IsInHand(item))
        cashier->Hands().IgnoreRemovalOf(item);
    item.GetOrderController()->ResetOrder(item);
    cashier->Hands().AddItemToHand(item, hand);
}

void CashierBase::LiftPet()
{
    constexpr float kHeight = 0.5f, kSeconds = 0.3f;
    // The target is fixed once, while each step blends from the current height. From y = 1 the
    // target is 1.5: a step at way 0.5 gives 1.25, and the one at way 1 ends exactly on 1.5.
    const float target = selectedItem->GetTransform().LocalPosition().y + kHeight;
    engine::Tween::Value(station, 0.0f, 1.0f, kSeconds, [this, pet = selectedItem, target](float way) {
        // The tween may outlast the selection. It stops having an effect once the pet is gone, no
        // longer selected or out of the left hand.
        if (pet && pet == selectedItem && IsInLeftHand(*pet))
            TransformExtensions::SetLocalPositionY(pet->GetTransform(),
                                                   engine::Lerp(pet->GetTransform().LocalPosition().y, target, way));
    }).Ease(engine::Ease::OutSine);
}

// Needs a selected item. No container is changed here, so the caller has to move the returned item
// on.
ItemBase& CashierBase::ReleaseSelectedItem()
{
    ItemBase& item = *std::exchange(selectedItem, nullptr);
    if (IsInHand(item))
        cashier->Hands().IgnoreRemovalOf(item);
    item.GetOrderController()->ResetOrder(item);
    item.ResetScale();
    item.RemoveDisableState(ItemDisableType::DisableClicks, station);
    return item;
}

void CashierBase::AbandonSelectedItem()
{
    const Ref<ItemBase> item = std::exchange(selectedItem, nullptr);
    // This does not stop the animation. Its remaining steps find no selected item and do nothing.
    clip = nullptr;
    if (!item)
        return;
    item->RemoveDisableState(ItemDisableType::DisableClicks, station);
    // An item in a hand is not queued again here.
    if (Counter().ContainsItem(*item))
        queue.push_front(item);
}

} // namespace VidorudIvode
