/*
 * Tells the engine's type registry which photo types the game has. It runs one call from top to
 * bottom: first the cameras, booth and photo assets, then the baby monitors, the security cameras
 * with their printer and screens, and last the video recorder. It keeps no state; the registry
 * belongs to the caller and is only borrowed.
 */
#include "game/photos/Register.h"

#include "engine/scene/Types.h"
#include "game/photos/CameraController.h"
#include "game/photos/CapturePhotoSettingsSO.h"
#include "game/photos/ClickPrintPhotoCopy.h"
#include "game/photos/ClickViewPhoto.h"
#include "game/photos/PhotoBooth.h"
#include "game/photos/PhotoManager.h"
#include "game/photos/monitors/BabyMonitorCamera.h"
#include "game/photos/monitors/BabyMonitorScreen.h"
#include "game/photos/monitors/BabyMonitorsManager.h"
#include "game/photos/recording/AndroidUtils.h"
#include "game/photos/recording/GameplayRecorder.h"
#include "game/photos/recording/RecordingPopups.h"
#include "game/photos/recording/TimeCounter.h"
#include "game/photos/recording/VideoRecordingManager.h"
#include "game/photos/recording/VideoRecordingSettings.h"
#include "game/photos/security/PhotoSecurityCamera.h"
#include "game/photos/security/PrinterController.h"
#include "game/photos/security/SecurityScreenController.h"

void VidorudIvode::RegisterPhotos(engine::Types& types)
{
    types.Add<CameraBase>();
    types.Add<CameraController>();
    types.Add<CapturePhotoSettingsSO>();
    types.Add<ClickPrintPhotoCopy>();
    types.Add<ClickViewPhoto>();
    types.Add<PhotoBooth>();
    types.Add<PhotoFileInfoSO>();
    types.Add<PhotoManager>();

    // BabyMonitorItem, the shared base, is not in the list: it has pure virtual methods, so no
    // object of it can be created. Its two final subclasses stand for it.
    types.Add<BabyMonitor::BabyMonitorCamera>();
    types.Add<BabyMonitor::BabyMonitorScreen>();
    types.Add<BabyMonitor::BabyMonitorsManager>();

    types.Add<PhotoSecurityCamera>();
    types.Add<PhotoSecurityCameraController>();
    types.Add<PrinterController>();
    types.Add<SecurityButtonController>();
    types.Add<SecurityScreenController>();

    // The namespace matters here: game/photos/VideoRecordingManager.h declares another
    // VideoRecordingManager directly in VidorudIvode, and this block registers the ones in
    // VideoRecording.
    types.Add<VideoRecording::AndroidUtils>();
    types.Add<VideoRecording::GameplayRecorder>();
    types.Add<VideoRecording::Popups::AudioSourceSelectionController>();
    types.Add<VideoRecording::Popups::RecordingEndPopup>();
    types.Add<VideoRecording::ReplayRecorder>();
    types.Add<VideoRecording::SceneAudioRecorder>();
    types.Add<VideoRecording::TimeCounter>();
    types.Add<VideoRecording::VideoRecordedPopup>();
    types.Add<VideoRecording::VideoRecordingManager>();
    types.Add<VideoRecording::VideoRecordingSettings>();
}
