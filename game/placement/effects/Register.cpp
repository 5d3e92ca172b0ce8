/*
 * Registers the container effects that can be placed in a scene. ContainerActionBase and
 * PulseContainerBase are left out because they are abstract. No start order is set here, while the
 * containers are registered to start earlier.
 */
#include "game/placement/effects/Register.h"

#include "engine/scene/Types.h"
#include "game/placement/effects/ActionBalloonBase.h"
#include "game/placement/effects/BalloonInflationContainer.h"
#include "game/placement/effects/ChangeClosableContainerOffset.h"
#include "game/placement/effects/ItemReplaceContainer.h"
#include "game/placement/effects/XrayContainer.h"

void VidorudIvode::RegisterContainerEffects(engine::Types& types)
{
    types.Add<ActionBalloonBase>();
    types.Add<ActionBalloonWithString>();
    types.Add<BalloonInflationContainer>();
    types.Add<ChangeClosableContainerOffset>();
    types.Add<ItemReplaceContainer>();
    types.Add<XrayContainer>();
}
