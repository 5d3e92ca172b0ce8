/*
 * Turns the wardrobe's tables and drawings into items, each with the pieces it puts on the
 * skeleton's slots, and into the pictures those pieces need. The work has two phases. The
 * constructor reads and checks everything and fills the pictures; once they are drawn, the caller
 * hands the sprites to Write, which measures the items by them and produces the assets. Mistakes
 * in the content are added to the shared faults and reading goes on, so one run reports many of
 * them.
 */
#include "tools/content/wardrobe/Catalogue.h"

#include "engine/core/Lists.h"
#include "engine/render/pictures/StoredSprite.h"
#include "tools/content/Files.h"
#include "tools/content/Svg.h"

#include <fmt/format.h>

#include <algorithm>
#include <set>

namespace content {

using engine::Node;
using namespace VidorudIvode;

namespace {

constexpr std::string_view kSlotsPart = "People/Person/Slots";
constexpr const char* kSkinsPart = "People/Person/Wardrobe";
constexpr float kDetail = 1.6f;      // the dress-up screen shows avatars up close
constexpr float kPrintHeight = 1.1f; // prints are rendered at this height; each cut scales them to fit

/// The game searches names for these words, so "forearm" would count as a rear layer and never show.
std::string_view FindHiddenMarker(const std::string& name)
{
    // A word is harmless when it stands as a whole part between underscores: "arm_rear" passes
    // because "_arm_rear_" contains "_rear_", while "forearm" is reported because "_forearm_" does
    // not. An empty result means that the name is fine.
    for (const std::string_view word :
         {AttachmentData::kRear, AttachmentData::kIcon, AttachmentData::kOptional, AttachmentData::kSleeve})
        if (name.find(word) != name.npos && fmt::format("_{}_", name).find(fmt::format("_{}_", word)) == name.npos)
            return word;
    return {};
}

Picture PictureOf(std::string path, const Source& source, int line, std::string drawing)
{
    return {"clothes", std::move(path), source.name, line, std::move(drawing), {.trim = true, .detail = kDetail}};
}

std::map<std::string, engine::Rect> BoundsOfSprites(const std::vector<Product>& products)
{
    std::map<std::string, engine::Rect> bounds;
    // The keys are sprite paths, the same that Write looks up for the pieces, so sprites of other
    // packs are left out.
    for (const Product& product : products)
        if (product.pack == "clothes" && product.kind == "sprite")
            bounds[product.path] = engine::StoredSprite::Read(product.bytes).value().Bounds();
    return bounds;
}

void WriteCategories(const std::vector<WardrobeItem>& items, std::vector<Product>& products)
{
    // The map sorts by category, so the output does not depend on the order of the tables; within
    // a category the items keep their order.
    std::map<Category, std::vector<std::string>> byCategory;
    for (const WardrobeItem& item : items)
        byCategory[item.category].push_back(WardrobeItem::PathOf(item.id));
    // Needs at least one item, which Write ensures. All these assets name the first item's table
    // as their source.
    const std::string& source = items.front().row.source->name;
    std::vector<std::string> paths;
    for (const auto& [category, itemPaths] : byCategory) {
        TreeWriter asset = TreeWriter::ForData("CategorySO");
        asset.Put("Category", category);
        asset.Put("dressUpItems", itemPaths);
        paths.push_back(fmt::format("Wardrobe/Categories/{}", engine::NameOf(category)));
        products.push_back(asset.Finish(paths.back(), source));
    }
    TreeWriter asset = TreeWriter::ForData("CategoriesSO");
    asset.Put("Categories", paths);
    products.push_back(asset.Finish("Scriptable Objects/CategoriesData", source));
}

} // namespace

// Keeps a reference to the faults and pointers to the sources, so both must outlive the catalogue.
// The passes below build on each other and cannot be merged or swapped.
Catalogue::Catalogue(const std::vector<Source>& sources, Faults& found) : faults(found)
{
    // Slots come first, because reading a cut checks its slot names against them and each piece
    // stores its slot's place in the order.
    for (const Source& source : sources)
        if (source.kind == SourceKind::SkeletonPart && source.path == kSlotsPart)
            ReadSlots(source);
    // Cuts are parsed at once, but other drawings are only noted by path and read when an item
    // asks for them.
    for (const Source& source : sources)
        if (source.kind == SourceKind::WardrobeDrawing && source.path.starts_with("cuts/"))
            ReadCut(source);
        else if (source.kind == SourceKind::WardrobeDrawing)
            drawings[source.path] = &source;
        else if (source.kind == SourceKind::WardrobeTable && source.path == "palettes")
            palettes.Read(source, faults);
        else if (source.kind == SourceKind::WardrobeTable && source.path == "garments")
            garments.Read(source, faults);
    // Items look up cuts, patterns and prints while they are read, so all drawings must be known
    // by now.
    for (const Source& source : sources)
        if (source.kind == SourceKind::WardrobeTable && source.path.starts_with("items/"))
            ReadItems(source);
    // An item may name an extra from a later table, so this waits until all items exist. The
    // checks come after the extras, whose pieces and colors count as well.
    for (WardrobeItem& item : items) {
        AddPiecesOfExtras(item);
        Check(item);
        garments.Check(item, faults);
    }
}

const WardrobeItem* Catalogue::Find(const std::string& id) const
{
    // The pointer leads into the vector of items, which no longer grows once the constructor has
    // read the tables.
    const auto found = std::ranges::find(items, id, &WardrobeItem::id);
    return found == items.end() ? nullptr : &*found;
}

// Slots and cuts

void Catalogue::ReadSlots(const Source& part)
{
    const auto document = ParseSource(part, faults);
    for (const Node slot : document ? document->Root()["slots"] : Node()) {
        // A slot with a bad name is still kept, so that cuts using it are not reported as well.
        slots.emplace_back(slot.Key());
        if (const std::string_view word = FindHiddenMarker(slots.back()); !word.empty())
            faults.Add(part.name, slot.Line(),
                       fmt::format("the slot \"{}\" would be mistaken for \"{}\"", slot.Key(), word));
    }
}

// Negative for a slot that the skeleton lacks; callers use this to test whether a slot exists.
int Catalogue::SlotOrder(const std::string& slot) const { return engine::IndexOf(slots, slot); }

void Catalogue::ReadCut(const Source& source)
{
    try {
        Cut cut(ReadFile(source.file));
        // Layers and edges are different types, but both have a slot and a line, which is all this
        // needs. An unknown slot is reported without dropping the cut.
        const auto check = [&](const auto& element) {
            if (SlotOrder(element.slot) < 0)
                faults.Add(source.name, element.line, fmt::format("people have no slot \"{}\"", element.slot));
        };
        std::ranges::for_each(cut.Layers(), check);
        std::ranges::for_each(cut.Edges(), check);
        // Stored without its folder, since the tables name a cut that way. A drawing that fails to
        // parse never gets here, so each item that uses it is reported by AddCut too.
        cuts.emplace(source.path.substr(source.Folder().size()), CutFile{&source, std::move(cut)});
    } catch (const SvgError& error) {
        faults.Add(source.name, error.line, error.what());
    }
}

const Source* Catalogue::FindDrawing(const TablePlace& name, std::string_view folder) const
{
    // The name "Dots" in the folder "patterns" is looked up as "patterns/Dots". A missing drawing
    // is reported here, so callers only have to skip a null result.
    const std::string path = fmt::format("{}/{}", folder, name.node.Text());
    const auto found = drawings.find(path);
    if (found == drawings.end())
        name.Fault(faults, fmt::format("there is no drawing wardrobe/{}.svg", path));
    return found == drawings.end() ? nullptr : found->second;
}

// Items

void Catalogue::ReadItems(const Source& table)
{
    auto document = ParseSource(table, faults);
    if (!document)
        return;
    // The document moves into the list before any node is taken from it. A list never relocates
    // its elements, so the nodes kept in the items stay valid when further tables are added.
    for (const Node group : tables.emplace_back(std::move(*document)).Root()["groups"])
        for (const Node row : group["items"])
            ReadItem(
                items.emplace_back(WardrobeItem{.row = {&table, row}, .group = group, .id = std::string(row.Key())}));
}

void Catalogue::ReadItem(WardrobeItem& item)
{
    // The category has to be read first, because the default ages follow from it; the row's own
    // "ages" are read over them.
    item["Category"].Read(item.category, faults);
    item.ages = CategoryExtensions::GetAvatarAgeCategory(item.category, false);
    item["ages"].Read(item.ages, faults);
    item["colors"].Read(item.colors, faults);
    item["extras"].Read(item.extras, faults);
    if (item["cut"].node)
        AddCut(item, item["cut"]);
    if (item["iconBase"].node)
        AddCut(item, item["iconBase"]);
}

void Catalogue::AddCut(WardrobeItem& item, const TablePlace& name)
{
    const auto file = cuts.find(std::string(name.node.Text()));
    if (file == cuts.end())
        return name.Fault(faults, fmt::format("there is no drawing wardrobe/cuts/{}.svg", name.node.Text()));
    // All edges of the cut are taken, whatever "without" leaves out below.
    const std::vector<CutEdge>& edges = file->second.cut.Edges();
    item.edges.insert(item.edges.end(), edges.begin(), edges.end());
    // Holds beginnings of layer ids: "sleeve" leaves out both "sleeve_left_c0" and
    // "sleeve_right_c0". Print areas are handled before this test and are not affected.
    std::vector<std::string> without;
    item["without"].Read(without, faults);
    for (const CutLayer& layer : file->second.cut.Layers())
        if (layer.printArea)
            AddPrint(item, layer);
        else if (std::ranges::none_of(without, [&](const std::string& start) { return layer.id.starts_with(start); }))
            AddLayer(item, file->second, file->first, layer);
}

ItemPiece Catalogue::MakePiece(std::string imageName, const std::string& key, const std::string& slot,
                               const CutLayer& layer) const
{
    ItemPiece piece{AttachmentData::FromImageName(std::move(imageName), key), slot, SlotOrder(slot), layer.layout,
                    layer.printArea};
    // A drawing can take a layer out of the icon, but cannot put one in that its image name keeps
    // out.
    piece.data.IsIconPart = piece.data.IsIconPart && layer.isInIcon;
    return piece;
}

/// Also adds the rim below and the item's pattern on top, if the skeleton has slots for them.
void Catalogue::AddLayer(WardrobeItem& item, const CutFile& file, const std::string& cutName, const CutLayer& layer)
{
    // Adds a piece and the picture it shows. If the path already has a picture, emplace keeps the
    // first one.
    const auto add = [&](const std::string& image, const std::string& key, const std::string& slot,
                         std::string drawing) {
        const std::string path =
            item.SpritePath(item.pieces.emplace_back(MakePiece(cutName + "/" + image, key, slot, layer)));
        pictures.emplace(path, PictureOf(path, *file.source, layer.line, std::move(drawing)));
    };
    const bool isIcon = layer.key.find(AttachmentData::kIcon) != layer.key.npos;
    // For the slot "shirt" this looks for "shirt_rim". The rim is added before the layer itself,
    // and layers made for the icon get none.
    if (const std::string rimSlot = layer.slot + "_rim"; !isIcon && SlotOrder(rimSlot) >= 0) {
        add(layer.key + "_rim", rimSlot, rimSlot, WithRim(file.cut.Draw(layer), Rim::Alone));
        // Must directly follow the call above, while the rim is still the last piece.
        item.pieces.back().data.IsIconPart = false;
    }
    add(layer.id, layer.key, layer.slot, file.cut.Draw(layer));

    const std::string patternSlot = layer.slot + "_pattern";
    if (!item["pattern"].node || SlotOrder(patternSlot) < 0)
        return;
    if (const Source* tile = FindDrawing(item["pattern"], "patterns"))
        try {
            // The image name includes the pattern, as in "shirt_Dots_c1", so that one cut can have
            // several patterns side by side. The drawing is made before add runs, so a tile that
            // cannot be read leaves no piece behind.
            add(fmt::format("{}_{}_c1", layer.key, item.Text("pattern")), patternSlot, patternSlot,
                file.cut.DrawPattern(layer, ReadFile(tile->file)));
        } catch (const SvgError& error) {
            faults.Add(tile->name, error.line, error.what());
        }
}

/// One picture on two slots, one for each facing.
void Catalogue::AddPrint(WardrobeItem& item, const CutLayer& layer)
{
    const std::string print = item.Text("print");
    const size_t colon = print.find(':'); // "set:name" is a picture of an installed set
    const Source* own = print.empty() || colon != print.npos ? nullptr : FindDrawing(item["print"], "prints");
    // Leaves when the item has no print or when its own drawing is missing, which FindDrawing has
    // already reported. A print from a set goes on without a drawing.
    if (!own && colon == print.npos)
        return;
    for (const bool isFlipped : {false, true}) {
        const std::string slot = layer.slot + (isFlipped ? "_flipped" : "");
        // Without a colon, npos + 1 wraps to 0 and the whole name is kept; "zoo:lion" gives
        // "lion".
        ItemPiece& piece = item.pieces.emplace_back(MakePiece("Prints/" + print.substr(colon + 1), slot, slot, layer));
        piece.data.direction = isFlipped ? AttachmentDirection::Flipped : AttachmentDirection::Original;
        // Only the unflipped piece goes into the icon, or the print would be there twice.
        piece.data.IsIconPart = !isFlipped;
    }
    const std::string path = item.SpritePath(item.pieces.back());
    // A print from a set has no drawing here, so the picture points to the table row for its
    // faults and names the set's picture in look.icon instead.
    Picture picture = own ? PictureOf(path, *own, 0, ReadFile(own->file))
                          : PictureOf(path, *item.row.source, item.row.node.Line(), {});
    picture.look.icon = own ? "" : print;
    picture.look.height = kPrintHeight;
    pictures.emplace(path, std::move(picture));
}

/// A hairdo is never worn itself, but its icon shows its pieces.
void Catalogue::AddPiecesOfExtras(WardrobeItem& item)
{
    for (const std::string& id : item.extras) {
        const WardrobeItem* extra = Find(id);
        if (!extra) {
            item["extras"].Fault(faults, fmt::format("there is no item \"{}\"", id));
        } else if (CategoryExtensions::IsCustomCategory(item.category)) {
            // The extra's own custom icons are not copied. For items outside the custom
            // categories, this loop only checks that their extras exist.
            std::ranges::copy_if(extra->pieces, std::back_inserter(item.pieces),
                                 [](const ItemPiece& piece) { return !piece.data.IsCustomIcon(); });
            // The longest list of colors wins; on a tie the one already there stays.
            if (extra->colors.size() > item.colors.size())
                item.colors = extra->colors;
        }
    }
}

void Catalogue::Check(const WardrobeItem& item) const
{
    const auto fault = [&](const std::string& what) { item.row.Fault(faults, fmt::format("{}: {}", item.id, what)); };
    if (item.category == Category::Ignore)
        fault("it needs a \"Category\"");
    for (const std::string& color : item.colors)
        if (!palettes.Find(color))
            fault(fmt::format("there is no palette \"{}\"", color));
    if (std::ssize(item.colors) != item.ColorsCount() && item.category != Category::Nose) // a nose uses the skin colour
        fault(fmt::format("its drawing needs {} colors, but {} are given", item.ColorsCount(), item.colors.size()));
    // Compares the number of different indexes with the number of colors: if the pieces use only 0
    // and 2 while three colors are counted, the set holds two and the gap is reported. Pieces of a
    // fixed color do not take part.
    std::set<int> indexes;
    for (const ItemPiece& piece : item.pieces)
        if (!piece.data.IsImmutableColor())
            indexes.insert(piece.data.ColorIndex);
    if (std::ssize(indexes) != item.ColorsCount())
        fault("its colors must be numbered from 0, without a gap");
    if (item["print"].node &&
        std::ranges::none_of(item.pieces, [](const ItemPiece& piece) { return piece.printArea.has_value(); }))
        fault("its cut has no print area");
    if (item["pattern"].node &&
        std::ranges::none_of(item.pieces, [](const ItemPiece& piece) { return piece.slot.ends_with("_pattern"); }))
        fault("its cut has no slot that takes a pattern");
}

std::vector<Product> Catalogue::Write(const std::vector<Product>& sprites)
{
    std::vector<Product> products;
    // Everything below, including WriteCategories, takes the first item's table as a source, so an
    // empty wardrobe writes nothing at all.
    if (items.empty())
        return products;
    const std::map<std::string, engine::Rect> bounds = BoundsOfSprites(sprites);
    TreeWriter skins = TreeWriter::ForSkins();
    for (WardrobeItem& item : items) {
        // Looks up a sprite for each path it is asked for; at() throws if that picture is not
        // among the sprites, so they must be drawn before Write is called.
        item.Measure([&](const std::string& path) { return bounds.at(path); });
        if (garments.IsGarment(item))
            products.push_back(garments.WriteAsset(item));
        // The item's asset refers to its garment by path; an empty path stands for an item that is
        // not a garment.
        products.push_back(item.WriteAsset(garments.IsGarment(item) ? Garments::PathOf(item.id) : ""));
        item.WriteTemplateSkin(skins);
    }
    // One product holds the template skins of all items, so it can only be finished after the
    // loop.
    products.push_back(skins.Finish(kSkinsPart, items.front().row.source->name));
    palettes.Write(products);
    garments.WriteScales(products);
    WriteCategories(items, products);
    return products;
}

} // namespace content
