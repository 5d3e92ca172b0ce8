/*
 * Keeps a scene's ambient light in two parts, the area level for day or night and the share of the
 * emitting sources, and pushes their clamped sum to the registered lit colours. A day cycle change
 * starts a tween that moves the area level step by step, while a source coming or going recomputes
 * the other part. Both paths end in ApplyGlobalLights followed by OnLightChanged.
 */
#include "game/lights/LightsManager.h"

#include "engine/core/Log.h"
#include "engine/core/PerRun.h"
#include "engine/reflection/Fields.h"
#include "engine/time/Tween.h"
#include "game/lights/LightSource.h"
#include "game/lights/LitColorBase.h"
#include "game/scenes/ScenesManagement.h"

#include <algorithm>

using engine::Ref;
using engine::Tween;
using VidorudIvode::ScenesManagement;

namespace LightsSystem {

namespace {

engine::PerRun<engine::Event<>> lightChanged;

} // namespace

engine::Event<>& LightsManager::OnLightChanged() { return *lightChanged; }

void LightsManager::Fields(engine::FieldVisitor& f)
{
    f("dayCycleTransitionDuration", dayCycleTransitionDuration);
    f("dayCycleTransitionCurve", dayCycleTransitionCurve);
    f("areaLightParamsContainer", areaLightParamsContainer);
    f.Getter("GlobalLightSum", this, &LightsManager::GlobalLightSum);
}

void LightsManager::Created()
{
    MonoSingleton::Created();
    // The scene's parameters must be chosen before the starting level is read below, as
    // AreaLightParams falls back to the defaults while none are set.
    if (areaLightParamsContainer)
        areaLightParams =
            areaLightParamsContainer->GetAreaLightParams(ScenesManagement::GetSceneNameEnum(GetScene().Name()));
    globalAreaLight = AreaLightParams().DayGlobalLight(); // remains with an unknown day cycle
}

void LightsManager::SwitchedOn()
{
    GlobalLightsData::OnDayCycleChanged().Add(this, &LightsManager::OnDayCycleChanged);
    // The first time, Started sets the light. Later the level is set at once, without a tween,
    // because cycle changes were not heard while switched off.
    if (isStarted)
        SetGlobalAreaLight(LightAt(GlobalLightsData::GetDayCycle()));
}

void LightsManager::SwitchedOff()
{
    GlobalLightsData::OnDayCycleChanged().Remove(this, &LightsManager::OnDayCycleChanged);
}

void LightsManager::Started()
{
    isStarted = true;
    SetGlobalAreaLight(LightAt(GlobalLightsData::GetDayCycle()));
}

float LightsManager::LightAt(DayCycle dayCycle) const
{
    switch (dayCycle) {
    case DayCycle::Day:
        return AreaLightParams().DayGlobalLight();
    case DayCycle::Night:
        return AreaLightParams().NightGlobalLight();
    }
    // Returning the current level makes a transition to an unknown cycle end where it began.
    engine::LogError("Unknown day cycle: {}. Leaving unchanged {}: {}", static_cast<int>(dayCycle), "globalAreaLight",
                     globalAreaLight);
    return globalAreaLight;
}

void LightsManager::OnDayCycleChanged(DayCycle dayCycle)
{
    // Stops a running transition so that two tweens do not write the same level. The new one
    // starts from the level reached: if that is 0.7 on the way from 1 to 0.4, the switch back
    // begins at 0.7.
    Tween::Cancel(dayCycleTransitionTweenId);
    dayCycleTransitionTweenId =
        Tween::Value(*this, globalAreaLight, LightAt(dayCycle), dayCycleTransitionDuration, [this](float light) {
            SetGlobalAreaLight(light);
        }).Ease(dayCycleTransitionCurve);
}

void LightsManager::SetGlobalAreaLight(float light)
{
    globalAreaLight = light;
    ApplyGlobalLights();
    OnLightChanged()();
}

void LightsManager::AddLightSource(LightSource& source)
{
    if (std::ranges::count(lightSources, Ref(source)) == 0) {
        lightSources.emplace_back(source);
        UpdateSourcesGlobalLight();
    }
}

void LightsManager::RemoveLightSource(LightSource& source)
{
    if (std::erase(lightSources, Ref(source)) > 0)
        UpdateSourcesGlobalLight();
}

void LightsManager::UpdateSourcesGlobalLight()
{
    float sum = 0;
    for (const Ref<LightSource>& source : lightSources)
        if (source)
            sum += source->GlobalLight();
    // Two sources of 0.5 with a multiplier of 0.1 add 0.1 to the ambient light.
    globalSourcesLight = sum * AreaLightParams().SourceLightMultiplier();
    ApplyGlobalLights();
    OnLightChanged()();
}

void LightsManager::AssignSelf(LitColorBase& lit)
{
    // Cleans up only when the next insertion would have to grow the vector, so most registrations
    // skip the scan.
    if (litItems.size() == litItems.capacity()) // destroyed items must not pile up between light changes
        std::erase(litItems, nullptr);
    litItems.emplace_back(lit);
    // Items registered earlier get their light when Started calls SetGlobalAreaLight.
    if (isStarted)
        lit.SetGlobalLight(GlobalLightSum());
}

void LightsManager::ApplyGlobalLights()
{
    if (!isStarted)
        return;
    // The loop below dereferences without a check, so null references must go first.
    std::erase(litItems, nullptr);
    for (const Ref<LitColorBase>& lit : litItems)
        lit->SetGlobalLight(GlobalLightSum());
}

} // namespace LightsSystem
