/*
 * Derives a language tag from the first non-empty locale variable of the environment.
 */
#include "services/base/KivoTools.h"

#include <algorithm>
#include <cstdlib>
#include <string_view>

namespace Kivorra {

std::string KivoTools::GetDeviceLanguage()
{
    for (const char* variable : {"LC_ALL", "LC_MESSAGES", "LANG"}) {
        const char* value = std::getenv(variable);
        if (!value || !*value)
            continue;
        std::string tag(value); // "de_CH.UTF-8@euro"
        // Without a suffix find_first_of gives npos, which min turns into the full length; the
        // example is cut to 5 characters, "de_CH".
        tag.resize(std::min(tag.find_first_of(".@"), tag.size()));
        std::ranges::replace(tag, '_', '-');
        return tag == "C" || tag == "POSIX" ? "en" : tag;
    }
    return "en";
}

} // namespace Kivorra
