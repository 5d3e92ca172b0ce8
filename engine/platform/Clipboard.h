#pragma once

#include "engine/core/Event.h"

#include <string>

namespace engine {

/// Text that the game has copied. A window passes it on to the system's clipboard.
class Clipboard {
public:
    static void SetText(std::string text);
    static const std::string& Text();
    static Event<const std::string&>& OnCopied();
};

} // namespace engine
