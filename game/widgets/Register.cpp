#include "game/widgets/Register.h"

#include "engine/scene/Types.h"
#include "game/widgets/ClickCounter.h"
#include "game/widgets/Clickable2D.h"
#include "game/widgets/DisableOnAwake.h"
#include "game/widgets/Followers.h"
#include "game/widgets/Locks.h"
#include "game/widgets/LogMessages.h"
#include "game/widgets/SpriteButton.h"
#include "game/widgets/SpriteSheetAnimation.h"
#include "game/widgets/SpritesSortingOrderContainer.h"
#include "game/widgets/WorldCenterPosition.h"

void VidorudIvode::RegisterWidgets(engine::Types& types)
{
    types.Add<Clickable2D>();
    types.Add<ClickCounter>();
    types.Add<DisableOnAwake>();
    types.Add<FuelPumpVisualTransformFollower>();
    types.Add<LockAnchors>();
    types.Add<LockPosition>();
    types.Add<LogMsgOnDisable>();
    types.Add<LogMsgOnEnable>();
    types.Add<NoRotationApplier>();
    types.Add<ParallaxLayer>();
    types.Add<PositionInCameraView>();
    types.Add<SplineContainerHelper>();
    types.Add<SpriteButton>();
    types.Add<SpriteSheetAnimation>();
    types.Add<SpritesSortingOrderContainer>();
    types.Add<TransformFollower>();
    types.Add<WorldCenterPosition>();
}
