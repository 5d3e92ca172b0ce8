/*
 * Replaces a food item with its cut pieces, either after a knife has touched it for long enough or
 * at once on a click. Both routes meet in SpawnCutItem, which takes the food out of its container,
 * spawns the pieces in the chosen layout, hands each the cook state and destroys the original. The
 * cutItemsSpawned flag lets this happen only once per item.
 */
#include "game/food/cooking/ActionCut.h"

#include "engine/core/Log.h"
#include "engine/core/Random.h"
#include "engine/reflection/Fields.h"
#include "game/food/ActionCook.h"
#include "game/food/FoodStats.h"
#include "game/items/AutoSerializerItems.h"
#include "game/items/ItemDraggable.h"
#include "game/items/spawning/ItemChange.h"
#include "game/items/spawning/ReplaceActions.h"
#include "game/placement/LettingGo.h"
#include "game/placement/containers/ItemsContainer.h"
#include "game/placement/placements/PlacementStackable.h"

#include <cmath>

using engine::Random;
using engine::Vec2;

namespace VidorudIvode {

void ActionCut::CutItemInfo::Fields(engine::FieldVisitor& f)
{
    f("Prefab", Prefab);
    f("SpawnCount", SpawnCount);
}

void ActionCut::Fields(engine::FieldVisitor& f)
{
    ContactWorkAction::Fields(f);
    f("cutAfter", workAfter);
    f("cutItemsInfo", cutItemsInfo);
    f("spawnTypeAfterCut", spawnTypeAfterCut);
    f("spawnRadius", spawnRadius);
}

bool ActionCut::CanInteractWith(ItemBase& tool) const
{
    // Refuses once the pieces are out, and while a state controller holds the food, so that only
    // resting food is cut.
    return !cutItemsSpawned && tool.HasActionOfType<ActionInitiateCut>() && !selfItem->CurrentStateController;
}

void ActionCut::FinishWork()
{
    // Only contact work comes through here; a click calls SpawnCutItem directly and is not tracked
    // as knife use.
    SpawnCutItem();
    TrackFoodInteraction("used_a_knife");
}

void ActionCut::SpawnCutItem()
{
    if (cutItemsSpawned)
        return;
    // The search starts from the food's parent container, so it has to run before the food is
    // removed from it below.
    const engine::Ref<PlacementBase> parentPlacement = FindParentPlacement();
    const HandingOver pieces(*selfItem);
    if (ItemsContainer* container = selfItem->GetParentContainer())
        container->RemoveItemSilently(*selfItem);
    // Set before the pieces appear, so that a call arriving during the spawning returns at once.
    cutItemsSpawned = true;

    const ItemDraggable* previous = nullptr;
    // Entries without a prefab are skipped. previous carries over from one entry to the next:
    // counts of 2 and 3 give five pieces, of which only the first is announced, and in Stack mode
    // the second entry continues the pile of the first.
    for (const CutItemInfo& info : cutItemsInfo)
        for (int i = 0; info.Prefab && i < info.SpawnCount; ++i) {
            ItemDraggable& piece = spawnTypeAfterCut == ItemSpawnType::Stack
                                       ? StackPiece(*info.Prefab, previous)
                                       : SpawnPiece(*info.Prefab, parentPlacement.Get());
            if (previous)
                ShowItemChange(piece);
            else
                AnnounceItemChange(piece, *selfItem); // one sound for all pieces
            ActionCook::CopyCookState(*selfItem, piece);
            previous = &piece;
        }
    selfItem->DestroyItem(true, true);
}

PlacementBase* ActionCut::FindParentPlacement() const
{
    // Goes from the food's container to the item that owns it and picks the placement there that
    // uses this same container, since an item can have several. Food outside a container gives
    // null.
    const ItemsContainer* container = selfItem->GetParentContainer();
    if (container && container->SelfItem())
        for (PlacementBase* placement : container->SelfItem()->GetActionsOfType<PlacementBase>())
            if (placement->GetItemsContainer() == container)
                return placement;
    return nullptr;
}

ItemDraggable& ActionCut::SpawnPiece(ItemDraggable& prefab, PlacementBase* parentPlacement) const
{
    const Vec2 start = selfItem->GetTransform().Position().XY();
    const Vec2 target = start + PickPieceOffset();
    // The placement is asked for each prefab, so pieces that it refuses are spawned at the target
    // without it.
    if (parentPlacement && parentPlacement->CanInteractWith(prefab))
        return ItemDraggable::InstantiateAndStartAction(prefab, target, *parentPlacement);
    return ItemDraggable::InstantiateItemAtTargetPos(prefab, start, target);
}

ItemDraggable& ActionCut::StackPiece(const ItemDraggable& prefab, const ItemDraggable* previous) const
{
    const engine::Vec3 position = selfItem->GetTransform().Position();
    // The first piece has nothing below it and takes the food's own position, as does a piece that
    // follows one without a PlacementStackable.
    if (auto* stack = previous ? previous->GetActionOfType<PlacementStackable>() : nullptr)
        return ItemDraggable::InstantiateAndStartAction(prefab, position, *stack);
    return ItemDraggable::InstantiateItemAtTargetPos(prefab, position.XY(), position.XY());
}

Vec2 ActionCut::PickPieceOffset() const
{
    if (spawnTypeAfterCut == ItemSpawnType::SpawnInLine)
        return {Random::Number(-1, 1) * spawnRadius, 0};
    if (spawnTypeAfterCut != ItemSpawnType::SpawnRadius)
        return {};
    const float angle = Random::Number(0, 2 * engine::kPi);
    // The inner half of the radius covers only a quarter of the area, and the root matches that:
    // with spawnRadius 2, a draw of 0.25 gives distance 1, so a quarter of the pieces land within
    // 1.
    const float distance = std::sqrt(Random::Number(0, 1)) * spawnRadius; // uniform over the disc
    return Vec2{std::cos(angle), std::sin(angle)} * distance;
}

bool ActionInitiateCut::CanInteractWith(ItemBase& item) const { return item.HasActionOfType<ActionCut>(); }

void ClickActionCut::Fields(engine::FieldVisitor& f)
{
    ClickActionBase::Fields(f);
    f("actionCut", actionCut);
}

void ClickActionCut::Validate()
{
    if (!actionCut)
        actionCut = AutoSerializerItems::FindInItem<ActionCut>(*this);
    // ExecuteClickAction uses the reference without a check, so a missing one is reported here.
    if (!actionCut)
        engine::LogError("'{}' is missing 'actionCut' reference", Name());
    if (AutoSerializerItems::FindInItem<ClickActionReplace>(*this))
        engine::LogError("{} has ClickActionCut and ClickActionReplace. These click actions contradict each other."
                         "There should only be either ClickActionCut or ClickActionReplace. Remove one of them.",
                         GetInParents<ItemBase>()->Name());
}

} // namespace VidorudIvode
