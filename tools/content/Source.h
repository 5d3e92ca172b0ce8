#pragma once

#include "tools/content/Faults.h"

#include <filesystem>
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

/// One file of the content folder, and what it is to the game.
struct Source {
    std::filesystem::path file;
    std::string name; // as faults tell it: "content/scenes/Home.json"
    std::string pack;
    std::string path; // below its pack, without its ending
    SourceKind kind;

    /// JSON that the game reads as it stands there.
    bool IsTree() const { return kind <= SourceKind::Data; }
    /// The folder in the game that this stands in, with a slash at its end if it has a name.
    std::string Folder() const { return path.substr(0, path.rfind('/') + 1); }
};

std::vector<Source> FindSources(const std::filesystem::path& content, Faults& faults);

/// A piece of a pack, ready for the game.
struct Product {
    std::string pack;
    std::string path;
    std::string kind;
    std::vector<char> bytes;
    std::string source; // the name of the file that it was made of
};

} // namespace content
