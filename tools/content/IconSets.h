#pragma once

#include "engine/reflection/Document.h"

#include <filesystem>
#include <map>
#include <mutex>
#include <string>
#include <string_view>
#include <unordered_map>

namespace content {

/// The sets of small drawings that npm has installed. Any thread may ask.
class IconSets {
public:
    explicit IconSets(std::filesystem::path nodeModules) : nodeModules(std::move(nodeModules)) {}

    /// The text of a drawing by its set and name, "noto:hut"; empty when there is none.
    /// `rotation` is in degrees, counter-clockwise.
    std::string Find(std::string_view icon, float rotation);
    /// Changes whenever other sets are installed.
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
