/*
 * Opens the privacy policy address from the service settings; an empty address means there is
 * none, and Show does nothing.
 */
#pragma once

#include "engine/platform/Links.h"
#include "services/base/ServiceSettings.h"

namespace Kivorra {

class PrivacyPolicyController {
public:
    static bool IsAvailable() { return !ServiceSettings::Get().privacyPolicy.empty(); }
    static void Show()
    {
        if (IsAvailable())
            engine::Links::Open(ServiceSettings::Get().privacyPolicy);
    }
};

} // namespace Kivorra
