#include "tools/content/IconSets.h"

#include "tools/content/Files.h"

#include <fmt/format.h>

namespace content {

using engine::Document;
using engine::Node;

const IconSets::Set& IconSets::Open(const std::string& name)
{
    const std::lock_guard lock(mutex);
    const auto [entry, isNew] = sets.try_emplace(name);
    Set& set = entry->second;
    const std::filesystem::path file = nodeModules / "@iconify-json" / name / "icons.json";
    if (isNew && std::filesystem::exists(file)) {
        set.document = std::get<Document>(Document::Parse(ReadFile(file)));
        for (const Node icon : set.document.Root()["icons"])
            set.icons.emplace(icon.Key(), icon);
    }
    return set;
}

std::string IconSets::Find(std::string_view icon, float rotation)
{
    const size_t colon = icon.find(':');
    const Set& set = Open(std::string(icon.substr(0, colon)));
    const auto found = set.icons.find(icon.substr(colon + 1));
    if (colon == icon.npos || found == set.icons.end())
        return {};
    const Node root = set.document.Root(), drawing = found->second;
    const double width = drawing["width"].Number(root["width"].Number());
    const double height = drawing["height"].Number(root["height"].Number());
    // The canvas is twice as large as the icon, which leaves room for rotated corners.
    return fmt::format(R"svg(<svg xmlns="http://www.w3.org/2000/svg" xmlns:xlink="http://www.w3.org/1999/xlink" )svg"
                       R"svg(width="{0}" height="{1}" viewBox="0 0 {0} {1}">)svg"
                       R"svg(<g transform="translate({2} {3}) rotate({4}) translate({5} {6})">{7}</g></svg>)svg",
                       2 * width, 2 * height, width, height, -rotation, -width / 2, -height / 2,
                       drawing["body"].Text());
}

std::string IconSets::Version() const { return ReadFile(nodeModules / ".package-lock.json"); }

} // namespace content
