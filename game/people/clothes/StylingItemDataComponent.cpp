/*
 * Saves which item a loose garment shows and brings it back. Restore looks the saved ID up in the
 * catalogue, colours a copy and passes it to the controller; State does the reverse from the item
 * now shown. A record whose item is unknown is held so that saving can return it unchanged. The ID
 * noted at the end of Restore is the baseline for both State and IsModified.
 */
#include "game/people/clothes/StylingItemDataComponent.h"

#include "engine/core/Log.h"
#include "game/people/clothes/StylingItemController.h"
#include "game/people/outfits/catalogue/ItemBaseSO.h"
#include "game/people/outfits/colors/PalettesManager.h"
#include "game/people/outfits/records/AvatarStylingDataManager.h"

namespace VidorudIvode {

void StylingItemData::Fields(engine::FieldVisitor& f)
{
    f("dressUpItemData", dressUpItemData);
    f("isStackable", isStackable);
}

void StylingItemDataComponent::Fields(engine::FieldVisitor& f) { f("stylingItem", stylingItem); }

ItemBaseSO* StylingItemDataComponent::ShownItem() const { return stylingItem ? stylingItem->GetItemBaseSO() : nullptr; }

void StylingItemDataComponent::Restore(const StylingItemData& record)
{
    if (!stylingItem)
        return;
    const DressUpItemData& saved = record.dressUpItemData;
    if (const ItemBaseSO* known = AvatarStylingDataManager::GetItem(saved.itemID, saved.category)) {
        // The palettes are loaded into a clone, so the catalogue's item keeps its own colours.
        const auto colored = known->Clone();
        PalettesManager::LoadColorPalettes(*colored, saved);
        stylingItem->ReplaceItem(*colored);
        unknownRecord.reset();
    } else {
        engine::LogWarning("A saved garment refers to the unknown item \"{}\"", saved.itemID);
        // The garment goes on showing the item it had, and the record is kept whole so that the
        // next save does not overwrite it with that item.
        unknownRecord = record;
    }
    // Read back from the controller, not from the record: for an unknown item this is the ID of
    // what is still shown.
    itemID = ShownItem() ? ShownItem()->GetItemID() : "";
}

StylingItemData StylingItemDataComponent::State() const
{
    ItemBaseSO* item = ShownItem();
    if (!item)
        return {};
    // The kept record stands only while the shown item is the one noted in Restore. Once another
    // item replaces it, the garment's real state is saved.
    if (unknownRecord && item->GetItemID() == itemID)
        return *unknownRecord;
    return {DressUpItemData::Of(*item), stylingItem->IsStackable()};
}

std::string StylingItemDataComponent::GetComponentDataJSON() const
{
    if (ShownItem())
        return SavableComponent::GetComponentDataJSON();
    engine::LogWarning("StylingItem is null {} or ItemBaseSO is null True, cannot get component data JSON.",
                       stylingItem ? "False" : "True");
    return {};
}

ComponentState StylingItemDataComponent::IsModified() const
{
    const ItemBaseSO* item = ShownItem();
    // Without a shown item there is nothing to compare, and the answer is Unmodified.
    return item && item->GetItemID() != itemID ? ComponentState::Modified : ComponentState::Unmodified;
}

} // namespace VidorudIvode
