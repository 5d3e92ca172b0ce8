#pragma once

#include <string>

namespace Kivorra {

/// What the device tells of itself.
class KivoTools {
public:
    /// A tag like "de-CH"; "en" where none is set.
    static std::string GetDeviceLanguage();
};

} // namespace Kivorra
