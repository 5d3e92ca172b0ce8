#pragma once

#include "engine/core/Color.h"
#include "engine/reflection/Dictionary.h"
#include "game/people/outfits/catalogue/Category.h"
#include "tools/content/Source.h"

#include <string>
#include <vector>

namespace content {

/// wardrobe/palettes.json: groups of palettes, each for some categories.
///
///     {"groups": [{"for": ["Top", "Pants"], "palettes": {"Pink": ["#FF6F91"], "Sunset": [top, highlight, bottom]}}]}
class Palettes {
public:
    struct Colors {
        engine::Color color;
        engine::Color highlight = engine::kClear; // clear: a darker tone of the colour
        engine::Color bottom = engine::kClear;    // unless clear, a gradient runs down to it

        engine::Color Of(bool isHighlight) const;
        void Fields(engine::FieldVisitor& f);
    };

    void Read(const Source& table, Faults& faults);
    const Colors* Find(const std::string& id) const;
    static std::string PathOf(const std::string& id) { return "Wardrobe/Palettes/" + id; }

    /// The palettes, their materials, and the asset that lists them.
    void Write(std::vector<Product>& products) const;

private:
    struct Group {
        std::vector<VidorudIvode::Category> categories;
        bool isExtra = false; // offered in front of the category's own group
        engine::Dictionary<std::string, Colors> palettes;

        void Fields(engine::FieldVisitor& f);
    };

    void WritePalette(const std::string& id, const Colors& colors, std::vector<Product>& products) const;

    std::string source;
    std::vector<Group> groups;
};

} // namespace content
