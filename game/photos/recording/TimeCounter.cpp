/*
 * Counts down in Update, changes the text when the rounded-up time reaches a new whole number, and
 * calls the stored action once at the end.
 */
#include "game/photos/recording/TimeCounter.h"

#include "engine/reflection/Fields.h"
#include "engine/time/Time.h"
#include "engine/time/Tween.h"

#include <cmath>

using engine::Tween;

namespace VidorudIvode::VideoRecording {

namespace {

constexpr float TIMER = 3;
constexpr const char* START_TEXT = "ACTION!";

} // namespace

void TimeCounter::Fields(engine::FieldVisitor& f) { f("timeText", timeText); }

void TimeCounter::StartTimer(std::function<void()> onTimerEnd)
{
    GetObject().SetActive(true);
    onTimerEndAction = std::move(onTimerEnd);
    timer = TIMER;
    isTimerRunning = true;
}

void TimeCounter::Update()
{
    if (!isTimerRunning)
        return;
    timer -= engine::Time::Delta();
    // Rounding up shows "3" from just under 3 down to just above 2. From 0 to just above -1 the
    // count is 0, which gives the start text its own second.
    const int count = static_cast<int>(std::ceil(timer));
    if (std::exchange(lastIntTimer, count) != count && count >= 0)
        Show(count == 0 ? START_TEXT : std::to_string(count));
    if (timer > -1)
        return;
    isTimerRunning = false;
    // Emptied before the call, so the action is not kept after it has run.
    if (const auto action = std::exchange(onTimerEndAction, {}))
        action();
    GetObject().SetActive(false);
}

void TimeCounter::Show(std::string text)
{
    timeText->SetText(std::move(text));
    timeText->GetTransform().SetLocalScale({1, 1, 1});
    Tween::Scale(*timeText, {1.5f, 1.5f, 1.5f}, 0.5f).Ease(engine::Ease::Punch);
    Tween::Scale(*timeText, {}, 0.4f).Delay(0.4f);
}

} // namespace VidorudIvode::VideoRecording
