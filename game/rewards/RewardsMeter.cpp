/*
 * Runs the shooting meter: an arrow travels along a spline, and a click turns its place into a
 * platform and a position within that platform's stretch. UpdateState switches the buttons, the
 * arrow and the golden zone. While that zone is active its place is kept in the saved data, and a
 * click close enough to it counts as a hit on its exact place.
 */
#include "game/rewards/RewardsMeter.h"

#include "engine/core/Random.h"
#include "engine/reflection/Fields.h"
#include "engine/scene/Object.h"
#include "engine/time/SplineFollower.h"
#include "game/core/Switches.h"
#include "game/core/log/Log.h"
#include "game/items/clicks/ClickHandler.h"
#include "services/base/SavedData.h"

#include <algorithm>
#include <cmath>

using Kivorra::SavedData;
using namespace VidorudIvode;

namespace RewardsStation {

void RewardsMeter::MeterData::Fields(engine::FieldVisitor& f)
{
    f("platform", platform);
    f("meterStartValue", meterStartValue);
    f("meterEndValue", meterEndValue);
}

float RewardsMeter::MeterData::GetRangeCof(float value) const
{
    // A stretch from 0.2 to 0.6 turns 0.5 into 0.75. Values outside are clamped to 0 or 1, and a
    // stretch without length gives 0 instead of dividing by zero.
    const float length = meterEndValue - meterStartValue;
    return length == 0 ? 0 : engine::Clamp01((value - meterStartValue) / length);
}

void RewardsMeter::ButtonData::Fields(engine::FieldVisitor& f)
{
    f("State", State);
    f("VisualGO", VisualGO);
}

void RewardsMeter::Fields(engine::FieldVisitor& f)
{
    f("goldenShotErrorMargin", goldenShotErrorMargin);
    f("meterData", meterData);
    f("buttonsData", buttonsData);
    f("arrowSpline", arrowSpline);
    f("goldenShotSpline", goldenShotSpline);
    f("clickHandler", clickHandler);
    f.Shown("currentState", currentState);
    f.Shown("goldenShotCof", goldenShotCof);
    f.Method("PauseArrow", this, &RewardsMeter::PauseArrow);
    f.Method("MoveArrow", this, &RewardsMeter::MoveArrow);
    f.Method("ResetArrow", this, &RewardsMeter::ResetArrow);
}

void RewardsMeter::Validate()
{
    // Every state but None needs a button entry with a visual, and below every platform needs at
    // least one stretch.
    ReportUndefined<MeterState>("ButtonData", [&](MeterState state) {
        return state == MeterState::None ||
               std::ranges::any_of(buttonsData, [&](const ButtonData& b) { return b.State == state && b.VisualGO; });
    });
    ReportUndefined<PlatformType>("MeterData", [&](PlatformType platform) {
        return std::ranges::count(meterData, platform, &MeterData::platform) > 0;
    });
    std::vector<MeterData> sorted = meterData;
    std::ranges::sort(sorted, {}, &MeterData::meterStartValue);
    // After sorting, each end must equal the next start exactly. Stretches 0 to 0.4 and 0.5 to 1
    // are reported, and so are overlapping ones.
    for (size_t i = 1; i < sorted.size(); ++i)
        if (sorted[i - 1].meterEndValue != sorted[i].meterStartValue)
            engine::LogError("There is a gap between {0} and {1}", sorted[i - 1].meterEndValue,
                             sorted[i].meterStartValue);
}

void RewardsMeter::Created()
{
    ResetArrow();
    clickHandler->OnClick.Add(this, &RewardsMeter::OnButtonClicked);
}

void RewardsMeter::PauseArrow() { arrowSpline->Pause(); }

void RewardsMeter::MoveArrow() { arrowSpline->Play(); }

void RewardsMeter::ResetArrow() { arrowSpline->Restart(false); }

void RewardsMeter::UpdateState(MeterState state)
{
    // Done before the check for an unchanged state, so a repeated call still stops or starts the
    // arrow.
    state == MeterState::NoGift ? PauseArrow() : MoveArrow();
    if (state == currentState)
        return Log::Message(fmt::format("Meter already has state - {}", engine::NameOf(state)), LogArea::RewardsArea);
    currentState = state;

    // None leaves the buttons as they were; any other state shows its own and hides the rest.
    if (state != MeterState::None)
        for (const ButtonData& button : buttonsData)
            SetShown(button.VisualGO, button.State == state);
    goldenShotSpline->GetObject().SetActive(state == MeterState::GoldenShot);
    // Any change to another state stores -1, so the next golden shot draws a new zone.
    if (state == MeterState::GoldenShot)
        SetupGoldenShot();
    else
        SavedData::SetDouble(GOLDEN_SHOT_SAVE_KEY, -1);
}

/// The zone keeps its place between visits, so that leaving the room does not draw an easier one.
void RewardsMeter::SetupGoldenShot()
{
    goldenShotCof = static_cast<float>(SavedData::GetDouble(GOLDEN_SHOT_SAVE_KEY, -1));
    // A saved place is reused only if some stretch still contains it. With stretches from 0
    // upwards the default -1 is in none, which leads to a fresh draw.
    if (!GetHitMeterData(goldenShotCof))
        goldenShotCof = engine::Random::Number(GOLDEN_SHOT_MIN_COF, GOLDEN_SHOT_MAX_COF);
    // The start must be set before the restart, which is what puts it into effect.
    goldenShotSpline->start = goldenShotCof;
    goldenShotSpline->Restart(false);
    // Has the same three parts as the shot reported in OnButtonClicked: the hit flag, the position
    // within the stretch and the platform.
    if (const MeterData* stretch = GetHitMeterData(goldenShotCof))
        goldenShotData = {false, stretch->GetRangeCof(goldenShotCof), stretch->platform};
    SavedData::SetDouble(GOLDEN_SHOT_SAVE_KEY, goldenShotCof);
}

const RewardsMeter::MeterData* RewardsMeter::GetHitMeterData(float value) const
{
    const auto found = std::ranges::find_if(meterData, [&](const MeterData& m) { return m.DoesContainValue(value); });
    // The pointer leads into meterData and holds only while that vector is unchanged. If stretches
    // share a value, the first listed wins.
    return found == meterData.end() ? nullptr : &*found;
}

void RewardsMeter::OnButtonClicked()
{
    Log::Message("Shoot button clicked!", LogArea::RewardsArea);
    const float arrow = arrowSpline->Place();
    // With the zone at 0.5 and a margin of 0.05, an arrow at 0.47 hits and the shot uses 0.5
    // instead of 0.47. A distance equal to the margin is a miss, and outside the golden state the
    // arrow's own place counts.
    const bool hit = currentState == MeterState::GoldenShot && std::abs(arrow - goldenShotCof) < goldenShotErrorMargin;
    const float value = hit ? goldenShotCof : arrow;
    if (const MeterData* stretch = GetHitMeterData(value))
        OnShootButtonClicked({hit, stretch->GetRangeCof(value), stretch->platform});
    else
        engine::LogError("No meter data found for the arrow position: {}", value);
}

} // namespace RewardsStation
