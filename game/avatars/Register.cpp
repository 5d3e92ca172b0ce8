/*
 * Adds the avatar types to the engine's type collection in a single call, so a new type of this
 * folder needs its own line here.
 */
#include "game/avatars/Register.h"

#include "engine/scene/Types.h"
#include "game/avatars/AnimationController.h"
#include "game/avatars/AvatarPlacementReaction.h"
#include "game/avatars/CharacterDragAnimationsController.h"
#include "game/avatars/FlipOnDragController.h"

void VidorudIvode::RegisterAvatars(engine::Types& types)
{
    types.Add<AnimationController>();
    types.Add<AvatarPlacementReaction>();
    types.Add<CharacterDragAnimationsController>();
    types.Add<FlipOnDragController>();
}
