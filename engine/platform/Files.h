#pragma once

#include <cstdint>
#include <string>
#include <string_view>
#include <system_error>
#include <vector>

namespace engine {

/// Whole-file operations, safe on any thread. A returned error_code is true on failure.
class Files {
public:
    static std::error_code Read(const std::string& path, std::string& content);
    /// Atomic: writes a temporary file and renames it, so readers see the old or the new content. The folder must
    /// exist.
    static std::error_code Write(const std::string& path, std::string_view content);
    /// Like Write, plus fsync: the file survives a power loss once this returns.
    static std::error_code WriteThrough(const std::string& path, std::string_view content);
    /// Flushes the whole file system that holds the folder. Slow.
    static void Sync(const std::string& folder);
    /// When off, WriteThrough and Sync skip the flush. For automated runs.
    static void SetWaitForDisk(bool on);
    /// Sorted file names in a folder, without the temporary files of writes in progress.
    static std::error_code List(const std::string& folder, std::vector<std::string>& names);
    /// Of a file or folder, in UTC milliseconds: its last change where the file system records no creation, and 0
    /// when there is no such entry.
    static int64_t CreationTime(const std::string& path);
    /// Atomically replaces `path` with the file `finished`.
    /// The previous file is kept as `backup`, unless that takes a copy for which there is no space.
    static std::error_code Replace(const std::string& path, const std::string& finished, const std::string& backup);
};

} // namespace engine
