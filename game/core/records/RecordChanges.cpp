/*
 * Merges, splits and serialises sets of uncommitted changes to record files and saved values. A
 * set is read as folder deletions and the value clearing first, then the entries of the two maps,
 * and each method preserves that order. Add folds a later set into an earlier one, and Beyond goes
 * the other way and extracts what was added since a snapshot. ToJournal and FromJournal carry a
 * set through JSON by way of ChangesRecord, and paths are checked on the way back in.
 */
#include "game/core/records/RecordChanges.h"

#include "engine/reflection/Records.h"
#include "game/core/records/RecordFiles.h"

#include <algorithm>
#include <iterator>

namespace VidorudIvode {

namespace {

// The slash test keeps siblings apart: "Data/Map" contains "Data/Map/a" but not "Data/Map2/a". The
// size test comes first so that the index is valid, and it also excludes the folder itself.
bool IsIn(std::string_view path, std::string_view folder)
{
    return path.size() > folder.size() && path.starts_with(folder) && path[folder.size()] == '/';
}

/// Changes in the journal's format.
struct ChangesRecord {
    struct Entry {
        std::string name;
        std::string text;
        void Fields(engine::FieldVisitor& f)
        {
            f("name", name);
            f("text", text);
        }
    };
    std::vector<std::string> deletedFolders;
    std::vector<std::string> deletedFiles;
    std::vector<Entry> files;
    bool clearsValues = false;
    std::vector<std::string> deletedValues;
    std::vector<Entry> values;

    void Fields(engine::FieldVisitor& f)
    {
        f("deletedFolders", deletedFolders);
        f("deletedFiles", deletedFiles);
        f("files", files);
        f("clearsValues", clearsValues);
        f("deletedValues", deletedValues);
        f("values", values);
    }
};

} // namespace

// Unlike IsIn, this also matches the deleted folder's own path.
bool RecordChanges::InDeletedFolder(std::string_view path) const
{
    return std::ranges::any_of(deletedFolders, [&](const std::string& f) { return IsIn(path, f) || path == f; });
}

void RecordChanges::DropFilesIn(std::string_view folder)
{
    std::erase_if(files, [&](const auto& file) { return IsIn(file.first, folder); });
}

void RecordChanges::Add(const RecordChanges& later)
{
    // Earlier entries below a folder deleted later must go, because folder deletions are applied
    // before files: a kept write would bring its file back.
    std::erase_if(files, [&](const auto& file) { return later.InDeletedFolder(file.first); });
    std::ranges::copy(later.deletedFolders, std::back_inserter(deletedFolders));
    for (const auto& [path, text] : later.files)
        files[path] = text;
    // Clearing comes before the values are written, so earlier values would otherwise survive a
    // later clear.
    if (later.clearsValues)
        values.clear();
    clearsValues = clearsValues || later.clearsValues;
    for (const auto& [key, text] : later.values)
        values[key] = text;
}

std::optional<RecordChanges> RecordChanges::Beyond(const RecordChanges& before) const
{
    // Works on a copy, so a failed split leaves both sets as they were.
    RecordChanges added = *this;
    // Removes the entries of `before` and fails if one is gone or has changed since. With a = "1"
    // before and a = "2" now, the split is refused.
    const auto takeOut = [](auto& from, const auto& entries) {
        return std::ranges::all_of(entries, [&](const auto& entry) {
            const auto node = from.extract(entry.first);
            return node && node.mapped() == entry.second;
        });
    };
    // What is left must also not depend on a change that still waits. If `before` deletes
    // "Data/A", a new "Data/A/x" saved now would be lost when that deletion is applied later; the
    // same goes for new values and a waiting clear.
    if (!takeOut(added.files, before.files) || !takeOut(added.values, before.values) ||
        std::ranges::any_of(added.files, [&](const auto& file) { return before.InDeletedFolder(file.first); }) ||
        (before.clearsValues && !added.values.empty()))
        return {};
    added.clearsValues = clearsValues && !before.clearsValues;
    std::erase_if(added.deletedFolders, [&](const std::string& folder) { return before.InDeletedFolder(folder); });
    return added;
}

std::string RecordChanges::ToJournal() const
{
    ChangesRecord record{.deletedFolders = deletedFolders, .clearsValues = clearsValues};
    for (const auto& [path, text] : files)
        if (text)
            record.files.push_back({path, *text});
        else
            record.deletedFiles.push_back(path);
    for (const auto& [key, text] : values)
        if (text)
            record.values.push_back({key, *text});
        else
            record.deletedValues.push_back(key);
    return engine::ToJson(record);
}

std::optional<RecordChanges> RecordChanges::FromJournal(std::string_view json)
{
    ChangesRecord record;
    if (!engine::FromJson(json, record))
        return {};
    RecordChanges changes;
    // Paths are used to delete and write on disk, so each must pass IsPath. Value names are keys,
    // not paths, and are taken as they are.
    std::ranges::copy_if(record.deletedFolders, std::back_inserter(changes.deletedFolders), RecordFiles::IsPath);
    for (const std::string& path : record.deletedFiles)
        if (RecordFiles::IsPath(path))
            changes.files[path] = std::nullopt;
    // Texts are entered after deletions, so a name in both lists ends up written.
    for (const ChangesRecord::Entry& file : record.files)
        if (RecordFiles::IsPath(file.name))
            changes.files[file.name] = file.text;
    changes.clearsValues = record.clearsValues;
    for (const std::string& key : record.deletedValues)
        changes.values[key] = std::nullopt;
    for (const ChangesRecord::Entry& value : record.values)
        changes.values[value.name] = value.text;
    return changes;
}

} // namespace VidorudIvode
