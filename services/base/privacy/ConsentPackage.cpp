#include "services/base/privacy/ConsentPackage.h"

#include "engine/core/PerRun.h"

namespace Kivorra {

namespace {

struct State {
    std::unique_ptr<IConsentPackageImplementation> impl;
    engine::Event<bool> neverRaised;
};
engine::PerRun<State> state;

} // namespace

void ConsentPackage::SetConsentPackageImplementation(std::unique_ptr<IConsentPackageImplementation> implementation)
{
    state->impl = std::move(implementation);
}

bool ConsentPackage::CanShowSettingsPopup() { return state->impl && state->impl->CanShowSettingsPopup(); }

engine::Event<bool>& ConsentPackage::OnCanShowSettingsValueChanged()
{
    return state->impl ? state->impl->OnCanShowSettingsValueChanged() : state->neverRaised;
}

void ConsentPackage::ShowConsentPopup()
{
    if (state->impl)
        state->impl->ShowConsentPopup();
}

void ConsentPackage::ShowSettingsPopup()
{
    if (state->impl)
        state->impl->ShowSettingsPopup();
}

} // namespace Kivorra
