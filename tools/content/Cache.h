#pragma once

#include <filesystem>
#include <initializer_list>
#include <optional>
#include <string>
#include <string_view>
#include <vector>

namespace content {

/// Disk cache for slow build steps, shared by all of the user's work trees and builds. The key is the full text of the
/// inputs. A folder that cannot be read or written acts as an empty one. Thread-safe.
class Cache {
public:
    /// `code` lists source files and folders; changing them invalidates the cache.
    Cache(std::filesystem::path folder, std::initializer_list<const char*> code);

    std::optional<std::vector<char>> Find(std::string_view key) const;
    void Store(std::string_view key, const std::vector<char>& bytes) const;

    /// Deletes entries that have not been used for three days.
    static void DropOld(const std::filesystem::path& folder);

private:
    std::filesystem::path FileOf(std::string_view key) const;

    std::filesystem::path folder;
    size_t codeHash = 0;
};

} // namespace content
