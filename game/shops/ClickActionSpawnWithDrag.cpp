/*
 * Spawns items from a stack by drag or by tap. Both ways go through Spawn, which checks the
 * once-only rule, makes room under the limit, and raises the events around SpawnItem. A drag keeps
 * its item in currSpawnedItem until the end of the frame, when the item is moved under the finger
 * and takes over the touch; a tap leaves the item to fly to its target. The spawned items are
 * tracked in a list that can be loaded from a saved record.
 */
#include "game/shops/ClickActionSpawnWithDrag.h"

#include "engine/core/Log.h"
#include "engine/input/Pointer.h"
#include "engine/reflection/Fields.h"
#include "engine/scene/Object.h"
#include "engine/time/Routine.h"
#include "game/food/ActionCook.h"
#include "game/items/ItemDraggable.h"
#include "game/items/clicks/ClickPointerEvents.h"
#include "game/items/colliders/BoundsCollider.h"
#include "game/items/drag/InputHandler.h"
#include "game/items/drag/TouchHandOver.h"
#include "game/items/spawning/CustomSpawnRule.h"
#include "game/items/spawning/SpawnedItemList.h"
#include "game/placement/OverlapInteraction.h"
#include "game/placement/ReceiverBlock.h"
#include "game/sound/Sounds.h"

#include <algorithm>
#include <utility>

