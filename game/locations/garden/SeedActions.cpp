/*
 * Lets a garden spot take seeds from a pack. The receiving action accepts an item that has the
 * providing action, reads the seed prefab from it and creates a new seed bound for the garden
 * placement. The seed's own action carries the kind that the garden reads when the seed lands.
 */
#include "game/locations/garden/SeedActions.h"

#include "engine/reflection/Fields.h"
#include "game/items/ItemDraggable.h"
#include "game/placement/containers/ItemsContainer.h"
#include "game/placement/placements/PlacementSpecificSpot.h"
#include "game/placement/placements/PlacementStackable.h"

namespace VidorudIvode {

void ActionGardenSeed::Fields(engine::FieldVisitor& f)
{
    FlagAction::Fields(f);
    f("SeedType", seedType);
    f("placementStackable", placementStackable);
}

void ActionGardenSeed::DisableStacking()
{
    // The reference is optional; a seed without it has no stacking to block.
    if (placementStackable)
        placementStackable->BlockInteraction = true;
}

// ActionSeedPackProvide

void ActionSeedPackProvide::Fields(engine::FieldVisitor& f)
{
    ActionBase::Fields(f);
    f("seedPrefab", seedPrefab);
}

bool ActionSeedPackProvide::CanInteractWith(ItemBase&) const { return selfItem->CurrentStateController != nullptr; }

// ActionSeedPackReceive

void ActionSeedPackReceive::Fields(engine::FieldVisitor& f)
{
    ActionBase::Fields(f);
    f("placementGarden", placementGarden);
}

bool ActionSeedPackReceive::CanInteractWith(ItemBase& item) const
{
    // A spot that holds something refuses the pack, so a growing plant gets no second seed. The
    // placement must be set.
    return item.HasActionOfType<ActionSeedPackProvide>() && !placementGarden->GetItemsContainer()->HasItemsInside();
}

void ActionSeedPackReceive::StartAction(ItemBase& pack)
{
    // The providing action is used without a check, so CanInteractWith must have accepted the pack
    // first. A pack without a prefab does nothing; otherwise the seed starts at this object's
    // position.
    if (const ItemDraggable* seed = pack.GetActionOfType<ActionSeedPackProvide>()->SeedPrefab())
        ItemDraggable::InstantiateAndStartAction(*seed, GetTransform().Position(), *placementGarden);
}

} // namespace VidorudIvode
