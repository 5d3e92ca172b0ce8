/*
 * Makes the classes of this folder known to the engine's type registry, with one Add for each.
 * Components such as DressingBox and the asset ItemizationData go through the same call. Plain
 * records such as FoldableStylingItemData are not added; they are written out by the Fields of
 * what holds them. The calls follow the order of the includes.
 */
#include "game/people/clothes/Register.h"

#include "engine/scene/Types.h"
#include "game/people/clothes/ActionStylingItemProvider.h"
#include "game/people/clothes/ActionStylingItemReceiver.h"
#include "game/people/clothes/CachedStylingItemsController.h"
#include "game/people/clothes/ClickActionSpawnStylingItem.h"
#include "game/people/clothes/DragActionStylingItemUnfold.h"
#include "game/people/clothes/DressingBox.h"
#include "game/people/clothes/HeadItemClickPointerEvents.h"
#include "game/people/clothes/ItemizationData.h"
#include "game/people/clothes/StylingItemController.h"
#include "game/people/clothes/StylingItemDataComponent.h"

void VidorudIvode::RegisterClothes(engine::Types& types)
{
    types.Add<ActionStylingItemProvider>();
    types.Add<ActionStylingItemReceiver>();
    types.Add<CachedStylingItemsController>();
    types.Add<ClickActionSpawnStylingItem>();
    types.Add<DragActionStylingItemUnfold>();
    types.Add<DressingBox>();
    types.Add<HeadItemClickPointerEvents>();
    types.Add<ItemizationData>();
    types.Add<StylingItemController>();
    types.Add<StylingItemDataComponent>();
}
