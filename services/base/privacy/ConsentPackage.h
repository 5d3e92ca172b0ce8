#pragma once

#include "engine/core/Event.h"

#include <memory>

namespace Kivorra {

/// A consent module that an app may bring.
class IConsentPackageImplementation {
public:
    virtual ~IConsentPackageImplementation() = default;
    virtual bool CanShowSettingsPopup() const = 0;
    virtual engine::Event<bool>& OnCanShowSettingsValueChanged() = 0;
    virtual void ShowConsentPopup() = 0;
    virtual void ShowSettingsPopup() = 0;
};

/// Forwards to the registered consent module; without one nothing is shown or raised.
class ConsentPackage {
public:
    static void SetConsentPackageImplementation(std::unique_ptr<IConsentPackageImplementation> implementation);

    static bool CanShowSettingsPopup();
    static engine::Event<bool>& OnCanShowSettingsValueChanged();
    static void ShowConsentPopup();
    static void ShowSettingsPopup();
};

} // namespace Kivorra
