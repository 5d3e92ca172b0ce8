#pragma once

#include "services/base/tools/InstallData.h"

#include <string>

namespace Kivorra {

/// The maker's native tools library on one platform. The defaults are those of a platform without it.
/// Requests are answered later with an event: see KivoTools::OnReceiveNativeEvent.
class IKivoToolsNativeBridge {
public:
    using Text = const std::string&;

    // Keys of the native events.
    static constexpr std::string_view kReceivedDeviceAppSetId = "receivedDeviceAppSetId";
    static constexpr std::string_view kReceivedInstallReferer = "receivedInstallReferer";
    static constexpr std::string_view kReceivedAsyncValue = "receivedAsyncValue";
    static constexpr std::string_view kReceivedANR = "receivedANR";

    virtual ~IKivoToolsNativeBridge() = default;

    virtual void Init(Text /*eventObjectName*/) {}
    virtual void SetDebugMode(bool) {}
    virtual void SetProductionAppId(Text) {}
    virtual void SetPlatformName(Text) {}

    // The device
    virtual void RequestDeviceId() = 0;
    virtual void RequestInstallReferer() = 0;
    virtual std::string GetDeviceLanguage() { return {}; }
    virtual std::string GetInstalledAppsString() { return {}; }
    virtual bool ContainsDataInPackage(Text) { return false; }
    virtual int GetCurrentlyUsedMemory() { return -1; }  // MiB
    virtual int GetTotalAvailableMemory() { return -1; } // MiB

    // The native store. KivoTools passes keys and values encrypted.
    virtual void SetValue(Text /*key*/, Text /*value*/) {}
    virtual std::string GetValue(Text /*key*/, Text /*fallback*/) { return {}; }
    virtual void RemoveValue(Text /*key*/) {}
    virtual void GetValueAsync(Text /*key*/, Text /*fallback*/) {}
    virtual void SetValueAsync(Text /*key*/, Text /*value*/) {}
    virtual void RemoveValueAsync(Text /*key*/) {}
    virtual std::string GetSharedStoragePath() { return {}; }
    virtual std::string GetSharedPrefsValue(Text /*key*/) { return {}; }
    virtual std::string EncryptAES256(Text) { return {}; }
    virtual std::string DecryptAES256(Text) { return {}; }

    // Cross-promotion records, shared between the maker's apps
    virtual std::string GetInstallTrackerByTarget(Text) { return {}; } // a JSON array
    virtual void SaveInstallTracker(const InstallTrackerData&) {}
    virtual void RemoveInstallTackerByTarget(Text) {}
    virtual void RemoveInstallTackerBySource(Text) {}
    virtual void RemoveInstallTackerOlderThan(int64_t /*secondsSince1970*/) {}
};

} // namespace Kivorra
