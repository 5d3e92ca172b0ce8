/*
 * Turns the outfit table into two things for each avatar: a file of dress-up records and a baked
 * skin. The constructor checks each row against the catalogue and puts its items on one by one, so
 * that an outfit ends up with at most one item per category. Pictures and WriteSkin both ask Shows
 * which pieces are visible and name them with BakedPath, which keeps the skins and their pictures
 * in step. Outfits point at items of the catalogue, which must therefore outlive them and stay in
 * place.
 */
#include "tools/content/wardrobe/Outfits.h"

#include "game/people/StringExtensions.h"
#include "game/people/outfits/records/DressUpDataBinarySerializer.h"
#include "services/base/TextUtils.h"

#include <fmt/format.h>

#include <algorithm>

namespace content {

using engine::Node;
using namespace VidorudIvode;

namespace {

constexpr const char* kOutfitsPart = "People/Townsfolk/Outfits";

std::string BakedPath(const ItemPiece& piece) { return "Townsfolk/" + piece.data.ImageName; }

std::vector<std::string> Split(std::string_view text, char separator)
{
    const std::vector<std::string_view> parts = Kivorra::TextUtils::Split(text, separator);
    // Empty text gives an empty list, so an entry without a colon names no palettes at all.
    return text.empty() ? std::vector<std::string>() : std::vector<std::string>(parts.begin(), parts.end());
}

} // namespace

const Outfits::Worn* Outfits::Outfit::Find(Category category) const
{
    // Wear keeps one item per category, so the first match is the only one. The pointer leads into
    // the worn list and holds only until that list changes.
    const auto found = std::ranges::find(worn, category, [](const Worn& one) { return one.item->category; });
    return found == worn.end() ? nullptr : &*found;
}

/// Matches the outfit engine's decision for a figure that faces right.
bool Outfits::Outfit::Shows(const Worn& owner, const ItemPiece& piece) const
{
    const AttachmentData& data = piece.data;
    if (data.IsCustomIcon() || data.NameHas(AttachmentData::kRear) || data.direction == AttachmentDirection::Flipped)
        return false;
    // An iris piece shows only if its variant is the one that the worn eyes name; without eyes
    // none does.
    if (owner.item->category == Category::Iris) {
        const Worn* eyes = Find(Category::Eyes);
        return eyes && eyes->item->Text("variantID") == data.IrisVariant();
    }
    const Worn* jacket = Find(Category::Jacket);
    // A jacket can hide the sleeves of the other items but not its own. It is told apart by
    // address, so the owner must be an element of this outfit's worn list, not a copy.
    return !data.NameHas(AttachmentData::kSleeve) || !jacket || jacket == &owner ||
           !(*jacket->item)["shouldRemoveSleeve"].node.Bool();
}

Outfits::Outfits(const std::vector<Source>& sources, const Catalogue& items, Faults& found)
    : catalogue(items), faults(found)
{
    for (const Source& table : sources)
        if (table.kind == SourceKind::WardrobeTable && table.path == "outfits")
            if (const auto document = ParseSource(table, faults)) {
                source = table.name;
                for (const Node row : document->Root())
                    ReadOutfit({&table, row});
            }
}

void Outfits::ReadOutfit(const TablePlace& row)
{
    Outfit& outfit = outfits.emplace_back(Outfit{std::string(row.node.Key()), {}});
    const auto fault = [&](const std::string& what) { row.Fault(faults, fmt::format("{}: {}", outfit.id, what)); };
    if (!StringExtensions::IsAvatar(outfit.id) || StringExtensions::IsPlayerCreatedCharacter(outfit.id))
        fault("an id must be \"Avatar_\" and a name; numbers are reserved for player-made avatars");
    for (const Node entry : row.node) {
        std::vector<std::string> parts = Split(entry.Text(), ':');
        // Makes sure that parts[1] exists: "Eyes_Round" gets an empty one, and anything after a
        // second colon is dropped.
        parts.resize(2);
        const std::vector<std::string> colors = Split(parts[1], ',');
        for (const std::string& color : colors)
            if (!catalogue.GetPalettes().Find(color))
                fault(fmt::format("there is no palette \"{}\"", color));
        if (const WardrobeItem* item = catalogue.Find(parts[0]))
            Wear(outfit, *item, colors);
        else
            fault(fmt::format("there is no item \"{}\"", parts[0]));
    }
    const Worn* body = outfit.Find(Category::Body);
    // The age check below compares with the body, and WriteSkin takes the colour of the nose from
    // it.
    if (!body)
        return fault("it needs a Body item");
    for (const Worn& worn : outfit.worn)
        if (!Share(worn.item->ages, body->item->ages))
            fault(fmt::format("{} does not suit the age of {}", worn.item->id, body->item->id));
}

/// Puts on the item and its extras, replacing what was worn in their categories.
void Outfits::Wear(Outfit& outfit, const WardrobeItem& item, const std::vector<std::string>& colors) const
{
    // An item of a custom category is not worn itself: only its extras are, and they get its
    // colours. The extras of other items come in their own default colours.
    const bool isHairdo = CategoryExtensions::IsCustomCategory(item.category);
    if (!isHairdo) {
        Worn worn{&item, item.colors};
        // The given palettes replace the defaults from the first on: Blue over the defaults Pink
        // and White gives Blue and White. Surplus palettes are dropped.
        std::copy_n(colors.begin(), std::min(colors.size(), worn.colors.size()), worn.colors.begin());
        std::erase_if(outfit.worn, [&](const Worn& other) { return other.item->category == item.category; });
        outfit.worn.push_back(std::move(worn));
    }
    for (const std::string& id : item.extras)
        if (const WardrobeItem* extra = catalogue.Find(id))
            Wear(outfit, *extra, isHairdo ? colors : std::vector<std::string>());
}

std::vector<Picture> Outfits::Pictures() const
{
    // Outfits that share a piece share its picture: emplace keeps the first one for a path, and
    // the map hands them out sorted by path.
    std::map<std::string, Picture> byPath;
    for (const Outfit& outfit : outfits)
        for (const Worn& worn : outfit.worn)
            for (const ItemPiece& piece : worn.item->pieces)
                if (outfit.Shows(worn, piece))
                    byPath.emplace(BakedPath(piece), catalogue.Pictures().at(worn.item->SpritePath(piece)));
    std::vector<Picture> pictures;
    for (auto& [path, picture] : byPath) {
        // The map holds Pictures of its own, so the new pack and path do not touch those of the
        // catalogue.
        picture.pack = "resources";
        picture.path = path;
        picture.look.detail = 1;
        pictures.push_back(std::move(picture));
    }
    return pictures;
}

std::vector<Product> Outfits::Write() const
{
    std::vector<Product> products;
    // All outfits write into this one tree, which becomes a single product, and none if there are
    // no outfits.
    TreeWriter skins = TreeWriter::ForSkins();
    for (const Outfit& outfit : outfits) {
        products.push_back(WriteRecords(outfit));
        WriteSkin(outfit, skins);
    }
    if (!outfits.empty())
        products.push_back(skins.Finish(kOutfitsPart, source));
    return products;
}

Product Outfits::WriteRecords(const Outfit& outfit) const
{
    std::vector<DressUpItemData> records;
    for (const Worn& worn : outfit.worn) {
        DressUpItemData& record = records.emplace_back(DressUpItemData{worn.item->id, worn.item->category, {}});
        int index = 0;
        // The index follows the order of the item's colours: Pink and White become values 0 and 1.
        for (const std::string& color : worn.colors)
            record.SetSliderValue(0, index++, color);
    }
    const std::string bytes = DressUpDataBinarySerializer::WriteAll(records);
    return {"resources",
            fmt::format("CustomData/Avatars/{}/items", outfit.id),
            "bytes",
            {bytes.begin(), bytes.end()},
            source};
}

void Outfits::WriteSkin(const Outfit& outfit, TreeWriter& skins) const
{
    // The attachment's name is the key, so a piece that comes later in the worn order replaces an
    // earlier one of the same name, even if that sat on another slot.
    engine::Dictionary<std::string, std::pair<std::string, std::string>> byName; // gloves replace the hands
    for (const Worn& worn : outfit.worn)
        for (const ItemPiece& piece : worn.item->pieces) {
            if (!outfit.Shows(worn, piece))
                continue;
            std::vector<std::string> members = piece.Placement();
            members.push_back(fmt::format(R"("sprite":{})", engine::ToJson(BakedPath(piece))));
            if (!piece.data.IsImmutableColor()) {
                // A nose is coloured by the body's palettes, so that it matches the skin, whatever
                // colours the nose item has.
                const Worn& colored = worn.item->category == Category::Nose ? *outfit.Find(Category::Body) : worn;
                const auto* palette =
                    catalogue.GetPalettes().Find(colored.colors.at(static_cast<size_t>(piece.data.ColorIndex)));
                members.push_back(fmt::format(R"("color":{})", engine::ToJson(palette->Of(piece.data.IsHighlight))));
            }
            const std::string& name = piece.data.GetAttachmentName(worn.item->category);
            byName[name] = {piece.slot + "/" + name, fmt::format("{{{}}}", fmt::join(members, ","))};
        }
    const auto put = [&](const std::string& key, const std::string& entry) { skins.PutJson(key, entry); };
    skins.Begin(outfit.id);
    for (const auto& [name, entry] : byName)
        put(entry.first, entry.second);
    // Edges are taken from each worn item, also from one whose pieces were hidden or replaced
    // above.
    for (const Worn& worn : outfit.worn)
        worn.item->WriteEdges(put);
    skins.End();
}

} // namespace content
