/*
 * Draws a picture for an animation row by posing a layered figure on a skeleton. The constructor
 * collects three inputs that do not depend on each other, so the sources may come in any order:
 * the figure, the bones at rest and the shapes of each emotion skin. Draw then reduces the row to
 * one key pose, maps its columns to numbers, and puts each shown layer where Place finds its bone.
 */
#include "tools/content/animation/PoseIcons.h"

#include "tools/content/Files.h"
#include "tools/content/Svg.h"
#include "tools/content/wardrobe/Tables.h"

#include <fmt/format.h>

#include <algorithm>
#include <cmath>

namespace content {

using engine::Affine2;
using engine::Node;
using VidorudIvode::TrackName;

namespace {

constexpr std::string_view kFigure = "figures/PoseFigure";
constexpr std::string_view kSkeleton = "People/Person";
constexpr std::string_view kFacesPart = "People/Person/Emotions";
constexpr std::string_view kFaceBones[] = {"eyes", "brows", "mouth", "symbol"}; // in the order of a row's "face"
constexpr float kPixelsPerUnit = 20;
constexpr float kFacePixelsPerUnit = 36;

/// Of several key poses the row's "iconPose", else the one that turns the bones furthest.
Node MostTelling(const AnimationRow& row)
{
    // A pose is either one flat list of numbers or a list of such lists; its first entry tells
    // which.
    const Node pose = row["pose"];
    if (!pose[size_t(0)].IsList())
        return pose;
    if (const Node chosen = row["iconPose"])
        return pose[static_cast<size_t>(chosen.Number())];
    Node best;
    // Starting below zero lets a pose of nothing but zeros be chosen, and the strict comparison
    // below keeps the first of equal poses.
    double most = -1;
    for (const Node key : pose) {
        // The remainder lies between -180 and 180, so 350 counts as 10 and a full turn of 360 as
        // 0.
        double sum = 0;
        for (const Node value : key)
            sum += std::abs(std::remainder(value.Number(), 360));
        if (sum > most) {
            best = key;
            most = sum;
        }
    }
    return best;
}

/// A layer that is not named after its bone, such as a raised thumb, appears only where the row shows that slot.
bool IsShown(const CutLayer& layer, Node slots)
{
    const Node shown = slots[layer.key];
    return shown ? shown.Bool() : layer.key == layer.slot;
}

/// The markup inside the root element.
std::string Inner(const std::string& svg)
{
    // The search for the closing bracket starts at the svg tag, so that an XML prolog before it is
    // not taken for the root.
    const size_t begin = svg.find('>', svg.find("<svg")) + 1;
    return svg.substr(begin, svg.rfind("</svg>") - begin);
}

} // namespace

PoseIcons::PoseIcons(const std::vector<Source>& sources, Faults& faults)
{
    for (const Source& source : sources)
        try {
            // If parsing throws, the figure stays empty and Draw returns nothing for every row.
            if (source.kind == SourceKind::WardrobeDrawing && source.path == kFigure)
                figure.emplace(ReadFile(source.file));
            else if (source.kind == SourceKind::Skeleton && source.path == kSkeleton)
                ReadBones(source, faults);
            else if (source.kind == SourceKind::SkeletonPart && source.path == kFacesPart)
                ReadFaces(source, sources, faults);
        } catch (const SvgError& error) {
            faults.Add(source.name, error.line, error.what());
        }
}

void PoseIcons::ReadBones(const Source& skeleton, Faults& faults)
{
    const auto document = ParseSource(skeleton, faults);
    for (const Node node : document ? document->Root()["bones"] : Node()) {
        Bone& bone = bones[std::string(node.Key())];
        bone.parent = node["parent"].Text();
        TablePlace{&skeleton, node["position"]}.Read(bone.position, faults);
        TablePlace{&skeleton, node["rotation"]}.Read(bone.rotation, faults);
    }
}

void PoseIcons::ReadFaces(const Source& part, const std::vector<Source>& sources, Faults& faults)
{
    // The shapes of a skin's entries are joined in their order, so later ones paint over earlier
    // ones.
    const auto document = ParseSource(part, faults);
    for (const Node skin : document ? document->Root()["skins"] : Node())
        for (const Node entry : skin)
            if (const auto drawing = std::ranges::find(sources, entry["sprite"].Text(), &Source::path);
                drawing != sources.end())
                faces[std::string(skin.Key())] += Inner(ReadFile(drawing->file));
}

Affine2 PoseIcons::Place(const std::string& name, const Values& pose) const
{
    // Walks up the parents until a name is not among the bones, which gives the identity, so the
    // chain of parents must not loop.
    const auto bone = bones.find(name);
    if (bone == bones.end())
        return {};
    // The column "arm" turns a bone and "arm.x" and "arm.y" shift it, all relative to rest; a
    // missing column counts as 0. A bone at rest at 15 degrees with "arm" = 30 ends at 45.
    const auto value = [&](const char* suffix) {
        const auto found = pose.find(name + suffix);
        return found == pose.end() ? 0 : found->second;
    };
    return Place(bone->second.parent, pose) *
           Affine2::From(bone->second.position + engine::Vec2(value(".x"), value(".y")),
                         bone->second.rotation + value(""), {1, 1});
}

/// The row's own eyes, brows and mouth take the place of the figure's.
std::string PoseIcons::Shapes(const CutLayer& layer, const AnimationRow& row) const
{
    // The index links a slot to its entry in "face": "sad" in second place gives the brows the
    // skin "emotions/brows_sad".
    for (size_t i = 0; i < std::size(kFaceBones); ++i)
        if (layer.slot == kFaceBones[i])
            if (const auto own = faces.find(fmt::format("emotions/{}_{}", layer.slot, row["face"][i].Text()));
                own != faces.end())
                return own->second;
    return layer.shapes;
}

std::optional<Picture> PoseIcons::Draw(const AnimationRow& row) const
{
    const Node isVisible = row["VisibleInAnimationSelection"];
    if (!figure || row["Icon"] || !row["pose"] || (isVisible && !isVisible.Bool()))
        return std::nullopt;
    Values pose;
    const Node key = MostTelling(row);
    // Columns and numbers run in parallel: the first number belongs to the first column, and so
    // on.
    for (size_t i = 0; const Node column : row.Columns())
        pose[std::string(column.Text())] = static_cast<float>(key[i++].Number());

    const bool isFace = row.Track() == TrackName::Emote;
    std::string shapes;
    for (const CutLayer& layer : figure->Layers()) {
        if (isFace && layer.slot != "head" && std::ranges::count(kFaceBones, layer.slot) == 0)
            continue;
        if (!IsShown(layer, row["slots"]))
            continue;
        // Flipping y on both sides negates the two mixed terms and the height: axes (0,1) and
        // (-1,0) become matrix(0 -1 1 0 ...). Dividing by kUnit returns to the drawing's own
        // units.
        const Affine2 at = Place(layer.slot, pose); // skeleton y points up, SVG y down
        shapes += fmt::format(R"svg(<g transform="matrix({} {} {} {} {} {})">{}</g>)svg", at.xAxis.x, -at.xAxis.y,
                              -at.yAxis.x, at.yAxis.y, at.origin.x / Cut::kUnit, -at.origin.y / Cut::kUnit,
                              Shapes(layer, row));
    }
    // The view is 500 drawing units wide, with the skeleton's origin 350 below its top; an emotion
    // gets 36/20 = 1.8 times the pixels.
    const float side = 500 * Cut::kUnit * (isFace ? kFacePixelsPerUnit : kPixelsPerUnit);
    return Picture{
        "resources",
        fmt::format("Interface/Poses/Drawn/{}", row.Key()),
        row.TableName(),
        0,
        fmt::format(
            R"(<svg xmlns="http://www.w3.org/2000/svg" width="{0}" height="{0}" viewBox="-250 -350 500 500">{1}</svg>)",
            side, shapes),
        {.trim = true}};
}

} // namespace content
