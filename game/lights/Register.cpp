/*
 * Adds the lighting components and data assets to the engine's type registry in a single call.
 * LightsManager is the one type given an explicit order; the others keep the default.
 */
#include "game/lights/Register.h"

#include "engine/scene/Types.h"
#include "game/lights/AreaLightParams.h"
#include "game/lights/DayCycleButton.h"
#include "game/lights/DayCycleEnableGO.h"
#include "game/lights/DayCycleFade.h"
#include "game/lights/DayCycleRecolor.h"
#include "game/lights/DayCycleSpineAnimation.h"
#include "game/lights/DayCycleTransitionDataSO.h"
#include "game/lights/LightReceiver.h"
#include "game/lights/LightSource.h"
#include "game/lights/LightsManager.h"
#include "game/lights/LitColors.h"
#include "game/lights/TestLightsSetup.h"

void LightsSystem::RegisterLights(engine::Types& types)
{
    types.Add<AreaLightParamsSO>();
    types.Add<AreaLightParamsContainerSO>();
    types.Add<LightsManager>().SetOrder(-100); // before the objects that it lights
    // The common base LitColorBase is not listed: it has pure virtual methods, so no object of it
    // can be created.
    types.Add<LitColorRenderer>();
    types.Add<LitColorSpine>();
    types.Add<LitColorCamera>();
    types.Add<LightSourceStrengthSO>();
    types.Add<LightSourceFalloffSO>();
    types.Add<LightPrefabData>();
    types.Add<LightSource>();
    types.Add<LightReceiver>();
    types.Add<DayCycleTransitionDataSO>();
    types.Add<DayCycleRecolorDataSO>();
    types.Add<DayCycleButton>();
    types.Add<DayCycleFade>();
    types.Add<DayCycleFadeWithRecolor>();
    types.Add<DayCycleRecolor>();
    types.Add<DayCycleShaderRecolor>();
    types.Add<DayCycleEnableGO>();
    types.Add<DayCycleSpineAnimation>();
    // This is a component and so needs an entry, while TestLightsSetup has only static functions
    // and needs none.
    types.Add<TestLitColor>();
}
