#include "tools/content/Picture.h"

#include "engine/reflection/Records.h"
#include "tools/content/Files.h"
#include "tools/content/SeasonColours.h"

#include <fmt/format.h>

#include <map>

namespace content {

using engine::Document;
using engine::Node;

void PictureLook::Fields(engine::FieldVisitor& f)
{
    f("icon", icon);
    f("rotation", rotation);
    f("width", width);
    f("height", height);
    f("pivot", pivot);
    f("border", border);
    f("trim", trim);
    f("rim", rim);
    f("detail", detail);
    f("seasons", seasons);
}

namespace {

using PicturesByPath = std::map<std::pair<std::string, std::string>, Picture>; // key: pack, path

/// The "*" entry holds the defaults for all pictures of the folder.
PictureLook ReadCommonLook(const Source& table, Node entry, PicturesByPath& pictures,
                           const engine::ReadOptions& options)
{
    PictureLook look;
    if (!entry)
        return look;
    engine::ReadValue(engine::ValueOf(look), entry, options);
    for (auto& [place, picture] : pictures)
        if (place.first == table.pack && place.second.substr(0, place.second.rfind('/') + 1) == table.Folder())
            picture.look = look;
    return look;
}

void ReadTable(const Source& table, PicturesByPath& pictures, Faults& faults)
{
    const auto parsed = ParseSource(table, faults);
    if (!parsed)
        return;
    const Node root = parsed->Root();
    std::vector<engine::Problem> problems;
    const engine::ReadOptions options{.problems = &problems, .strict = true};
    const PictureLook common = ReadCommonLook(table, root["*"], pictures, options);
    for (const Node entry : root) {
        if (entry.Key() == "*")
            continue;
        const std::string path = table.Folder() + std::string(entry.Key());
        const auto [place, isNew] = pictures.try_emplace({table.pack, path});
        Picture& picture = place->second;
        if (isNew)
            picture.look = common;
        engine::ReadValue(engine::ValueOf(picture.look), entry, options);
        if (isNew == picture.look.icon.empty())
            faults.Add(table.name, entry.Line(),
                       isNew ? fmt::format("\"{}\" needs an \"icon\", or a drawing {}.svg", entry.Key(), entry.Key())
                             : fmt::format("\"{}\" already has a drawing, {}", entry.Key(), picture.source));
        if (const size_t sides = picture.look.border.size(); sides > 1 && sides != 4)
            faults.Add(table.name, entry.Line(), "a border needs one width or four");
        if (isNew) {
            picture.pack = table.pack;
            picture.path = path;
            picture.source = table.name;
            picture.line = entry.Line();
        }
    }
    faults.Add(table.name, problems);
}

/// A drawing of its own, such as Lake.Winter.svg, is used instead of the recoloured one.
void AddSeasons(PicturesByPath& pictures)
{
    PicturesByPath recoloured;
    for (const auto& [place, picture] : pictures)
        for (const std::string_view season : kRecolouredSeasons)
            if (picture.look.seasons) {
                Picture copy = picture;
                copy.path += fmt::format(".{}", season);
                copy.season = season;
                recoloured.emplace(std::pair(copy.pack, copy.path), std::move(copy));
            }
    pictures.merge(recoloured);
}

} // namespace

std::vector<Picture> FindPictures(const std::vector<Source>& sources, Faults& faults)
{
    PicturesByPath byPath;
    for (const Source& source : sources)
        if (source.kind == SourceKind::Picture)
            byPath[{source.pack, source.path}] = {source.pack, source.path, source.name, 0, ReadFile(source.file), {}};
    for (const Source& source : sources)
        if (source.kind == SourceKind::PictureTable)
            ReadTable(source, byPath, faults);
    AddSeasons(byPath);
    std::vector<Picture> pictures;
    for (auto& [path, picture] : byPath)
        pictures.push_back(std::move(picture));
    return pictures;
}

} // namespace content
