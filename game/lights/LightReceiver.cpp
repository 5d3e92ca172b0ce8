/*
 * Keeps one light value per source and hands their scaled sum to the lit colours. A changed source
 * or a new colour triggers a new sum. A move instead asks the sources to measure again, and those
 * that emit report back through AddLightSource.
 */
#include "game/lights/LightReceiver.h"

#include "engine/reflection/Fields.h"
#include "game/lights/LightSource.h"
#include "game/lights/LitColorBase.h"

#include <algorithm>
#include <cmath>

using engine::Ref;

namespace LightsSystem {

void LightReceiver::Fields(engine::FieldVisitor& f)
{
    f("litColors", litColors);
    f("dynamicLightMultiplier", dynamicLightMultiplier);
}

void LightReceiver::AddLightSource(LightSource& source, float light)
{
    constexpr float noticeable = 1e-6f;
    // Skips changes below one millionth, so a source that reports the same value again does not
    // refresh every colour.
    if (const float* before = activeSources.Find(source); before && std::abs(*before - light) < noticeable)
        return;
    activeSources[source] = light;
    UpdateDynamicLight();
}

void LightReceiver::RemoveLightSource(LightSource& source)
{
    if (activeSources.Remove(source))
        UpdateDynamicLight();
}

void LightReceiver::AddNewLitColor(LitColorBase& lit)
{
    if (std::ranges::count(litColors, Ref(lit)) > 0)
        return;
    std::erase(litColors, nullptr);
    litColors.emplace_back(lit);
    UpdateDynamicLight();
}

engine::Vec2 LightReceiver::GetItemCenter() const { return GetTransform().Position().XY(); }

void LightReceiver::Moved()
{
    for (const auto& [source, light] : activeSources)
        if (source)
            source->LightAgain();
}

void LightReceiver::UpdateDynamicLight()
{
    float sum = 0;
    // Sources of 0.3 and 0.2 with a multiplier of 2 give each colour 1.0. The sum is not clamped
    // here; LitColorBase::LightFactor does that.
    for (const auto& [source, light] : activeSources)
        if (source)
            sum += light;
    for (const Ref<LitColorBase>& lit : litColors)
        if (lit)
            lit->SetDynamicLight(sum * dynamicLightMultiplier);
}

} // namespace LightsSystem
