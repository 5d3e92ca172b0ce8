#include "game/people/clothes/WornItemPointerEvents.h"

#include "engine/reflection/Fields.h"
#include "game/items/ItemDraggable.h"
#include "game/items/colliders/BoundsCollider.h"
#include "game/items/drag/TouchHandOver.h"
#include "game/people/outfits/AttachmentsHandler.h"
#include "game/people/outfits/catalogue/ItemBaseSO.h"
#include "game/saving/SavableItemLoader.h"

#include <algorithm>

using engine::Vec2;

namespace VidorudIvode {

void WornItemPointerEvents::CategoriesPosition::Fields(engine::FieldVisitor& f)
{
    f("category", category);
    f("transform", transform);
    f("garment", garment);
}

void WornItemPointerEvents::Fields(engine::FieldVisitor& f)
{
    ClickPointerEvents::Fields(f);
    f("categoriesPositions", categoriesPositions);
}

void WornItemPointerEvents::PointerDown(const PointerEvent& event)
{
    if (!TryPullOff(event))
        ClickPointerEvents::PointerDown(event);
}

bool WornItemPointerEvents::TryPullOff(const PointerEvent& event)
{
    const AttachmentsHandler* outfit = BlockPointerEvents ? nullptr : OutfitToPullFrom();
    if (!outfit)
        return false;

    const Vec2 finger = event.worldPoint.XY();
    std::ranges::stable_sort(categoriesPositions, {}, [finger](const CategoriesPosition& entry) {
        return (entry.transform->GetTransform().Position().XY() - finger).Length();
    });
    for (const CategoriesPosition& entry : categoriesPositions) {
        if (entry.category == Category::Ignore)
            break;
        const ItemBaseSO* worn = outfit->GetDressUpItem(entry.category);
        if (worn && worn->GetItemID().find(entry.garment) == std::string::npos)
            continue;
        ItemDraggable* garment = worn ? SavableItemLoader::SpawnItemDraggable({finger, 0}, *worn) : nullptr;
        if (!garment)
            continue;
        garment->GetTransform().SetPosition({finger - Vec2(0, garment->GetBoundsCollider()->GetHalfHeight(true)), 0});
        TakeOff(*worn, *garment);
        HandTouchTo(*garment, event);
        return true;
    }
    return false;
}

} // namespace VidorudIvode