namespace VidorudIvode {

void ClickActionSpawnWithDrag::Fields(engine::FieldVisitor& f)
{
    f("maxSpawnCount", maxSpawnCount);
    f("itemPrefabs", itemPrefabs);
    f("clickPointerEvents", clickPointerEvents);
    rule.Fields(f);
    f("spawnOriginInfo", spawnOriginInfo);
    f("spawnTargetInfo", spawnTargetInfo);
    f("blockInteractionsForSpawn", blockInteractionsForSpawn);
    f("spawnSound", spawnSound);
    f("ActionsBeforeSpawn", ActionsBeforeSpawn);
    f("ActionsAfterSpawn", ActionsAfterSpawn);
    f("OnItemSpawnAction", OnItemSpawnAction);
}

void ClickActionSpawnWithDrag::Validate()
{
    const std::string& parentName = GetObject().Parent() ? GetObject().Parent()->Name() : Name();
    if (std::ranges::any_of(itemPrefabs, [](const auto& prefab) { return !prefab; }))
        engine::LogError("{} -> ClickActionSpawn component item spawn list has null value!", parentName);
    // An empty list is reported for placed objects but not for templates, which may be filled in
    // later.
    if (itemPrefabs.empty() && !GetObject().IsTemplate())
        engine::LogError("{} -> ClickActionSpawn item spawn list is empty!", parentName);
    spawnOriginInfo.CheckIfSetupCorrectly(GetObject());
    spawnTargetInfo.CheckIfSetupCorrectly(GetObject());
}

void ClickActionSpawnWithDrag::Created()
{
    clickPointerEvents->OnDragActions.Add(this, &ClickActionSpawnWithDrag::OnDragAction);
    clickPointerEvents->OnPointerUpActions.Add(this, &ClickActionSpawnWithDrag::OnPointerUpAction);
}

void ClickActionSpawnWithDrag::OnDragAction(const engine::PointerEvent& event)
{
    // More drag events can arrive before the end of the frame, and this keeps them from spawning a
    // second item. If Spawn returned null, the next drag event tries again.
    if (currSpawnedItem)
        return;
    currSpawnedItem = Spawn();
    if (currSpawnedItem)
        StartRoutine(HandOverAtEndOfFrame(event));
}

/// From then on the touch belongs to the item: its release does not come here.
engine::Routine ClickActionSpawnWithDrag::HandOverAtEndOfFrame(engine::PointerEvent event)
{
    co_await engine::EndOfFrame();
    // Cleared before the early exit below, so that an item destroyed within the frame does not
    // block the next drag.
    const engine::Ref<ItemDraggable> item = std::exchange(currSpawnedItem, nullptr);
    if (!item || item->IsBeingDestroyed())
        co_return;
    InputHandler finger;
    finger.SetTouchId(event);
    // Measured from the centre of the collider, as the pivot may lie elsewhere. With the pivot at
    // (2, 1), the centre at (2, 1.5) and the finger at (5, 4), the shift is (3, 2.5): the pivot
    // goes to (5, 3.5) and the centre meets the finger.
    const engine::Vec2 toFinger = finger.GetWorldPos() - item->GetBoundsCollider()->GetCenterPos();
    item->GetTransform().SetPosition(item->GetTransform().Position() + toFinger);
    HandTouchTo(*item, event);
}

void ClickActionSpawnWithDrag::OnPointerUpAction(const engine::PointerEvent& event)
{
    // A cancelled touch spawns nothing, and neither does a release while a dragged item still
    // waits for its handover.
    if (!currSpawnedItem && !event.cancelled)
        Spawn();
}

ItemDraggable* ClickActionSpawnWithDrag::Spawn()
{
    // Tested before MakeRoom, which could otherwise remove the one item that exists and let
    // another be made.
    if (rule.customItemSpawn == CustomItemSpawn::SpawnOnlyOnce && !spawnedItems.IsEmpty())
        return nullptr;
    spawnedItems.MakeRoom(maxSpawnCount);
    ActionsBeforeSpawn();
    ItemDraggable* item = nullptr;
    {
        // The block lasts to the end of this scope, so it covers the creation of the item but is
        // over when ActionsAfterSpawn runs. That event is raised even if no item was made.
        const ReceiverBlock blocked(blockInteractionsForSpawn);
        item = SpawnItem();
    }
    ActionsAfterSpawn();
    return item;
}

ItemDraggable* ClickActionSpawnWithDrag::SpawnItem()
{
    const ItemDraggable* prefab = rule.IsNextSpecial() ? rule.customItemPrefab.Get() : GetRandomPrefab();
    if (!prefab)
        return nullptr;
    const engine::Vec3 here = GetTransform().Position();
    const engine::Vec2 start = spawnOriginInfo.GetPos(here).XY();
    ItemDraggable& item = ItemDraggable::InstantiateItemAtTargetPos(*prefab, start, spawnTargetInfo.GetPos(here).XY());
    spawnedItems.Add(item);
    // Listeners may change the item, such as its cook state, so they run before its state is
    // noted.
    OnItemSpawnAction(item);
    spawnedItems.NoteState(item);
    SoundSystem::PlayAt(spawnSound, *this);
    return &item;
}

void ClickActionSpawnWithDrag::LoadSpawnedItems(const SpawnLimitData& record)
{
    spawnedItems.Load(record);
    // The interval counter is not read from the record but set to the number of restored items: 3
    // items give 3.
    rule.currentCustomItemInterval = static_cast<int>(spawnedItems.Items().size());
}

void ClickActionSpawnWithDragCooked::Fields(engine::FieldVisitor& f)
{
    ClickActionSpawnWithDrag::Fields(f);
    f("cookState", cookState);
}

void ClickActionSpawnWithDragCooked::Created()
{
    ClickActionSpawnWithDrag::Created();
    // Runs inside SpawnItem, before the state is noted. Items without an ActionCook stay as they
    // are.
    OnItemSpawnAction.Add(this, [this](ItemDraggable& item) {
        if (auto* cook = item.GetActionOfType<ActionCook>())
            cook->SetCookState(cookState);
    });
}

void SpawnWithDragLimitSavableComponent::Fields(engine::FieldVisitor& f) { f("clickActionSpawn", clickActionSpawn); }

void SpawnWithDragLimitSavableComponent::Validate()
{
    // A spawner that was assigned by hand is kept; the lookup fills in an empty reference.
    if (!clickActionSpawn)
        clickActionSpawn = Get<ClickActionSpawnWithDrag>();
}

const SpawnedItemList* SpawnWithDragLimitSavableComponent::SpawnedItems() const
{
    return clickActionSpawn ? &clickActionSpawn->SpawnedItems() : nullptr;
}

} // namespace VidorudIvode
