#pragma once

#include "engine/reflection/Fields.h"

#include <optional>
#include <string>
#include <string_view>
#include <unordered_map>
#include <vector>

namespace Kivorra {

struct TextHash : std::hash<std::string_view> {
    using is_transparent = void;
};
using SavedPairs = std::unordered_map<std::string, std::string, TextHash, std::equal_to<>>;

/// The store's file as it is read: {"pairs": [{"k": "…", "v": "…"}]}
struct SavedDataParserPair {
    std::string k;
    std::string v;
    void Fields(engine::FieldVisitor& f);
};
struct SavedDataParserPairs {
    std::vector<SavedDataParserPair> pairs;
    void Fields(engine::FieldVisitor& f);
    SavedPairs ToDictionary() const;
};

/// The file of the store with the two beside it: the next one, while it is being written, and the last one.
class SavedDataFile {
public:
    explicit SavedDataFile(const std::string& folder);

    const std::string& Path() const { return main; }
    bool Exists() const;
    std::vector<std::string> Delete() const; // the names of those that there were

    /// In the order in which they are to be tried.
    std::vector<std::string> Paths() const { return {main, next, backup}; }
    static std::optional<SavedDataParserPairs> Read(const std::string& path, std::string& error);

    /// Returns what went wrong, or nothing. From then on the old file is the backup. For a thread of its own.
    std::string Write(std::vector<std::pair<std::string, std::string>> pairs) const;

private:
    std::string main;
    std::string next;
    std::string backup;
};

} // namespace Kivorra
