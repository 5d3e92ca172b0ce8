#pragma once

#include "engine/render/Camera.h"
#include "game/items/Forward.h"
#include "game/placement/SpawnAreaInfo.h"

namespace VidorudIvode {

class CapturePhotoSettingsSO;
class ClickHandler;
class PhotoFileInfoSO;
class PositionRecorder;

/// A tap closes the curtain over whoever sits on the chair, flashes, prints a photo and opens the curtain again.
class PhotoBooth final : public engine::Component {
public:
    bool IsTakingPhoto() const { return isTakingPhoto; }

    void Fields(engine::FieldVisitor& f) override;
    void Started() override;

private:
    void OnClick();
    void CloseCurtain();
    engine::Routine TakePhoto();
    void MoveChair(engine::Vec3 to);
    void OpenCurtain();

    engine::Ref<ClickHandler> clickHandler;
    engine::Ref<CapturePhotoSettingsSO> photoSettingsSO;
    engine::Ref<PhotoFileInfoSO> photoFileInfo;
    engine::Ref<engine::Camera> captureCamera;
    engine::Ref<engine::Object> chairPlacement;
    engine::Ref<engine::Object> chairPhotoPlacementPos; // where the chair stands for the photo
    engine::Ref<ItemsContainer> chairContainer;
    engine::Ref<ItemDraggable> itemPrefab;
    SpawnAreaInfo spawnOriginInfo;
    SpawnAreaInfo spawnTargetInfo;
    engine::Ref<PositionRecorder> curtainsPositionRecorder; // its target pose is the closed one
    engine::Ref<engine::Object> photoFlashObject;
    float flashDuration = 0;
    float delayAfterFlash = 0;

    engine::Vec3 originalChairPlacementPos;
    bool isTakingPhoto = false; // from the tap until the curtain is open again
};

} // namespace VidorudIvode
