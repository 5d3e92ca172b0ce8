#include "game/items/Register.h"

#include "engine/scene/Types.h"
#include "game/items/ActionFullyRotate.h"
#include "game/items/ActionGetHooked.h"
#include "game/items/ActionOnPlaceDropAvatar.h"
#include "game/items/BaseZHolder.h"
#include "game/items/BoundsCollider.h"
#include "game/items/ClickActionAnimationChanger.h"
#include "game/items/ClickActionBounce.h"
#include "game/items/ClickActionObjectChanger.h"
#include "game/items/ClickActionParticleStateChanger.h"
#include "game/items/ClickActionPositionChanger.h"
#include "game/items/ClickActionRandomStateToggle.h"
#include "game/items/ClickActionRotateStateChanger.h"
#include "game/items/ClickActionSpineAnimationToggle.h"
#include "game/items/ClickActionToggleMusic.h"
#include "game/items/ClickHandler.h"
#include "game/items/ClickPointerEvents.h"
#include "game/items/ColliderPriorityController.h"
#include "game/items/DragControllerGroundLevel.h"
#include "game/items/DragControllerScreenTop.h"
#include "game/items/FlagActions.h"
#include "game/items/GlobalParams.h"
#include "game/items/GroundCollider.h"
#include "game/items/ItemDraggable.h"
#include "game/items/ItemEvents.h"
#include "game/items/ItemID.h"
#include "game/items/ItemIDMapper.h"
#include "game/items/ItemIcon.h"
#include "game/items/ItemSpriteRenderersClone.h"
#include "game/items/ItemSpriteRenderersOriginal.h"
#include "game/items/ItemVisualController.h"
#include "game/items/MatchParticlesDirection.h"
#include "game/items/ObstacleColliders.h"
#include "game/items/OrderController.h"
#include "game/items/PointerEnterExitEventHandler.h"
#include "game/items/ScrollController.h"
#include "game/items/ToggleAnimationOnClickStateChange.h"
#include "game/items/ToggleClickActionOnInitialization.h"
#include "game/items/TriggerEnterComponent.h"

void VidorudIvode::RegisterItems(engine::Types& types)
{
    types.Add<GlobalParamsSO>();
    types.Add<GlobalParams>();
    types.Add<ItemEvents>();
    types.Add<BaseZHolder>();
    types.Add<ScrollController>().SetOrder(-10); // others ask it for the edges of the view as they start

    types.Add<ItemBase>();
    types.Add<ItemDraggable>();
    types.Add<ItemID>();
    types.Add<ItemIDMapperContainer>();
    types.Add<OrderController>().SetOrder(-110); // furniture is there before what comes back to it
    types.Add<ItemSpriteRenderersOriginal>();
    types.Add<ItemSpriteRenderersClone>();
    types.Add<ItemVisualController>();
    types.Add<ItemIcon>();
    types.Add<MatchParticlesDirection>();
    types.Add<DragController>();
    types.Add<DragControllerGroundLevel>();
    types.Add<DragControllerScreenTop>();

    types.Add<BoundsCollider>();
    types.Add<GroundCollider>();
    types.Add<OverlapCollider>();
    types.Add<ObstacleColliderBox>();
    types.Add<ObstacleColliderBoxHomeEnvironment>();
    types.Add<ObstacleColliderPolygon>();
    types.Add<ColliderPriorityController>();
    types.Add<TriggerEnterComponent>();
    types.Add<TriggerStayComponent>();

    types.Add<ClickPointerEvents>();
    types.Add<PointerEnterExitEventHandler>();
    types.Add<ClickHandler>();
    types.Add<ClickActionBounce>();
    types.Add<ClickActionStateChanger>();
    types.Add<ClickActionAnimationChanger>();
    types.Add<ClickActionAnimationChangerWithTransition>();
    types.Add<ClickActionObjectChanger>();
    types.Add<ClickActionParticleStateChanger>();
    types.Add<ClickActionPositionChanger>();
    types.Add<ClickActionRandomStateToggle>();
    types.Add<ClickActionRotateStateChanger>();
    types.Add<ClickActionSpineAnimationToggle>();
    types.Add<ClickActionMultipleSpineAnimationToggle>();
    types.Add<ClickActionToggleMusic>();
    types.Add<ClickActionToggleMusicDraggable>();
    types.Add<ToggleAnimationOnClickStateChange>();
    types.Add<ToggleClickActionOnInitialization>();

    types.Add<ActionBlockPacking>();
    types.Add<ActionBlockPlacements>();
    types.Add<ActionBlockPlacementToHand>();
    types.Add<ActionCreditCardProvider>();
    types.Add<ActionDraggableDestroyable>();
    types.Add<ActionFullyRotate>();
    types.Add<ActionGardenSeed>();
    types.Add<ActionGetHooked>();
    types.Add<ActionGetPlacedOnWall>();
    types.Add<ActionMoneyProvider>();
    types.Add<ActionMusicDisc>();
    types.Add<ActionOnPlaceDropAvatar>();
    types.Add<ActionPetFoodProvider>();
    types.Add<ActionRepairProvider>();
}
