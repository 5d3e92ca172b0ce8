#pragma once

#include "engine/platform/Links.h"
#include "services/base/ServiceSettings.h"

namespace Kivorra {

class PrivacyPolicyController {
public:
    static void Show()
    {
        if (const std::string& address = ServiceSettings::Get().privacyPolicy; !address.empty())
            engine::Links::Open(address);
    }
};

} // namespace Kivorra
