// The items that a mannequin is shipped with.

#include "game/mannequins/MannequinController.h"

#include "game/people/outfits/AttachmentHandlerExtensions.h"
#include "game/people/outfits/AttachmentsHandler.h"
#include "game/people/outfits/records/AvatarStylingDataManager.h"

#include <algorithm>

namespace VidorudIvode {

void MannequinController::LoadDefaultItems()
{
    // Runs once until ResetDefaultItemsLoadedState clears the flag; forced items have their own
    // method, which has no such guard.
    if (defaultItemsLoaded)
        return;
    {
        // The inner block ends the batch before the skins are combined, since the body has to go
        // under the finished outfit.
        const AttachmentsHandler::Batch batch(*attachmentsHandler);
        for (const MannequinDefaultItemEntry& entry : defaultItems)
            if (entry.Item && !entry.ForceEquip && !removedDefaultItemIds.contains(entry.Item->GetItemID()))
                ApplyDefaultEntry(entry);
    }
    RefreshCombinedSkin();
    defaultItemsLoaded = true;
}

void MannequinController::LoadForcedItems()
{
    {
        const AttachmentsHandler::Batch batch(*attachmentsHandler);
        for (const MannequinDefaultItemEntry& entry : defaultItems)
            if (entry.Item && entry.ForceEquip)
                ApplyDefaultEntry(entry);
    }
    RefreshCombinedSkin();
}

void MannequinController::ApplyDefaultEntry(const MannequinDefaultItemEntry& entry)
{
    AddItem(entry.Item.Get());

    // The raw pointers in palettes stay valid because copies owns the palettes until the method
    // returns; when the vector grows, it moves the shared pointers and not what they point to.
    std::vector<std::shared_ptr<ColorPalette>> copies;
    std::vector<ColorPalette*> palettes;
    // Empty references are skipped, so an entry with nothing but those counts as having no
    // palettes.
    for (const auto& [palette, sliderValue] : entry.ColorPalettes)
        if (palette) {
            palettes.push_back(copies.emplace_back(palette->GetColorPaletteCopy(true)).get());
            // Set on the copy, so the palette named in the entry keeps its own value.
            palettes.back()->SetSliderValue(sliderValue);
        }
    if (palettes.empty()) // colours from before a reset of the room must not come back
        AvatarStylingDataManager::TryDeleteGlamItem(mannequinID, entry.Item->GetItemID());
    else
        AttachmentHandlerExtensions::SetItemColor(*attachmentsHandler, entry.Item->GetCategory(), palettes,
                                                  mannequinID);
}

std::set<Category> MannequinController::GetForcedCategories() const
{
    std::set<Category> categories;
    for (const MannequinDefaultItemEntry& entry : defaultItems)
        if (entry.Item && entry.ForceEquip)
            categories.insert(entry.Item->GetCategory());
    return categories;
}

bool MannequinController::IsDefaultItem(std::string_view itemID) const
{
    return std::ranges::any_of(defaultItems, [&](const MannequinDefaultItemEntry& entry) {
        return entry.Item && !entry.ForceEquip && entry.Item->GetItemID() == itemID;
    });
}

void MannequinController::RemoveDefaultItem(const std::string& itemID)
{
    // Forced items and unknown IDs are ignored, so a forced piece cannot be marked as removed
    // here.
    if (IsDefaultItem(itemID))
        removedDefaultItemIds.insert(itemID);
}

std::vector<std::string> MannequinController::GetRemovedDefaultItemIDs() const
{
    return {removedDefaultItemIds.begin(), removedDefaultItemIds.end()};
}

void MannequinController::SetRemovedDefaultItemIDs(const std::vector<std::string>& itemIDs)
{
    // Replaces the whole set, and without the check that RemoveDefaultItem makes.
    removedDefaultItemIds = {itemIDs.begin(), itemIDs.end()};
}

} // namespace VidorudIvode
