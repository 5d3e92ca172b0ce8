#include "tools/content/Faults.h"

#include "engine/reflection/Records.h"

#include <fmt/format.h>

#include <set>

namespace content {

void Faults::Add(const std::string& file, int line, const std::string& what)
{
    const std::lock_guard lock(mutex);
    lines.push_back({file, line, what});
}

void Faults::Add(const std::string& file, const std::vector<engine::Problem>& problems)
{
    for (const engine::Problem& problem : problems)
        Add(file, problem.line, problem.text);
}

std::vector<std::string> Faults::Lines() const
{
    std::vector<std::string> texts;
    for (const Fault& fault : std::set(lines.begin(), lines.end()))
        texts.push_back(fault.line > 0 ? fmt::format("{}:{}: {}", fault.file, fault.line, fault.what)
                                       : fmt::format("{}: {}", fault.file, fault.what));
    return texts;
}

} // namespace content
