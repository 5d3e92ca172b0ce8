#pragma once

#include "engine/core/Rect.h"
#include "engine/skeleton/Affine2.h"
#include "game/people/outfits/catalogue/AttachmentData.h"
#include "tools/content/wardrobe/Cut.h"
#include "tools/content/wardrobe/Tables.h"

#include <functional>
#include <optional>
#include <string>
#include <vector>

namespace content {

/// One picture of an item, on its slot.
struct ItemPiece {
    VidorudIvode::AttachmentData data;
    std::string slot;
    int order = 0; // of the slot
    engine::Affine2 layout;
    std::optional<engine::Rect> printArea; // a print is fitted into it; other pictures are placed at their origin

    // Known once the pictures are drawn.
    engine::Rect bounds; // on the bone
    float scale = 1;

    engine::Rect InLayout() const; // its bounds in the drawing
    /// The members of its skin entry that place it, as JSON. May be empty.
    std::vector<std::string> Placement() const;
};

/// One row of an item table; its group supplies the defaults.
struct WardrobeItem {
    TablePlace row;
    engine::Node group;

    std::string id;
    VidorudIvode::Category category = VidorudIvode::Category::Ignore;
    VidorudIvode::AvatarAgeCategory ages = VidorudIvode::AvatarAgeCategory::None;
    std::vector<std::string> colors; // default palettes, by colour index
    std::vector<std::string> extras; // ids
    std::vector<ItemPiece> pieces;
    std::vector<CutEdge> edges;

    /// The row's member, else the group's.
    TablePlace operator[](std::string_view key) const;
    std::string Text(std::string_view key) const { return std::string((*this)[key].node.Text()); }

    static std::string PathOf(const std::string& id) { return "Wardrobe/Items/" + id; }
    std::string SpritePath(const ItemPiece& piece) const;
    int ColorsCount() const;

    /// `boundsOf` returns a sprite's bounds relative to its pivot.
    void Measure(const std::function<engine::Rect(const std::string& path)>& boundsOf);
    /// `garmentPath` is its loose-garment asset, or empty if it has none.
    Product WriteAsset(const std::string& garmentPath) const;
    /// Hands each edge's key in a skin, and its entry as JSON, to `put`.
    void WriteEdges(const std::function<void(const std::string& key, const std::string& entry)>& put) const;
    void WriteTemplateSkin(TreeWriter& skins) const;

private:
    void LayOutIcon();
};

} // namespace content
