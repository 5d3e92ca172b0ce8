/*
 * Gives the camera half of a baby monitor its side of the pairing. BabyMonitorItem decides when to
 * connect or disconnect, and these overrides pass the saved partner id on to the manager's camera
 * calls.
 */
#include "game/photos/monitors/BabyMonitorCamera.h"

#include "engine/reflection/Fields.h"
#include "game/photos/monitors/BabyMonitorsManager.h"

namespace VidorudIvode::BabyMonitor {

void BabyMonitorCamera::Fields(engine::FieldVisitor& f)
{
    BabyMonitorItem::Fields(f);
    f("captureCamera", captureCamera);
}

void BabyMonitorCamera::AddConnection(BabyMonitorsManager& manager, const std::string& id)
{
    manager.AddCameraConnection(id, ConnectedItemID(), *this);
}

void BabyMonitorCamera::RemoveConnection(BabyMonitorsManager& manager, const std::string& id)
{
    manager.DisconnectCamera(id);
}

} // namespace VidorudIvode::BabyMonitor
