/*
 * Looks up the lighting settings of a scene and falls back to the default ones, with a log
 * message, when none fit.
 */
#include "game/lights/AreaLightParams.h"

#include "engine/reflection/Fields.h"
#include "game/core/Colors.h"
#include "game/core/log/Log.h"
#include "game/core/names/SceneNames.h"

#include <fmt/format.h>

using namespace VidorudIvode;

namespace LightsSystem {

void AreaLightParamsSO::Fields(engine::FieldVisitor& f)
{
    f("sceneSpecific", sceneSpecific);
    f("sceneName", sceneName);
    f("dayGlobalLight", dayGlobalLight);
    f("nightGlobalLight", nightGlobalLight);
    f("nightColorTint", nightColorTint);
    f("sourceLightMultiplier", sourceLightMultiplier);
}

void AreaLightParamsContainerSO::Fields(engine::FieldVisitor& f)
{
    f("defaultAreaLightParams", defaultAreaLightParams);
    f("areaLightParams", areaLightParams);
}

const AreaLightParamsSO* AreaLightParamsContainerSO::GetAreaLightParams(SceneNames scene) const
{
    // The first match wins. Empty entries are skipped, and so are settings with sceneSpecific off,
    // whatever their sceneName, because IsFor is false for them.
    for (const engine::Ref<AreaLightParamsSO>& params : areaLightParams)
        if (params && params->IsFor(scene))
            return params.Get();
    Log::Message(fmt::format("AreaLightParams for {} not found, returning default.", engine::NameOf(scene)),
                 Colors::lightRed);
    // Null when no default has been assigned, so callers must allow for that.
    return defaultAreaLightParams.Get();
}

} // namespace LightsSystem
