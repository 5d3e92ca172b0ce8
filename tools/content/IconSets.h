#pragma once

#include "engine/reflection/Document.h"

#include <filesystem>
#include <map>
#include <mutex>
#include <string>
#include <string_view>
#include <unordered_map>

namespace content {

/// The icon sets installed by npm. Thread-safe.
class IconSets {
public:
    explicit IconSets(std::filesystem::path nodeModules) : nodeModules(std::move(nodeModules)) {}

    /// The SVG text of an icon, named like "noto:hut"; empty if it does not exist. `rotation` is in degrees,
    /// counter-clockwise.
    std::string Find(std::string_view icon, float rotation);
    /// Changes whenever the installed npm packages do.
    std::string Version() const;

private:
    struct Set {
        engine::Document document;
        std::unordered_map<std::string_view, engine::Node> icons;
    };
    const Set& Open(const std::string& name);

    std::filesystem::path nodeModules;
    std::mutex mutex;
    std::map<std::string, Set> sets;
};

} // namespace content
