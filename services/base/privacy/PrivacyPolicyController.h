#pragma once

#include <memory>

namespace Kivorra {

/// Implemented by an app that shows its privacy policy itself.
class ICustomPrivacyHandler {
public:
    virtual ~ICustomPrivacyHandler() = default;
    virtual void Show() = 0;
};

/// Shows the privacy policy: through the app's handler, or else the page that the remote configuration or the
/// settings name.
class PrivacyPolicyController {
public:
    /// May become true when the configuration is applied.
    static bool IsAvailable();
    static void Show();

    static ICustomPrivacyHandler* CustomPrivacyPolicyHandler();
    static void SetCustomPrivacyPolicyHandler(std::unique_ptr<ICustomPrivacyHandler> handler);
};

} // namespace Kivorra
