#pragma once

#include <filesystem>
#include <mutex>
#include <optional>
#include <set>
#include <string>
#include <string_view>
#include <vector>

namespace content {

/// What takes long to make, kept from one build to the next. A key is the whole text of what a
/// thing was made of; the builder's own code counts as part of it. Any thread may ask.
class Cache {
public:
    explicit Cache(std::filesystem::path folder);

    std::optional<std::vector<char>> Find(std::string_view key);
    void Store(std::string_view key, const std::vector<char>& bytes);
    /// What this build has neither found nor stored.
    void DropUnused();

private:
    std::filesystem::path FileOf(std::string_view key);

    std::filesystem::path folder;
    std::string code;
    std::mutex mutex;
    std::set<std::string> used;
};

} // namespace content
