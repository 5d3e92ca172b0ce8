#include "game/lights/DayCycleFade.h"

#include "engine/reflection/Fields.h"
#include "engine/render/Renderer.h"
#include "engine/time/Tween.h"
#include "game/lights/DayCycleTransitionDataSO.h"

using engine::Tween;

namespace LightsSystem {

void DayCycleFade::Fields(engine::FieldVisitor& f)
{
    f("transitionData", transitionData);
    f("fadeInAlpha", fadeInAlpha);
    f("fadeOutAlpha", fadeOutAlpha);
    f("fadeInCycle", fadeInCycle);
}

void DayCycleFade::Show(DayCycle dayCycle, bool animate)
{
    auto* visual = Get<engine::Renderer>();
    if (!visual)
        return;
    const float alpha = dayCycle == fadeInCycle ? fadeInAlpha : fadeOutAlpha;
    const auto setAlpha = [visual](float a) { visual->SetColor(visual->GetColor().WithAlpha(a)); };
    Tween::Cancel(fadeTweenId);
    if (animate && transitionData)
        fadeTweenId = Tween::Value(*visual, visual->GetColor().a, alpha, transitionData->Duration(), setAlpha)
                          .Ease(transitionData->Curve())
                          .Delay(transitionData->Delay());
    else
        setAlpha(alpha);
}

} // namespace LightsSystem
