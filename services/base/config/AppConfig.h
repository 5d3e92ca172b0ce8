#pragma once

#include "engine/core/Event.h"
#include "engine/reflection/Enum.h"
#include "services/base/config/AppConfigData.h"

#include <string>
#include <string_view>

namespace Kivorra {

/// The remote configuration, fetched once per run. The sources are tried in this order, each once: the primary
/// address, the secondary address, the cached answer of an earlier run, the shipped copy.
class AppConfig {
public:
    ENGINE_NESTED_ENUM(State, Loading = 0, Loaded = 1, Failed = 2, Disabled = 3)

    static constexpr std::string_view PACKAGE_VERSION = "2021-02-25";
    static constexpr std::string_view BUNDLE_ID_POSTFIX_FREE = ".free";
    static constexpr std::string_view BUNDLE_ID_POSTFIX_FULL = ".full";

    /// Sends the first request. Never applies a document: only Update does.
    static void Init();
    static void Update();

    static State GetState();
    static engine::Event<State>& OnStateChanged();
    /// Raised when a document has been applied, before the state becomes Loaded.
    static engine::Event<>& OnConfigInitialized();

    // The applied document. Until there is one, all fields have their defaults.
    static bool IsApplied();
    static const AppConfigInfo& Info();
    static const AppConfigSettings& Settings();
    static const std::vector<AppConfigLocation>& Ads();
    static const std::vector<AppConfigAdNetwork>& AdNetworks();
    static bool UsingEmbeddedConfig();

    static std::string_view AppId();
    static const std::string& ProductionAppId();
    static std::string_view PlatformName();
    static std::string BundleIdPostfix(); // ".free", ".full" …
    /// The label that this app is published under: an index into ServiceSettings::accounts.
    static int Account();
};

} // namespace Kivorra
