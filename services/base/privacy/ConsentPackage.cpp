/*
 * Keeps the app's consent module, which it owns, and passes each call on to it. Callers need no
 * check of their own, because every forwarding method tests for a missing module first.
 */
#include "services/base/privacy/ConsentPackage.h"

#include "engine/core/PerRun.h"

namespace Kivorra {

namespace {

struct ConsentPackageState {
    std::unique_ptr<IConsentPackageImplementation> impl;
    // Gives subscribers a valid event to hold while there is no module.
    engine::Event<bool> neverRaised;
};
engine::PerRun<ConsentPackageState> packageState;

} // namespace

void ConsentPackage::SetConsentPackageImplementation(std::unique_ptr<IConsentPackageImplementation> implementation)
{
    // Destroys the previous module, and subscriptions made on neverRaised do not move over, so
    // register the module before anything subscribes.
    packageState->impl = std::move(implementation);
}

bool ConsentPackage::CanShowSettingsPopup() { return packageState->impl && packageState->impl->CanShowSettingsPopup(); }

engine::Event<bool>& ConsentPackage::OnCanShowSettingsValueChanged()
{
    return packageState->impl ? packageState->impl->OnCanShowSettingsValueChanged() : packageState->neverRaised;
}

void ConsentPackage::ShowConsentPopup()
{
    if (packageState->impl)
        packageState->impl->ShowConsentPopup();
}

void ConsentPackage::ShowSettingsPopup()
{
    if (packageState->impl)
        packageState->impl->ShowSettingsPopup();
}

} // namespace Kivorra
