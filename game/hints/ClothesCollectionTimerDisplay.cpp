/*
 * Shows the time left in a clothes collection and brings the text in with a short flicker. Update
 * rewrites the text at intervals, while the Introduce routine changes only its activity and alpha,
 * so the two run side by side without waiting for each other.
 */
#include "game/hints/ClothesCollectionTimerDisplay.h"

#include "engine/core/Random.h"
#include "engine/reflection/Fields.h"
#include "engine/time/Time.h"
#include "game/rotations/clothes/ClothesCollectionSettings.h"

using engine::Random;
using engine::Seconds;
using engine::Time;

namespace VidorudIvode {

namespace {

constexpr float DELAY = 0.5f;
constexpr float FLASH_DURATION = 0.1f;
constexpr int FLASH_COUNT = 3;
constexpr float FADE_IN_DURATION = 1.5f;

} // namespace

void ClothesCollectionTimerDisplay::Fields(engine::FieldVisitor& f)
{
    f("collectionSettings", collectionSettings);
    f("timerText", timerText);
    f("updateInterval", updateInterval);
}

void ClothesCollectionTimerDisplay::Started()
{
    // Introduce and SetAlpha use timerText without a test, so the routine must not start without
    // it.
    if (timerText)
        StartRoutine(Introduce());
}

void ClothesCollectionTimerDisplay::Update()
{
    if (!collectionSettings || !timerText || Time::Now() < nextUpdateTime)
        return;
    // Counted from now and not from the missed due time, so a long frame causes one refresh
    // instead of several.
    nextUpdateTime = Time::Now() + updateInterval;
    timerText->SetText(collectionSettings->FormattedTimeLeft());
}

engine::Routine ClothesCollectionTimerDisplay::Introduce()
{
    co_await Seconds(DELAY);
    timerText->GetObject().SetActive(true);
    for (int flash = 0; flash < FLASH_COUNT; ++flash) {
        SetAlpha(Random::Number(0.1f, 0.2f));
        co_await Seconds(FLASH_DURATION);
        SetAlpha(Random::Number(0.65f, 0.9f));
        co_await Seconds(FLASH_DURATION);
    }
    // The fade starts part of the way in, near the brightness of the last flash.
    for (float time = DELAY + Time::Delta(); time < FADE_IN_DURATION; time += Time::Delta()) {
        // Eases out: the alpha rises fast and then slows. At time 0.5 left is 2/3 and the alpha
        // about 0.56; at 1.0 left is 1/3 and the alpha about 0.89.
        const float left = 1 - time / FADE_IN_DURATION;
        SetAlpha(1 - left * left);
        co_await engine::NextFrame();
    }
    // The loop stops before it draws the end value, so full opacity is set here.
    SetAlpha(1);
}

void ClothesCollectionTimerDisplay::SetAlpha(float alpha) const
{
    timerText->SetColor(timerText->GetColor().WithAlpha(alpha));
}

} // namespace VidorudIvode
