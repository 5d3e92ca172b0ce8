/*
 * Smooths the frame time every frame, turns it into a rate at intervals, and writes rate and
 * running time into the text.
 */
#include "game/devtools/FPSCounter.h"

#include "engine/reflection/Fields.h"
#include "engine/text/Text.h"
#include "engine/time/Time.h"
#include "services/base/TextUtils.h"

#include <fmt/format.h>

#include <cmath>

using Kivorra::TextUtils::Replace;

namespace VidorudIvode {

void FPSCounter::Fields(engine::FieldVisitor& f)
{
    f("refresh", refresh);
    f("display", display);
}

void FPSCounter::Update()
{
    constexpr float kSmoothing = 0.2f; // the newest frame's weight
    const float delta = engine::Time::UnscaledDelta();
    // The first frame sets the value. After that, 0.020 followed by 0.010 gives 0.018, which shows
    // as 55 FPS.
    smoothedDelta = smoothedDelta > 0 ? std::lerp(smoothedDelta, delta, kSmoothing) : delta;
    // On the first frame this only starts the interval, so the rate reads 0 until it has run out.
    timer = timer > 0 ? timer - smoothedDelta : refresh;
    if (timer <= 0 && smoothedDelta > 0)
        avgFramerate = static_cast<int>(1 / smoothedDelta);

    const auto seconds = static_cast<int>(engine::Time::SinceStart());
    if (auto* text = Get<engine::Text>())
        text->SetText(Replace(Replace(display, "{0}", std::to_string(avgFramerate)), "{1}",
                              fmt::format("{}:{:02}", seconds / 60, seconds % 60)));
}

} // namespace VidorudIvode
