/*
 * Adds the components of this folder to the engine's type registry in one call, so that the caller
 * need not know the separate headers.
 */
#include "game/people/reactions/Register.h"

#include "engine/scene/Types.h"
#include "game/people/reactions/ActionMatchAvatarDirection.h"
#include "game/people/reactions/ActionSeekPet.h"
#include "game/people/reactions/CharacterParticles.h"
#include "game/people/reactions/HoverAnimations.h"
#include "game/people/reactions/ItemMarkers.h"
#include "game/people/reactions/PlacementOnSkin.h"

// Lists the concrete actions and the placement in alphabetical order, including the markers that
// have no fields. Nested data such as InvertedHandData is not a component and is reached through
// its owner's Fields.
void VidorudIvode::RegisterAvatarReactions(engine::Types& types)
{
    types.Add<ActionBlockHandPlacementInSelection>();
    types.Add<ActionCharacterParticleReceive>();
    types.Add<ActionDisableItemSeekAnimation>();
    types.Add<ActionMatchAvatarDirection>();
    types.Add<ActionPlayCharacterAnimation>();
    types.Add<ActionPlayCharacterItemAnimationOnDragReceive>();
    types.Add<ActionPlayCharacterParticle>();
    types.Add<ActionPlayFoodReachAnimation>();
    types.Add<ActionPlayItemSpineAnimation>();
    types.Add<ActionPlaySpineAnimationFromEvent>();
    types.Add<ActionSeekPet>();
    types.Add<ActionSeekPetReceiver>();
    types.Add<PlacementOnSkin>();
}
