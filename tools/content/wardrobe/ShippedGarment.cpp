/*
 * Looks up a shipped garment from a text such as "Dress_Dots:Pink,White" and gathers what is
 * needed to place it: its prefab, its record as JSON and how it hangs. It reads the built assets,
 * not the tables, so these must be loadable. The first thing not found ends the reading, and the
 * result then carries only a fault.
 */
#include "tools/content/wardrobe/ShippedGarment.h"

#include "engine/assets/Assets.h"
#include "game/people/clothes/StylingItemDataComponent.h"
#include "game/people/outfits/catalogue/ItemBaseSO.h"
#include "game/people/outfits/catalogue/StylingDraggableDataSO.h"
#include "game/saving/SavableItemLoader.h"
#include "services/base/TextUtils.h"
#include "tools/content/wardrobe/Palettes.h"
#include "tools/content/wardrobe/WardrobeItem.h"

#include <fmt/format.h>

namespace content {

using namespace VidorudIvode;

ShippedGarment ShippedGarment::Read(std::string_view text)
{
    const size_t colon = text.find(':');
    // Without a colon the length is npos, which takes the whole text.
    const std::string id(text.substr(0, colon));
    const auto* item = dynamic_cast<ItemBaseSO*>(engine::Assets::Load(WardrobeItem::PathOf(id)));
    // The item is null for a missing asset and for one of another type, so both end in the same
    // fault as an item without garment data.
    const StylingDraggableDataSO* data = item ? item->Data().stylingDraggableData.Get() : nullptr;
    if (!data)
        return {.fault = fmt::format("there is no garment \"{}\"", id)};

    StylingItemData record{DressUpItemData::Of(*item->Clone()), data->isStackable};
    if (colon != text.npos)
        for (int index = 0; const std::string_view palette : Kivorra::TextUtils::Split(text.substr(colon + 1), ',')) {
            if (!engine::Assets::Load(Palettes::PathOf(std::string(palette))))
                return {.fault = fmt::format("there is no palette \"{}\"", palette)};
            // Palettes fill the values from 0 on; those not named stay as the item's record had
            // them.
            record.dressUpItemData.SetSliderValue(0, index++, palette);
        }
    return {.prefabName = SavableItemLoader::GetGarmentPrefabName(*item),
            .record = engine::ToJson(record),
            .hookPoint = data->hangablePosition.XY(),
            .opensOnHook = data->isFoldable && !data->foldableData.IsAlwaysFolded()};
}

} // namespace content
