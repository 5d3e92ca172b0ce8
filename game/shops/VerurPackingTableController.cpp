/*
 * Packs a matching item the moment its placement on the table begins. The normal placement is
 * stopped, a box is copied from the prefab and added to the container, and the item is then sent
 * into that box through the box's own placement.
 */
#include "game/shops/VerurPackingTableController.h"

#include "engine/reflection/Fields.h"
#include "engine/scene/Object.h"
#include "game/core/names/AudioClipName.h"
#include "game/effects/EffectsManager.h"
#include "game/items/ItemDraggable.h"
#include "game/items/ItemIDMapper.h"
#include "game/items/looks/OrderController.h"
#include "game/placement/PlacementBase.h"
#include "game/placement/containers/ItemsContainer.h"
#include "game/placement/placements/PlacementWithinAreaBase.h"
#include "game/sound/Sounds.h"

namespace VidorudIvode {

void VerurPackingTableController::Fields(engine::FieldVisitor& f)
{
    f("packItemsWithId", packItemsWithId);
    f("container", container);
    f("placement", placement);
    f("spawnPos", spawnPos);
    f("spawnPrefab", spawnPrefab);
}

void VerurPackingTableController::Created()
{
    placement->OnPlacementCoroutineStart.Add(this, &VerurPackingTableController::OnPlacementStart);
}

void VerurPackingTableController::OnPlacementStart(ItemBase& item)
{
    // Other items return here and go on with their normal placement.
    if (!packItemsWithId->IsMatchingID(item))
        return;
    // Stopped first, or the item would be placed on the table while it also goes into the box.
    placement->StopAction(item);
    item.GetOrderController()->ResetOrder(item);

    ItemDraggable& box = engine::Copy(*spawnPrefab);
    box.GetTransform().SetPosition(spawnPos->GetTransform().Position());
    box.GetTransform().SetPosition(placement->GetPlacePos(box)); // beside the boxes that stand there
    container->AddItem(box);
    if (EffectsManager* effects = EffectsManager::Instance())
        effects->SpawnItemChangeParticles(box);
    SoundSystem::PlayAt(SoundSystem::AudioClipName::SFX_CreatedObjectAppear, box);

    // Looked up on the new copy and not on the prefab, so that the item enters this very box.
    auto* inside = box.GetActionOfType<PlacementWithinBox>();
    if (inside)
        item.StartInteractionFromOutside(*inside);
}

} // namespace VidorudIvode
