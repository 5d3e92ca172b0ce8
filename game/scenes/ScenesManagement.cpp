#include "game/scenes/ScenesManagement.h"

#include "engine/assets/Assets.h"
#include "engine/core/Log.h"
#include "engine/reflection/Fields.h"
#include "engine/render/pictures/Atlas.h"
#include "engine/time/Time.h"
#include "engine/time/Tween.h"
#include "game/analytics/RuvuDiverWrapper.h"
#include "game/core/MathHelper.h"
#include "game/core/names/GlimmosAreas.h"
#include "game/core/names/Rooms.h"
#include "game/core/names/SceneNames.h"
#include "game/core/records/RecordFiles.h"
#include "game/photos/recording/GameplayRecorder.h"
#include "game/photos/recording/VideoRecordingManager.h"
#include "game/photos/security/PhotoSecurityCamera.h"
#include "game/saving/SavableItemsManager.h"
#include "game/scenes/LoadingScreenController.h"
#include "game/scenes/SceneNamesExtensions.h"
#include "game/scenes/SceneNavigationHistory.h"
#include "game/sound/SoundManager.h"
#include "services/analytics/RuvuDiver.h"
#include "services/base/SavedData.h"

#include <algorithm>

using engine::NameOf;
using engine::Scenes;
using Kivorra::SavedData;
using VidorudIvode::VideoRecording::GameplayRecorder;
using VidorudIvode::VideoRecording::VideoRecordingManager;

