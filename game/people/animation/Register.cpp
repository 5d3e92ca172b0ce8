#include "game/people/animation/Register.h"

#include "engine/scene/Types.h"
#include "game/people/animation/AnimationController.h"
#include "game/people/animation/AnimationData.h"
#include "game/people/animation/AvatarPlacementReaction.h"
#include "game/people/animation/CharacterDragAnimationsController.h"

void VidorudIvode::RegisterAvatarAnimation(engine::Types& types)
{
    types.Add<AnimationController>();
    types.Add<AvatarPlacementReaction>();
    types.Add<CharacterDragAnimationsController>();
    types.Add<AnimationData>();
    types.Add<AnimationSet>();
    types.Add<AnimationSettingIsStylingItemAnimation>();
}
