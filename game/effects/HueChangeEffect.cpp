/*
 * Cycles a sprite through the hues in a routine that runs once a frame. The sprite's colour is
 * read once into a HueColor; after that only the hue advances, and the converted result is written
 * back, so saturation and value do not drift. A nonzero routine id marks the loop as started.
 */
#include "game/effects/HueChangeEffect.h"

#include "engine/reflection/Fields.h"
#include "engine/time/Time.h"

#include <algorithm>
#include <cmath>
#include <utility>

using engine::Color;

namespace VidorudIvode {

namespace {

struct HueColor {
    float hue; // 0 to 1, red at both ends
    float saturation;
    float value;

    explicit HueColor(Color c)
    {
        const float most = std::max({c.r, c.g, c.b}), span = most - std::min({c.r, c.g, c.b});
        value = most;
        saturation = most > 0 ? span / most : 0;
        // Grey has no hue and would divide by zero. Where red leads and blue exceeds green the hue
        // is negative, as in (1, 0, 0.5), which gives about -0.083; ToColor wraps it.
        if (span == 0)
            hue = 0;
        else if (most == c.r)
            hue = (c.g - c.b) / span / 6;
        else if (most == c.g)
            hue = (2 + (c.b - c.r) / span) / 6;
        else
            hue = (4 + (c.r - c.g) / span) / 6;
    }

    Color ToColor() const
    {
        const auto part = [this](float peak) { // intensity of the primary colour whose hue is `peak`
            // The shorter way round the circle, in sixths. Hue 0.9 lies 0.6 from red, which keeps
            // its full value, and 2.6 from green, which drops to its lowest.
            const float away = std::abs(std::remainder(hue - peak, 1.0f)) * 6;
            return value * (1 - saturation * engine::Clamp01(away - 1));
        };
        return {part(0), part(1.0f / 3), part(2.0f / 3), 1};
    }
};

} // namespace

void HueChangeEffect::Fields(engine::FieldVisitor& f)
{
    f("spriteRenderer", spriteRenderer);
    f("changeSpeed", changeSpeed);
    f("autoStart", autoStart);
    f.Method("StartHueLoop", this, &HueChangeEffect::StartHueLoop);
    f.Method("StopHueLoop", this, &HueChangeEffect::StopHueLoop);
}

void HueChangeEffect::SwitchedOn()
{
    if (autoStart)
        StartHueLoop();
}

void HueChangeEffect::StartHueLoop()
{
    // A second start is ignored, since two loops would both write the colour.
    if (hueChangeCoroutine == 0)
        hueChangeCoroutine = StartRoutine(Loop());
}

void HueChangeEffect::StopHueLoop() { StopRoutine(std::exchange(hueChangeCoroutine, 0)); }

engine::Routine HueChangeEffect::Loop()
{
    if (!spriteRenderer)
        co_return;
    HueColor color(spriteRenderer->GetColor());
    // The reference is tested again after each wait, so losing the sprite ends the loop.
    for (; spriteRenderer; co_await engine::NextFrame()) {
        color.hue = std::fmod(color.hue + changeSpeed * engine::Time::Delta(), 1.0f);
        spriteRenderer->SetColor(color.ToColor());
    }
}

} // namespace VidorudIvode
