#include "game/people/body/Register.h"

#include "engine/scene/Types.h"
#include "game/people/body/AvatarPlaceholder.h"
#include "game/people/body/ContainerAvatarFlipSynchronizer.h"
#include "game/people/body/FlipOnDragController.h"

void VidorudIvode::RegisterAvatarBody(engine::Types& types)
{
    types.Add<AvatarPlaceholder>();
    types.Add<ContainerAvatarFlipSynchronizer>();
    types.Add<FlipOnDragController>();
    types.Add<FlipOnDragHelper>();
}
