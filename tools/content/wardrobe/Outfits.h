#pragma once

#include "tools/content/wardrobe/Catalogue.h"

namespace content {

/// The shipped avatars' outfits: wardrobe/outfits.json, one row per avatar.
///
///     {"Avatar_Ana": ["Body_Adult_Peach", "Eyes_Round", "Hair_Long:Chestnut", "Dress_Dots:Pink,White"]}
///
/// Palettes follow a colon; without them an item has its default colours. Each outfit is also baked
/// into a whole skin of its name, for figures that are only looked at and may be seen before the
/// Clothes bundle is open.
class Outfits {
public:
    Outfits(const std::vector<Source>& sources, const Catalogue& catalogue, Faults& faults);

    /// Pictures of the baked skins, which go into the resources.
    std::vector<Picture> Pictures() const;
    /// Call after Catalogue::Write.
    std::vector<Product> Write() const;

private:
    struct Worn {
        const WardrobeItem* item;
        std::vector<std::string> colors;
    };
    struct Outfit {
        std::string id;
        std::vector<Worn> worn;

        const Worn* Find(VidorudIvode::Category category) const;
        bool Shows(const Worn& owner, const ItemPiece& piece) const;
    };

    void ReadOutfit(const TablePlace& row);
    void Wear(Outfit& outfit, const WardrobeItem& item, const std::vector<std::string>& colors) const;
    Product WriteRecords(const Outfit& outfit) const;
    void WriteSkin(const Outfit& outfit, TreeWriter& skins) const;

    const Catalogue& catalogue;
    Faults& faults;
    std::string source;
    std::vector<Outfit> outfits;
};

} // namespace content
