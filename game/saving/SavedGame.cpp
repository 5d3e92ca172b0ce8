#include "game/saving/SavedGame.h"

#include "engine/scene/Scenes.h"
#include "engine/scene/UnloadNow.h"
#include "engine/time/Tween.h"
#include "game/core/names/SceneNames.h"
#include "game/core/records/RecordFiles.h"
#include "game/core/records/SavedStats.h"
#include "game/items/ItemDraggableBase.h"
#include "game/lights/GlobalLightsData.h"
#include "game/people/AvatarsSceneData.h"
#include "game/saving/PersistentItemsData.h"
#include "game/saving/SavableItemsManager.h"
#include "game/saving/shipped/DefaultItemsLoader.h"
#include "game/sound/SoundManager.h"
#include "services/ads/AdsPerMinuteTracker.h"
#include "services/base/Indicators.h"
#include "services/snapshots/GameSnapshotController.h"

#include <algorithm>
#include <iterator>
#include <vector>

using Kivorra::SavedDataManager::GameSnapshotController;

namespace VidorudIvode {

namespace {

/// A save puts a dragged item back where it was taken from, so its drag must end first, as it does before a pause.
void EndDrags()
{
    std::vector<engine::Ref<ItemDraggableBase>> items; // a drop changes the roots
    for (const engine::Object* root : engine::Scenes::Active().Roots())
        std::ranges::copy(root->GetAllInChildren<ItemDraggableBase>(), std::back_inserter(items));
    for (const auto& item : items)
        if (item)
            item->Focused(false);
}

void SaveEverything()
{
    EndDrags();
    const SaveScene together;
    if (auto* room = SavableItemsManager::Instance())
        room->SaveAgain();
    SavedStats::SaveStats();
    Kivorra::AdsPerMinuteTracker::OnApplicationQuit(); // stores its counts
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
    engine::NewObject("DefaultItemsLoader")
        .Add<DefaultItemsLoader>(); // as at launch: adds the shipped records that are missing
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
    Kivorra::Indicators::IndicatorManager::Reload();
    Kivorra::AdsPerMinuteTracker::Reload();
}

} // namespace VidorudIvode
