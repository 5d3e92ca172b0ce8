/*
 * Adds the outfit classes to the engine's type collection in a single call, so a new class of this
 * kind needs its own line here. IconData, for one, is not listed, because AttachmentData::Fields
 * visits it as a nested value.
 */
#include "game/people/outfits/Register.h"

#include "engine/scene/Types.h"
#include "game/people/outfits/AttachmentHandlerTempData.h"
#include "game/people/outfits/AttachmentsHandler.h"
#include "game/people/outfits/catalogue/CategoriesSO.h"
#include "game/people/outfits/catalogue/DressUpCategoriesSettings.h"
#include "game/people/outfits/catalogue/StylingDraggableDataSO.h"
#include "game/people/outfits/colors/PaletteSO.h"

void VidorudIvode::RegisterOutfits(engine::Types& types)
{
    types.Add<AttachmentsHandler>();
    types.Add<AttachmentHandlerTempData>();
    types.Add<CategoriesSO>();
    types.Add<CategorySO>();
    types.Add<ColorPalette>();
    types.Add<DressUpCategoriesSettings>();
    types.Add<ItemBaseSO>();
    types.Add<PaletteSO>();
    types.Add<StylingDraggableDataSO>();
    types.Add<StylingItemCategoriesAnimationDatabase>();
}
