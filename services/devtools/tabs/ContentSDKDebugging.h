#pragma once

#include "services/devtools/console/ConsoleTab.h"

namespace Kivorra {

/// The "SDK Debugging" tab: one switch per registered service, for its test mode and its rows in "SDK Debugging Logs".
class ContentSDKDebugging final : public ConsoleTab {
public:
    void Draw() override;
};

} // namespace Kivorra
