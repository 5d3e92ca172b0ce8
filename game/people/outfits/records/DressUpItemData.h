#pragma once

#include "game/people/outfits/Forward.h"
#include "game/people/outfits/catalogue/Category.h"

#include <string>
#include <string_view>
#include <vector>

namespace engine {
class FieldVisitor;
}

namespace VidorudIvode {

/// One chosen colour of a worn item.
struct DressUpItemPaletteData {
    std::string paletteID;
    float value = 0; // of its slider
    int colorID = 0; // the item's colour index

    void Fields(engine::FieldVisitor& f);
};

/// The saved form of a worn item.
struct DressUpItemData {
    std::string itemID;
    Category category = Category::Ignore;
    std::vector<DressUpItemPaletteData> palettesData;

    /// With the item's present colours. The item chooses default ones where it has none.
    static DressUpItemData Of(ItemBaseSO& item);

    // 0 and empty for a colour index without an entry.
    float GetSliderValue(int colorIndex) const;
    std::string_view GetPaletteID(int colorIndex) const;
    void SetSliderValue(float value, int colorIndex, std::string_view paletteID);
    /// Compares only the colours, position by position.
    bool HasChanges(const DressUpItemData& other) const;

    void Fields(engine::FieldVisitor& f);
};

} // namespace VidorudIvode
