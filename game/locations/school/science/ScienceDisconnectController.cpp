/*
 * Breaks a kit into separate items when its click handler fires. Started subscribes to the click,
 * and the click method then disables the kit, spawns one item for each listed prefab and destroys
 * the kit last. Both spawn areas are worked out from the kit's own position.
 */
#include "game/locations/school/science/ScienceDisconnectController.h"

#include "engine/core/Log.h"
#include "engine/reflection/Fields.h"
#include "game/items/ItemDraggable.h"
#include "game/items/clicks/ClickHandler.h"
#include "game/placement/LettingGo.h"

namespace VidorudIvode {

void ScienceDisconnectController::Fields(engine::FieldVisitor& f)
{
    f("selfItem", selfItem);
    f("clickHandler", clickHandler);
    f("onDisconnectSpawnItems", onDisconnectSpawnItems);
    f("spawnOriginInfo", spawnOriginInfo);
    f("spawnTargetInfo", spawnTargetInfo);
}

void ScienceDisconnectController::Validate()
{
    if (onDisconnectSpawnItems.empty())
        engine::LogError("ScienceDisconnectController is not fully setup. Setup onDisconnectSpawnItems items list!");
}

void ScienceDisconnectController::Started()
{
    clickHandler->OnClick.Add(this, &ScienceDisconnectController::OnClickAction);
}

void ScienceDisconnectController::OnClickAction()
{
    selfItem->AddDisableState(ItemDisableType::DisableObject, *this);

    const HandingOver handingOver(*selfItem);
    const engine::Vec3 position = selfItem->GetTransform().Position();
    // The origin is taken once and shared by all pieces, while the target is asked for again for
    // each one.
    const engine::Vec2 origin = spawnOriginInfo.GetPos(position).XY();
    std::vector<ItemDraggable*> pieces;
    for (const engine::Ref<ItemDraggable>& prefab : onDisconnectSpawnItems) {
        ItemDraggable& piece =
            ItemDraggable::InstantiateItemAtTargetPos(*prefab, origin, spawnTargetInfo.GetPos(position).XY());
        piece.AddDisableState(ItemDisableType::DisableInteractions, *this); // so that the next does not land on it
        pieces.push_back(&piece);
    }
    // Of three pieces, the third is placed while the first two are still disabled, so this has to
    // be a second loop.
    for (ItemDraggable* piece : pieces)
        piece->RemoveDisableState(ItemDisableType::DisableInteractions, *this);
    selfItem->DestroyItem(true, true);
}

} // namespace VidorudIvode
