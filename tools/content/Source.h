#pragma once

#include "engine/reflection/Document.h"
#include "tools/content/Faults.h"

#include <filesystem>
#include <optional>
#include <string>
#include <vector>

namespace content {

enum class SourceKind {
    Scene,
    Template,
    Family,
    Skeleton,
    SkeletonPart,
    Record,
    DataTable,
    Data,
    Bytes,
    Shipped,
    WardrobeTable,
    WardrobeDrawing,
    Picture,
    PartsDrawing,
    PictureTable,
    OrderTable,
    AnimationTable,
    SoundTable,
    Tune
};

/// One file of the content folder and its kind.
struct Source {
    std::filesystem::path file;
    std::string name; // for error messages: "content/scenes/Home.json"
    std::string pack;
    std::string path; // within its pack, without the extension
    SourceKind kind;

    /// True for the kinds that BuildTrees compiles.
    bool IsTree() const { return kind <= SourceKind::Data; }
    /// Its folder within the pack, with a trailing slash unless empty.
    std::string Folder() const { return path.substr(0, path.rfind('/') + 1); }
};

/// True for hidden files and backups, which are no content.
bool IsEditorFile(const std::filesystem::path& path);

std::vector<Source> FindSources(const std::filesystem::path& content, Faults& faults);

/// Reads a JSON source. A syntax error is added to `faults`, and the result is then empty.
std::optional<engine::Document> ParseSource(const Source& source, Faults& faults);

/// One built pack entry.
struct Product {
    std::string pack;
    std::string path;
    std::string kind;
    std::vector<char> bytes;
    std::string source; // name of the source file
};

} // namespace content
