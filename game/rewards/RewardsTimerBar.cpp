/*
 * Shows the timer, the shots left or a message on one bar. Every display goes through Show, which
 * sets the text, length, colour and shine together so that they agree.
 */
#include "game/rewards/RewardsTimerBar.h"

#include "engine/reflection/Fields.h"
#include "engine/render/Sprite.h"
#include "engine/text/Text.h"
#include "engine/ui/UiImage.h"
#include "game/effects/motion/Pulsate.h"

#include <algorithm>
#include <fmt/format.h>

using engine::Clamp01;

namespace RewardsStation {

void RewardsTimerBar::Fields(engine::FieldVisitor& f)
{
    f("startColor", startColor);
    f("midColor", midColor);
    f("endColor", endColor);
    f("barImage", barImage);
    f("highlightImage", highlightImage);
    f("timerText", timerText);
    f("timerPulsateEffect", timerPulsateEffect);
}

void RewardsTimerBar::ShowTimer(double displayTime, float fullDuration)
{
    constexpr double kLongest = 1e9; // keeps the conversion defined for a damaged record
    const auto seconds = static_cast<int>(std::clamp(displayTime, 0.0, kLongest));
    // 54000 seconds left of 72000 reads "15:00:00" and fills a quarter of the bar. The hours wrap
    // at 24, a time below zero shows as zero with a full bar, and a zero duration gives an empty
    // bar instead of a division by zero.
    Show(fmt::format("{:02}:{:02}:{:02}", seconds / 3600 % 24, seconds / 60 % 60, seconds % 60),
         fullDuration == 0 ? 0 : Clamp01(1 - static_cast<float>(displayTime) / fullDuration));
}

void RewardsTimerBar::Show(std::string text, float progress)
{
    timerText->SetText(std::move(text));
    barImage->SetAmount(progress);
    // Two blends that meet at midColor: 0.25 is halfway from start to mid, 0.75 halfway from mid
    // to end.
    const engine::Color color =
        progress < 0.5f ? Lerp(startColor, midColor, 2 * progress) : Lerp(midColor, endColor, 2 * progress - 1);
    if (color != barImage->GetColor())
        barImage->SetColor(color);

    // The shine ends where the bar does, and stays inside its round ends.
    const float shineWidth = highlightImage->GetSprite()->Size().x / barImage->GetSprite()->Size().x;
    // Assumes a centred shine. At 0.8 of the bar's width the padding is 0.1, so it starts to fill
    // at progress 0.1 and is full at 0.9.
    const float edgePadding = (1 - shineWidth) / 2;
    highlightImage->SetAmount(shineWidth == 0 ? 0 : (progress - edgePadding) / shineWidth);
}

void RewardsTimerBar::Pulsate()
{
    if (!timerPulsateEffect->IsEffectActive())
        timerPulsateEffect->PlayEffect();
}

} // namespace RewardsStation
