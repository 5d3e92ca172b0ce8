#pragma once

#include "engine/render/Camera.h"
#include "game/photos/monitors/BabyMonitorItem.h"

namespace VidorudIvode::BabyMonitor {

/// The half of a baby monitor that stands by the crib.
class BabyMonitorCamera final : public BabyMonitorItem {
public:
    engine::Camera& GetCaptureCamera() const { return *captureCamera; }

    void Fields(engine::FieldVisitor& f) override;

private:
    void AddConnection(BabyMonitorsManager& manager, const std::string& id) override;
    void RemoveConnection(BabyMonitorsManager& manager, const std::string& id) override;

    engine::Ref<engine::Camera> captureCamera;
};

} // namespace VidorudIvode::BabyMonitor
