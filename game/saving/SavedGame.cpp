#include "game/saving/SavedGame.h"

#include "engine/scene/Scenes.h"
#include "engine/scene/UnloadNow.h"
#include "engine/time/Tween.h"
#include "game/core/names/SceneNames.h"
#include "game/core/records/RecordFiles.h"
#include "game/core/records/SavedStats.h"
#include "game/lights/GlobalLightsData.h"
#include "game/people/AvatarsSceneData.h"
#include "game/saving/PersistentItemsData.h"
#include "game/saving/SavableItemsManager.h"
#include "game/saving/shipped/DefaultItemsLoader.h"
#include "game/sound/SoundManager.h"
#include "services/snapshots/GameSnapshotController.h"

using Kivorra::SavedDataManager::GameSnapshotController;

namespace VidorudIvode {

namespace {

void SaveEverything()
{
    const SaveScene together;
    if (auto* room = SavableItemsManager::Instance())
        room->SaveAgain();
    SavedStats::SaveStats();
}

/// Whatever objects write as they are destroyed still goes to the old data.
void AbandonScene()
{
    if (auto* sounds = SoundSystem::SoundManager::Instance())
        sounds->FadeOutAllAudioSources();
    engine::Tween::CancelAll();
    engine::UnloadScenesNow();
}

void RestartInTown()
{
    SavedGame::ReadAfresh();
    engine::NewObject("DefaultItemsLoader").Add<DefaultItemsLoader>(); // as at a launch: ships what the data lack
    engine::Scenes::Load(std::string(engine::NameOf(SceneNames::MainMap)));
}

} // namespace

void SavedGame::FollowSnapshots()
{
    GameSnapshotController::OnBeforeSnapshot().Add(&SaveEverything);
    GameSnapshotController::OnBeforeReplacing().Add(&AbandonScene);
    GameSnapshotController::OnReplaced().Add(&RestartInTown);
}

void SavedGame::ReadAfresh()
{
    RecordFiles::Forget();
    SavedStats::Reload();
    PersistentItemsData::Reload();
    AvatarsSceneDataManager::LoadLatestAvatarsSceneData();
    LightsSystem::GlobalLightsData::Reload();
}

} // namespace VidorudIvode
