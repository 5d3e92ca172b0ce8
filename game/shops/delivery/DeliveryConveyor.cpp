/*
 * Carries the items on a belt to its finish end and reports what has arrived. StartConveyor clears
 * the old arrivals, notes what lies on the belt and turns frames on. Update then moves the items,
 * MoveItem records arrivals in finishedItems, and IsRunFinished checks them against the finish
 * condition. Once that holds, OnConveyorFinished is raised and StopConveyor turns frames off
 * again. The container's events run beside this and strike out items that leave the belt.
 */
#include "game/shops/delivery/DeliveryConveyor.h"

#include "engine/core/Delegate.h"
#include "engine/core/Random.h"
#include "engine/reflection/Fields.h"
#include "engine/scene/Object.h"
#include "engine/time/Time.h"
#include "game/core/TransformExtensions.h"
#include "game/core/names/AudioClipName.h"
#include "game/effects/motion/PositionRecorder.h"
#include "game/items/ItemDraggable.h"
#include "game/items/colliders/BoundsCollider.h"
#include "game/placement/PlacementBase.h"
#include "game/placement/ReceiverBlock.h"
#include "game/placement/containers/ItemsContainer.h"
#include "game/saving/SavableItem.h"
#include "game/saving/SavableStaticContainer.h"
#include "game/sound/Sounds.h"

#include <algorithm>

using namespace VidorudIvode;
using engine::Ref;
using engine::Vec3;
using SoundSystem::AudioClipName;

