/*
 * Enters the component types of the avatar body into the engine's type registry, with one Add call
 * per type. The function keeps no state and creates no components; it only fills the registry it
 * is given.
 */
#include "game/people/body/Register.h"

#include "engine/scene/Types.h"
#include "game/people/body/AvatarHeightSavableComponent.h"
#include "game/people/body/AvatarLightsController.h"
#include "game/people/body/AvatarParticlesController.h"
#include "game/people/body/AvatarPlaceholder.h"
#include "game/people/body/AvatarVisibilityController.h"
#include "game/people/body/CharacterDragAnimationsController.h"
#include "game/people/body/CharacterItemOrderController.h"
#include "game/people/body/ContainerAvatarFlipSynchronizer.h"
#include "game/people/body/CustomHeadBounds.h"
#include "game/people/body/FlipOnDragController.h"
#include "game/people/body/OverrideAvatarOverlapBoundsMode.h"
#include "game/people/body/SkeletonLayerMapper.h"
#include "game/people/body/ToddlerController.h"
#include "game/people/body/TransformDataSavableComponent.h"
#include "game/people/body/walking/CharacterWalkController.h"
#include "game/people/body/walking/GroundSortingOrderAvatarExtension.h"

// A new component needs its header included above and a line here. The list is alphabetical by
// type name, not grouped by header, which makes a missing or double entry easy to spot.
void VidorudIvode::RegisterAvatarBody(engine::Types& types)
{
    types.Add<AnimationActionPlayAvatarParticles>();
    types.Add<AvatarHeightSavableComponent>();
    types.Add<AvatarLightsController>();
    types.Add<AvatarParticlesController>();
    types.Add<AvatarPlaceholder>();
    types.Add<AvatarVisibilityController>();
    types.Add<CharacterDragAnimationsController>();
    types.Add<CharacterItemOrderController>();
    types.Add<CharacterWalkController>();
    types.Add<ContainerAvatarFlipSynchronizer>();
    types.Add<CustomHeadBounds>();
    types.Add<FlipOnDragController>();
    // The helper shares a header with FlipOnDragController but is a component of its own, so it
    // needs a separate entry.
    types.Add<FlipOnDragHelper>();
    types.Add<GroundSortingOrderAvatarExtension>();
    types.Add<OverrideAvatarOverlapBoundsMode>();
    types.Add<SkeletonLayerMapper>();
    types.Add<ToddlerController>();
    types.Add<TransformDataSavableComponent>();
}
