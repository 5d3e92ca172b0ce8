#pragma once

#include <map>
#include <optional>
#include <string>
#include <string_view>
#include <vector>

namespace VidorudIvode {

/// Changes to the records that are not committed yet. Folder deletions are applied first.
struct RecordChanges {
    std::vector<std::string> deletedFolders;
    std::map<std::string, std::optional<std::string>, std::less<>> files; // nullopt: delete the file
    bool clearsValues = false; // all of SavedData and the preferences, before `values` are written
    std::map<std::string, std::optional<std::string>, std::less<>> values; // of SavedData; nullopt: delete the value

    bool IsEmpty() const { return deletedFolders.empty() && files.empty() && !clearsValues && values.empty(); }
    bool InDeletedFolder(std::string_view path) const;
    void DropFilesIn(std::string_view folder);
    void Add(const RecordChanges& later);
    /// The changes that are not in `before`; nullopt if the two overlap and cannot be saved separately.
    std::optional<RecordChanges> Beyond(const RecordChanges& before) const;

    std::string ToJournal() const;
    /// Nullopt if the text is damaged. Paths that could leave the data folder are dropped.
    static std::optional<RecordChanges> FromJournal(std::string_view json);
};

} // namespace VidorudIvode
