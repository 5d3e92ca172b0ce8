/*
 * Turns one row of an item table into its data asset and its entry in a skeleton's skins. Measure
 * has to run first, once the pictures exist, because it fills in the bounds and the print scale on
 * which placement, gradient and icon depend. It also leaves the pieces sorted by slot order, which
 * the writers then follow. Values are looked up in the row first and in its group second, also
 * when members are copied into the asset.
 */
#include "tools/content/wardrobe/WardrobeItem.h"

#include "engine/render/Sprite.h"
#include "game/people/outfits/catalogue/ItemBaseSO.h"
#include "tools/content/wardrobe/Palettes.h"

#include <fmt/format.h>

#include <algorithm>
#include <set>

namespace content {

using engine::Node;
using engine::Rect;
using engine::Vec2;
using namespace VidorudIvode;

namespace {

constexpr float kIconPixels = 290;        // size of an icon within its cell
constexpr float kIconMostPerUnit = 280;   // limits the magnification of small items
constexpr Vec2 kGradientHeights{3.4f, 6}; // above the floor: from the chin to the crown of the head

/// Keys that the builder reads itself. All others are fields of ItemBaseSO.
bool IsBuilderKey(std::string_view key)
{
    constexpr std::string_view keys[] = {"items", "cut",    "pattern", "print",    "colors",
                                         "ages",  "extras", "without", "iconBase", "garment"};
    return std::ranges::find(keys, key) != std::end(keys);
}

std::string NamesOfFlags(AvatarAgeCategory ages)
{
    std::vector<std::string> names;
    for (const auto& [name, value] : NamesOf(ages).Entries())
        if (Share(ages, static_cast<AvatarAgeCategory>(value)))
            names.push_back(name);
    return fmt::format("{}", fmt::join(names, "|"));
}

} // namespace

Rect ItemPiece::InLayout() const
{
    const auto& [low, high] = bounds;
    Rect box = Rect::Empty();
    // The layout may turn the box, so two opposite corners are not enough. For a square from
    // (-1,-1) to (1,1) turned by 45 degrees they would both land on x = 0 and give a box without
    // width.
    for (const Vec2 corner : {low, high, Vec2(low.x, high.y), Vec2(high.x, low.y)})
        box.Include(layout.Point(corner));
    return box;
}

std::vector<std::string> ItemPiece::Placement() const
{
    if (!printArea)
        return {};
    const Vec2 at = printArea->Center();
    // Flipping mirrors across only: a flipped print with scale 0.5 gets "scale":[-0.5,0.5]. The
    // scale is 1 until Measure has fitted the print.
    const float across = data.direction == AttachmentDirection::Flipped ? -scale : scale;
    return {fmt::format(R"("position":[{},{}],"scale":[{},{}])", at.x, at.y, across, scale)};
}

TablePlace WardrobeItem::operator[](std::string_view key) const
{
    // A fault in a value of the group is therefore reported under the row's source, with the line
    // of the group's node.
    return {row.source, row.node[key] ? row.node[key] : group[key]};
}

std::string WardrobeItem::SpritePath(const ItemPiece& piece) const
{
    // One adult age is enough to choose the adult folder, even if the item suits children as well.
    return fmt::format("{}{}.png", ItemBaseSO::SpriteFolder(!Share(ages, AvatarAgeCategory::Adult)),
                       piece.data.ImageName);
}

int WardrobeItem::ColorsCount() const
{
    int count = 0;
    // The highest index counts, not the number of different ones: indexes 0 and 2 give 3. An item
    // without pieces gives 0.
    for (const ItemPiece& piece : pieces)
        count = std::max(count, piece.data.ColorIndex + 1);
    return count;
}

void WardrobeItem::Measure(const std::function<Rect(const std::string& path)>& boundsOf)
{
    for (ItemPiece& piece : pieces) {
        piece.bounds = boundsOf(SpritePath(piece));
        if (const auto& area = piece.printArea) {
            // The smaller ratio keeps the whole print within its area without distorting it. A 2
            // by 2 picture in a 4 by 3 area gets min(2, 1.5) = 1.5, and its bounds become 3 by 3
            // around the area's centre.
            piece.scale = std::min(area->Width() / piece.bounds.Width(), area->Height() / piece.bounds.Height());
            piece.bounds = Rect::At(area->Center(), piece.bounds.Size() * piece.scale);
        }
        if (CategoryExtensions::IsHairCategory(category)) { // one gradient through all pieces of a hairdo
            // The bounds must be final here. The offset is counted from the piece's lower edge, so
            // pieces at different heights still share one gradient: with a bottom of 1.4 the
            // heights become 2 and 4.6 units before they are turned into pixels.
            const float bottom = piece.InLayout().min.y;
            piece.data.gradientOffset =
                (kGradientHeights - Vec2(bottom, bottom)) * engine::Sprite::kAuthoredPixelsPerUnit;
        }
    }
    LayOutIcon();
}

void WardrobeItem::LayOutIcon()
{
    // The sort is stable, so pieces of equal order stay as they were. The child indexes below
    // follow this order and count icon parts only, without gaps.
    std::ranges::stable_sort(pieces, {}, &ItemPiece::order);
    Rect whole = Rect::Empty();
    for (const ItemPiece& piece : pieces)
        if (piece.data.IsIconPart)
            whole.Include(piece.InLayout());
    // The longer side fills the icon unless the limit is reached: 2 by 1 units give 290 / 2 = 145
    // pixels per unit, while 0.5 by 0.4 units would give 580 and are held to 280.
    const float pixels = std::min(kIconPixels / std::max(whole.Width(), whole.Height()), kIconMostPerUnit);
    int index = 0;
    for (ItemPiece& piece : pieces)
        if (piece.data.IsIconPart)
            piece.data.iconData = {.IconAnchoredPosition =
                                       (piece.layout.Point(piece.bounds.Center()) - whole.Center()) * pixels,
                                   .IconSizeDelta = piece.bounds.Size() * pixels,
                                   .RotationZ = piece.layout.Angle(),
                                   .IconChildIndex = index++};
}

Product WardrobeItem::WriteAsset(const std::string& garmentPath) const
{
    std::vector<AttachmentData> attachments;
    std::vector<std::string> defaults, extraPaths;
    std::ranges::transform(pieces, std::back_inserter(attachments), &ItemPiece::data);
    std::ranges::transform(extras, std::back_inserter(extraPaths), PathOf);
    for (const std::string& color : colors)
        defaults.push_back(fmt::format(R"({{"ColorPalette":{}}})", engine::ToJson(Palettes::PathOf(color))));

    TreeWriter asset = TreeWriter::ForData("ItemBaseSO");
    asset.Put("ItemID", id);
    asset.Put("SkinName", id);
    asset.Put("TemplateID", Text("cut"));
    asset.Put("avatarAgeCategory", NamesOfFlags(ages));
    asset.Put("AttachmentsData", attachments);
    asset.Put("ColorsCount", ColorsCount());
    asset.PutJson("defaultColorPalettes", fmt::format("[{}]", fmt::join(defaults, ",")));
    asset.Put("ExtraItems", extraPaths);
    if (!garmentPath.empty())
        asset.Put("stylingDraggableData", garmentPath);
    // A member of the group is skipped if the row has the same key, which would otherwise be
    // written twice. The row's member replaces it whole; nothing inside the two is merged.
    for (const Node member : group)
        if (!IsBuilderKey(member.Key()) && !row.node[member.Key()])
            asset.PutNode(member);
    for (const Node member : row.node)
        if (!IsBuilderKey(member.Key()))
            asset.PutNode(member);
    return asset.Finish(PathOf(id), row.source->name);
}

/// The outfit engine keeps "optional" entries that none of the item's pictures uses.
void WardrobeItem::WriteEdges(const std::function<void(const std::string&, const std::string&)>& put) const
{
    for (const CutEdge& edge : edges) {
        std::vector<std::string> points;
        for (const Vec2 point : edge.outline)
            points.push_back(fmt::format("[{:.3f},{:.3f}]", point.x, point.y));
        // An edge on the slot "hips" gets the key "hips/hips_optional".
        put(fmt::format("{0}/{0}_optional", edge.slot), fmt::format(R"({{"outline":[{}]}})", fmt::join(points, ",")));
    }
}

/// Entries without sprites: the outfit engine puts those in when the item is worn.
void WardrobeItem::WriteTemplateSkin(TreeWriter& skins) const
{
    skins.Begin(id);
    std::set<std::string> keys;
    // Pieces that share an attachment name yield a single entry, placed like the first of them in
    // slot order. A piece without a print area gets an empty entry, "{}".
    for (const ItemPiece& piece : pieces)
        if (!piece.data.IsCustomIcon() && keys.insert(piece.data.GetAttachmentName(category)).second)
            skins.PutJson(piece.slot + "/" + piece.data.GetAttachmentName(category),
                          fmt::format("{{{}}}", fmt::join(piece.Placement(), ",")));
    for (const ItemPiece& piece : pieces) // the far glove, on a slot of its own, replaces the bare hand
        if (category == Category::Gloves && piece.slot != piece.data.AttachmentName)
            skins.PutJson(piece.data.AttachmentName, "{}");
    WriteEdges([&](const std::string& key, const std::string& entry) { skins.PutJson(key, entry); });
    skins.End();
}

} // namespace content
