#pragma once

#include <filesystem>
#include <initializer_list>
#include <optional>
#include <string>
#include <string_view>
#include <vector>

namespace content {

/// What takes long to make, kept for all work trees and builds of this user. A key is the whole text
/// of what a thing was made of. Any thread may ask.
class Cache {
public:
    /// What was made by other code is made anew: files and folders of the sources.
    Cache(std::filesystem::path folder, std::initializer_list<const char*> code);

    std::optional<std::vector<char>> Find(std::string_view key) const;
    void Store(std::string_view key, const std::vector<char>& bytes) const;

    /// What no build has asked for in days.
    static void DropOld(const std::filesystem::path& folder);

private:
    std::filesystem::path FileOf(std::string_view key) const;

    std::filesystem::path folder;
    std::string code; // its text
};

} // namespace content
