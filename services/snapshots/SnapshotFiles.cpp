/*
 * Sorts the entries below a folder into snapshot-able and excluded ones, and copies, moves or
 * deletes one group. Each public operation takes a complete listing before it changes anything,
 * then works until the first error; what was done by then stays done, and undoing it is up to the
 * caller. StagingFolder supplies temporary folders next to the snapshots folder, from which
 * finished content is renamed into place.
 */
#include "services/snapshots/SnapshotFiles.h"

#include "engine/core/Random.h"
#include "engine/platform/Folders.h"

#include <fmt/format.h>

#include <algorithm>
#include <vector>

namespace fs = std::filesystem;

namespace Kivorra::SavedDataManager::SnapshotFiles {

namespace {

// Serves as folder name and as excluded fragment. Staging folders are named "game_snapshots-" plus
// a UUID, so the same fragment keeps them out of listings.
constexpr std::string_view FOLDER_NAME_GAME_SNAPSHOTS = "game_snapshots";

/// Matched anywhere in a relative path. The engine keeps no folder of its own among the data.
constexpr std::string_view kExcludedFragments[] = {FOLDER_NAME_GAME_SNAPSHOTS,
                                                   "app_config",
                                                   "cache/",
                                                   "GoogleService-Info",
                                                   "vungle_cache/",
                                                   "no_backup/",
                                                   ".DS_Store"};

bool IsExcluded(std::string_view relative)
{
    // A plain substring search: "my_cache/a.png" is excluded through "cache/", while "cache.bin"
    // is not.
    return std::ranges::any_of(kExcludedFragments,
                               [&](std::string_view fragment) { return relative.find(fragment) != relative.npos; });
}

/// Paths relative to the folder that was listed.
struct Listing {
    std::vector<std::string> files;    // snapshot-able
    std::vector<std::string> excluded; // files, and folders with all in them
    std::error_code error;
};

Listing List(const fs::path& folder)
{
    Listing listing;
    // Joining an empty name adds a separator if there is none: "/data" becomes "/data/" with
    // length 6, which turns "/data/a/b" into "a/b".
    const size_t prefixLength = (folder / "").native().size();
    for (fs::recursive_directory_iterator entry(folder, listing.error), end; !listing.error && entry != end;
         entry.increment(listing.error)) {
        // Kept apart from listing.error, so that an entry deleted meanwhile does not end the
        // listing.
        std::error_code vanished;
        std::string relative = entry->path().native().substr(prefixLength);
        // The added slash lets "cache/" match the folder "cache" itself, which is then recorded
        // once and not entered.
        if (IsExcluded(entry->is_directory(vanished) ? relative + "/" : relative)) {
            entry.disable_recursion_pending();
            listing.excluded.push_back(std::move(relative));
        } else if (entry->is_regular_file(vanished)) {
            listing.files.push_back(std::move(relative));
        }
    }
    return listing;
}

/// A folder moves as a whole unless its place holds something.
std::error_code Merge(const fs::path& from, const fs::path& into)
{
    std::error_code error;
    // Collected up front, because the renames below change the folder being iterated.
    const std::vector<fs::path> entries(fs::directory_iterator(from, error), {});
    for (auto entry = entries.begin(); !error && entry != entries.end(); ++entry) {
        const fs::path target = into / entry->filename();
        fs::rename(*entry, target, error);
        // The target folder already holds something, so the contents are merged one level down and
        // that result replaces the error.
        if (error == std::errc::directory_not_empty || error == std::errc::file_exists)
            error = Merge(*entry, target);
    }
    return error;
}

/// A folder moves as a whole unless something in it is excluded.
std::error_code MoveBelow(const fs::path& from, const fs::path& to, const std::string& prefix,
                          const std::vector<std::string>& excluded)
{
    std::error_code error;
    const std::vector<fs::path> entries(fs::directory_iterator(from / prefix, error), {});
    for (auto entry = entries.begin(); !error && entry != entries.end(); ++entry) {
        const std::string relative = prefix + entry->filename().native(), inside = relative + "/";
        if (std::ranges::count(excluded, relative) > 0)
            continue;
        // With "logs/cache" excluded, "logs" is created anew and entered, "logs/cache" is skipped
        // and the rest of "logs" is renamed. The slash in `inside` keeps "logs" from matching
        // "logs2/cache".
        if (std::ranges::none_of(excluded, [&](const std::string& path) { return path.starts_with(inside); }))
            fs::rename(*entry, to / relative, error);
        else if (fs::create_directory(to / relative, error); !error)
            error = MoveBelow(from, to, inside, excluded);
    }
    return error;
}

} // namespace

fs::path SnapshotsFolder() { return fs::path(engine::Folders::Get().data) / FOLDER_NAME_GAME_SNAPSHOTS; }

std::string NewTemporaryName()
{
    const uint64_t high = engine::Random::Next(), low = engine::Random::Next();
    // Version 4 layout: the third group starts with 4, and 0x8000 over 14 random bits keeps the
    // fourth between 8000 and bfff.
    return fmt::format("{:08x}-{:04x}-4{:03x}-{:04x}-{:012x}", high >> 32, (high >> 16) & 0xFFFF, high & 0xFFF,
                       0x8000 | (low >> 50), low & 0xFFFF'FFFF'FFFF);
}

// The suffix extends the name instead of adding a level, so the folder is a sibling of the
// snapshots folder and is never listed as a snapshot.
StagingFolder::StagingFolder() : path(SnapshotsFolder().native() + "-" + NewTemporaryName())
{
    std::error_code ignored;       // a later write reports any failure
    fs::remove_all(path, ignored); // a killed run with the same seed may have left it
    fs::create_directories(path, ignored);
}

StagingFolder::~StagingFolder()
{
    if (std::error_code ignored; !isKept)
        fs::remove_all(path, ignored);
}

std::error_code StagingFolder::Replace(const fs::path& folder) const
{
    std::error_code error, ignored;
    StagingFolder former;
    fs::create_directories(folder.parent_path(), error);
    const bool replaces = fs::exists(folder, ignored);
    // The target exists but is empty, which a folder rename may replace. The destructor of
    // `former` later deletes the old contents.
    if (!error && replaces)
        fs::rename(folder, former.path, error);
    if (error)
        return error;
    fs::rename(path, folder, error);
    if (error && replaces) {
        // If the move back succeeds, nothing remains at this path to be kept.
        former.Keep(); // in case it cannot be moved back
        fs::rename(former.path, folder, ignored);
    }
    return error;
}

std::error_code StagingFolder::MergeInto(const fs::path& folder) const { return Merge(path, folder); }

std::error_code CopySnapshotable(const fs::path& from, const fs::path& to)
{
    auto [files, excluded, error] = List(from);
    fs::path lastFolder;
    for (auto file = files.begin(); !error && file != files.end(); ++file) {
        const fs::path target = to / *file;
        // Consecutive files of one folder need it created only once.
        if (fs::path folder = target.parent_path(); folder != lastFolder)
            fs::create_directories(lastFolder = std::move(folder), error);
        if (!error)
            fs::copy_file(from / *file, target, error);
    }
    return error;
}

std::error_code MoveSnapshotable(const fs::path& from, const fs::path& to)
{
    // A failed listing moves nothing, since MoveBelow relies on knowing every excluded path.
    const Listing listing = List(from);
    return listing.error ? listing.error : MoveBelow(from, to, "", listing.excluded);
}

std::error_code DeleteSnapshotable(const fs::path& folder)
{
    auto [files, excluded, error] = List(folder);
    for (auto file = files.begin(); !error && file != files.end(); ++file)
        fs::remove(folder / *file, error);
    return error;
}

std::error_code DeleteExcluded(const fs::path& folder)
{
    auto [files, excluded, error] = List(folder);
    // Given the data folder, this would delete the local snapshots as well, as their folder is an
    // excluded entry.
    for (auto entry = excluded.begin(); !error && entry != excluded.end(); ++entry)
        fs::remove_all(folder / *entry, error);
    return error;
}

} // namespace Kivorra::SavedDataManager::SnapshotFiles
