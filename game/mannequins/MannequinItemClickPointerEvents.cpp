/*
 * Connects touches on a mannequin's worn items to its controller, which supplies the outfit to
 * pull from and removes a garment once it is taken off.
 */
#include "game/mannequins/MannequinItemClickPointerEvents.h"

#include "engine/reflection/Fields.h"
#include "game/mannequins/MannequinController.h"
#include "game/people/outfits/catalogue/ItemBaseSO.h"

namespace VidorudIvode {

void MannequinItemClickPointerEvents::Fields(engine::FieldVisitor& f)
{
    WornItemPointerEvents::Fields(f);
    f("mannequinController", mannequinController);
}

const AttachmentsHandler* MannequinItemClickPointerEvents::OutfitToPullFrom() const
{
    // Null while the controller is loading, so no outfit is offered for pulling until then.
    return mannequinController->IsLoading() ? nullptr : mannequinController->GetAttachmentsHandler();
}

void MannequinItemClickPointerEvents::TakeOff(const ItemBaseSO& worn, ItemDraggable&)
{
    // Removal goes by category, so the worn item serves only to name its slot.
    mannequinController->RemoveItem(worn.GetCategory());
    mannequinController->Refresh();
}

} // namespace VidorudIvode
