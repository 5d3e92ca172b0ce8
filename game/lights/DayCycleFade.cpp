/*
 * Moves a renderer's alpha to the value for the current day cycle, at once or by a tween. The
 * derived classes choose the alpha in Show, one from two fixed values and the other from a colour
 * table. FadeTo does the rest for both and keeps the id of its tween, so that the next call can
 * cancel it.
 */
#include "game/lights/DayCycleFade.h"

#include "engine/reflection/Fields.h"
#include "engine/render/Renderer.h"
#include "engine/time/Tween.h"
#include "game/lights/DayCycleRecolor.h"
#include "game/lights/DayCycleTransitionDataSO.h"

using engine::Tween;

namespace LightsSystem {

void DayCycleFadeBase::Fields(engine::FieldVisitor& f) { f("transitionData", transitionData); }

std::vector<std::string> DayCycleFadeBase::FindFaults() const
{
    if (!transitionData)
        return {"TransitionData is null. Please assign a valid TransitionDataSO."};
    return {};
}

void DayCycleFadeBase::FadeTo(float alpha, bool animate, bool useDelay)
{
    auto* visual = Get<engine::Renderer>();
    if (!visual)
        return;
    // Reads the colour anew at each step, so that a recolouring of the same renderer meanwhile is
    // kept.
    const auto setAlpha = [visual](float a) { visual->SetColor(visual->GetColor().WithAlpha(a)); };
    // Two fades at once would write different alphas. A fade cancelled at 0.4 on its way to 1
    // leaves 0.4, from where the next one starts.
    Tween::Cancel(fadeTweenId);
    if (animate && transitionData)
        fadeTweenId = Tween::Value(*visual, visual->GetColor().a, alpha, transitionData->Duration(), setAlpha)
                          .Ease(transitionData->Curve())
                          .Delay(useDelay ? transitionData->Delay() : 0);
    else
        setAlpha(alpha);
}

void DayCycleFade::Fields(engine::FieldVisitor& f)
{
    DayCycleFadeBase::Fields(f);
    f("fadeInAlpha", fadeInAlpha);
    f("fadeOutAlpha", fadeOutAlpha);
    f("fadeInCycle", fadeInCycle);
}

void DayCycleFade::Show(DayCycle dayCycle, bool animate)
{
    FadeTo(dayCycle == fadeInCycle ? fadeInAlpha : fadeOutAlpha, animate, /*useDelay=*/true);
}

void DayCycleFadeWithRecolor::Fields(engine::FieldVisitor& f)
{
    DayCycleFadeBase::Fields(f);
    f("colorData", colorData);
}

void DayCycleFadeWithRecolor::Show(DayCycle dayCycle, bool animate)
{
    if (colorData)
        FadeTo(colorData->GetTargetColor(dayCycle).a, animate, /*useDelay=*/false);
}

} // namespace LightsSystem
