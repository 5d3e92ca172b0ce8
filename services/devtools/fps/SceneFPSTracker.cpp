/*
 * Waits for a delay, counts frames and their time for ten seconds, and reports the average.
 * StartMeasuring runs MeasureAfter, which turns on frame updates; Update counts and finally calls
 * StopMeasuring, which calls Report and resets the counters. A saved key per location marks what
 * has gone to analytics, and MeasureAfter doesn't measure a marked location again. One instance is
 * registered per run, and a further one destroys itself in Created.
 */
#include "services/devtools/fps/SceneFPSTracker.h"

#include "engine/assets/Assets.h"
#include "engine/core/PerRun.h"
#include "engine/reflection/Fields.h"
#include "engine/scene/Scenes.h"
#include "engine/scene/Template.h"
#include "engine/text/Text.h"
#include "services/analytics/RuvuDiverListener.h"
#include "services/base/KivoLogger.h"
#include "services/base/SavedData.h"
#include "services/base/TextUtils.h"
#include "services/base/TimeUtils.h"
#include "services/devtools/DebugConsole.h"

#include <cmath>

using Kivorra::Logging::KivoLogger;

namespace Kivorra {

namespace {

constexpr float DEFAULT_MEASURE_DURATION = 10; // seconds
constexpr float DEFAULT_TEXT_SHOW_DURATION = 10;

engine::PerRun<engine::Ref<SceneFPSTracker>> instance;

// MeasureAfter looks up the key that Report saves, so both must build it here. Changing the prefix
// would make installs report their locations again.
std::string TrackedKey(const std::string& location) { return "tracked FPS_" + location; }

} // namespace

void SceneFPSTracker::Fields(engine::FieldVisitor& f)
{
    f("autoStart", autoStart);
    f("locationName", locationName);
    f("FpsTracked", FpsTracked);
}

void SceneFPSTracker::Created()
{
    // Update doesn't check measuringInProgress; it relies on frame updates being off until
    // MeasureAfter turns them on.
    SetFrames(false);
    if (!*instance) {
        *instance = this;
        return;
    }
    KivoLogger::LogWarning("Found another SceneFPSTracker instance, destroying this script...");
    SetEnabled(false);
    engine::Destroy(*this);
}

void SceneFPSTracker::Started()
{
    if (autoStart)
        StartMeasuring();
}

void SceneFPSTracker::Destroyed()
{
    // A rejected duplicate is destroyed too, and must not clear the registration of the instance
    // in use.
    if (*instance == this)
        *instance = nullptr;
}

void SceneFPSTracker::StartMeasuring(float delay, std::string location)
{
    // Set before the delay, so a measurement that is already waiting will use this name as well.
    locationName = std::move(location);
    StartMeasuring(delay);
}

engine::Routine SceneFPSTracker::MeasureAfter(float delay)
{
    co_await engine::Seconds(delay);
    // Read after the delay, so "default" means the scene that is active by then.
    const std::string location = TrackingLocation();
    if (SavedData::HasKey(TrackedKey(location))) {
        KivoLogger::Log("FPS already tracked in '" + location + "'");
        co_return;
    }
    KivoLogger::Log("Started measuring FPS for '" + location + "'");
    measuringInProgress = true;
    SetFrames(true);
}

void SceneFPSTracker::StopMeasuring(bool shouldTrack)
{
    // During the delay nothing is being measured yet, so a call then returns here and the waiting
    // routine still starts.
    if (!measuringInProgress)
        return;
    // Without a counted frame measureTime is 0, and Report would divide by it.
    if (shouldTrack && framesElapsed > 0)
        Report();
    // Must follow Report, which reads both counters.
    measuringInProgress = false;
    framesElapsed = 0;
    measureTime = 0;
    SetFrames(false);
}

void SceneFPSTracker::Update()
{
    // Checked before counting, so the frame that finds the time used up isn't counted. The
    // measured time can slightly exceed ten seconds, which is why Report divides by measureTime
    // and not by the constant.
    if (measureTime >= DEFAULT_MEASURE_DURATION)
        return StopMeasuring(true);
    ++framesElapsed;
    measureTime += Utils::TimeUtils::CappedUnscaledDeltaTime();
}

void SceneFPSTracker::Report()
{
    // 597 frames in 10.02 s are 59.58 and give 60.
    const int average = static_cast<int>(std::nearbyint(float(framesElapsed) / measureTime)); // halves to even
    const std::string location = TrackingLocation();
    FpsTracked(average);
    // No key is saved on this path, so the location can be measured again.
    if (DebugConsole::IsOpen()) {
        StartRoutine(ShowOnScreen(
            fmt::format("'{}' average FPS: {}. Measure duration: {}s.", location, average, DEFAULT_MEASURE_DURATION)));
    } else if (SavedData::HasKey(TrackedKey(location))) {
        KivoLogger::Log("FPS already tracked in '" + location + "'. This should never happen.");
    } else {
        RuvuDiverListener::TrackLocationFPS(location, average);
        SavedData::SetInt(TrackedKey(location), 1);
        KivoLogger::Log("FPS tracked successfully for '" + location + "'");
    }
}

engine::Routine SceneFPSTracker::ShowOnScreen(std::string message)
{
    KivoLogger::Log(message);
    // The label is copied once and reused for later messages. If its template isn't found, the
    // message appears in the log alone.
    if (!debugText) {
        const auto* label = engine::Assets::Find<engine::Template>("Prefabs/FPSMeasureLabel");
        if (!label)
            co_return;
        engine::Object& container = engine::Copy(label->Root());
        container.SetName("FPS measure container");
        debugText = container.GetInChildren<engine::Text>();
    }
    debugText->SetText(std::move(message));
    debugText->GetObject().SetActive(true);
    co_await engine::Seconds(DEFAULT_TEXT_SHOW_DURATION);
    // The label may have been destroyed during the wait, so the reference is tested again.
    if (debugText)
        debugText->GetObject().SetActive(false);
}

std::string SceneFPSTracker::TrackingLocation() const
{
    // Case and outer spaces don't matter: " Default " also stands for the scene. Other names are
    // returned untrimmed.
    return TextUtils::ToLower(TextUtils::Trim(locationName)) == "default" ? engine::Scenes::Active().Name()
                                                                          : locationName;
}

} // namespace Kivorra
