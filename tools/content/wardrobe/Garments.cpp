/*
 * Reads how the loose garments of each cut behave and builds the draggable asset of an item from
 * that. Read fills the scales, kinds and folds; Check then reports a garment whose cut has no
 * kind, which WriteAsset relies on. WriteAsset derives boxes and points from the pictures, but the
 * fields of the kind take precedence over these, and the item's own fields over both. An item with
 * its own template skips the derivation, and its fields are copied as they stand.
 */
#include "tools/content/wardrobe/Garments.h"

#include "game/people/clothes/ItemizationData.h"

#include <fmt/format.h>

#include <algorithm>
#include <cmath>

namespace content {

using engine::Node;
using engine::Rect;
using engine::Vec2;
using namespace VidorudIvode;

namespace {

constexpr float kSmallestBox = 1;      // minimum touch target
// The smallest box has its centre at 0.5, and the next one up starts at 0.55, just above it.
constexpr float kSmallestStep = 0.55f; // in a pile: keeps the centre of each box touchable

/// Keys of a kind that the builder reads itself. All others are fields of StylingDraggableDataSO.
bool IsGarmentBuilderKey(std::string_view key)
{
    return key == "cuts" || key == "hangsAt" || key == "heldAt" || key == "bounds";
}

bool HasOwnTemplate(const WardrobeItem& item) { return static_cast<bool>(item["garment"].node["assetName"]); }

Vec2 BoxFor(Vec2 seen) { return {std::max(seen.x, kSmallestBox), std::max(seen.y, kSmallestBox)}; }

Rect BoundsOfPictures(const WardrobeItem& item)
{
    Rect whole = Rect::Empty();
    for (const ItemPiece& piece : item.pieces)
        if (!piece.data.IsCustomIcon())
            whole.Include(piece.InLayout());
    return whole;
}

} // namespace

void Garments::Read(const Source& table, Faults& faults)
{
    source = &table;
    // The document stays a member because each Kind keeps a node of it, which WriteAsset reads
    // later.
    if (!(document = ParseSource(table, faults)))
        return;
    TablePlace{source, document->Root()["scales"]}.Read(scales, faults);
    TablePlace{source, document->Root()["toddlerScale"]}.Read(toddlerScale, faults);
    // Kinds come before folds, since ReadFold reports a cut that has no kind yet.
    for (const Node kind : document->Root()["kinds"])
        ReadKind(kind, faults);
    for (const Node fold : document->Root()["folds"])
        ReadFold(fold, faults);
}

void Garments::ReadFold(Node node, Faults& faults)
{
    const TablePlace place{source, node};
    Fold fold{.pile = std::string(node["pile"].Text()),
              .pair = std::string(node["pair"].Text()),
              .picture = std::string(node["picture"].Text())};
    TablePlace{source, node["turn"]}.Read(fold.turn, faults);
    TablePlace{source, node["size"]}.Read(fold.size, faults);
    if (node["pile"] || node["pair"] || node["picture"] ? !node["size"] : std::abs(fold.turn) != 90)
        place.Fault(faults,
                    "a fold needs a \"pile\", \"pair\" or \"picture\" with its \"size\", or a \"turn\" of 90 or -90");
    // emplace runs only for a cut with a kind, and it keeps an earlier fold, so a duplicate is
    // reported but changes nothing.
    for (const Node cut : node["cuts"])
        if (!kinds.contains(std::string(cut.Text())) || !folds.emplace(cut.Text(), fold).second)
            place.Fault(faults, fmt::format("the cut \"{}\" has no kind, or already has a fold", cut.Text()));
}

void Garments::ReadKind(Node node, Faults& faults)
{
    const TablePlace place{source, node};
    if (!node["hangsAt"] || !node["heldAt"])
        place.Fault(faults, "a kind of garment needs \"hangsAt\" and \"heldAt\"");
    Kind kind{.node = node};
    TablePlace{source, node["hangsAt"]}.Read(kind.hangsAt, faults);
    TablePlace{source, node["heldAt"]}.Read(kind.heldAt, faults);
    TablePlace{source, node["bounds"]}.Read(kind.bounds, faults);
    // WriteAsset takes the four numbers by index, so any other count is a fault. Without the key
    // the list stays empty and the pictures decide.
    if (node["bounds"] && kind.bounds.size() != 4)
        place.Fault(faults, "\"bounds\" must be [left, bottom, right, top]");
    for (const Node cut : node["cuts"])
        if (!kinds.emplace(cut.Text(), kind).second)
            place.Fault(faults, fmt::format("the cut \"{}\" already has a kind", cut.Text()));
}

bool Garments::IsGarment(const WardrobeItem& item) const
{
    return scales.Contains(item.category) || HasOwnTemplate(item);
}

void Garments::Check(const WardrobeItem& item, Faults& faults) const
{
    // WriteAsset looks up the kind with at(), which throws for an unknown cut, so the gap has to
    // be reported before.
    if (IsGarment(item) && !HasOwnTemplate(item) && !kinds.contains(item.Text("cut")))
        item.row.Fault(faults, fmt::format("{}: its cut \"{}\" needs a kind in wardrobe/garments.json", item.id,
                                           item.Text("cut")));
}

Product Garments::WriteAsset(const WardrobeItem& item) const
{
    TreeWriter asset = TreeWriter::ForData("StylingDraggableDataSO");
    const Node own = item["garment"].node;
    if (HasOwnTemplate(item)) {
        for (const Node member : own)
            asset.PutNode(member);
        return asset.Finish(PathOf(item.id), source->name);
    }
    const Kind& kind = kinds.at(item.Text("cut"));
    const std::vector<float>& given = kind.bounds;
    const Rect drawn = given.empty() ? BoundsOfPictures(item) : Rect{{given[0], given[1]}, {given[2], given[3]}};
    const bool isSmall = !Share(item.ages, AvatarAgeCategory::Adult);
    // An item without a template is a garment only if its category has a scale, so call this only
    // for items that pass IsGarment, or Find has nothing to return. With 0.8 for the category and
    // 0.7 for toddlers the scale is 0.56.
    const float scale = *scales.Find(item.category) * (isSmall ? toddlerScale : 1);

    // The boxes are not children of the scaled visual, so they are written with the scale applied.
    const auto found = folds.find(item.Text("cut"));
    const Fold* fold = found == folds.end() ? nullptr : &found->second;
    const Vec2 seen = (fold && fold->LooksTheSameOpen() ? fold->size : drawn.Size()) * scale;
    const Vec2 size = BoxFor(seen);
    const Vec2 centre{0, size.y / 2};
    // Turns fractions into points measured from the bottom centre of what is seen, not of the
    // enlarged box: with 2 by 3 seen, {0.5, 0.9} gives (0, 2.7).
    const auto pointAt = [&](Vec2 share) { return (share - Vec2(0.5f, 0)) * seen; };

    // A key that the kind or the item states is skipped here, because the loops at the end write
    // it.
    const auto putUnlessStated = [&](std::string_view key, const auto& value) {
        if (!kind.node[key] && !own[key])
            asset.Put(key, value);
    };
    // Brings the bottom centre of the pictures to the origin, without the scale: bounds from (-1,
    // 2) to (3, 5) give (-1, -2).
    putUnlessStated("position", -Vec2(drawn.Center().x, drawn.min.y));
    putUnlessStated("size", size);
    putUnlessStated("offset", centre);
    if (fold) {
        FoldableStylingItemData data = fold->DataFor(item, drawn.Size());
        // An open size of 2 by 3 becomes 3 by 2 when turned; at scale 0.8 that is a box of 2.4 by
        // 1.6 with its centre at height 0.8.
        data.FoldedBoundsSize = BoxFor(fold->FoldedSize(drawn.Size()) * scale);
        data.FoldedBoundsOffset = {0, data.FoldedBoundsSize.y / 2};
        putUnlessStated("isFoldable", true);
        putUnlessStated("foldableData", data);
    }
    const bool piles = fold && !fold->pile.empty();
    putUnlessStated("isStackable", piles);
    // At scale 1 a pile rises by 0.62 per garment; at 0.8 the step would be 0.496, so 0.55
    // applies. Garments that do not pile get the top centre.
    putUnlessStated("stackablePosition",
                    piles ? Vec2(0, std::max(Fold::kPileStep * scale, kSmallestStep)) : pointAt({0.5f, 1}));
    putUnlessStated("isHangable", true);
    putUnlessStated("hangablePosition", engine::Vec3(pointAt(kind.hangsAt), 0));
    putUnlessStated("handPlacementOffset", centre - pointAt(kind.heldAt));
    if (isSmall)
        putUnlessStated("itemVisualScale", engine::Vec3(scale, scale, 1));
    for (const Node member : kind.node)
        if (!IsGarmentBuilderKey(member.Key()) && !own[member.Key()])
            asset.PutNode(member);
    for (const Node member : own)
        asset.PutNode(member);
    return asset.Finish(PathOf(item.id), source->name);
}

void Garments::WriteScales(std::vector<Product>& products) const
{
    if (!document)
        return;
    TreeWriter asset = TreeWriter::ForData("ItemizationData");
    asset.Put("categoriesScaleData", scales);
    products.push_back(asset.Finish(std::string(ItemizationData::kPath), source->name));
}

} // namespace content
