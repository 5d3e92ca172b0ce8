#pragma once

#include "engine/reflection/Dictionary.h"
#include "tools/content/wardrobe/Fold.h"
#include "tools/content/wardrobe/WardrobeItem.h"

#include <map>

namespace content {

/// wardrobe/garments.json: how each cut's items behave as loose garments. See docs/garments.md for the format.
class Garments {
public:
    void Read(const Source& table, Faults& faults);

    /// Whether the item can be taken off. Such an item is refused unless its cut has a kind, or it names a template.
    bool IsGarment(const WardrobeItem& item) const;
    void Check(const WardrobeItem& item, Faults& faults) const;

    static std::string PathOf(const std::string& id) { return "Wardrobe/Garments/" + id; }
    /// Its StylingDraggableDataSO. The item must have been measured.
    Product WriteAsset(const WardrobeItem& item) const;
    void WriteScales(std::vector<Product>& products) const;

private:
    struct Kind {
        engine::Node node;
        engine::Vec2 hangsAt; // fractions of the bounds, from the bottom left
        engine::Vec2 heldAt;
        std::vector<float> bounds; // left, bottom, right, top on the skeleton; empty: those of the pictures
    };
    void ReadKind(engine::Node node, Faults& faults);
    void ReadFold(engine::Node node, Faults& faults);

    const Source* source = nullptr;
    std::optional<engine::Document> document;
    engine::Dictionary<VidorudIvode::Category, float> scales;
    float toddlerScale = 1;
    std::map<std::string, Kind> kinds; // by cut
    std::map<std::string, Fold> folds; // by cut; a cut without an entry does not fold
};

} // namespace content
