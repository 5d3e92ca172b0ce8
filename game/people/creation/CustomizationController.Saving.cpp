/*
 * Puts the selected avatar on the handler at the start, and stores it again on exit, scene change,
 * pause, quitting or when the passing timer is due. Each of these ways ends in SaveState, and they
 * differ in the save scope held around it. What is worn is split in two: glam changes keep their
 * own records, and the rest becomes the main outfit. The old outfit is read before it is deleted,
 * because the split depends on it. Later steps receive only the main part.
 */
#include "game/people/creation/CustomizationController.h"

#include "engine/core/Log.h"
#include "engine/scene/Object.h"
#include "engine/scene/Scenes.h"
#include "engine/ui/Control.h"
#include "game/core/names/AvatarEnums.h"
#include "game/core/names/SceneNames.h"
#include "game/core/records/DataManager.h"
#include "game/core/records/RecordFiles.h"
#include "game/people/AvatarRoster.h"
#include "game/people/body/AvatarHeightSavableComponent.h"
#include "game/people/creation/AvatarCustomizationEventsTracker.h"
#include "game/people/creation/AvatarHeightController.h"
#include "game/people/creation/CustomizationOutfitsData.h"
#include "game/people/creation/cells/DressUpItem.h"
#include "game/people/creation/colors/ColorSlider.h"
#include "game/people/outfits/AttachmentsHandler.h"
#include "game/people/outfits/SkinData.h"
#include "game/people/outfits/catalogue/ItemBaseSO.h"
#include "game/people/outfits/records/AvatarStylingDataManager.h"
#include "game/people/outfits/records/DefaultClothesData.h"
#include "game/people/outfits/records/DressUpItemData.h"
#include "game/people/outfits/records/RemovedCategoriesData.h"
#include "game/people/outfits/records/UnlockedItemsData.h"
#include "game/scenes/ScenesManagement.h"

#include <algorithm>
#include <memory>
#include <string>
#include <vector>

// Loads the selected avatar into the screen, and writes it back.