namespace VidorudIvode {

namespace {

const std::string kScenesFolder = "Scenes/";
constexpr std::string_view SCENE_VISITED_KEY = "SceneVisited_";
constexpr std::string_view SCENE_VISITED_KEY_V11 = "SceneVisited_V11_";
constexpr float kFade = 0.5f;

/// Entering is reported to analytics for the map and all areas except the hospital.
bool IsEnteringCounted(SceneNames scene)
{
    const auto room = std::ranges::find(kRooms, scene, &Room::scene);
    return room == kRooms.end() ? scene == SceneNames::MainMap : room->firstRoom != SceneNames::HospitalFirstFloor;
}

/// Flushes pending SaveWithNext changes in scenes that have no items manager to save them.
void SaveWaitingChanges()
{
    const SaveScene save;
    SavableItemsManager::OnSaving()(); // drawings of earlier rooms may wait for space on the disk
}

/// Pauses a running recording for the change. Returns false if the target scene cannot be recorded.
bool PassesRecordingCheck(SceneNames target)
{
    if (GameplayRecorder::IsRecording() && SceneNamesExtensions::BlockRecording(target)) {
        VideoRecordingManager::ShowRecordingEndPopup({});
        return false;
    }
    VideoRecordingManager::TryPauseRecording();
    return true;
}

} // namespace

void ScenesManagement::Fields(engine::FieldVisitor& f)
{
    f("OnSceneLoadedAction", OnSceneLoadedAction);
    f("OnSceneChange", OnSceneChange);
    f.Shown("previousScene", previousScene);
    f.Shown("previousAreaScene", previousAreaScene);
    f.Getter("IsLoading", this, &ScenesManagement::IsLoading);
}

ScenesManagement::ScenesManagement() : previousAreaScene(SceneNames::MainMap), previousScene(SceneNames::MainMap) {}

void ScenesManagement::Created()
{
    MonoSingleton::Created();
    if (Instance() != this)
        return;
    Scenes::Keep(GetObject());
    Scenes::OnLeaving().Add(this, &ScenesManagement::OnSceneLeaving);
}

/// The first scene of the run has loaded by now. Only its entering is reported.
void ScenesManagement::Started()
{
    Scenes::OnLoaded().Add(this, &ScenesManagement::OnSceneLoaded);
    ReportEntering();
}

void ScenesManagement::Paused(bool paused)
{
    if (paused && !SavableItemsManager::Instance())
        SaveWaitingChanges();
}

void ScenesManagement::Quitting() { engine::Tween::CancelAll(); }

// Requests

void ScenesManagement::LoadScene(SceneNames scene, bool useFade)
{
    const std::string name(NameOf(scene));
    if (useFade)
        LoadScene(name);
    else if (CanLoad(name))
        LoadSceneInternal(name);
}

void ScenesManagement::LoadScene(const std::string& sceneName)
{
    if (CanLoad(sceneName))
        LoadSceneFaded(sceneName);
}

void ScenesManagement::LoadLastAreaScene() { LoadScene(std::string(NameOf(previousAreaScene))); }

/// Passes the path instead of the name, so that OnSceneChange reports no known scene.
void ScenesManagement::ReloadCurrentScene()
{
    if (isLoading)
        return;
    VideoRecordingManager::TryPauseRecording();
    LoadSceneFaded(kScenesFolder + GetActiveSceneName());
}

bool ScenesManagement::CanLoad(const std::string& sceneName) const
{
    if (isLoading) // the first request wins
        return false;
    if (!engine::Assets::Exists(kScenesFolder + sceneName)) {
        engine::LogError("Cannot load the unknown scene \"{}\"", sceneName);
        return false;
    }
    return PassesRecordingCheck(GetSceneNameEnum(sceneName));
}

// Changing scenes

void ScenesManagement::LoadSceneFaded(const std::string& sceneName)
{
    isLoading = true;
    auto* loadingScreen = LoadingScreenController::Instance();
    if (loadingScreen)
        loadingScreen->ResetFadeCanvas(true);
    if (auto* sounds = SoundSystem::SoundManager::Instance())
        sounds->FadeOutAllAudioSources();
    OnSceneChange(previousScene, GetSceneNameEnum(sceneName));
    if (!loadingScreen || TweenHelper::IsTweenLimitReached())
        LoadSceneInternal(sceneName);
    else
        loadingScreen->FadeInScreen(sceneName, [this, sceneName] { LoadSceneInternal(sceneName); }, kFade);
}

void ScenesManagement::LoadSceneInternal(const std::string& sceneName)
{
    engine::Time::SetScale(1);
    previousScene = GetActiveSceneNameEnum();
    SceneNavigationHistory::UpdateSceneNavigationHistory(previousScene);
    if (SceneNamesExtensions::IsAreaScene(previousScene))
        previousAreaScene = previousScene;
    Scenes::Load(sceneName.substr(sceneName.rfind('/') + 1));
    // Before the old scene is drawn for the last time: it unpacks what both scenes show, which the new scene's long
    // first frame then need not do.
    engine::Atlas::Clear();
}

/// The save is the last thing that happens in a scene. If it ran on for even one frame, a clip could use up or replace
/// an item that the records still list.
void ScenesManagement::OnSceneLeaving(engine::Scene& scene)
{
    if (&scene != &Scenes::Active()) // it was abandoned, for other saved data
        return;
    if (auto* securityCameras = PhotoSecurityCameraController::Instance())
        securityCameras->OnSceneExitAction();
    engine::Tween::CancelAll();
    if (auto* sceneSaver = SavableItemsManager::Instance())
        sceneSaver->TrySaveData(true, true);
    else
        SaveWaitingChanges();
}

void ScenesManagement::OnSceneLoaded(engine::Scene&)
{
    isLoading = false;
    const std::string& name = GetActiveSceneName();
    ReportEntering();
    RuvuDiver::TrackPageView(name);
    SavedData::SetInt(std::string(SCENE_VISITED_KEY) + name, 1);
    SavedData::SetInt(std::string(SCENE_VISITED_KEY_V11) + name, 1);
    if (auto* loadingScreen = LoadingScreenController::Instance())
        loadingScreen->FadeOutScreen({}, kFade);
    OnSceneLoadedAction(GetActiveSceneNameEnum());
}

void ScenesManagement::ReportEntering()
{
    using namespace RuvuDiverAnalytics;
    if (IsEnteringCounted(GetActiveSceneNameEnum()))
        RuvuDiverWrapper::SendIntervalEvent({EventNames::PLAYER_BEHAVIOUR, Categories::AREA_NAME,
                                             SubCategories::ENTER_TIMES, "entered_" + GetActiveSceneNameInSnakeCase()},
                                            Intervals::INTERVAL_5, Limits::LIMIT_25);
}

// Queries

std::string ScenesManagement::GetPreviousSceneName() const { return std::string(NameOf(previousScene)); }

bool ScenesManagement::WasLastScene(std::span<const SceneNames> scenes) const
{
    return std::ranges::find(scenes, previousScene) != scenes.end();
}

const std::string& ScenesManagement::GetActiveSceneName() { return Scenes::Active().Name(); }

std::string ScenesManagement::GetActiveSceneNameInSnakeCase()
{
    return HelperUtils::ConvertToSnakeCase(GetActiveSceneName());
}

SceneNames ScenesManagement::GetActiveSceneNameEnum() { return GetSceneNameEnum(Scenes::Active().Name()); }

std::string ScenesManagement::GetActiveAreaName() { return GlimmosAreas::GetAreaName(GetActiveSceneNameEnum()); }

bool ScenesManagement::IsActiveScene(std::span<const SceneNames> scenes)
{
    return std::ranges::any_of(scenes, [](SceneNames scene) { return NameOf(scene) == GetActiveSceneName(); });
}

SceneNames ScenesManagement::GetSceneNameEnum(std::string_view name)
{
    const auto scene = engine::FromName<SceneNames>(name);
    return scene && NameOf(*scene) == name ? *scene : SceneNames::_Start;
}

} // namespace VidorudIvode
