#pragma once

#include <string>

namespace Kivorra {

/// A large red label at the bottom of the screen that tells a developer to look at the console.
class DebugErrorText {
public:
    /// Does nothing while the console is closed. An empty text keeps the last one. The label stays until Close.
    static void Show(std::string text = {});
    static void Close();
    static bool IsShown();
};

} // namespace Kivorra
