/*
 * Animates the dots of the loading text one after another in an endless routine. ResetText dims
 * them all, and StartTextAnimation then begins a new run from the first dot.
 */
#include "game/scenes/LoadingTextController.h"

#include "engine/reflection/Fields.h"
#include "engine/time/Time.h"

using engine::Renderer;
using engine::Routine;

namespace VidorudIvode {

namespace {

constexpr float kDim = 0.5f;

void SetOpacity(Renderer& dot, float opacity)
{
    engine::Color color = dot.GetColor();
    color.a = opacity;
    dot.SetColor(color);
}

} // namespace

void LoadingTextController::Fields(engine::FieldVisitor& f)
{
    f("loadingText", loadingText);
    f("loadingDots", loadingDots);
    f("dotAppearDuration", dotAppearDuration);
    f("dotDisappearDuration", dotDisappearDuration);
}

void LoadingTextController::ResetText()
{
    for (const engine::Ref<Renderer>& dot : loadingDots)
        SetOpacity(*dot, kDim);
}

void LoadingTextController::StartTextAnimation()
{
    // Ends an earlier run, since two routines would fight over the same dots.
    StopTextAnimation();
    // With no dots, AnimateDots would index an empty list and take a remainder by zero.
    if (!loadingDots.empty())
        StartRoutine(AnimateDots());
}

Routine LoadingTextController::AnimateDots()
{
    for (size_t current = 0;; current = (current + 1) % loadingDots.size()) {
        const engine::Ref<Renderer> dot = loadingDots[current];
        // In the first round the dots are still dim and just light up. In later rounds they are at
        // 1, so each dims before it brightens again.
        if (dot->GetColor().a >= 1)
            co_await FadeDot(dot, 1, kDim, dotDisappearDuration);
        co_await FadeDot(dot, kDim, 1, dotAppearDuration);
    }
}

/// The fade runs at a one-second pace and jumps to `to` after `duration`.
Routine LoadingTextController::FadeDot(engine::Ref<Renderer> dot, float from, float to, float duration)
{
    float elapsed = engine::Time::Delta();
    do { // waits at least once: after a frame longer than the duration, AnimateDots would never yield
        // With a duration of 0.3, a fade from 0.5 to 1 reaches at most 0.65 here before the final
        // jump.
        SetOpacity(*dot, engine::Lerp(from, to, engine::Clamp01(elapsed)));
        co_await engine::NextFrame();
    } while ((elapsed += engine::Time::Delta()) <= duration);
    // Sets the exact end value, which the check for full opacity in AnimateDots relies on.
    SetOpacity(*dot, to);
}

} // namespace VidorudIvode