namespace Delivery {

namespace {

constexpr engine::Vec2 kStepDown{0, 4}; // from a belt towards the floor
constexpr float kSpread = 6;            // so that one box does not hide the last

DeliveryConveyor::Items Draggables(const std::vector<ItemBase*>& items)
{
    DeliveryConveyor::Items draggables;
    for (ItemBase* item : items)
        if (auto* draggable = item->As<ItemDraggable>())
            draggables.emplace_back(draggable);
    return draggables;
}

bool Contains(const DeliveryConveyor::Items& items, const Ref<ItemDraggable>& item)
{
    return std::ranges::find(items, item) != items.end();
}

} // namespace

void DeliveryConveyor::Fields(engine::FieldVisitor& f)
{
    f("speed", speed);
    f("direction", direction);
    f("finishCondition", finishCondition);
    f("boxPrefab", boxPrefab);
    f("placement", placement);
    f("itemsContainer", itemsContainer);
    f("gatesPosRecorder", gatesPosRecorder);
    f("savableStaticContainer", savableStaticContainer);
    f("linesSpacing", linesSpacing);
    f("leftPos", leftPos);
    f("rightPos", rightPos);
    f("linesSpawnContainer", linesSpawnContainer);
    f("conveyorLinePrefab", conveyorLinePrefab);
    f("OnConveyorFinished", OnConveyorFinished);
    f.Method("RespawnLines", this, &DeliveryConveyor::RespawnLines);
}

/// Restored items arrive through the same events as dropped ones.
void DeliveryConveyor::Created()
{
    SetFrames(false);
    itemsContainer->OnItemPlacedToChain.Add(this, &DeliveryConveyor::OnItemPlaced);
    itemsContainer->OnItemRemovedFromChain.Add(this, &DeliveryConveyor::OnItemRemoved);
}

void DeliveryConveyor::RespawnLines()
{
    conveyorLines.Spawn(*conveyorLinePrefab, leftPos->GetTransform().Position(), rightPos->GetTransform().Position().x,
                        linesSpacing, linesSpawnContainer.Get());
}

DeliveryConveyor::Items DeliveryConveyor::AllItems() const
{
    return Draggables(itemsContainer->GetAllItemsInside(false));
}

Vec3 DeliveryConveyor::EndPosition(bool isFinish) const
{
    // Moving Right, the finish is rightPos and the start leftPos. Moving Left, the finish compares
    // false with true and gives leftPos, while the start compares false with false and gives
    // rightPos.
    return ((direction == MoveDirection::Right) == isFinish ? rightPos : leftPos)->GetTransform().Position();
}

void DeliveryConveyor::OnItemPlaced(ItemBase& item)
{
    // The item may bring others with it, so the connected set is walked. The chain is asked anew
    // for each, because an avatar dropped earlier in the loop may have changed what the belt
    // holds.
    for (const Ref<ItemDraggable>& placed : Draggables(item.GetAllConnectedItemsHashSet()))
        if (placed->IsAvatar())
            DropAvatar(*placed);
        else if (itemsContainer->HoldsInChain(*placed))
            OnItemPlacedToConveyor(*placed);
}

/// The placement refuses avatars, but one can still be seated in something that is on the belt already.
void DeliveryConveyor::DropAvatar(ItemDraggable& avatar)
{
    itemsContainer->AddDisableStateToItemsInside(ItemDisableType::DisableInteractions, *this);
    avatar.StopActivePlacementInteraction();
    avatar.DropItemWithOffset(kStepDown);
    itemsContainer->RemoveDisableStateFromItemsInside(ItemDisableType::DisableInteractions, *this);
    // The avatar was inside when the state was added but has left the container by now, so the
    // call above misses it and it would stay disabled.
    avatar.RemoveDisableStateForAllItems(ItemDisableType::DisableInteractions, *this);
}

void DeliveryConveyor::ClearBelt()
{
    // Lives to the end of the method, so the belt's own OverlapInteraction stays blocked through
    // all the drops.
    const ReceiverBlock blocked({Ref(Get<OverlapInteraction>())});
    // Walks a copy, since a drop takes the item out of the container.
    for (const Ref<ItemBase>& item : itemsContainer->GetItemsCopy())
        if (auto* draggable = item ? item->As<ItemDraggable>() : nullptr) {
            draggable->StopActivePlacementInteraction();
            draggable->DropItemWithOffset(kStepDown + engine::Vec2{engine::Random::Number(0, kSpread), 0});
        }
}

bool DeliveryConveyor::HoldsBox() const
{
    // Compares template names, so any copy of the box counts. Without a boxPrefab the answer is
    // false.
    return boxPrefab && std::ranges::any_of(itemsContainer->GetItems(), [this](const Ref<ItemBase>& item) {
               const SavableItem* savable = item ? item->GetSavableItem() : nullptr;
               return savable && savable->PrefabName() == boxPrefab->GetSavableItem()->PrefabName();
           });
}

void DeliveryConveyor::OnItemRemoved(ItemBase& item)
{
    for (const Ref<ItemDraggable>& removed : Draggables(item.GetAllConnectedItemsHashSet())) {
        // Both lists let go of the item before the event goes out: a run no longer waits for
        // something taken off, nor reports it as arrived.
        std::erase(initialItems, removed);
        std::erase(finishedItems, removed);
        OnItemRemovedFromConveyor(*removed);
    }
}

// A run

void DeliveryConveyor::StartConveyor()
{
    isActive = true;
    SetFrames(true);
    finishedItems.clear();
    initialItems = AllItems();
    // An empty belt opens no gates, but frames are on already. If it is still empty at the next
    // Update, there is nothing to wait for and the run ends with an empty list.
    if (initialItems.empty())
        return;
    gatesPosRecorder->AnimateToTarget();
    SoundSystem::PlayAt(AudioClipName::SFX_SlidingDoorOpen, *this);
    beltSound.Start(AudioClipName::SFX_ConveyorBig, *this);
}

void DeliveryConveyor::StopConveyor()
{
    isActive = false;
    SetFrames(false);
    gatesPosRecorder->AnimateToInitial(
        engine::Delegate<>(this, [this] { SoundSystem::PlayAt(AudioClipName::SFX_SlidingDoorClose, *this); }));
    beltSound.Stop();
}

void DeliveryConveyor::Update()
{
    const float step = speed * engine::Time::Delta();
    // An item still being placed is neither moved nor counted as arrived, so it can hold the run
    // open until its placement ends.
    for (const Ref<ItemBase>& item : itemsContainer->GetItems())
        if (!placement->IsPlacementStillActive(*item))
            MoveItem(*item->As<ItemDraggable>(), step);

    if (itemsContainer->HasItemsInside()) {
        const float leftX = leftPos->GetTransform().Position().x, rightX = rightPos->GetTransform().Position().x;
        conveyorLines.Shift({SignOf(direction) * step, 0}, direction, leftX, rightX);
        conveyorLines.ShowOnlyBetween(leftX, rightX);
    }
    if (!IsRunFinished())
        return;
    OnConveyorFinished(Items(finishedItems)); // a copy: the handlers take the items away
    StopConveyor();
}

float DeliveryConveyor::DistanceToEnd(const ItemDraggable& item) const
{
    // The result is positive while there is way to go. Moving Left to an end at x 2 with a half
    // width of 1, the target is 3, and an item at 5 has -1 * (3 - 5) = 2 left.
    const float targetX = EndPosition(true).x + item.GetBoundsCollider()->GetHalfWidth(false);
    return SignOf(direction) * (targetX - item.GetTransform().Position().x);
}

bool DeliveryConveyor::HasItemsOnTheWay() const
{
    constexpr float kTolerance = 0.1f;
    return std::ranges::any_of(itemsContainer->GetItems(), [this](const Ref<ItemBase>& item) {
        return DistanceToEnd(*item->As<ItemDraggable>()) > kTolerance;
    });
}

/// Also for an item that has arrived, since something may have been put into it.
void DeliveryConveyor::MoveItem(ItemDraggable& item, float step)
{
    const float remaining = DistanceToEnd(item);
    if (remaining > 0) {
        // The last step is cut to what remains. With a step of 0.2 and 0.15 to go, the item moves
        // 0.15 and, since 0.15 is not above 0.2, is recorded in the same frame.
        TransformExtensions::SetXPosition(item.GetTransform(), item.GetTransform().Position().x +
                                                                   SignOf(direction) * std::min(step, remaining));
        item.UpdateLastValidPosition();
    }
    if (remaining > step)
        return;
    // Contents arrive together with what holds them. This runs again in later frames while the
    // item lies at the end, hence the check for duplicates.
    for (const Ref<ItemDraggable>& arrived : Draggables(item.GetAllConnectedItemsHashSet()))
        if (!Contains(finishedItems, arrived))
            finishedItems.push_back(arrived);
}

bool DeliveryConveyor::IsRunFinished() const
{
    const bool waitsForAll = finishCondition == FinishCondition::AllCurrentItemsReachedEndPosition;
    // AllItems is asked afresh, so it also waits for things put on during the run. With
    // initialItems, latecomers ride along without delaying the end. An empty reference counts as
    // done.
    return std::ranges::all_of(waitsForAll ? AllItems() : initialItems, [this](const Ref<ItemDraggable>& item) {
        return !item || Contains(finishedItems, item);
    });
}

} // namespace Delivery
