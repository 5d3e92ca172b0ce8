/*
 * Joins two belts through the cashier. The incoming belt reports an item at its end, which is
 * processed at once or queued; the clip then takes it through both hands and past the register,
 * and DropItemLeft throws it onto the outgoing belt with a tween. The next queued item starts when
 * the clip completes, not when the item is dropped. A throw shares the item with the moving belt,
 * so activeThrows keeps its tween until it lands or the item leaves.
 */
#include "game/shops/checkout/ConveyerManager.h"

#include "engine/core/Random.h"
#include "engine/reflection/Fields.h"
#include "engine/render/SortingGroup.h"
#include "engine/scene/Object.h"
#include "engine/scene/Transform.h"
#include "engine/skeleton/Skeleton.h"
#include "engine/time/Ease.h"
#include "engine/time/Tween.h"
#include "game/core/MonoSingleton.h"
#include "game/core/TransformExtensions.h"
#include "game/items/ItemDraggable.h"
#include "game/items/looks/OrderController.h"
#include "game/people/animation/AnimationController.h"
#include "game/people/animation/data/AnimationData.h"
#include "game/people/hands/AvatarItemsController.h"
#include "game/placement/containers/ItemsContainer.h"
#include "game/shops/checkout/CashRegisterItemScanning.h"
#include "game/shops/checkout/CashierBase.h"
#include "game/shops/checkout/ConveyerPlacementController.h"

#include <algorithm>

using engine::Ref;
using engine::Tween;

