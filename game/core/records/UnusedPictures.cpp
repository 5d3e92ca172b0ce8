/*
 * Lists the files below a folder by name, strikes out those that records mention, and deletes what
 * remains. Every record that may name a picture has to go through Keep before Delete is called, or
 * its picture is lost.
 */
#include "game/core/records/UnusedPictures.h"

#include "game/core/records/RecordDisk.h"
#include "game/core/records/RecordFiles.h"

#include <filesystem>

namespace fs = std::filesystem;

namespace VidorudIvode {

UnusedPictures::UnusedPictures(std::string_view folder)
{
    const std::string root = RecordDisk::FullPath("");
    std::error_code error;
    // A failed step ends the walk, and files not reached are not listed, so they are never
    // deleted.
    for (fs::recursive_directory_iterator at(root + std::string(folder), error), end; !error && at != end;
         at.increment(error))
        if (at->is_regular_file(error))
            paths.emplace(at->path().stem().string(), at->path().string().substr(root.size()));
}

void UnusedPictures::Keep(std::string_view record)
{
    constexpr std::string_view kQuotes = "\"\\"; // escaped in a record inside a record
    // Cuts the record at quotes and backslashes and looks up each piece whole: {"id":"a1"} yields
    // a1 among others.
    for (size_t from = 0, to = 0; to != record.npos; from = to + 1) {
        to = record.find_first_of(kQuotes, from);
        if (const auto used = paths.find(record.substr(from, to - from)); used != paths.end())
            paths.erase(used);
    }
}

void UnusedPictures::Delete(const std::function<bool(const std::string&)>& isWanted) const
{
    for (const auto& [name, path] : paths)
        if (!isWanted || !isWanted(name))
            RecordFiles::Delete(path);
}

} // namespace VidorudIvode
