/*
 * Runs a chain of steps in which each starts the next. OnClick closes the curtain, the end of that
 * animation starts the TakePhoto routine, and the routine ends in OpenCurtain, whose own animation
 * end readies the booth for another click. The flag isTakingPhoto spans the whole chain, so a step
 * that does not lead on to the next leaves the booth busy. Started must run first: it connects the
 * click and records the place to which the chair returns.
 */
#include "game/photos/PhotoBooth.h"

#include "engine/reflection/Fields.h"
#include "game/analytics/Discoveries.h"
#include "game/analytics/Stats.h"
#include "game/core/CustomPhysicsUtility.h"
#include "game/core/TransformExtensions.h"
#include "game/core/names/AudioClipName.h"
#include "game/effects/motion/PositionRecorder.h"
#include "game/items/ItemDraggable.h"
#include "game/items/clicks/ClickHandler.h"
#include "game/photos/CapturePhotoSettingsSO.h"
#include "game/photos/ClickViewPhoto.h"
#include "game/photos/PhotoManager.h"
#include "game/placement/containers/ItemsContainer.h"
#include "game/sound/Sounds.h"

using SoundSystem::AudioClipName;
using SoundSystem::PlayAt;

namespace VidorudIvode {

void PhotoBooth::Fields(engine::FieldVisitor& f)
{
    f("clickHandler", clickHandler);
    f("photoSettingsSO", photoSettingsSO);
    f("photoFileInfo", photoFileInfo);
    f("captureCamera", captureCamera);
    f("chairPlacement", chairPlacement);
    f("chairPhotoPlacementPos", chairPhotoPlacementPos);
    f("chairContainer", chairContainer);
    f("itemPrefab", itemPrefab);
    f("spawnOriginInfo", spawnOriginInfo);
    f("spawnTargetInfo", spawnTargetInfo);
    f("curtainsPositionRecorder", curtainsPositionRecorder);
    f("photoFlashObject", photoFlashObject);
    f("flashDuration", flashDuration);
    f("delayAfterFlash", delayAfterFlash);
    f.Shown("isTakingPhoto", isTakingPhoto);
}

void PhotoBooth::Started()
{
    clickHandler->OnClick.Add(this, &PhotoBooth::OnClick);
    photoFlashObject->SetActive(false);
    originalChairPlacementPos = chairPlacement->GetTransform().Position();
}

void PhotoBooth::OnClick()
{
    // Tests and sets the flag in one step, so clicks during a running sequence are ignored.
    if (std::exchange(isTakingPhoto, true))
        return;
    PlayAt(AudioClipName::SFX_CameraBeep, *this);
    RuvuDiverAnalytics::ReportRepeatedUse(RuvuDiverAnalytics::Stats::USED_PHOTO_BOOTH);
    CloseCurtain();
}

void PhotoBooth::CloseCurtain()
{
    // OpenCurtain must take back the same disable type for the same owner, or the items stay
    // disabled.
    chairContainer->AddDisableStateToAllItemsInside(ItemDisableType::DisableBoth, *this);
    curtainsPositionRecorder->AnimateToTarget(engine::Delegate<>(this, [this] { StartRoutine(TakePhoto()); }));
    PlayAt(AudioClipName::SFX_CurtainClose, *this);
}

engine::Routine PhotoBooth::TakePhoto()
{
    photoFlashObject->SetActive(true);
    PlayAt(AudioClipName::SFX_CameraSnap, *this);
    co_await engine::Seconds(flashDuration);
    // The flash object is off again before the camera renders, so it does not appear in the photo.
    photoFlashObject->SetActive(false);
    PlayAt(AudioClipName::SFX_PhotoPrint, *this);
    co_await engine::Seconds(delayAfterFlash);

    MoveChair(chairPhotoPlacementPos->GetTransform().Position());
    co_await engine::NextFrame(); // held items follow their bones
    PhotoManager* photos = PhotoManager::Instance();
    const auto photoName =
        photos ? photos->TakeNextPhoto(*captureCamera, *photoSettingsSO, *photoFileInfo) : std::nullopt;
    // The chair goes back before the result is looked at, so a failed photo skips only the print,
    // and the curtain still opens.
    MoveChair(originalChairPlacementPos);
    if (photoName) {
        const engine::Vec3 here = GetTransform().Position();
        const engine::Vec3 origin = spawnOriginInfo.GetPos(here);
        ClickViewPhoto::Print(*itemPrefab, origin, spawnTargetInfo.GetPos(here), *photoName);
    }
    OpenCurtain();
}

void PhotoBooth::MoveChair(engine::Vec3 to)
{
    TransformExtensions::SetPosition(chairPlacement->GetTransform(), to);
    // The chair jumps by its transform, so physics is brought up to date at once, without waiting
    // for its next step.
    CustomPhysicsUtility::SyncPhysics2D();
}

void PhotoBooth::OpenCurtain()
{
    chairContainer->RemoveDisableStateFromAllItemsInside(ItemDisableType::DisableBoth, *this);
    // The flag falls only when the animation has finished, not when it starts.
    curtainsPositionRecorder->AnimateToInitial(engine::Delegate<>(this, [this] { isTakingPhoto = false; }));
    PlayAt(AudioClipName::SFX_CurtainOpen, *this);
}

} // namespace VidorudIvode
