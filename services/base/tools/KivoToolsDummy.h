#pragma once

#include "services/base/tools/IKivoToolsNativeBridge.h"

namespace Kivorra {

/// The device tools of a desktop: real memory figures, a fixed device id after one second, no referrer, no store.
class KivoToolsDummy final : public IKivoToolsNativeBridge {
public:
    void RequestDeviceId() override;
    void RequestInstallReferer() override;
    std::string GetInstalledAppsString() override { return "com.kivorra.sample.free"; }
    int GetCurrentlyUsedMemory() override;
    int GetTotalAvailableMemory() override;
    void SaveInstallTracker(const InstallTrackerData& data) override;
};

} // namespace Kivorra
