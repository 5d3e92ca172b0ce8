/*
 * Runs a drone's deliveries and the button that orders them. A click darkens the button and calls
 * StartDelivery, which hangs a new box on the drone and starts the clips. An event in the clip
 * releases the box, and the end of the delivery clip makes the drone idle again and raises
 * onDeliveryComplete. Only then does the button count the box and light up, if more may come, so
 * GetSaveData has to add a box that is still under way.
 */
#include "game/locations/hospital/rooftop/RooftopDroneController.h"

#include "game/analytics/Discoveries.h"
#include "game/analytics/Stats.h"
#include "game/core/Switches.h"
#include "game/core/names/AudioClipName.h"
#include "game/items/ItemDraggable.h"
#include "game/items/clicks/ClickHandler.h"
#include "game/items/colliders/GroundCollider.h"
#include "game/placement/floor/GridGround.h"
#include "game/sound/Sounds.h"
#include "services/base/SavedData.h"

using engine::Vec2;

namespace VidorudIvode {

void RooftopDroneController::Fields(engine::FieldVisitor& f)
{
    f("onDeliveryComplete", onDeliveryComplete);
    f("droneSkeletonDataPath", droneSkeletonDataPath);
    f("propellerSpinAnimation", propellerSpinAnimation);
    f("deliveryAnimation", deliveryAnimation);
    f("boxItemPrefab", boxItemPrefab);
    f("boxSpawnTransform", boxSpawnTransform);
    f("droneSound", droneSound);
    f.Getter("GetCurrentState", this, &RooftopDroneController::GetCurrentState);
}

void RooftopDroneController::Started()
{
    if (droneSkeletonDataPath)
        droneSkeletonDataPath->GetTracks().OnEvent.Add(this, &RooftopDroneController::OnClipEvent);
}

void RooftopDroneController::StartDelivery()
{
    // A second start would overwrite spawnedBox while the first box still hangs on the drone, and
    // that box would never be released.
    if (state != RooftopDroneState::Idle)
        return;
    state = RooftopDroneState::Delivering;
    SoundSystem::PlayAt(droneSound, *this);
    // The box is made before the clips start, so it is there when their drop event arrives.
    CreateBox();
    if (!droneSkeletonDataPath)
        return;
    engine::Tracks& tracks = droneSkeletonDataPath->GetTracks();
    tracks.ClearAll();
    // The propellers loop on track 0 while the delivery plays on track 1, so both move at once and
    // only the end of the delivery is listened to.
    tracks.Play(0, propellerSpinAnimation, true);
    if (const auto delivery = tracks.Play(1, deliveryAnimation))
        delivery->OnCompleted.Add(this, &RooftopDroneController::OnDeliveryEnded);
}

void RooftopDroneController::CreateBox()
{
    // spawnedBox then stays empty, and OnClipEvent passes over the drop.
    if (!boxItemPrefab || !boxSpawnTransform)
        return;
    spawnedBox =
        engine::Copy(boxItemPrefab->GetObject(), boxSpawnTransform->GetTransform().Position()).Get<ItemDraggable>();
    // As a child of the spawn point the box moves along with it. It is disabled in the name of
    // this object, and the drop has to lift that with the same object.
    spawnedBox->GetObject().SetParent(boxSpawnTransform.Get());
    spawnedBox->AddDisableState(ItemDisableType::DisableBoth, GetObject());

    // A save records the target in place of the position, so a box in mid-air comes back on the floor.
    const Vec2 below = GetTransform().Position().XY();
    // The search starts from the drone's own position and takes the width of the box into account.
    // Without a floor that position is used as it is.
    const GridGround* floor = GridGround::Instance();
    spawnedBox->PlacementTargetPos =
        floor ? floor->FindPlacement(below, spawnedBox->GetGroundCollider()->GetWidth(true)) : below;
}

void RooftopDroneController::OnClipEvent(engine::TrackEntry&, const std::string& name)
{
    // The clips may raise other events too. Since spawnedBox is cleared after a drop, a repeated
    // drop event does nothing.
    if (name != DROP_ITEM_EVENT_NAME || !spawnedBox)
        return;
    // The box is detached first, so it no longer follows the drone, then enabled again, and only
    // then let fall.
    spawnedBox->GetObject().SetParent(nullptr);
    spawnedBox->RemoveDisableState(ItemDisableType::DisableBoth, GetObject());
    spawnedBox->DropItemWithOffset({0, DROP_BOX_Y_OFFSET});
    spawnedBox = nullptr;
}

void RooftopDroneController::OnDeliveryEnded(engine::TrackEntry&)
{
    // The state and the tracks are reset before the event goes out, so a listener can start the
    // next delivery at once without its clips being cleared here.
    state = RooftopDroneState::Idle;
    droneSkeletonDataPath->GetTracks().ClearAll();
    onDeliveryComplete();
}

// RooftopDroneButtonController

void RooftopDroneButtonController::Fields(engine::FieldVisitor& f)
{
    f("savableComponent", savableComponent);
    f("droneController", droneController);
    f("clickHandler", clickHandler);
    f("buttonLightGO", buttonLightGO);
    f.Shown("isButtonActive", isButtonActive);
    f.Getter("GetSpawnedBoxCount", this, &RooftopDroneButtonController::GetSpawnedBoxCount);
}

void RooftopDroneButtonController::Started()
{
    if (droneController)
        droneController->onDeliveryComplete.Add(this, &RooftopDroneButtonController::OnDeliveryComplete);
    if (clickHandler)
        clickHandler->OnClick.Add(this, &RooftopDroneButtonController::OnClick);
    // The record is held by the savable component until now. Without one the count stays 0.
    if (savableComponent && savableComponent->GetSavedData())
        spawnedBoxCount = savableComponent->GetSavedData()->spawnedBoxCount;
    SetButtonActive(spawnedBoxCount < MAX_BOXES);
}

RooftopDroneSaveData RooftopDroneButtonController::GetSaveData() const
{
    // The count rises only when a delivery ends. With 3 boxes delivered and a fourth in the air
    // this saves 4, which matches the boxes in the saved scene.
    const bool isDelivering = droneController && droneController->GetCurrentState() == RooftopDroneState::Delivering;
    return {spawnedBoxCount + (isDelivering ? 1 : 0)};
}

void RooftopDroneButtonController::OnClick()
{
    using RuvuDiverAnalytics::Stats::SPAWNED_DRONE;
    if (!isButtonActive || !droneController || droneController->GetCurrentState() != RooftopDroneState::Idle)
        return;
    // The button stays dark until OnDeliveryComplete decides whether it may light up again.
    SetButtonActive(false);
    droneController->StartDelivery();

    // This number is kept in SavedData, apart from spawnedBoxCount, and counts presses, not
    // finished deliveries. The first press reports the name followed by 1 and TIMES.
    const int presses = Kivorra::SavedData::GetInt(SPAWNED_DRONE, 0) + 1;
    Kivorra::SavedData::SetInt(SPAWNED_DRONE, presses);
    RuvuDiverAnalytics::ReportLimitedUse(SPAWNED_DRONE + std::to_string(presses) + TIMES);
}

// Counts first and compares afterwards: the ninth box gives 9 < 10 and lights the button, the
// tenth gives 10 < 10 and leaves it dark.
void RooftopDroneButtonController::OnDeliveryComplete() { SetButtonActive(++spawnedBoxCount < MAX_BOXES); }

void RooftopDroneButtonController::SetButtonActive(bool active)
{
    isButtonActive = active;
    SetShown(buttonLightGO, active);
    if (clickHandler)
        clickHandler->BlockClick = !active;
}

} // namespace VidorudIvode
