/*
 * Makes sheets from a template for a roll of wrapping paper, and has the paper's patterns
 * validated along with the roll itself.
 */
#include "game/shops/packing/ActionPackingPaperProvide.h"

#include "engine/reflection/Fields.h"
#include "game/shops/packing/PackingPaperDataSO.h"

namespace VidorudIvode {

void ActionPackingPaperProvide::Fields(engine::FieldVisitor& f)
{
    FlagAction::Fields(f);
    f("paperPrefab", paperPrefab);
    f("packingPaperData", packingPaperData);
}

void ActionPackingPaperProvide::Validate()
{
    FlagAction::Validate();
    if (packingPaperData)
        packingPaperData->ValidatePatterns();
}

engine::Object* ActionPackingPaperProvide::GetPackingPaperObject() const
{
    // No reference to the new sheet is kept here, so each call makes another one.
    return paperPrefab ? &Copy(*paperPrefab, &GetObject()) : nullptr;
}

} // namespace VidorudIvode
