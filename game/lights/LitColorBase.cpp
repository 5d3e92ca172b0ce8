/*
 * Merges ambient and dynamic light into one factor and shows it with the scene's night tint. The
 * setters store their part and call ApplyLight, which works out the factor again unless an
 * override is active. SetLightInternal receives the result.
 */
#include "game/lights/LitColorBase.h"

#include "engine/core/Log.h"
#include "engine/reflection/Fields.h"
#include "game/lights/LightsManager.h"

using engine::Clamp01;

namespace LightsSystem {

void LitColorBase::Fields(engine::FieldVisitor& f)
{
    f("alwaysBright", alwaysBright);
    f("selfGlobalLight", selfGlobalLight);
    f("lightMult", lightMult);
    f("lightTest", lightTest);
    f("manualLightUpdate", manualLightUpdate);
    f("dontAddToDraggableReceiver", dontAddToDraggableReceiver);
    f.Getter("LightFactor", this, &LitColorBase::LightFactor);
}

void LitColorBase::Created()
{
    if (LightsManager* lights = LightsManager::Instance())
        lights->AssignSelf(*this);
    else
        engine::LogError("LightsManager is missing! Cannot Init lit color: {}", Name());
}

// The first active mode wins: always bright, manual, override, then the sum. Global 0.4, dynamic
// 0.3 and own light 0.1 with a multiplier of 1 give 0.8.
float LitColorBase::LightFactor() const
{
    if (alwaysBright)
        return 1;
    if (manualLightUpdate)
        return lightTest;
    if (isOverridden)
        return overrideLightFactor;
    return Clamp01((globalLight + dynamicLight + selfGlobalLight) * lightMult);
}

void LitColorBase::SetGlobalLight(float light)
{
    globalLight = light;
    ApplyLight();
}

void LitColorBase::SetDynamicLight(float light)
{
    dynamicLight = light;
    ApplyLight();
}

void LitColorBase::SetAlwaysBright(bool on)
{
    alwaysBright = on;
    ApplyLight();
}

void LitColorBase::OverrideLight(float factor)
{
    isOverridden = true;
    overrideLightFactor = factor;
    Show(factor);
}

void LitColorBase::RemoveOverrideLight()
{
    // The flag must be cleared first, or ApplyLight would return early. Light values stored during
    // the override then take effect.
    isOverridden = false;
    ApplyLight();
}

void LitColorBase::ApplyLight()
{
    if (!isOverridden)
        Show(LightFactor());
}

void LitColorBase::Show(float factor)
{
    // The clamp matters for manual and override factors, which arrive here unlimited.
    if (LightsManager* lights = LightsManager::Instance()) // scenes without one are unlit
        SetLightInternal(lights->AreaLightParams().NightColorTint(), Clamp01(factor));
}

} // namespace LightsSystem
