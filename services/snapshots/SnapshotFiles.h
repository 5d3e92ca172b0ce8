#pragma once

#include <filesystem>
#include <string>
#include <system_error>

/// The file work of snapshots. A "snapshot-able" file is any in the data folder but caches and the snapshots
/// themselves.
namespace Kivorra::SavedDataManager::SnapshotFiles {

/// Holds the local snapshots, a folder each.
std::filesystem::path SnapshotsFolder();
/// A random UUID.
std::string NewTemporaryName();

/// A folder beside the saved data in which files are assembled before they replace anything. It is no part of any
/// snapshot, survives a reset, and is deleted with this object.
class StagingFolder {
public:
    StagingFolder();
    ~StagingFolder();
    StagingFolder(const StagingFolder&) = delete;
    StagingFolder& operator=(const StagingFolder&) = delete;

    const std::filesystem::path& Path() const { return path; }
    /// Renames it to `folder`, whose former contents are deleted; they stay if that fails.
    std::error_code Replace(const std::filesystem::path& folder) const;
    /// Moves its files to the same paths below `folder`.
    std::error_code MergeInto(const std::filesystem::path& folder) const;
    /// Leaves it on the disk, for when it holds the only copy of something.
    void Keep() { isKept = true; }

private:
    std::filesystem::path path;
    bool isKept = false;
};

// These judge an entry by its path below the given folder, and stop at the first error.
/// Creates no empty folders.
std::error_code CopySnapshotable(const std::filesystem::path& from, const std::filesystem::path& to);
/// Takes the folders along, except those that hold something excluded. `to` must be empty.
std::error_code MoveSnapshotable(const std::filesystem::path& from, const std::filesystem::path& to);
/// The folders stay.
std::error_code DeleteSnapshotable(const std::filesystem::path& folder);
std::error_code DeleteExcluded(const std::filesystem::path& folder);

} // namespace Kivorra::SavedDataManager::SnapshotFiles
