#include "tools/content/Source.h"

#include "tools/content/Files.h"

#include <algorithm>
#include <optional>

namespace content {

namespace fs = std::filesystem;

namespace {

bool DropPrefix(std::string& text, std::string_view prefix)
{
    const bool has = text.starts_with(prefix);
    if (has)
        text.erase(0, prefix.size());
    return has;
}

bool DropEnding(std::string& text, std::string_view ending)
{
    const bool has = text.ends_with(ending);
    if (has)
        text.resize(text.size() - ending.size());
    return has;
}

/// Removes the extension from `path` and returns the kind that it denotes.
std::optional<SourceKind> TakeKind(std::string& path, std::string_view topFolder)
{
    if (DropEnding(path, ".parts.svg"))
        return SourceKind::PartsDrawing;
    if (DropEnding(path, ".svg"))
        return topFolder == "wardrobe" ? SourceKind::WardrobeDrawing : SourceKind::Picture;
    if (DropEnding(path, ".bytes") || path.ends_with(".html"))
        return SourceKind::Bytes;
    if (!DropEnding(path, ".json"))
        return {};
    if (topFolder == "shipped")
        return SourceKind::Shipped;
    if (topFolder == "wardrobe")
        return SourceKind::WardrobeTable;
    if (path == "pictures" || path.ends_with("/pictures"))
        return SourceKind::PictureTable;
    if (DropEnding(path, ".family"))
        return SourceKind::Family;
    if (DropEnding(path, ".assets"))
        return SourceKind::DataTable;
    if (DropEnding(path, ".record"))
        return SourceKind::Record;
    if (DropEnding(path, ".skeleton"))
        return SourceKind::Skeleton;
    if (DropEnding(path, ".part"))
        return SourceKind::SkeletonPart;
    if (DropEnding(path, ".animations"))
        return SourceKind::AnimationTable;
    if (DropEnding(path, ".orders"))
        return SourceKind::OrderTable;
    if (DropEnding(path, ".sounds"))
        return SourceKind::SoundTable;
    if (DropEnding(path, ".tune"))
        return SourceKind::Tune;
    if (DropEnding(path, ".template") || path.ends_with(".prefab"))
        return SourceKind::Template;
    return topFolder == "scenes" ? SourceKind::Scene : SourceKind::Data;
}

/// Removes the pack's folder from `path` and returns the pack name. Scenes go into "resources".
std::string TakePack(std::string& path)
{
    if (DropPrefix(path, "resources/"))
        return "resources";
    if (DropPrefix(path, "scenes/")) {
        path.insert(0, "Scenes/");
        return "resources";
    }
    if (DropPrefix(path, "shipped/") || DropPrefix(path, "wardrobe/"))
        return "resources";
    const size_t end = path.find('/', std::string_view("bundles/").size());
    if (!path.starts_with("bundles/") || end == path.npos)
        return {};
    std::string pack = path.substr(0, end);
    path.erase(0, end + 1);
    return pack.substr(pack.rfind('/') + 1);
}

} // namespace

bool IsEditorFile(const fs::path& path)
{
    const std::string name = path.filename();
    return name.starts_with('.') || name.ends_with('~');
}

std::vector<Source> FindSources(const fs::path& content, Faults& faults)
{
    std::vector<Source> sources;
    for (const auto& entry : fs::recursive_directory_iterator(content)) {
        if (!entry.is_regular_file() || IsEditorFile(entry.path()))
            continue;
        std::string path = entry.path().lexically_relative(content).generic_string();
        const std::string name = (content.filename() / path).generic_string();
        const std::string topFolder = path.substr(0, path.find('/'));
        const std::string pack = TakePack(path);
        const auto kind = TakeKind(path, topFolder);
        if (pack.empty())
            faults.Add(name, 0, "content must be in scenes/, shipped/, wardrobe/, resources/ or bundles/NAME/");
        else if (!kind)
            faults.Add(name, 0, "unknown file extension");
        else
            sources.push_back({entry.path(), name, pack, path, *kind});
    }
    std::ranges::sort(sources, {}, &Source::name); // directory order is unspecified
    return sources;
}

std::optional<engine::Document> ParseSource(const Source& source, Faults& faults)
{
    auto parsed = engine::Document::Parse(ReadFile(source.file));
    if (const auto* error = std::get_if<engine::ParseError>(&parsed)) {
        faults.Add(source.name, error->line, error->message);
        return {};
    }
    return std::get<engine::Document>(std::move(parsed));
}

} // namespace content
