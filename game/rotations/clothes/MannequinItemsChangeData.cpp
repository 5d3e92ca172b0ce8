/*
 * Tells the player's pieces on a mannequin from the shipped ones and keeps a record of the former.
 * When the mannequin has loaded, its shipped pieces are noted, the recorded ones are put on, and
 * only then are the outfit's events subscribed to, so that this dressing is not taken for the
 * player's. From then on the events keep `activeCollectionData` up to date, and DropItems hands
 * its pieces back. Restore only replaces the data, so it has to come before the mannequin has
 * loaded for the pieces to be put on.
 */
#include "game/rotations/clothes/MannequinItemsChangeData.h"

#include "engine/core/Log.h"
#include "engine/reflection/Fields.h"
#include "game/mannequins/MannequinController.h"
#include "game/people/outfits/AttachmentsHandler.h"
#include "game/people/outfits/catalogue/DressUpCategoriesSettings.h"
#include "game/people/outfits/catalogue/ItemBaseSO.h"
#include "game/rotations/DropArea.h"
#include "game/rotations/clothes/ClothesCollectionController.h"

#include <algorithm>

namespace VidorudIvode {

void MannequinCollectionData::Fields(engine::FieldVisitor& f)
{
    f("categoriesData", categoriesData);
    f("itemsData", itemsData);
}

// Clears both lists together, so that they keep naming the same categories. A category that is not
// listed changes nothing.
void MannequinCollectionData::Forget(Category category)
{
    std::erase(categoriesData, category);
    std::erase_if(itemsData, [&](const DressUpItemData& piece) { return piece.category == category; });
}

void MannequinItemsChangeData::Fields(engine::FieldVisitor& f)
{
    f("mannequinController", mannequinController);
    f("customSpawnOrigin", customSpawnOrigin);
    f("defaultCategories", defaultCategories);
}

void MannequinItemsChangeData::Validate()
{
    if (!mannequinController)
        mannequinController = Get<MannequinController>();
}

void MannequinItemsChangeData::Created()
{
    if (!mannequinController)
        return engine::LogWarning(
            "mannequinController is not assigned in MannequinItemsChangeData. Please assign it in the inspector.");
    mannequinController->OnMannequinLoaded.Add(this, &MannequinItemsChangeData::OnMannequinLoaded);
}

// Tracking

void MannequinItemsChangeData::OnMannequinLoaded()
{
    // One load is enough: another pass would subscribe the handlers below a second time.
    mannequinController->OnMannequinLoaded.Remove(this, &MannequinItemsChangeData::OnMannequinLoaded);
    AttachmentsHandler& outfit = *mannequinController->GetAttachmentsHandler();
    // Asked before the loop, which fills the list: inside it, the answer would change after the
    // first piece.
    const bool needsCategories = defaultCategories.empty();
    for (const DressUpItemData& worn : outfit.GetItems()) {
        wornDefaults.insert(worn.itemID);
        if (needsCategories)
            defaultCategories.push_back(worn.category);
    }
    for (const DressUpItemData& piece : activeCollectionData.itemsData) {
        // A recorded piece is the player's even if a shipped one has the same id. One that the
        // catalogue no longer finds is not put on, but stays in the record.
        wornDefaults.erase(piece.itemID);
        if (ItemBaseSO* item = CategoriesSettingsManager::GetItemByID(piece.itemID, piece.category))
            mannequinController->AddItem(item, &piece);
    }
    // Putting on the player's pieces may have pushed shipped ones off. Those lose their mark, so
    // that they are recorded if the player puts them on later.
    std::erase_if(wornDefaults, [&](const std::string& id) { return !outfit.IsItemSelected(id); });
    if (!activeCollectionData.itemsData.empty())
        mannequinController->Refresh();

    outfit.OnItemAdded.Add(this, &MannequinItemsChangeData::OnItemAdded);
    outfit.OnItemRemoved.Add(this, &MannequinItemsChangeData::OnItemRemoved);
    outfit.OnItemColorChanged.Add(this, &MannequinItemsChangeData::OnItemColorChanged);
}

void MannequinItemsChangeData::OnItemAdded(ItemBaseSO& item, bool /*isSingleChange*/)
{
    if (wornDefaults.contains(item.GetItemID()))
        return; // a jacket re-applies the top beneath it
    // A new piece replaces the recorded one of its category, so that each category is listed once.
    activeCollectionData.Forget(item.GetCategory());
    activeCollectionData.categoriesData.push_back(item.GetCategory());
    activeCollectionData.itemsData.push_back(DressUpItemData::Of(item));
    componentState = ComponentState::Modified;
}

void MannequinItemsChangeData::OnItemRemoved(ItemBaseSO& item)
{
    auto* controller = ClothesCollectionController::Instance();
    if (controller && std::ranges::find(defaultCategories, item.GetCategory()) != defaultCategories.end())
        controller->TrySendAnalytic();
    // Once taken off, a shipped piece is no longer a default: if it is put on again, OnItemAdded
    // records it as the player's.
    wornDefaults.erase(item.GetItemID());
    activeCollectionData.Forget(item.GetCategory());
    componentState = ComponentState::Modified;
}

void MannequinItemsChangeData::OnItemColorChanged(Category category)
{
    ItemBaseSO* worn = mannequinController->GetAttachmentsHandler()->GetDressUpItem(category);
    // Only recorded pieces are updated; a new colour on a shipped piece finds no entry here and is
    // not saved.
    for (DressUpItemData& piece : activeCollectionData.itemsData)
        if (worn && piece.category == category) {
            piece = DressUpItemData::Of(*worn);
            componentState = ComponentState::Modified;
        }
}

// Handing back

void MannequinItemsChangeData::DropItems(const DropArea& area, bool animate)
{
    const engine::Object& origin = customSpawnOrigin ? *customSpawnOrigin : GetObject();
    // Runs over a copy, so the loop does not depend on the list staying unchanged. Without
    // animation no origin is passed.
    for (const DressUpItemData& piece : std::vector(activeCollectionData.itemsData))
        area.DropGarment(piece, animate ? &origin : nullptr);
    ResetData();
}

// The record

void MannequinItemsChangeData::ResetData()
{
    // Only the record is emptied; the pieces on the mannequin are not taken off here. Marking it
    // as modified lets the empty record replace the saved one.
    activeCollectionData = {};
    componentState = ComponentState::Modified;
}

void MannequinItemsChangeData::Restore(const MannequinCollectionData& record) { activeCollectionData = record; }

MannequinCollectionData MannequinItemsChangeData::State() const { return activeCollectionData; }

} // namespace VidorudIvode
