#pragma once

#include "engine/core/Event.h"
#include "engine/scene/Component.h"
#include "services/base/tools/EncryptedStore.h"
#include "services/base/tools/IKivoToolsNativeBridge.h"

#include <memory>
#include <optional>

namespace Kivorra {

/// Access to the maker's native tools library. The first instance persists for the whole run.
class KivoTools final : public engine::Component {
public:
    using Text = const std::string&;

    static KivoTools* Instance();
    /// A platform with the native library sets its bridge before the services start; the default is KivoToolsDummy.
    static void SetBridge(std::unique_ptr<IKivoToolsNativeBridge> bridge);

    /// A tag like "de-CH"; "en" where none is set.
    static std::string GetDeviceLanguage();

    static engine::Event<Text>& OnReceivedDeviceAppSetId();
    static engine::Event<const InstallRefererData&>& OnReceivedInstallReferer();
    static engine::Event<Text>& OnReceivedANR(); // the app has stopped responding

    void RequestDeviceId() { Bridge().RequestDeviceId(); }
    /// Raises its event within the call if a stored copy exists.
    void RequestInstallReferer();

    void SetValue(Text key, Text value) { store->SetValue(key, value); }
    std::string GetValue(Text key, Text fallback = {}) const { return store->GetValue(key, fallback); }
    void RemoveValue(Text key) { store->RemoveValue(key); }
    void GetValueAsync(Text key, std::function<void(Text)> done, Text fallback = {});
    void SetValueAsync(Text key, Text value, std::function<void(bool success)> done = {});

    std::vector<InstallTrackerData> GetInstallTrackerByTarget(Text target) const;
    /// For the operations that need no translation: memory figures, installed apps, tracker records …
    static IKivoToolsNativeBridge& Bridge();

    /// An event of the native library, {"key": …, "value": …}. Call on the main thread: see MainThreadExecutor.
    void OnReceiveNativeEvent(std::string_view json);
    void TryInvokeEvent(std::string_view key, Text value);

    void Created() override;
    void Started() override;

private:
    void ReportCrossPromotionInstall() const;

    std::optional<EncryptedStore> store;
};

} // namespace Kivorra
