#include "services/devtools/PackageVersion.h"

#include "services/base/TextUtils.h"

#include <fmt/format.h>

#include <cctype>

namespace Kivorra {

namespace {

constexpr const char* kMonths[] = {"January", "February", "March",     "April",   "May",      "June",
                                   "July",    "August",   "September", "October", "November", "December"};

} // namespace

std::string PackageVersion::ToString() const
{
    const std::string day = date ? fmt::format("{} {:02}, {}", kMonths[unsigned(date->month()) - 1],
                                               unsigned(date->day()), int(date->year()))
                                 : "";
    return name + ": " + version + " " + day;
}

std::string PackageVersion::GetFormattedName() const
{
    std::string spaced;
    for (size_t i = 0; i < name.size(); ++i) {
        if (std::isupper(static_cast<unsigned char>(name[i])) && std::islower(static_cast<unsigned char>(name[i + 1])))
            spaced += ' ';
        spaced += name[i];
    }
    return std::string(TextUtils::Trim(TextUtils::Replace(spaced, "Package", "") + " Package"));
}

} // namespace Kivorra
