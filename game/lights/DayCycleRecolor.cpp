/*
 * Changes colours with the day cycle: DayCycleRecolor sets the renderer's colour,
 * DayCycleShaderRecolor sets named colours of its material. Both look up the entry for the new
 * cycle and cancel their own running tweens. They then tween from the present colour, or set the
 * target at once when no animation is asked for or no transition data is assigned.
 */
#include "game/lights/DayCycleRecolor.h"

#include "engine/core/Log.h"
#include "engine/reflection/Fields.h"
#include "engine/render/Material.h"
#include "engine/render/Renderer.h"
#include "engine/time/Tween.h"
#include "game/lights/DayCycleTransitionDataSO.h"

#include <algorithm>

using engine::Color;
using engine::Renderer;
using engine::Tween;

namespace LightsSystem {

void DayCycleRecolorDataSO::Fields(engine::FieldVisitor& f) { f("colors", colors); }

void DayCycleRecolorDataSO::ColorData::Fields(engine::FieldVisitor& f)
{
    f("dayCycle", dayCycle);
    f("color", color);
}

Color DayCycleRecolorDataSO::GetTargetColor(DayCycle dayCycle) const
{
    const auto found = std::ranges::find(colors, dayCycle, &ColorData::dayCycle);
    if (found != colors.end())
        return found->color;
    // White is the neutral factor in DayCycleRecolor::Show, so with multiply on, a missing entry
    // gives the original colour.
    engine::LogError("No color data found for cycle: {}", engine::NameOf(dayCycle));
    return engine::kWhite;
}

void DayCycleRecolor::Fields(engine::FieldVisitor& f)
{
    f("multiply", multiply);
    f("colorData", colorData);
    f("transitionData", transitionData);
    f("instantTransition", instantTransition);
}

void DayCycleRecolor::Created()
{
    // Has to be read before the first Show changes the colour, since with multiply on each target
    // is computed from it.
    if (const auto* visual = Get<Renderer>())
        originalColor = visual->GetColor();
}

void DayCycleRecolor::Show(DayCycle dayCycle, bool animate)
{
    auto* visual = Get<Renderer>();
    if (!visual || !colorData)
        return;
    // Multiplies the original colour, not the present one, so that repeated changes don't add up:
    // a channel of 0.8 with a factor of 0.5 gives 0.4 each time, not 0.2 the second time.
    const Color target = colorData->GetTargetColor(dayCycle) * (multiply ? originalColor : engine::kWhite);
    Tween::Cancel(tweenId);
    if (animate && !instantTransition && transitionData)
        tweenId = Tween::Value(*visual, visual->GetColor(), target, transitionData->Duration(), [visual](Color color) {
                      visual->SetColor(color);
                  }).Ease(transitionData->Curve());
    else
        visual->SetColor(target);
}

void DayCycleShaderRecolor::Fields(engine::FieldVisitor& f)
{
    f("transitionData", transitionData);
    f("colorContainers", colorContainers);
}

void DayCycleShaderRecolor::GradientColorData::Fields(engine::FieldVisitor& f)
{
    f("color", color);
    f("propertyName", propertyName);
}

void DayCycleShaderRecolor::GradientColorContainer::Fields(engine::FieldVisitor& f)
{
    f("dayCycle", dayCycle);
    f("gradientColors", gradientColors);
}

void DayCycleShaderRecolor::Show(DayCycle dayCycle, bool animate)
{
    auto* visual = Get<Renderer>();
    const auto container = std::ranges::find(colorContainers, dayCycle, &GradientColorContainer::dayCycle);
    if (container == colorContainers.end())
        return engine::LogError("Missing color container for the current day cycle: {}", engine::NameOf(dayCycle));
    if (!visual)
        return;
    // The new cycle may list other properties, so the old tweens are not replaced one by one. A
    // property it doesn't list keeps the value it had when its tween was cancelled.
    std::ranges::for_each(tweenIds, &Tween::Cancel);
    tweenIds.clear();
    for (const auto& [color, property] : container->gradientColors) {
        // Holds its own copy of the name, because a tween goes on calling this after the loop has
        // ended.
        const auto set = [visual, name = property](Color c) { visual->OwnMaterial().SetColor(name, c); };
        if (animate && transitionData)
            tweenIds.push_back(
                Tween::Value(*visual, visual->OwnMaterial().GetColor(property), color, transitionData->Duration(), set)
                    .Ease(transitionData->Curve()));
        else
            set(color);
    }
}

} // namespace LightsSystem
