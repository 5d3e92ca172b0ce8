/*
 * Registers a building for taps, shows it finished or as a building site, and loads its scene when
 * tapped. At the start the saved key decides: 1 gives the finished look at once, anything else
 * gives the site and queues a construction request. The animation controller later calls back into
 * SetBuildingActive and writes the key itself. Both looks go through ShowLook, so picture, outline
 * and objects change together.
 */
#include "game/map/MainMapLocation.h"

#include "engine/core/Log.h"
#include "engine/reflection/Fields.h"
#include "engine/time/Tween.h"
#include "game/core/names/AudioClipName.h"
#include "game/core/names/Rooms.h"
#include "game/core/names/SceneNames.h"
#include "game/hints/rating/RateUsManager.h"
#include "game/map/MainMapBuildingAnimationController.h"
#include "game/map/MainMapClickManager.h"
#include "game/map/MapRotationController.h"
#include "game/map/PulseEffect.h"
#include "game/map/reset/ResetDataController.h"
#include "game/scenes/LoadingScreenController.h"
#include "game/scenes/ScenesManagement.h"
#include "game/sound/SoundManager.h"
#include "services/base/SavedData.h"

#include <algorithm>

using engine::Tween;
using Kivorra::SavedData;

namespace VidorudIvode {

namespace {

// Skips null references, which makes the containers and the list entries optional.
void Show(const engine::Ref<engine::Object>& object, bool on)
{
    if (object)
        object->SetActive(on);
}

} // namespace

void MainMapLocation::Fields(engine::FieldVisitor& f)
{
    f("sceneToLoad", sceneToLoad);
    f("pulseEffect", pulseEffect);
    f("collider", collider);
    f("enableBuildingAnimation", enableBuildingAnimation);
    f("buildingAnimationSaveKey", buildingAnimationSaveKey);
    f("buildingSprite", buildingSprite);
    f("inactiveSprite", inactiveSprite);
    f("activeSprite", activeSprite);
    f("inactiveContainer", inactiveContainer);
    f("activeContainer", activeContainer);
    f("buildingAnimationControllers", buildingAnimationControllers);
    f("buildingAnimations", buildingAnimations);
    f("buildingDoneParticles", buildingDoneParticles);
    f("buildingDoneExplosionParticles", buildingDoneExplosionParticles);
    f("activeColliderPath", activeColliderPath);
    f("inactiveColliderPath", inactiveColliderPath);
    f("scaleStartSize", scaleStartSize);
    f("scaleAnimationDuration", scaleAnimationDuration);
    f("scaleEaseType", scaleEaseType);
    f("activeStateObjects", activeStateObjects);
    f("inactiveStateObjects", inactiveStateObjects);
}

void MainMapLocation::Started()
{
    if (auto* clicks = MainMapClickManager::Instance())
        clicks->RegisterClickable(*this);
    MapRotationController* rotation = MapRotationController::Instance();
    // After a visit to this location the town opens turned according to this building's position.
    if (rotation && IsPlayerComingFromHere())
        rotation->SetStartingAngle(-rotation->GetUprightX(GetTransform().Position()));
    // Without the construction animation the look set up in the scene stays as it is, and
    // buildingSprite may be missing.
    if (!enableBuildingAnimation)
        return;
    // Must be read before any pop-in, which shrinks the transform and then grows it back to this
    // value. A reading taken halfway would leave the building too small.
    originalBuildingScale = buildingSprite->GetTransform().LocalScale();
    if (SavedData::GetInt(buildingAnimationSaveKey) == 1)
        return SetBuildingActive(false);
    // The site is shown at once because the request may wait for the title screen to close or for
    // other buildings to finish.
    SetBuildingInactive();
    if (rotation)
        AskForBuilding(*rotation);
}

void MainMapLocation::Destroyed()
{
    if (auto* clicks = MainMapClickManager::Instance())
        clicks->UnregisterClickable(*this);
}

bool MainMapLocation::IsPlayerComingFromHere() const
{
    const ScenesManagement* scenes = ScenesManagement::Instance();
    // Compares with the rooms of the whole location, so a player who left through a room other
    // than sceneToLoad is recognised too.
    return scenes && scenes->WasLastScene(Rooms());
}

std::vector<SceneNames> MainMapLocation::Rooms() const { return RoomsOfLocation(sceneToLoad); }

engine::Sprite* MainMapLocation::Picture() const { return buildingSprite ? buildingSprite->GetSprite() : nullptr; }

// Taps

bool MainMapLocation::CanBeClicked() const
{
    const RateUsManager* rating = RateUsManager::Instance();
    const ResetDataController* reset = ResetDataController::Instance();
    // The click manager asks at the press and again at the release, so a popup that opens in
    // between prevents the click. A missing manager counts as a closed panel.
    return IsOn() && !(rating && rating->IsPanelActive()) && !(reset && reset->IsPopupActive());
}

void MainMapLocation::OnPressDown()
{
    if (pulseEffect)
        pulseEffect->PressDown();
}

void MainMapLocation::OnPressUp()
{
    if (pulseEffect)
        pulseEffect->PressUp();
}

void MainMapLocation::OnClicked()
{
    if (auto* sounds = SoundSystem::SoundManager::Instance())
        sounds->PlaySoundSpatial(SoundSystem::AudioClipName::SFX_BuildingSelect, GetObject());
    // A tap during a running load or fade starts no second load, though its sound has already
    // played.
    ScenesManagement* scenes = ScenesManagement::Instance();
    if (!scenes)
        engine::LogError("ScenesManagement not found");
    else if (!scenes->IsLoading() && !LoadingScreenController::IsFading())
        scenes->LoadScene(sceneToLoad, true);
}

// The building site

void MainMapLocation::AskForBuilding(MapRotationController& rotation)
{
    auto* builders = MainMapBuildingAnimationController::Instance();
    if (!builders)
        return;
    // One value has two uses: as it is, it orders the queue from left to right, and negated it
    // gives the angle to turn to.
    const float x = rotation.GetUprightX(GetTransform().Position());
    // The lists and the key are copied into the request, but the delegate refers to this object.
    builders->AddBuildingAnimationSequence(
        {.buildingAnimationControllers = buildingAnimationControllers,
         .buildingAnimations = buildingAnimations,
         .buildingDoneParticles = buildingDoneParticles,
         .setBuildingActiveAction = engine::Delegate<bool>(this, &MainMapLocation::SetBuildingActive),
         .buildingAnimationSaveKey = buildingAnimationSaveKey,
         .targetAngle = rotation.CalculateAngleForPosition(-x),
         .worldPositionX = x});
}

void MainMapLocation::SetBuildingInactive() { ShowLook(false); }

void MainMapLocation::SetBuildingActive(bool useAnim)
{
    ShowLook(true);
    if (useAnim)
        PopIn();
}

// Sets both the active and the inactive parts on every call, so the result does not depend on the
// look before.
void MainMapLocation::ShowLook(bool isActive)
{
    // If the wanted sprite is missing, the current picture stays.
    if (engine::Sprite* sprite = isActive ? activeSprite.Get() : inactiveSprite.Get(); sprite && buildingSprite)
        buildingSprite->SetSprite(sprite);
    Show(inactiveContainer, !isActive);
    Show(activeContainer, isActive);
    // Taps are matched against this collider, so its outline has to follow the look.
    collider->SetPoints(isActive ? activeColliderPath : inactiveColliderPath);
    for (const auto& object : activeStateObjects)
        Show(object, isActive);
    for (const auto& object : inactiveStateObjects)
        Show(object, !isActive);
}

void MainMapLocation::PopIn()
{
    // With a start size of 0.5, an original scale of 2 begins at 1 and grows back to 2.
    buildingSprite->GetTransform().SetLocalScale(originalBuildingScale * scaleStartSize);
    // A pop-in still running would set the scale alongside the new one.
    Tween::Cancel(scaleAnimationId);
    scaleAnimationId = Tween::Scale(*buildingSprite, originalBuildingScale, scaleAnimationDuration)
                           .Ease(scaleEaseType)
                           .OnComplete(this, [this] {
                               // Plays once the growth ends, unlike buildingDoneParticles, which
                               // the animation controller starts just before the building is
                               // activated.
                               if (buildingDoneExplosionParticles)
                                   buildingDoneExplosionParticles->Play();
                           });
}

} // namespace VidorudIvode
