/*
 * Works through queued construction requests one at a time, starting them only while the town is
 * shown. Update passes the leftmost request to the Play routine, which keeps isPlaying set and
 * player input blocked until its end. The save key is written after the building is activated, so
 * a sequence cut short before that leaves it unset.
 */
#include "game/map/MainMapBuildingAnimationController.h"

#include "engine/core/Lists.h"
#include "engine/reflection/Fields.h"
#include "engine/time/Time.h"
#include "game/core/names/AudioClipName.h"
#include "game/items/drag/ScrollController.h"
#include "game/map/MapRotationController.h"
#include "game/sound/SoundManager.h"
#include "services/base/SavedData.h"

#include <algorithm>

namespace VidorudIvode {

void MainMapBuildingAnimationController::Fields(engine::FieldVisitor& f) { f.Shown("isPlaying", isPlaying); }

void MainMapBuildingAnimationController::AddBuildingAnimationSequence(BuildingAnimationRequest request)
{
    engine::AddOnce(animationQueue, std::move(request));
}

void MainMapBuildingAnimationController::Update()
{
    const IntroManager* intro = IntroManager::Instance();
    if (!isPlaying && !animationQueue.empty() && intro && intro->State() == IntroState::Map)
        StartRoutine(Play(TakeLeftmost()));
}

BuildingAnimationRequest MainMapBuildingAnimationController::TakeLeftmost()
{
    // Of several equal positions the one queued first wins. The queue must not be empty, which
    // Update checks before the call.
    const auto leftmost = std::ranges::min_element(animationQueue, {}, &BuildingAnimationRequest::worldPositionX);
    // Moved out before the erase, which invalidates the iterator.
    BuildingAnimationRequest request = std::move(*leftmost);
    animationQueue.erase(leftmost);
    return request;
}

engine::Routine MainMapBuildingAnimationController::Play(BuildingAnimationRequest request)
{
    isPlaying = true;
    BlockInput(true);
    co_await TurnTownTo(request.targetAngle);
    if (auto* sounds = SoundSystem::SoundManager::Instance())
        sounds->PlaySound(SoundSystem::AudioClipName::SFX_HouseBuilding);
    PlayClips(request);
    // The clips are not awaited: this fixed time from their start decides when the building
    // appears, however long they are.
    co_await engine::Seconds(WAIT_BEFORE_ANIMATION);
    if (request.buildingDoneParticles)
        request.buildingDoneParticles->Play();
    // True asks for the pop-in; a building restored from the save gets false.
    request.setBuildingActiveAction(true);
    Kivorra::SavedData::SetInt(request.buildingAnimationSaveKey, 1);
    BlockInput(false);
    isPlaying = false;
}

/// Does not rotate the town while the title is showing; the sequence itself continues.
void MainMapBuildingAnimationController::TurnTown(float angle)
{
    if (IntroManager::Instance()->State() == IntroState::Map)
        MapRotationController::Instance()->SetAngle(angle);
}

engine::Routine MainMapBuildingAnimationController::TurnTownTo(float targetAngle)
{
    const float start = MapRotationController::Instance()->GetCurrentAngle();
    const float way = engine::AngleStep(start, targetAngle);
    for (float elapsed = engine::Time::Delta(); elapsed < SCROLL_DURATION; elapsed += engine::Time::Delta()) {
        const float t = elapsed / SCROLL_DURATION;
        // Eases in and out: after 0.375 of the 1.5 seconds t is 0.25, and the town has made 0.0625
        // * 2.5, about 16%, of the way.
        TurnTown(start + way * t * t * (3 - 2 * t));
        co_await engine::NextFrame();
    }
    // The loop stops before t reaches 1, so the exact target is set here.
    TurnTown(targetAngle);
}

void MainMapBuildingAnimationController::PlayClips(const BuildingAnimationRequest& request)
{
    // Surplus entries in the longer list are ignored: three controllers with two clips play two.
    const size_t pairs = std::min(request.buildingAnimationControllers.size(), request.buildingAnimations.size());
    for (size_t i = 0; i < pairs; ++i) {
        AnimationsController* player = request.buildingAnimationControllers[i].Get();
        if (!player || request.buildingAnimations[i].empty())
            continue;
        player->GetObject().SetActive(true);
        // The player is captured by value, because the callback runs after the loop variable is
        // gone. Its object is active only for the length of the clip.
        player->SetAnimation(request.buildingAnimations[i], 0).SetOnComplete(player, [player](engine::TrackEntry&) {
            player->ClearTrack(0);
            player->GetObject().SetActive(false);
        });
    }
}

void MainMapBuildingAnimationController::BlockInput(bool block)
{
    MapRotationController::Instance()->SetBlockInput(block);
    if (ScrollController* scroll = ScrollController::Instance())
        scroll->SetBlockScrolling(block);
}

} // namespace VidorudIvode