namespace VidorudIvode {

namespace {

// The longest sideways throw, reached with five items on the incoming belt, as 5 * 0.5 = 2.5.
constexpr float MAX_THROW_POWER = 2.5f;
constexpr engine::Vec2 LEFT_CONVEYER_Y_RANGE{4.1f, 5.1f}; // local, where a thrown item lands
constexpr float kThrowSeconds = 0.3f;

} // namespace

void ConveyerManager::Fields(engine::FieldVisitor& f)
{
    f("conveyerPlacementControllerR", conveyerPlacementControllerR);
    f("conveyerPlacementControllerL", conveyerPlacementControllerL);
    f("conveyerRightContainer", conveyerRightContainer);
    f("conveyerLeftContainer", conveyerLeftContainer);
    f("cashRegisterItemScanning", cashRegisterItemScanning);
    f("conveyerAnimation", conveyerAnimation);
    f("behindCounterPlacement", behindCounterPlacement);
    f("orderController", orderController);
    f("conveyerSortingOrder", conveyerSortingOrder);
    f("separatorGlassSortingOrder", separatorGlassSortingOrder);
    f.Getter("IsConveyerActive", this, &ConveyerManager::IsConveyerActive);
}

void ConveyerManager::Created()
{
    MonoSingleton::Created();
    conveyerPlacementControllerR->OnTargetReachedPlacementSide.Add(this, &ConveyerManager::OnItemReachedEnd);
    conveyerRightContainer->OnItemRemoved.Add(this, [this](ItemBase& item) { std::erase(queue, &item); });
    // An item that is taken off the outgoing belt in mid-flight must no longer be moved by its
    // tween.
    conveyerLeftContainer->OnItemRemoved.Add(this, &ConveyerManager::CancelThrow);
    orderController->OnOrderChanged.Add(this, [this](int) { ApplySorting(); });
}

void ConveyerManager::Started()
{
    ApplySorting();
    WatchBehindCounter();
}

/// Held items are drawn above the belts, and the glass above those.
void ConveyerManager::ApplySorting()
{
    // SortHandsAbove adds 1 to the belt's order. If both orders are 10, the hands get 11 and the
    // glass 12.
    separatorGlassSortingOrder->SetOrder(orderController->GetSortingOrder() + 2);
    SortHandsAbove(*conveyerSortingOrder);
}

void ConveyerManager::OnItemReachedEnd(ItemBase& item)
{
    // The belt can report the same item on many passes, hence the search for duplicates. An item
    // processed directly may still be queued from before; leaving the belt erases it there.
    if (cashier && !selectedItem)
        Process(item);
    else if (selectedItem != &item && std::ranges::find(queue, &item, &Ref<ItemBase>::Get) == queue.end())
        queue.emplace_back(item);
}

void ConveyerManager::OnItemPlacedInHand(ItemBase& item)
{
    // The clip's own moves between the hands end up here too and must not queue the item again.
    if (selectedItem == &item)
        return;
    queue.emplace_front(item);
    if (!selectedItem)
        TakeNextItem();
    ApplySorting();
}

void ConveyerManager::OnCashierLeaving()
{
    // Runs while the cashier and the selection are still set, since the base class clears both
    // only afterwards.
    if (selectedItem && IsInHand(*selectedItem))
        cashier->Hands().RemoveItemFromHand(*selectedItem);
}

void ConveyerManager::TakeNextItem()
{
    // A drop ends the selection before the clip is over. An item put in a hand at that moment
    // waits in the queue until the clip completes.
    if (clip)
        return;
    if (ItemBase* item = cashier ? PopWaitingItem() : nullptr)
        return Process(*item);
    // The run is over, or there is no cashier. An item that the finished clip left selected is let
    // go, and the next run chooses a new time scale.
    AbandonSelectedItem();
    currentAnimationTimescale.reset();
}

void ConveyerManager::Process(ItemBase& item)
{
    // The count includes the item itself if it is on the belt. Six items give a pace of 3, so the
    // throw is 2.5 and the time scale 1.9; a single one throws 0.5 at scale 1. The throw is worked
    // out anew for each item, the scale only once a run.
    const float pace = static_cast<float>(conveyerPlacementControllerR->ItemsCount()) * SPEED_MULTIPLIER;
    throwPower = std::min(pace, MAX_THROW_POWER);
    StartClip(item, *conveyerAnimation, pace);
}

void ConveyerManager::TakeItemRight()
{
    ApplySorting();
    CashierBase::TakeItemRight();
}

void ConveyerManager::TakeItemLeft()
{
    ApplySorting();
    CashierBase::TakeItemLeft();
}

void ConveyerManager::ScanItem()
{
    if (selectedItem)
        cashRegisterItemScanning->ScanItem(*selectedItem);
}

/// The sideways part of the throw ends halfway, after which the belt has the item.
void ConveyerManager::DropItemLeft()
{
    if (!selectedItem)
        return;
    const Ref<ItemBase> item = ReleaseSelectedItem();
    // Has to come before the target, which is based on the item's local position once it is on the
    // belt.
    conveyerPlacementControllerL->AddItem(*item);

    const engine::Vec2 target{item->GetTransform().LocalPosition().x - throwPower,
                              engine::Random::Number(LEFT_CONVEYER_Y_RANGE.x, LEFT_CONVEYER_Y_RANGE.y)};
    const auto fly = [item, target](float way) {
        engine::Transform& transform = item->GetTransform();
        // Read again on each step, because the belt moves the item during the throw.
        const engine::Vec3 from = transform.LocalPosition();
        const float x = engine::Lerp(from.x, target.x, engine::Clamp01(2 * way));
        // The throw only ever moves the item left. If the target is x = 1 and the belt has already
        // carried it to 0.8, it stays at 0.8 instead of jumping back.
        TransformExtensions::SetLocalPosition(transform,
                                              {std::min(x, from.x), engine::Lerp(from.y, target.y, way), from.z});
        item->GetOrderController()->SetCorrectSortingOrder(transform.Position().XY());
    };
    const int id =
        Tween::Value(*item, 0.0f, 1.0f, kThrowSeconds, fly).Ease(engine::Ease::OutSine).OnComplete(this, [this, item] {
            item->As<ItemDraggable>()->UpdateLastValidPosition();
            // Drops the finished throw from the list.
            CancelThrow(*item);
        });
    activeThrows.emplace_back(item, id);
}

void ConveyerManager::CancelThrow(ItemBase& item)
{
    // Also called for items with no throw under way, for which nothing matches.
    std::erase_if(activeThrows, [&](const auto& entry) {
        if (entry.first == &item)
            Tween::Cancel(entry.second);
        return entry.first == &item;
    });
}

} // namespace VidorudIvode
