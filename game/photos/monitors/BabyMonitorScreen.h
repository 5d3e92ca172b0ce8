#pragma once

#include "engine/render/Camera.h"
#include "engine/render/SpriteRenderer.h"
#include "game/photos/LiveView.h"
#include "game/photos/monitors/BabyMonitorItem.h"

namespace VidorudIvode::BabyMonitor {

/// The half of a baby monitor that shows the paired camera's live view.
class BabyMonitorScreen final : public BabyMonitorItem {
public:
    static constexpr float DISPLAY_UPDATE_DELAY = 0.2f;

    void RemoveConnectedItem() override;
    void SetupCaptureCamera(engine::Camera& camera);
    void RemoveCaptureCamera();

    void Fields(engine::FieldVisitor& f) override;
    void Created() override { RemoveCaptureCamera(); }
    void SwitchedOn() override { StartFeed(); } // an ancestor may have been switched off, which ends routines

private:
    void AddConnection(BabyMonitorsManager& manager, const std::string& id) override;
    void RemoveConnection(BabyMonitorsManager& manager, const std::string& id) override;
    void StartFeed();
    engine::Routine Feed();
    void AdjustCameraYLevel();
    void UpdateDisplay();

    engine::Ref<engine::SpriteRenderer> display;
    engine::Ref<CapturePhotoSettingsSO> photoSettingsSO;
    engine::Ref<engine::SpriteRenderer> noCameraDisplay;

    engine::Ref<engine::Camera> captureCamera;
    engine::RoutineId feed = 0;
    LiveView liveView;
};

} // namespace VidorudIvode::BabyMonitor
