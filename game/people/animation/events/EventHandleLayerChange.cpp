/*
 * Turns an animation's list of parts into draw orders for the avatar's body and held items, and
 * lowers a held ball for a dunk. Apply walks the list, GetSortingOrder computes an order from each
 * entry, and SetSortingOrder writes it to a hand's group or a skeleton group. While the avatar has
 * a parent item and an entry sorts at the root, a routine applies the same list again when the
 * parent's order changes. EventDunk works on its own: it saves the ball's order and puts it back
 * later.
 */
#include "game/people/animation/events/EventHandleLayerChange.h"

#include "engine/render/SortingGroup.h"
#include "game/items/looks/OrderController.h"
#include "game/people/SavableAvatar.h"
#include "game/people/animation/events/AnimationEventsController.h"
#include "game/people/body/SkeletonLayerMapper.h"
#include "game/people/hands/AvatarItemsController.h"
#include "game/people/hands/HandPlacementSortingOrderController.h"
#include "game/placement/containers/ItemsContainer.h"

#include <algorithm>

namespace VidorudIvode {

namespace {

constexpr int LAYER_STEP = AnimationEventsController::LAYER_STEP;
// Tells Apply to leave the part's present order alone.
constexpr int kNoChange = -1;
// Also the mark by which RestoreOrder recognises that the order has not been changed since the
// dunk.
constexpr int kDunkOrder = -1;

int PartCount(AnimationEventsController& controller)
{
    return static_cast<int>(controller.SkeletonPartsSortingGroups().size());
}

/// Null for a part of the body.
HandPlacementSortingOrderController* ItemGroup(const AvatarItemsController& hands, SkeletonPartName part)
{
    switch (part) {
    case SkeletonPartName::ItemLeft:
        return hands.LeftHandSortingGroup();
    case SkeletonPartName::ItemRight:
        return hands.RightHandSortingGroup();
    case SkeletonPartName::ItemBoth:
        return hands.BothHandSortingGroup();
    case SkeletonPartName::ItemHeadPlacement:
        return hands.HeadPlacementSortingOrderController();
    default:
        return nullptr;
    }
}

} // namespace

// Lies above each part that has its reset order: with 10 parts the highest of those is 9 *
// LAYER_STEP, and this gives 10 * LAYER_STEP + 1.
int EventHandleLayerChange::GetFrontLayerOrder(AnimationEventsController& controller)
{
    return PartCount(controller) * LAYER_STEP + 1;
}

void EventHandleLayerChange::HandleLayerChangeEvent(AnimationData& data, size_t listIndex)
{
    // An index without a list changes nothing, and a routine already following the parent keeps
    // running.
    if (listIndex >= data.SkeletonPartOrderData().size())
        return;
    const SkeletonPartDataList& list = data.SkeletonPartOrderData()[listIndex];
    Apply(data, list);
    StopFollowingParent(); // an earlier list would bring its layers back
    // Only entries sorted at the root add the parent's order, so other lists need no routine.
    if (ParentItem() && std::ranges::any_of(list, &SkeletonPartData::SortAtRoot))
        followRoutine = animationEventsController.StartRoutine(FollowParentOrder(data, listIndex));
}

void EventHandleLayerChange::Apply(const AnimationData& data, const SkeletonPartDataList& list) const
{
    int position = 0;
    // The position advances for each entry, even one that yields kNoChange. Among entries with the
    // same moving action, later ones therefore draw above earlier ones.
    for (const SkeletonPartData& entry : list)
        if (const int order = GetSortingOrder(data, entry, position++); order != kNoChange)
            SetSortingOrder(data, entry, order);
}

// With 10 parts and position 2, BringToFront gives 10 * LAYER_STEP + 2, SendToBack gives 2 - 10 *
// LAYER_STEP and SetCurrentIndex gives 2. Reset leaves the switch and takes its order from the
// part's name or index below.
int EventHandleLayerChange::GetSortingOrder(const AnimationData& data, const SkeletonPartData& entry,
                                            int position) const
{
    const int count = PartCount(animationEventsController);
    const int front = count * LAYER_STEP + position;
    switch (entry.Action) {
    case SkeletonPartAction::BringToFront:
        return front;
    case SkeletonPartAction::SendToBack:
        return position - count * LAYER_STEP;
    case SkeletonPartAction::SetCurrentIndex:
        return position;
    case SkeletonPartAction::Reset:
        break;
    }
    // At position 0 this is one below the lowest order that BringToFront can give.
    if (entry.PartName == SkeletonPartName::ItemHeadPlacement)
        return front - 1;
    if (entry.PartName == SkeletonPartName::ItemRight)
        return AnimationEventsController::RIGHT_HAND_LAYER;
    // Index 3 gives 3 * LAYER_STEP, which leaves room between neighbouring parts. The index comes
    // from the animation data, so it is checked against the number of groups this avatar has.
    if (const int index = data.GetSkeletonPartIndex(entry.PartName); index >= 0 && index < count)
        return index * LAYER_STEP;
    // A left-hand item without a usable index still goes to the front; other such parts stay as
    // they are.
    return entry.PartName == SkeletonPartName::ItemLeft ? front : kNoChange;
}

void EventHandleLayerChange::SetSortingOrder(const AnimationData& data, const SkeletonPartData& entry, int order) const
{
    // The parent's order is added only if the parent is not itself in a container. An order of 12
    // on a parent at 300 becomes 312.
    const bool atRoot = entry.SortAtRoot && !IsParentContained();
    if (atRoot)
        order += ParentOrder();
    if (auto* items = ItemGroup(Hands(), entry.PartName))
        return items->SetSortingOrder(order, atRoot);

    // The avatar's own mapper is asked first. The animation's index is the fallback when there is
    // no mapper or it answers -1.
    const SkeletonLayerMapper* mapper = animationEventsController.GetSkeletonLayerMapper();
    int index = mapper ? mapper->GetSkeletonPartIndex(entry.PartName) : -1;
    if (index == -1)
        index = data.GetSkeletonPartIndex(entry.PartName);
    if (index < 0 || index >= PartCount(animationEventsController))
        return;
    engine::SortingGroup& group = *animationEventsController.SkeletonPartsSortingGroups()[static_cast<size_t>(index)];
    group.SetOrder(order);
    group.SetSortAtRoot(atRoot && entry.Action != SkeletonPartAction::Reset);
}

// Parts that are sorted at the root follow the seat

ItemBase* EventHandleLayerChange::ParentItem() const
{
    const ItemsContainer* seat = Avatar().GetItemBase()->GetParentContainer();
    return seat ? seat->SelfItem() : nullptr;
}

bool EventHandleLayerChange::IsParentContained() const
{
    const ItemBase* parent = ParentItem();
    return parent && parent->GetParentContainer();
}

// Zero when there is no parent or it has no order controller, which leaves the sum in
// SetSortingOrder unchanged.
int EventHandleLayerChange::ParentOrder() const
{
    const ItemBase* parent = ParentItem();
    return parent && parent->GetOrderController() ? parent->GetOrderController()->GetSortingOrder() : 0;
}

// Starts from the current order because the caller has just applied the list. The exchange stores
// the new order and returns the old one, so orders of 300, 300, 310 apply the list once. The
// routine ends when the avatar has no parent item. It relies on the caller's check of listIndex,
// and takes the Ref by value because it runs on after the call has returned.
engine::Routine EventHandleLayerChange::FollowParentOrder(engine::Ref<AnimationData> data, size_t listIndex)
{
    for (int applied = ParentOrder(); ParentItem();) {
        if (const int order = ParentOrder(); std::exchange(applied, order) != order)
            Apply(*data, data->SkeletonPartOrderData()[listIndex]);
        co_await engine::NextFrame();
    }
}

void EventHandleLayerChange::StopFollowingParent()
{
    // The id goes back to 0, so the same routine is not stopped twice.
    animationEventsController.StopRoutine(std::exchange(followRoutine, 0));
}

// EventDunk

void EventDunk::Execute(AnimationData& data)
{
    // Puts an earlier ball back first. Without this, a repeated event would save kDunkOrder as the
    // previous order, and the ball would stay behind the scenery.
    RestoreOrder(data);
    ball = GetHeldItem(data);
    if (!ball)
        return;
    OrderController& order = *ball->GetOrderController();
    previousOrder = order.GetSortingOrder();
    order.SetSortAtRoot(true);
    order.SetSortingOrder(kDunkOrder);
    AtInterruptOrFinish(data.Track(), {this, &EventDunk::RestoreOrder});
}

void EventDunk::RestoreOrder(AnimationData&)
{
    // Emptying the field first makes a second call do nothing, whether it comes from a reset or
    // from the end of the track.
    const engine::Ref<ItemBase> dunked = std::exchange(ball, nullptr);
    if (!dunked)
        return;
    OrderController& order = *dunked->GetOrderController();
    order.SetSortAtRoot(false);
    if (order.GetSortingOrder() == kDunkOrder) // else a finger or a landing has given it a new one
        order.SetSortingOrder(previousOrder);
}

} // namespace VidorudIvode
