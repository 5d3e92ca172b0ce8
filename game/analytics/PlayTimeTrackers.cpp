/*
 * Turns play time, pauses and launches into analytics events and stored counts. The scene and
 * day/night trackers add up their own seconds frame by frame through PlayTimeCounter, while the
 * drop-off tracker compares the stored total play time with its milestones. Each of these three
 * first sends a reached milestone in Update and only then checks whether some are left, so the
 * last one still goes out before the object is switched off.
 */
#include "game/analytics/PlayTimeTrackers.h"

#include "engine/core/Log.h"
#include "game/analytics/RuvuDiverWrapper.h"
#include "game/core/names/SceneNames.h"
#include "game/lights/GlobalLightsData.h"
#include "game/scenes/ScenesManagement.h"
#include "services/base/SavedData.h"

#include <algorithm>

using namespace RuvuDiverAnalytics;
using Kivorra::SavedData;
using LightsSystem::DayCycle;

namespace VidorudIvode {

namespace {

const std::string TOTAL_PLAY_TIME_IN = "current_total_play_time_in";
const std::string LAST_SENT_SCENE_TOTAL_PLAY_TIME_IN = "last_sent_total_play_time_in";
const std::string LAST_SENT_CYCLE_PLAY_TIME = "daytime_play_time_";
constexpr const char* LAST_SENT_TIME_DATA = "last_sent_drop_off_time";
constexpr const char* CURRENT_SESSION_KEY = "current_session_number";

bool IsSceneTimeIgnored(SceneNames scene)
{
    return scene == SceneNames::_Start || scene == SceneNames::AvatarSelection ||
           scene == SceneNames::VideoRecordingSettings;
}

// Time spent in AvatarCustomization counts for the scene but not for day or night.
bool IsCycleTimeIgnored(SceneNames scene)
{
    return IsSceneTimeIgnored(scene) || scene == SceneNames::AvatarCustomization;
}

} // namespace

void AnalyticsScenePlayTime::Started()
{
    engine::Scenes::OnLoaded().Add(this, [this](engine::Scene&) { SetUpForActiveScene(); }); // also while switched off
    SetUpForActiveScene();
}

void AnalyticsScenePlayTime::SetUpForActiveScene()
{
    if (sceneName == ScenesManagement::GetActiveSceneName()) // a reload keeps the running count
        return;
    sceneName = ScenesManagement::GetActiveSceneName();
    // The underscore keeps these keys apart from those of the day and night counters, which append
    // the cycle name directly to the same TOTAL_PLAY_TIME_IN.
    counter = {timeStampsSO.Get(), TOTAL_PLAY_TIME_IN + "_" + sceneName,
               LAST_SENT_SCENE_TOTAL_PLAY_TIME_IN + "_" + sceneName};
    // This also switches the object back on after an earlier scene ran out of milestones. If the
    // new scene has none left either, the next Update switches it off again.
    GetObject().SetActive(!IsSceneTimeIgnored(ScenesManagement::GetActiveSceneNameEnum()));
}

void AnalyticsScenePlayTime::Update()
{
    if (const auto label = counter.CountFrame())
        RuvuDiverWrapper::SendCustomEvent(
            PlayTimeEventInfo(EventNames::ENGAGEMENT, Categories::TOTAL_PLAY_TIME, SubCategories::SUB_AREA, *label));
    if (counter.IsFinished())
        GetObject().SetActive(false);
}

void AnalyticsCyclePlayTime::Started()
{
    if (IsCycleTimeIgnored(ScenesManagement::GetActiveSceneNameEnum()))
        return GetObject().SetActive(false);
    for (const DayCycle cycle : {DayCycle::Day, DayCycle::Night}) {
        const std::string name(engine::NameOf(cycle));
        // The enum value is the index, here and in Update, so Day and Night have to be 0 and 1.
        dayCycleInfo[size_t(cycle)] = {timeStampsSO.Get(), TOTAL_PLAY_TIME_IN + name, LAST_SENT_CYCLE_PLAY_TIME + name};
    }
}

void AnalyticsCyclePlayTime::Update()
{
    // Only the frame is skipped, because the player may move on to a scene that counts.
    if (IsCycleTimeIgnored(ScenesManagement::GetActiveSceneNameEnum()))
        return;
    const DayCycle cycle = LightsSystem::GlobalLightsData::GetDayCycle();
    if (const auto label = dayCycleInfo[size_t(cycle)].CountFrame())
        RuvuDiverWrapper::SendCustomEvent(
            PlayTimeEventInfo(EventNames::PLAYER_BEHAVIOUR, Categories::DAYTIME,
                              SubCategories::SubCategory("Play Time " + std::string(engine::NameOf(cycle))), *label));
    // One finished cycle is not enough, as the other may still have milestones.
    if (std::ranges::all_of(dayCycleInfo, &PlayTimeCounter::IsFinished))
        GetObject().SetActive(false);
}

void AnalyticsPlayerDropOff::Started() { milestones = {timeStampsSO.Get(), LAST_SENT_TIME_DATA}; }

void AnalyticsPlayerDropOff::Update()
{
    // The label is that of the milestone, not of the current total. With milestones 60 and 120 and
    // a total of 400, two successive frames send one each.
    if (const auto reached = milestones.TakeReached(static_cast<int>(SavedData::TotalPlayTime())))
        RuvuDiverWrapper::SendCustomEvent(PlayTimeEventInfo(EventNames::ENGAGEMENT, Categories::DROP_OFF,
                                                            SubCategories::OVER_TIME,
                                                            Milestones::GetTimeFormat(*reached)));
    if (milestones.IsEmpty())
        GetObject().SetActive(false);
}

void AnalyticsGameClosed::Paused(bool paused)
{
    if (!paused)
        return;
    const std::string scene(engine::NameOf(ScenesManagement::GetActiveSceneNameEnum()));
    // The scene is part of the stat, so the limit of 25 applies to each scene separately.
    RuvuDiverWrapper::SendLimitedEvent(
        {EventNames::PLAYER_BEHAVIOUR, Categories::GAME_CLOSED, SubCategories::INTERACTIONS, "closed_game_in_" + scene},
        Limits::LIMIT_25);
}

void AnalyticsSession::Created()
{
    PersistentTracker::Created();
    // A later instance must not count as another launch.
    if (Instance() != this)
        return;
    const int session = SavedData::GetInt(CURRENT_SESSION_KEY) + 1;
    SavedData::SetInt(CURRENT_SESSION_KEY, session);
    engine::LogInfo("New Session Started. Current session number: {}", session);
}

} // namespace VidorudIvode
