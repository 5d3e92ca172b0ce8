#include "tools/content/Faults.h"

#include "engine/reflection/Records.h"

#include <fmt/format.h>

#include <map>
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
    const std::set sorted(lines.begin(), lines.end());
    std::map<std::string, std::set<std::string>> scenesWith;
    for (const Fault& fault : sorted)
        if (fault.file.find("/scenes/") != fault.file.npos)
            scenesWith[fault.what].insert(fault.file);

    std::vector<std::string> texts;
    for (const Fault& fault : sorted) {
        const std::set<std::string>& scenes = scenesWith[fault.what];
        const bool isInScene = scenes.contains(fault.file);
        if (isInScene && fault.file != *scenes.begin())
            continue;
        const std::string place = fault.line > 0 ? fmt::format("{}:{}", fault.file, fault.line) : fault.file;
        const std::string others =
            isInScene && scenes.size() > 1 ? fmt::format(" (scenes with this fault: {})", scenes.size()) : "";
        texts.push_back(fmt::format("{}: {}{}", place, fault.what, others));
    }
    return texts;
}

} // namespace content
