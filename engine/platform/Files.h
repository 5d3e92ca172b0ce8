#pragma once

#include <cstdint>
#include <string>
#include <string_view>
#include <system_error>
#include <vector>

namespace engine {

/// Whole files, from any thread. An error reads as true.
class Files {
public:
    static std::error_code Read(const std::string& path, std::string& content);
    /// Written aside and renamed: whoever looks finds the old file or the new one, whole. The
    /// folder must be there.
    static std::error_code Write(const std::string& path, std::string_view content);
    /// The same, and when it returns the file is on the disk: a battery that dies does not take it back.
    static std::error_code WriteThrough(const std::string& path, std::string_view content);
    /// Returns when everything written so far on the folder's disk is there to stay. Takes its time.
    static void Sync(const std::string& folder);
    /// Off for runs that nobody plays: these two then return as soon as the system has the content.
    static void SetWaitForDisk(bool on);
    /// The names of the files in a folder, sorted, without those that are still being written.
    static std::error_code List(const std::string& folder, std::vector<std::string>& names);
    /// Of a file or folder, in UTC milliseconds: its last change where the file system records no creation, and 0
    /// when there is no such entry.
    static int64_t CreationTime(const std::string& path);
    /// Puts a finished file in the place of another, which stays under the name `backup`. At no
    /// moment is there no file at `path`.
    static std::error_code Replace(const std::string& path, const std::string& finished, const std::string& backup);
};

} // namespace engine