namespace VidorudIvode {

namespace {

using WornItems = AttachmentsHandler::WornItems;
using Records = std::vector<DressUpItemData>;

/// True for lashes that the saved outfit lacks, and that only come with the glam eyes.
bool CameWith(const SkinData& glam, const SkinData& other, const Records& old)
{
    // The saved outfit is searched by category, the extras of the glam item by ID. Lashes of a
    // category that the old outfit already had therefore stay in the main outfit.
    return std::ranges::find(old, other.GetCategory(), &DressUpItemData::category) == old.end() &&
           std::ranges::any_of(glam.DressUpItem().Data().ExtraItems,
                               [&](const auto& extra) { return extra->GetItemID() == other.ItemData().itemID; });
}

/// A glam change that is still worn stays one: it leaves `worn`, and the main outfit keeps the item that it covers.
/// Only contact lenses borrow other eyes; without them, the eyes were chosen on this screen.
void RemoveGlamItems(const std::string& avatarID, WornItems& worn, const Records& old)
{
    const Records changes = AvatarStylingDataManager::TryGetStylingItemsData(avatarID).value_or(Records());
    const auto findWorn = [&worn](const DressUpItemData& glam) {
        return std::ranges::find(worn, glam.itemID, [](const auto& one) { return one->ItemData().itemID; });
    };
    // Worked out before the loop, which takes lenses out of `worn` and would change the answer for
    // eyes that come later.
    const bool hasLenses = std::ranges::any_of(changes, [&](const DressUpItemData& glam) {
        return glam.category == Category::Iris && findWorn(glam) != worn.end();
    });
    for (const DressUpItemData& glam : changes) {
        const auto found = findWorn(glam);
        // Only the glam record goes. Eyes chosen here are still in `worn`, so they are saved with
        // the main outfit.
        if (found == worn.end() || (glam.category == Category::Eyes && !hasLenses)) {
            AvatarStylingDataManager::TryDeleteGlamItem(avatarID, glam.itemID);
            continue;
        }
        // Copies the pointer, since erase_if moves the elements and `found` would no longer point
        // to this item.
        const std::shared_ptr<SkinData> kept = *found;
        AvatarStylingDataManager::SaveAddedDressUpItem(avatarID, kept->DressUpItem());
        std::erase_if(worn,
                      [&](const std::shared_ptr<SkinData>& one) { return one == kept || CameWith(*kept, *one, old); });
        // The stored outfit is already deleted, so the covered record must be written back from
        // `old`. Say A was saved and glam item B of the same category is worn over it: B stays a
        // glam change, and A returns to the main outfit.
        if (const auto covered = std::ranges::find(old, glam.category, &DressUpItemData::category);
            covered != old.end())
            DataManager::SaveData(covered->itemID, *covered, avatarID);
    }
}

/// Returns what went into the main outfit.
WornItems SaveOutfit(const std::string& avatarID, WornItems worn)
{
    // The order is fixed: load, delete, split, write. Loading after the delete would leave nothing
    // to compare with, and the covered items would be lost.
    const Records old = DataManager::LoadAllData<DressUpItemData>(avatarID).value_or(Records());
    DataManager::DeleteDataFolder<DressUpItemData>(avatarID);
    // `worn` is a copy of the list, so taking glam items out of it does not undress the avatar on
    // screen.
    RemoveGlamItems(avatarID, worn, old);
    for (const std::shared_ptr<SkinData>& one : worn) {
        if (one->GetCategory() != Category::Hair_Full)
            DataManager::SaveData(one->DressUpItem().GetItemID(), one->ItemData(), avatarID);
    }
    return worn;
}

} // namespace

void CustomizationController::LoadAvatar()
{
    // The undo history is static and must not carry outfits of another avatar into this one.
    CustomizationOutfitsData::ClearLastOutfit();
    std::string avatarID = AvatarRoster::SelectedID();
    // With no avatar selected, a new adult one is created, and its ID is used from here on.
    if (avatarID.empty())
        avatarID = AvatarRoster::SaveNewAvatarData(AvatarAgeCategory::Adult);

    const auto [isCustom, loadedItems] = GetAttachmentsHandler().LoadAvatar(avatarID);
    // An avatar without a custom outfit counts as new. OnUndoButtonClick uses this to decide
    // whether Remove all may disappear again.
    CustomizationOutfitsData::SetNewAvatar(!isCustom);
    if (isCustom) {
        btnRemoveAll->GetObject().SetActive(true);
        SaveAvatarUnlockedItems(loadedItems);
    }
    ColorSlider::Instance()->TryUpdateSlider(Category::Body, true);
}

/// What one avatar wears is offered to all from now on.
void CustomizationController::SaveAvatarUnlockedItems(const std::vector<ItemBaseSO*>& items)
{
    // Skips items that are offered anyway or already known, so repeated loading does not lengthen
    // the list.
    for (const ItemBaseSO* item : items)
        if (!item->Data().IncludeInCustomization && !unlockedItems.Contains(item->GetItemID()))
            unlockedItems.unlockedItems.push_back(item->GetItemID());
    UnlockedItemsData::SaveUnlockedItems(unlockedItems.unlockedItems);
}

AttachmentsHandler::WornItems CustomizationController::SaveState() const
{
    const std::string avatarID = AvatarRoster::SelectedID();
    const AttachmentsHandler& handler = GetAttachmentsHandler();
    // Leaves before any write. Going on with an empty list would delete the stored outfit and put
    // nothing in its place.
    if (handler.GetSkinsData().empty()) // not loaded yet
        return {};
    AvatarHeightSavableComponent::SaveAvatarHeight(avatarID, avatarHeightController->HeightValue(),
                                                   handler.GetAvatarAgeCategory());
    WornItems saved = SaveOutfit(avatarID, handler.GetSkinsData());
    // Both get the main outfit without the glam items, as RemoveGlamItems has taken those out.
    RemovedCategoriesData::OnCustomizationSceneEnd(saved, avatarID);
    DefaultClothesData::OnCustomizationSceneEnd(saved, avatarID);
    return saved;
}

AttachmentsHandler::WornItems CustomizationController::SaveNow() const
{
    // Lives until SaveState has returned, so the delete and the writes that replace the outfit
    // fall into one scope.
    const SaveScene together;
    return SaveState();
}

void CustomizationController::SaveInPassing() const
{
    {
        // The inner block ends this scope before KeepWaiting is called.
        const SaveWithNext waiting;
        SaveState();
    }
    RecordFiles::KeepWaiting();
}

void CustomizationController::SaveAvatar(bool loadSceneOnSavingEnd)
{
    // Without an ID nothing is saved or tracked, and the scene does not change.
    if (AvatarRoster::SelectedID().empty())
        return engine::LogError("Avatar ID is empty");
    for (const std::shared_ptr<SkinData>& one : SaveNow())
        AvatarCustomizationEventsTracker::TryTrackSelectedCloth(one->DressUpItem().Name());
    AvatarCustomizationEventsTracker::TrackAvatarHeight(avatarHeightController->HeightValue());
    if (loadSceneOnSavingEnd)
        ScenesManagement::Instance()->LoadScene(SceneNames::AvatarSelection);
}

/// Not every way out is the button: a link leads straight to another scene.
void CustomizationController::OnSceneLeaving(engine::Scene& scene)
{
    if (&scene == &engine::Scenes::Active()) // otherwise it was abandoned, for other saved data
        SaveNow();
}

void CustomizationController::Paused(bool paused)
{
    // Saves at once instead of through the timer, since a paused app may be ended without running
    // another Update.
    if (paused)
        SaveNow();
}

void CustomizationController::Focused(bool focused)
{
    // Writes nothing itself: Update asks the timer and does the save.
    if (!focused)
        passingSave.Hurry();
}

} // namespace VidorudIvode
