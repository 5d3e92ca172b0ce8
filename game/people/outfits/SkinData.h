#pragma once

#include "engine/skeleton/Skin.h"
#include "game/people/outfits/catalogue/ItemBaseSO.h"
#include "game/people/outfits/records/DressUpItemData.h"

#include <map>
#include <memory>
#include <string>
#include <vector>

namespace VidorudIvode {

/// One picture as it was placed in a worn item's skin.
struct LastItemData {
    const AttachmentData* data; // in the item's definition
    std::string SkinName;       // its key in the skin
    int SlotIndex;
    std::shared_ptr<engine::Attachment> attachment;
    ColorPalette::MaterialPtr material;
};

/// One worn item: its own skin, its colours and its saved form.
class SkinData {
public:
    /// Starts with a copy of the entries of the template skin.
    SkinData(const engine::Skin& templateSkin, ItemBaseSO& item, const DressUpItemData* record);

    engine::Skin& GetSkin() { return skin; }
    const engine::Skin& GetSkin() const { return skin; }
    const std::string& SkinName() const { return skin.Name(); }
    Category GetCategory() const { return dressUpItem->GetCategory(); }
    ItemBaseSO& DressUpItem() const { return *dressUpItem; }
    void ReplaceDressUpItem(ItemBaseSO& item);
    const DressUpItemData& ItemData() const { return itemData; }

    const std::map<int, std::shared_ptr<ColorPalette>>& ColorPalettes() const { return colorPalettes; }
    ColorPalette* CurrentPalette() const { return currentPalette.get(); } // the one set last
    /// Notes the palette on the item and in the saved form; the pictures stay as they are. The
    /// palette is not copied.
    void SetColorPalette(ColorPalette* palette, int colorIndex);
    /// For the colour slot that is selected in the dress-up screen.
    void UpdateColorSliderValue(float value);
    /// Gives one colour slot a copy of the palette, and its pictures that copy's materials. Without
    /// `tint` the materials keep their colours. The skeleton shows it after a refresh.
    void Recolor(const ColorPalette& palette, int colorIndex, bool tint);

    const std::vector<LastItemData>& Placed() const { return placed; }
    void AddPlaced(LastItemData picture) { placed.push_back(std::move(picture)); }
    std::vector<const LastItemData*> GetAttachments(int colorIndex) const;
    bool HasColoredAttachments() const;

private:
    engine::Skin skin;
    std::shared_ptr<ItemBaseSO> dressUpItem;
    std::vector<LastItemData> placed;
    std::map<int, std::shared_ptr<ColorPalette>> colorPalettes;
    std::shared_ptr<ColorPalette> currentPalette;
    DressUpItemData itemData;
};

} // namespace VidorudIvode
