/*
 * Shows the paired camera's picture on the screen half of a baby monitor. The manager hands over a
 * camera through SetupCaptureCamera, which starts a routine that takes a new picture every
 * DISPLAY_UPDATE_DELAY seconds. RemoveCaptureCamera ends it and brings back the noCameraDisplay
 * sprite. At most one feed is meant to run, and its id is kept in feed.
 */
#include "game/photos/monitors/BabyMonitorScreen.h"

#include "engine/reflection/Fields.h"
#include "game/core/TransformExtensions.h"
#include "game/photos/CameraExtension.h"
#include "game/photos/CapturePhotoSettingsSO.h"
#include "game/photos/monitors/BabyMonitorsManager.h"

namespace VidorudIvode::BabyMonitor {

void BabyMonitorScreen::Fields(engine::FieldVisitor& f)
{
    BabyMonitorItem::Fields(f);
    f("display", display);
    f("photoSettingsSO", photoSettingsSO);
    f("noCameraDisplay", noCameraDisplay);
}

void BabyMonitorScreen::AddConnection(BabyMonitorsManager& manager, const std::string& id)
{
    manager.AddScreenConnection(id, ConnectedItemID(), *this);
}

void BabyMonitorScreen::RemoveConnection(BabyMonitorsManager& manager, const std::string& id)
{
    manager.DisconnectScreen(id);
}

void BabyMonitorScreen::RemoveConnectedItem()
{
    BabyMonitorItem::RemoveConnectedItem();
    RemoveCaptureCamera();
}

void BabyMonitorScreen::SetupCaptureCamera(engine::Camera& camera)
{
    noCameraDisplay->GetObject().SetActive(false);
    // Being given the same camera again leaves the running feed alone.
    if (std::exchange(captureCamera, camera) != &camera)
        StartFeed();
}

void BabyMonitorScreen::RemoveCaptureCamera()
{
    noCameraDisplay->GetObject().SetActive(true);
    display->GetObject().SetActive(false);
    captureCamera = nullptr;
    StopRoutine(feed);
}

void BabyMonitorScreen::StartFeed()
{
    // Ends the earlier feed first, since this is called both for a new camera and whenever the
    // screen is switched on.
    StopRoutine(feed);
    if (captureCamera && IsOn())
        feed = StartRoutine(Feed());
}

engine::Routine BabyMonitorScreen::Feed()
{
    // The first picture is taken before the display is shown, so no older sprite appears.
    UpdateDisplay();
    display->GetObject().SetActive(true);
    while (true) {
        co_await engine::Seconds(DISPLAY_UPDATE_DELAY);
        // The camera may have gone during the wait, so it is checked again before use.
        if (!captureCamera)
            co_return;
        if (!captureCamera->GetObject().IsActive()) {
            // Leaving the manager clears registeredID, so the screen stays out until its item is
            // enabled again. RemoveCaptureCamera follows because Disconnect changes nothing on the
            // screen when there is no manager.
            Disconnect();
            RemoveCaptureCamera();
            co_return;
        }
        AdjustCameraYLevel();
        UpdateDisplay();
    }
}

void BabyMonitorScreen::AdjustCameraYLevel()
{
    TransformExtensions::SetYPosition(captureCamera->GetTransform(),
                                      CameraExtension::GetAdjustedCameraYPos(*captureCamera, captureCamera->Size()));
}

void BabyMonitorScreen::UpdateDisplay() { display->SetSprite(&liveView.Capture(*captureCamera, *photoSettingsSO)); }

} // namespace VidorudIvode::BabyMonitor
