/*
 * Adds the component types behind the look of items, such as draw order, sprites, icons, light and
 * flipping, to the engine's type registry.
 */
#include "game/items/looks/Register.h"

#include "engine/scene/Types.h"
#include "game/items/looks/BaseZHolder.h"
#include "game/items/looks/ItemIcon.h"
#include "game/items/looks/ItemSpriteRenderersClone.h"
#include "game/items/looks/ItemSpriteRenderersOriginal.h"
#include "game/items/looks/ItemVisualController.h"
#include "game/items/looks/LightController.h"
#include "game/items/looks/LightReceiverDraggable.h"
#include "game/items/looks/MatchParticlesDirection.h"
#include "game/items/looks/OnItemFlip.h"
#include "game/items/looks/OrderController.h"

void VidorudIvode::RegisterItemLooks(engine::Types& types)
{
    types.Add<BaseZHolder>();
    // A lower order starts earlier. The other types here set no order, so nothing in this list
    // promises which of them starts first.
    types.Add<OrderController>().SetOrder(-110); // furniture starts before the items restored onto it
    types.Add<ItemSpriteRenderersOriginal>();
    types.Add<ItemSpriteRenderersClone>();
    types.Add<ItemVisualController>();
    types.Add<ItemIcon>();
    types.Add<MatchParticlesDirection>();
    types.Add<LightsSystem::LightController>();
    types.Add<LightsSystem::LightReceiverDraggable>();
    types.Add<OnItemFlip>();
    // Has no header of its own among the includes above.
    types.Add<ChangeRotationOnFlip>();
}
