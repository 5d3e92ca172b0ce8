#include "services/devtools/PackageVersion.h"

#include "engine/core/PerRun.h"
#include "services/devtools/DebugConsole.h"

#include <fmt/format.h>

namespace Kivorra {

namespace {

constexpr const char* kMonths[] = {"January", "February", "March",     "April",   "May",      "June",
                                   "July",    "August",   "September", "October", "November", "December"};

engine::PerRun<std::vector<std::string>> rows;

} // namespace

std::string PackageVersion::ToString() const
{
    const std::string day = date ? fmt::format("{} {:02}, {}", kMonths[unsigned(date->month()) - 1],
                                               unsigned(date->day()), int(date->year()))
                                 : "";
    return name + ": " + version + " " + day;
}

void DebugConsole::AddSDKVersion(const std::vector<PackageVersion>& versions)
{
    std::string& row = rows->emplace_back();
    for (const PackageVersion& version : versions)
        row += version.ToString() + "\n";
}

const std::vector<std::string>& DebugConsole::VersionRows() { return *rows; }

} // namespace Kivorra
