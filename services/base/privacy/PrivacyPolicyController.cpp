/*
 * Decides where the privacy policy comes from and opens it. An app's own handler goes first;
 * without one, PolicyAddress picks a page and UrlOpener shows it.
 */
#include "services/base/privacy/PrivacyPolicyController.h"

#include "engine/core/PerRun.h"
#include "engine/platform/Web.h"
#include "services/base/ServiceSettings.h"
#include "services/base/browser/UrlOpener.h"
#include "services/base/config/AppConfig.h"

namespace Kivorra {

namespace {

engine::PerRun<std::unique_ptr<ICustomPrivacyHandler>> customHandler;

const std::string& PolicyAddress()
{
    const std::string& remote = AppConfig::Settings().privacy_policy_link;
    // A remote link that is empty or not a web address falls through to the settings.
    if (engine::Web::IsWebAddress(remote))
        return remote;
    const ServiceSettings& settings = ServiceSettings::Get();
    const auto account = static_cast<size_t>(AppConfig::Account());
    // Account 0 uses the top-level address, account 2 uses accounts[2]. The index is not checked
    // here, so each non-zero account needs its entry.
    return account == 0 ? settings.privacyPolicy : settings.accounts[account].privacyPolicy;
}

} // namespace

bool PrivacyPolicyController::IsAvailable() { return *customHandler || engine::Web::IsWebAddress(PolicyAddress()); }

void PrivacyPolicyController::Show()
{
    // The address is not tested here; ask IsAvailable first.
    if (*customHandler)
        (*customHandler)->Show();
    else
        UrlOpener::Show(PolicyAddress());
}

// The controller keeps ownership. The pointer is null without a handler and dangles once another
// is set.
ICustomPrivacyHandler* PrivacyPolicyController::CustomPrivacyPolicyHandler() { return customHandler->get(); }

void PrivacyPolicyController::SetCustomPrivacyPolicyHandler(std::unique_ptr<ICustomPrivacyHandler> handler)
{
    *customHandler = std::move(handler);
}

} // namespace Kivorra
