/*
 * Hands the event, decoration and Halloween types to the engine's type registry. SeasonalEventSO
 * itself is not added, only its four named kinds. SeasonalDecorations, DecorationSetupDataBase and
 * SpineSkinSwapData are absent as well: they are plain values inside other objects, and their
 * fields are visited through those that hold them.
 */
#include "game/seasons/Register.h"

#include "engine/scene/Types.h"
#include "game/seasons/SeasonalDecorationsController.h"
#include "game/seasons/SeasonalEventManager.h"
#include "game/seasons/SeasonalEventsToggle.h"
#include "game/seasons/SeasonalImage.h"
#include "game/seasons/halloween/HalloweenCollectableController.h"
#include "game/seasons/halloween/HalloweenDebug.h"
#include "game/seasons/halloween/HalloweenDeliveryController.h"
#include "game/seasons/halloween/HalloweenManager.h"
#include "game/seasons/halloween/HalloweenPanelBars.h"

void VidorudIvode::RegisterSeasons(engine::Types& types)
{
    types.Add<SeasonalEventSOChristmas>();
    types.Add<SeasonalEventSOEaster>();
    types.Add<SeasonalEventSOHalloween>();
    types.Add<SeasonalEventSOMonthRange>();
    types.Add<SeasonalEventManager>();
    types.Add<EventPrefabNameSO>();
    types.Add<EventSceneDecorationsPrefabNameMap>();
    types.Add<SeasonalDecorationsController>();
    types.Add<SeasonalEventsToggle>();
    types.Add<SeasonalImage>();

    types.Add<HalloweenCollectableController>();
    types.Add<HalloweenCountBarController>();
    types.Add<HalloweenDebug>();
    types.Add<HalloweenDeliveryController>();
    types.Add<HalloweenFillBarController>();
    types.Add<HalloweenManager>();
}
