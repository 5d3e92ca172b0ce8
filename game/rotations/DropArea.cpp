/*
 * Returns garments to the floor as loose items at a random point of a rectangle. DropGarment finds
 * the piece in the catalogue, colours a copy, spawns it, places it and then tries to fold it.
 * LayOnFloor does the immediate placement and also serves other items.
 */
#include "game/rotations/DropArea.h"

#include "engine/core/Random.h"
#include "game/core/TransformExtensions.h"
#include "game/items/ItemDraggable.h"
#include "game/items/looks/OrderController.h"
#include "game/people/clothes/DragActionStylingItemUnfold.h"
#include "game/people/outfits/catalogue/DressUpCategoriesSettings.h"
#include "game/people/outfits/catalogue/ItemBaseSO.h"
#include "game/people/outfits/colors/PalettesManager.h"
#include "game/people/outfits/records/DressUpItemData.h"
#include "game/saving/SavableItem.h"
#include "game/saving/SavableItemLoader.h"

namespace VidorudIvode {

DropArea DropArea::Between(const engine::Object& from, const engine::Object& to)
{
    return {from.GetTransform().Position().XY(), to.GetTransform().Position().XY()};
}

engine::Vec2 DropArea::RandomPoint() const
{
    return {engine::Random::Number(from.x, to.x), engine::Random::Number(from.y, to.y)};
}

void DropArea::DropGarment(const DressUpItemData& piece, const engine::Object* origin) const
{
    // A piece that is unknown, or has no draggable form, is passed over silently.
    const ItemBaseSO* original = CategoriesSettingsManager::GetItemByID(piece.itemID, piece.category);
    if (!original || !original->Data().stylingDraggableData)
        return;
    // Cloned so that the piece's colours go into a copy and not into the shared catalogue entry.
    const auto item = original->Clone();
    PalettesManager::LoadColorPalettes(*item, piece);

    const engine::Vec2 target = RandomPoint();
    // Without an origin the garment spawns where it will lie.
    const engine::Vec2 start = origin ? origin->GetTransform().Position().XY() : target;
    ItemDraggable* garment = SavableItemLoader::SpawnItemDraggable({start, 0}, *item);
    if (!garment)
        return;
    garment->GetSavableItem()->SetRandomItemID();
    if (origin)
        garment->FindPlacementAtTargetPos(start, target);
    else
        LayOnFloor(*garment, target);
    DragActionStylingItemUnfold::TrySetFolded(*garment);
}

void LayOnFloor(ItemBase& item, engine::Vec2 at)
{
    // The old order is reset before the move, and the new one is worked out from the point where
    // the item now lies.
    item.GetOrderController()->ResetOrder(item);
    TransformExtensions::SetPosition(item.GetTransform(), {at, 0});
    item.GetOrderController()->SetCorrectOrder(at);
}

} // namespace VidorudIvode
