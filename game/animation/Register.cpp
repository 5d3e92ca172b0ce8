#include "game/animation/Register.h"

#include "engine/scene/Types.h"
#include "game/animation/AnimationData.h"

void VidorudIvode::RegisterAnimation(engine::Types& types)
{
    types.Add<AnimationData>();
    types.Add<AnimationSet>();
}
