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

/// The store's file format: {"pairs": [{"k": "…", "v": "…"}]}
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

/// The store's main file, the temporary file of a write in progress, and the backup of the previous version.
class SavedDataFile {
public:
    explicit SavedDataFile(const std::string& folder);

    const std::string& Path() const { return main; }
    bool Exists() const;
    std::vector<std::string> Delete() const; // returns the names of the deleted files

    /// In the order in which to try reading them.
    std::vector<std::string> Paths() const { return {main, next, backup}; }
    static std::optional<SavedDataParserPairs> Read(const std::string& path, std::string& error);

    /// Returns an error message, empty on success. The old file becomes the backup. Blocks; safe on a worker thread.
    std::string Write(std::vector<std::pair<std::string, std::string>> pairs) const;

private:
    std::string main;
    std::string next;
    std::string backup;
};

} // namespace Kivorra
