#pragma once

#include "engine/render/Camera.h"
#include "engine/render/SpriteRenderer.h"
#include "game/items/Forward.h"
#include "game/photos/LiveView.h"

namespace VidorudIvode {

class PhotoFileInfoSO;

/// An item with a camera of its own, whose view it can show live on a display.
class CameraBase : public engine::Component {
public:
    bool BlockDisplayUpdate = false; // freezes the live view

    void Fields(engine::FieldVisitor& f) override;
    void Validate() override;
    void SwitchedOn() override;

protected:
    void StartDisplayCoroutine();
    void StopDisplayCoroutine() { StopRoutine(displayCoroutine); }
    engine::Sprite& GetCameraViewSprite();
    /// Hides a draggable item from its own picture.
    void SetSelfVisualState(bool visible);

    engine::Ref<engine::Camera> captureCamera; // switched off, or it could become the main camera
    engine::Ref<CapturePhotoSettingsSO> photoSettingsSO;
    engine::Ref<PhotoFileInfoSO> photoFileInfo;

private:
    engine::Routine RefreshDisplay();

    engine::Ref<ItemBase> selfItem;
    bool hasDisplay = false;
    bool autoStartDisplayUpdate = false;
    engine::Ref<engine::SpriteRenderer> display;
    float displayUpdateFrequency = 0.2f; // seconds between two refreshes

    engine::RoutineId displayCoroutine = 0;
    LiveView liveView;
};

} // namespace VidorudIvode
