/*
 * Loads and saves what a mannequin wears. The figure is hidden at creation and gets its forced
 * items at the start; once the room's items are ready and the component is on, a routine dresses
 * it, waits briefly and shows it. savedData is the record to dress from, while lastSave is the
 * state that changes are measured against. A member of a collection takes no record and writes an
 * empty one, and forced categories are kept out of both loading and saving.
 */
#include "game/mannequins/MannequinDataController.h"

#include "engine/core/Log.h"
#include "engine/reflection/Fields.h"
#include "game/core/records/DataManager.h"
#include "game/mannequins/MannequinController.h"
#include "game/people/outfits/AttachmentsHandler.h"
#include "game/people/outfits/catalogue/DressUpCategoriesSettings.h"
#include "game/saving/SavableItemsManager.h"

#include <algorithm>

namespace VidorudIvode {

namespace {

constexpr float kCollectionDelay = 0.2f; // seconds, in which the collection on display is chosen
constexpr float kRevealDelay = 0.1f;

} // namespace

void MannequinItemData::Fields(engine::FieldVisitor& f)
{
    f({"ItemID", "<ItemID>k__BackingField"}, ItemID);
    f({"Category", "<Category>k__BackingField"}, category);
}

void MannequinData::Fields(engine::FieldVisitor& f)
{
    f({"Items", "<Items>k__BackingField"}, Items);
    f({"HasEverLoadedDefaults", "<HasEverLoadedDefaults>k__BackingField"}, HasEverLoadedDefaults);
}

void MannequinDataController::Fields(engine::FieldVisitor& f)
{
    f("mannequinController", mannequinController);
    f("isPartOfCollection", isPartOfCollection);
    f.Shown("hasProcessedLoading", hasProcessedLoading);
}

void MannequinDataController::Validate()
{
    if (!mannequinController)
        mannequinController = Get<MannequinController>();
    // The mannequin controller may not have filled in its handler yet, so one on the same object
    // will do.
    if (!mannequinController || !(mannequinController->GetAttachmentsHandler() || Get<AttachmentsHandler>()))
        engine::LogError("MannequinController or AttachmentsHandler is null");
}

// Loading. The record, the start and the room's items may come in any order.

void MannequinDataController::Created() { mannequinController->SetLoadingState(true); }

void MannequinDataController::Started()
{
    // LoadSavedItems leaves forced categories alone, so these pieces must be on before loading can
    // begin.
    mannequinController->LoadForcedItems();
    SavableItemsManager::OnItemsLoaded().Subscribe(this, &MannequinDataController::OnItemsLoaded);
}

void MannequinDataController::OnItemsLoaded()
{
    areItemsReady = true;
    LoadWhenDue();
}

void MannequinDataController::Restore(const MannequinData& record)
{
    // A record that comes after the reveal is ignored.
    if (hasProcessedLoading || isPartOfCollection)
        return;
    savedData = lastSave = record;
    // A record that arrives during the last wait makes the restarted routine dress the figure
    // again.
    isDressed = false;
    LoadWhenDue();
}

void MannequinDataController::LoadWhenDue()
{
    if (hasProcessedLoading || !areItemsReady || !IsOn())
        return;
    // An earlier run may still be waiting; two at once would reveal the figure twice.
    StopRoutine(loading);
    loading = StartRoutine(Load());
}

engine::Routine MannequinDataController::Load()
{
    if (isPartOfCollection)
        co_await engine::Seconds(kCollectionDelay);
    if (!isDressed)
        Dress();
    co_await engine::Seconds(kRevealDelay);
    hasProcessedLoading = true;
    mannequinController->SetLoadingState(false);
}

void MannequinDataController::Dress()
{
    // An empty list alone does not mean a new mannequin: with the flag set, everything has been
    // taken off, and the figure stays bare but for its forced items.
    if (savedData.Items.empty() && !savedData.HasEverLoadedDefaults) {
        // lastSave does not get the flag, so the first dressing counts as a change to be saved.
        savedData.HasEverLoadedDefaults = true;
        mannequinController->ResetDefaultItemsLoadedState();
        mannequinController->LoadDefaultItems();
    } else {
        LoadSavedItems();
        mannequinController->RefreshCombinedSkin();
    }
    isDressed = true;
}

void MannequinDataController::LoadSavedItems()
{
    AttachmentsHandler& outfit = *mannequinController->GetAttachmentsHandler();
    const std::set<Category> forced = mannequinController->GetForcedCategories();
    const AttachmentsHandler::Batch batch(outfit);
    // Taken off through the outfit and not by RemoveItem, which would also delete the saved
    // colours that are read below.
    for (const DressUpItemData& worn : outfit.GetItems())
        if (!forced.contains(worn.category))
            outfit.RemoveCurrentItem(worn.category);

    for (const auto& [itemID, category] : savedData.Items) {
        ItemBaseSO* item =
            forced.contains(category) ? nullptr : CategoriesSettingsManager::GetItemByID(itemID, category);
        if (!item)
            continue;
        const auto colors = DataManager::LoadData<DressUpItemData>(itemID, mannequinController->MannequinID(),
                                                                   DataManager::GLAM_CHANGES_ROOT_FOLDER);
        mannequinController->AddItem(item, colors ? &*colors : nullptr);
    }
}

// Saving

MannequinData MannequinDataController::State() const
{
    // Until the record has been put on, the outfit does not show it, and saving that would lose
    // the record.
    if (!isDressed)
        return lastSave;
    MannequinData data{.HasEverLoadedDefaults = savedData.HasEverLoadedDefaults};
    const std::set<Category> forced = mannequinController->GetForcedCategories();
    for (const DressUpItemData& worn : mannequinController->GetAttachmentsHandler()->GetItems())
        if (!forced.contains(worn.category))
            data.Items.push_back({worn.itemID, worn.category});
    return data;
}

std::string MannequinDataController::GetComponentDataJSON() const
{
    if (isPartOfCollection)
        return "{}";
    lastSave = State();
    return SavableComponent::GetComponentDataJSON();
}

ComponentState MannequinDataController::IsModified() const
{
    if (isPartOfCollection)
        return ComponentState::Unmodified;
    const MannequinData now = State();
    // The order of the pieces does not matter: hat, shoes equals shoes, hat.
    const bool isSame = now.HasEverLoadedDefaults == lastSave.HasEverLoadedDefaults &&
                        std::ranges::is_permutation(now.Items, lastSave.Items);
    return isSame ? ComponentState::Unmodified : ComponentState::Modified;
}

} // namespace VidorudIvode
