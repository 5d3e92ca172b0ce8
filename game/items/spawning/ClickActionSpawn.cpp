/*
 * Makes items from a list of templates, on a click or on pointer down, and sends them to a target
 * position or a placement. ExecuteSpawnAction runs a spawn in a fixed order: make room under the
 * limit, raise the before event, pick and instantiate a template, record the item, raise the after
 * event. The limit and the SpawnOnlyOnce rule both look at spawnedItems, so a new item has to pass
 * through AddSpawned to count.
 */
#include "game/items/spawning/ClickActionSpawn.h"

#include "engine/core/Log.h"
#include "engine/core/Random.h"
#include "engine/reflection/Fields.h"
#include "engine/scene/Types.h"
#include "game/items/ItemDraggable.h"
#include "game/items/clicks/ClickPointerEvents.h"
#include "game/items/spawning/ClickActionDestroySelf.h"
#include "game/placement/LettingGo.h"
#include "game/placement/PlacementBase.h"
#include "game/placement/ReceiverBlock.h"
#include "game/saving/SavableItem.h"

#include <optional>

namespace VidorudIvode {

void ClickActionSpawn::Fields(engine::FieldVisitor& f)
{
    ClickActionBase::Fields(f);
    f("maxSpawnCount", maxSpawnCount);
    f("overridePlaceSpeed", overridePlaceSpeed);
    f("placeSpeed", placeSpeed);
    f("itemPrefabs", itemPrefabs);
    f("usePointerDown", usePointerDown);
    f("clickPointerEvents", clickPointerEvents);
    rule.Fields(f);
    f("saveNextIndex", saveNextIndex);
    f("spawnOriginInfo", spawnOriginInfo);
    f("spawnTargetInfo", spawnTargetInfo);
    f("blockInteractionsForSpawn", blockInteractionsForSpawn);
    f("ActionsBeforeSpawn", ActionsBeforeSpawn);
    f("ActionsAfterSpawn", ActionsAfterSpawn);
    f("OnItemSpawnAction", OnItemSpawnAction);
    f.Getter("CurrentSequentialIndex", this, &ClickActionSpawn::CurrentSequentialIndex);
    f.Method("ExecuteSpawnAction", this, &ClickActionSpawn::ExecuteSpawnAction);
}

void ClickActionSpawn::Validate()
{
    for (size_t i = 0; i < itemPrefabs.size(); ++i)
        if (!itemPrefabs[i])
            engine::LogError("{} -> ClickActionSpawn: itemPrefabs[{}] is null (list count: {})", ParentName(), i,
                             itemPrefabs.size());
    // An empty list is reported only outside templates, a null entry in them as well.
    if (itemPrefabs.empty() && !GetObject().IsTemplate())
        engine::LogError("{} -> ClickActionSpawn item spawn list is empty!", ParentName());
    CheckSpawnAreas();
}

void ClickActionSpawn::CheckSpawnAreas()
{
    spawnOriginInfo.CheckIfSetupCorrectly(GetObject());
    spawnTargetInfo.CheckIfSetupCorrectly(GetObject());
}

void ClickActionSpawn::Created()
{
    // With usePointerDown set, this event is what starts a spawn. If clickPointerEvents is
    // missing, the dispenser spawns only when ExecuteSpawnAction is called directly.
    if (usePointerDown && clickPointerEvents)
        clickPointerEvents->OnPointerDownActions.Add(this, &ClickActionSpawn::OnPointerDown);
}

std::string ClickActionSpawn::ParentName() const
{
    const engine::Object* parent = GetObject().Parent();
    return parent ? parent->Name() : "NoParent";
}

void ClickActionSpawn::ExecuteClickAction()
{
    // Without this test one tap could spawn twice, on pointer down and again on the click.
    if (!usePointerDown)
        ExecuteSpawnAction();
}

void ClickActionSpawn::ExecuteSpawnAction()
{
    engine::LogInfo("ClickActionSpawn -> ExecuteSpawnAction: {}", Name());
    // Tested before MakeRoom and the events, so a refused spawn removes nothing and raises neither
    // event.
    if (rule.customItemSpawn == CustomItemSpawn::SpawnOnlyOnce && !spawnedItems.IsEmpty())
        return;
    spawnedItems.MakeRoom(maxSpawnCount);
    ActionsBeforeSpawn();
    {
        // Both guard objects live to the end of this block, so they are gone before
        // ActionsAfterSpawn runs.
        const ReceiverBlock blocked(blockInteractionsForSpawn);
        std::optional<HandingOver> toHolder;
        if (auto* dispenser = GetInParents<ItemBase>()) {
            const auto* draggable = dispenser->As<ItemDraggable>();
            // A dispenser that also has a ClickActionDestroySelf goes with the tap, so it is
            // handed over as Leaves. One that is not an ItemDraggable counts as Stays.
            const bool isUsedUp = draggable && draggable->HasClickActionOfType<ClickActionDestroySelf>();
            toHolder.emplace(*dispenser, isUsedUp ? HandingOver::Held::Leaves : HandingOver::Held::Stays);
        }
        SpawnItem();
    }
    // Raised even when no item could be made. A listener that needs the item belongs on
    // OnItemSpawnAction.
    ActionsAfterSpawn();
}

void ClickActionSpawn::SpawnItem()
{
    if (const ItemDraggable* prefab = PickPrefab())
        if (ItemDraggable* item = Instantiate(*prefab))
            AddSpawned(*item);
}

ItemDraggable* ClickActionSpawn::Instantiate(const ItemDraggable& prefab)
{
    const engine::Vec3 here = GetTransform().Position();
    const engine::Vec3 origin = spawnOriginInfo.GetPos(here);
    if (!spawnTargetInfo.ShouldSpawnToPlacement())
        return &ItemDraggable::InstantiateItemAtTargetPos(prefab, origin.XY(), spawnTargetInfo.GetPos(here).XY(),
                                                          overridePlaceSpeed ? placeSpeed : 0);

    PlacementBase* placement = spawnTargetInfo.GetPlacement();
    if (!placement) {
        engine::LogError(
            "{} -> {}: Cannot spawn item to placement, because no placement is assigned in spawnTargetInfo!",
            ParentName(), Type().ShortName());
        return nullptr;
    }
    spawnTargetInfo.ReapplyClosedState();
    return &ItemDraggable::InstantiateAndStartAction(prefab, origin, *placement);
}

void ClickActionSpawn::AddSpawned(ItemDraggable& item)
{
    // Added before the event, so listeners already find the item in SpawnedItems. Its state is
    // noted after the event, so that it takes in what the listeners changed.
    spawnedItems.Add(item);
    OnItemSpawnAction(item);
    spawnedItems.NoteState(item);
}

ItemDraggable* ClickActionSpawn::PickPrefab()
{
    if (rule.customItemSpawn == CustomItemSpawn::Sequentially)
        return NextInSequence();
    // IsNextSpecial changes the count or draws a number, so it is asked just once for a pick. A
    // special pick without a customItemPrefab gives null, and SpawnItem then makes nothing.
    return rule.IsNextSpecial() ? rule.customItemPrefab.Get() : GetRandomPrefab();
}

ItemDraggable* ClickActionSpawn::NextInSequence()
{
    if (itemPrefabs.empty())
        return GetRandomPrefab(); // logs the empty list
    ItemDraggable* prefab = itemPrefabs[static_cast<size_t>(currentSequentialIndex)].Get();
    // With three templates the index runs 0, 1, 2, and then 2 + 1 = 3 is out of range and becomes
    // 0. A null entry spawns nothing but still moves the index on.
    SetSequentialIndex(currentSequentialIndex + 1);
    return prefab;
}

ItemDraggable* ClickActionSpawn::GetRandomPrefab() { return PickRandomPrefab(itemPrefabs, *this); }

void ClickActionSpawn::SetSequentialIndex(int index)
{
    // std::ssize is signed, so the comparison with an int index holds. With an empty list any
    // index becomes 0.
    currentSequentialIndex = index >= 0 && index < std::ssize(itemPrefabs) ? index : 0;
}

void ClickActionSpawn::LoadSpawnedItems(const SpawnLimitData& record)
{
    spawnedItems.Load(record);
    // The interval count resumes from the number of loaded items. With an interval of 5 and 3
    // loaded items, the next spawn counts as 4 and the one after it, as 5, is special.
    rule.currentCustomItemInterval = static_cast<int>(spawnedItems.Items().size());
}

std::vector<std::string> ClickActionSpawn::GetSpawnablePrefabsNames() const
{
    std::vector<std::string> names;
    // Null templates and those without a savable item are left out, so a position in the result
    // need not match the index in itemPrefabs.
    for (const engine::Ref<ItemDraggable>& prefab : itemPrefabs)
        if (prefab && prefab->GetSavableItem())
            names.push_back(prefab->GetSavableItem()->PrefabName());
    return names;
}

} // namespace VidorudIvode
