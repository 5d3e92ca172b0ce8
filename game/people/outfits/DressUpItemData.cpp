/*
 * Lists by name, for whichever field visitor is passed in, the members of a dress-up item's record
 * and of its palette entries.
 */
#include "game/people/outfits/DressUpItemData.h"

#include "engine/reflection/Fields.h"

namespace VidorudIvode {

void DressUpItemPaletteData::Fields(engine::FieldVisitor& f)
{
    f("paletteID", paletteID);
    f("value", value);
    f("colorID", colorID);
}

void DressUpItemData::Fields(engine::FieldVisitor& f)
{
    f("itemID", itemID);
    f("category", category);
    f("palettesData", palettesData);
}

} // namespace VidorudIvode
