#pragma once

#include "engine/render/Camera.h"
#include "game/core/MonoSingleton.h"

namespace VidorudIvode {

class CapturePhotoSettingsSO;
class PhotoFileInfoSO;

/// Takes one photo, named by its kind's stem alone, whenever the player leaves the room.
class PhotoSecurityCamera final : public engine::Component {
public:
    engine::Camera* CaptureCamera() const { return captureCamera.Get(); }
    PhotoFileInfoSO* PhotoFileInfo() const { return pictureFileInfo.Get(); }

    void Fields(engine::FieldVisitor& f) override;
    void Validate() override;

private:
    engine::Ref<engine::Camera> captureCamera;
    engine::Ref<PhotoFileInfoSO> pictureFileInfo;
};

/// All security cameras of a scene. It finds them by itself unless content lists every one.
class PhotoSecurityCameraController final : public MonoSingleton<PhotoSecurityCameraController> {
public:
    void OnSceneExitAction();

    void Fields(engine::FieldVisitor& f) override;
    void Validate() override;

private:
    engine::Ref<CapturePhotoSettingsSO> photoSettingsSO;
    std::vector<engine::Ref<PhotoSecurityCamera>> photoSecurityCameras;
};

} // namespace VidorudIvode
