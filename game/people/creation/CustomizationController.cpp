/*
 * Connects clicks, age swaps and resizes to the avatar, then brings the grid, colour controls and
 * buttons into line with the result. What is worn lives in the handler of the shown age, which is
 * fetched anew for each use. The undo history and the modified flag are static state in
 * CustomizationOutfitsData, and Update polls the flag. Created binds the events, Started lays out
 * the grid, loads the avatar and opens the first tab, and Destroyed clears what outlives the
 * screen.
 */
#include "game/people/creation/CustomizationController.h"

#include "engine/particles/ParticleSystem.h"
#include "engine/reflection/Fields.h"
#include "engine/scene/Object.h"
#include "engine/scene/Scenes.h"
#include "engine/time/Tween.h"
#include "engine/ui/Control.h"
#include "engine/ui/UiRect.h"
#include "game/core/MonoSingleton.h"
#include "game/core/names/AudioClipName.h"
#include "game/core/names/AvatarEnums.h"
#include "game/hints/rating/RateUsManager.h"
#include "game/people/creation/AvatarCustomizationEventsTracker.h"
#include "game/people/creation/AvatarHeightController.h"
#include "game/people/creation/CustomizationOutfitsData.h"
#include "game/people/creation/categories/CategorySelection.h"
#include "game/people/creation/colors/ColorSlider.h"
#include "game/people/creation/colors/ColorTabsController.h"
#include "game/people/outfits/AttachmentHandlerExtensions.h"
#include "game/people/outfits/AttachmentsHandler.h"
#include "game/people/outfits/SkinData.h"
#include "game/people/outfits/catalogue/CategoriesSO.h"
#include "game/people/outfits/catalogue/DressUpCategoriesSettings.h"
#include "game/people/outfits/catalogue/ItemBaseSO.h"
#include "game/people/outfits/records/AvatarStylingDataManager.h"
#include "game/people/outfits/records/DressUpItemData.h"
#include "game/people/outfits/records/UnlockedItemsData.h"
#include "game/sound/Sounds.h"
#include "game/widgets/CustomDressUpSafeArea.h"
#include "game/widgets/grid/VerticalGridInfiniteScrollView.h"

#include <algorithm>
#include <cmath>
#include <memory>
#include <string>
#include <string_view>
#include <utility>
#include <vector>

using engine::Vec2;

namespace VidorudIvode {

void CustomizationController::Fields(engine::FieldVisitor& f)
{
    f("InfiniteScrollView", infiniteScrollView);
    f("infiniteScrollViewRectTransform", infiniteScrollViewRectTransform);
    f("randomizeButton", randomizeButton);
    f("btnUndo", btnUndo);
    f("btnRemoveAll", btnRemoveAll);
    f("btnExit", btnExit);
    f("particle", particle);
    f("safeArea", safeArea);
    f("avatarHeightController", avatarHeightController);
    f("defaultCategorySelection", defaultCategorySelection);
    f("showMannequinParts", showMannequinParts);
    f.Shown("CurrentCategory", currentCategory);
    f.Shown("CellSize", cellSize);
}

void CustomizationController::Validate()
{
    // Fills a missing reference from the scroll view's own object; one that is already set stays.
    if (!infiniteScrollViewRectTransform && infiniteScrollView)
        infiniteScrollViewRectTransform = infiniteScrollView->Get<engine::UiRect>();
}

void CustomizationController::Created()
{
    MonoSingleton::Created();
    // A second instance stops here, before it binds buttons or becomes the current screen.
    if (Instance() != this)
        return;
    SetCurrent(this);
    AvatarStylingDataManager::CategoriesData()->ResetCustomColorPalettes();
    btnExit->OnClick.Add(this, &CustomizationController::OnExitButtonClick);
    randomizeButton->OnClick.Add(this, &CustomizationController::OnRandomizeButtonClick);
    btnUndo->OnClick.Add(this, &CustomizationController::OnUndoButtonClick);
    btnRemoveAll->OnClick.Add(this, &CustomizationController::OnRemoveAllButtonClick);
    engine::Scenes::OnLeaving().Add(this, &CustomizationController::OnSceneLeaving);
    // Has to be loaded before Started, where LoadAvatar adds to this list and saves it whole.
    unlockedItems = UnlockedItemsData::LoadUnlockedItems();
}

void CustomizationController::Started()
{
    // Each step needs the one before. The layout sets the cell size that new cells copy, and the
    // avatar must be loaded before the tab opens, because its age and unlocked items decide what
    // the grid offers. The subscriptions follow last, so events raised during loading do not reach
    // these handlers.
    InitUI();
    LoadAvatar();
    OpenCategory(Category::Body);
    CustomDressUpSafeArea::OnSafeAreaApplied().Add(this, &CustomizationController::InitUI);
    safeArea->OnResized.Add(this, &CustomizationController::OnSafeAreaResized);
    avatarHeightController->OnAttachmentHandlerSwap.Add(this, &CustomizationController::OnAttachmentHandlerSwap);
}

/// Resets the colours chosen here: they are stored on the catalogue items, which all other avatars copy.
void CustomizationController::Destroyed()
{
    // The same check as in Created: a duplicate that goes away must not wipe the history and
    // colours of the live screen.
    if (Instance() == this) {
        CustomizationOutfitsData::ClearLastOutfit();
        AvatarStylingDataManager::CategoriesData()->ResetCustomColorPalettes();
    }
    MonoSingleton::Destroyed();
}

void CustomizationController::Update()
{
    // Polled, so a change from anywhere brings the button back by the next frame.
    if (CustomizationOutfitsData::IsModified())
        btnRemoveAll->GetObject().SetActive(true);
    if (passingSave.IsDue())
        SaveInPassing();
}

AttachmentsHandler& CustomizationController::GetAttachmentsHandler() const
{
    return avatarHeightController->GetAttachmentsHandler();
}

// Layout

void CustomizationController::InitUI()
{
    constexpr int COLUMN_COUNT = 3;
    constexpr float ANCHOR_WIDTH = 0.4f;
    constexpr float SPACING_WIDTH_PERCENTAGE = 0.075f;

    // For a safe area 2000 wide, the panel is 800, the margins 60 and the spacing 15. The cell
    // width is (800 - 60 - 30) / 3 = 236.67, cut to 236. The 30 is the left inset set below.
    const float panelWidth = safeArea->Size().x * ANCHOR_WIDTH;
    const float margins = panelWidth * SPACING_WIDTH_PERCENTAGE;
    const float spacing = margins / (COLUMN_COUNT + 1);
    // At least 1, because the next line divides by the old cellSize.x on each later call. A safe
    // area of no width would otherwise leave a zero or negative size there.
    const float width = std::max((panelWidth - margins - 2 * spacing) / COLUMN_COUNT, 1.0f);
    // The height follows the old proportions: 360 by 360 becomes 236 by 236.
    cellSize = {std::trunc(width), std::trunc(cellSize.y / cellSize.x * width)};

    infiniteScrollView->SetSpacing(spacing);
    infiniteScrollViewRectTransform->SetOffsets({2 * spacing, 0}, infiniteScrollViewRectTransform->OffsetMax());
    infiniteScrollView->SetColumnCount(COLUMN_COUNT);
    infiniteScrollView->UpdateCellsSize(cellSize);
    infiniteScrollView->Refresh();
}

/// A desktop window changes its shape. The list is rebuilt, since entries out of view keep their size.
void CustomizationController::OnSafeAreaResized()
{
    engine::Tween::Call(*this, 0, [this] { // after the child rectangles have resized
        InitUI();
        ShowItems(currentCategory);
    });
}

// Ages

void CustomizationController::OnAttachmentHandlerSwap(AttachmentsHandler& handler, AvatarAgeCategory ageCategory)
{
    engine::Transform& effect = particle->GetTransform();
    effect.SetPosition(effect.Position().WithY(ageCategory == AvatarAgeCategory::Adult ? 0 : -2));
    PlayRandomizeFX();
    // Dresses the new body first, since OpenCategory reads the age and the worn item from its
    // handler.
    ChangeAge(*avatarHeightController->PreviousAttachmentsHandler(), handler);
    defaultCategorySelection->SetSelectedCategory();
    // Not TryOpenCategory: the tab may be Body already, and its items still have to be listed
    // again for the new age.
    OpenCategory(Category::Body);
}

// Starts from what the new age wears, then lays over it each piece of the previous outfit that
// this age can use, and last the matching skin. If the new body wears A and B, and the previous
// one has a usable C in B's category, the result is A and C.
void CustomizationController::ChangeAge(const AttachmentsHandler& previousHandler, AttachmentsHandler& handler)
{
    const AvatarAgeCategory age = handler.GetAvatarAgeCategory();
    // Read first: both handlers wear the same catalogue items, and dressing one resets their colours.
    const std::vector<DressUpItemData> previous = previousHandler.GetItems();
    std::vector<DressUpItemData> outfit = handler.GetItems();
    // A body that wears nothing yet is reset and gets the default items as its base, so categories
    // that the previous outfit cannot fill are still covered.
    if (outfit.empty()) {
        handler.ResetAvatar(true);
        outfit = AttachmentHandlerCustomizationSceneExtensions::GetDefaultItems(handler);
    }
    // Keeps one record for each category it is given: whatever held the place is removed, and the
    // last call wins.
    const auto wear = [&](const DressUpItemData& record) {
        std::erase_if(outfit, [&](const DressUpItemData& other) { return other.category == record.category; });
        outfit.push_back(record);
    };

    for (const DressUpItemData& record : previous)
        if (DressUpCategoriesSettings::IsAvatarCanUseItem(
                age, CategoriesSettingsManager::GetItemByID(record.itemID, record.category)))
            wear(record);
    // Comes after the loop so that the matching skin replaces a body record carried over from the
    // previous age. With no body the palette passed is null, and when no item is found the outfit
    // stays as it is.
    const SkinData* body = previousHandler.GetSkinData(Category::Body);
    if (ItemBaseSO* sameSkin = CategoriesSettingsManager::GetCategoriesSettings().GetSameSkinColorItem(
            body ? body->CurrentPalette() : nullptr, age))
        wear(DressUpItemData::Of(*sameSkin));
    handler.SetItemsFromList(std::move(outfit), true);
}

// Buttons

void CustomizationController::PlayRandomizeFX()
{
    particle->GetObject().SetActive(true);
    particle->Play();
}

void CustomizationController::EnableUndoButton(bool on) { btnUndo->GetObject().SetActive(on); }

void CustomizationController::OnRandomizeButtonClick()
{
    // Height first, because changing it can switch the handler. The next line then fetches the one
    // now shown, and the random outfit goes to the right body.
    avatarHeightController->SetRandomHeight();
    GetAttachmentsHandler().RandomizeAvatar(true, DressUpCategoriesSettings::kAnyVersion);
    ColorSlider::Instance()->TryUpdateSlider(currentCategory, true);
    btnRemoveAll->GetObject().SetActive(true);
    SoundSystem::PlayEverywhere(SoundSystem::AudioClipName::UI_CharCustomizationCharSwitch);
    // Refresh is enough here, as the list of offered items does not depend on what is worn.
    infiniteScrollView->Refresh();
}

void CustomizationController::OnUndoButtonClick()
{
    AttachmentHandlerExtensions::Undo();
    UpdateColorSelection();
    infiniteScrollView->Refresh();

    // Read after the undo step, so both describe the history that is left. With steps left, both
    // buttons show. With none, Undo hides, and Remove all hides too if the avatar is new; a saved
    // avatar keeps it, since there is still an outfit to take off.
    const bool isEmpty = CustomizationOutfitsData::OutfitsEmpty();
    const bool isUntouched = isEmpty && CustomizationOutfitsData::IsNewAvatar();
    EnableUndoButton(!isEmpty);
    btnRemoveAll->GetObject().SetActive(!isUntouched);
    // Without this, Update would find the flag still set and show the button again in the next
    // frame.
    if (isUntouched)
        CustomizationOutfitsData::SetModified(false);
}

void CustomizationController::OnRemoveAllButtonClick()
{
    GetAttachmentsHandler().RemoveAll();
    UpdateColorSelection();
    btnRemoveAll->GetObject().SetActive(false);
    infiniteScrollView->Refresh();
}

void CustomizationController::OnExitButtonClick()
{
    // The save and the scene request come before the rating prompt, which is skipped when no
    // manager exists.
    SaveAvatar(true);
    if (RateUsManager* rating = RateUsManager::Instance())
        rating->ShowAfterCharCreation();
}

// DressUpScreen

int CustomizationController::SelectedColorIndex() const { return ColorTabsController::SelectedColorIndex(); }

void CustomizationController::AddSelectedItem(std::string_view assetName)
{
    AvatarCustomizationEventsTracker::AddSelectedItem(assetName);
}

void CustomizationController::InitColorSlider(SkinData& worn, const std::string& name, engine::Color dark,
                                              engine::Color main, engine::Color light)
{
    ColorSlider::Instance()->InitColorPaletteValue(worn, name, true);
    ColorSlider::Instance()->UpdateSliderColor(dark, main, light);
}

void CustomizationController::SaveOutfits(const std::vector<std::shared_ptr<SkinData>>& worn, bool setModified)
{
    // Goes to the store whose OutfitsEmpty and IsModified answers control the Undo and Remove all
    // buttons.
    CustomizationOutfitsData::SaveOutfits(worn, setModified);
}

void CustomizationController::OnRandomOutfit(bool playFX)
{
    // The colour controls must follow the new outfit in both cases; only the effect is optional.
    UpdateColorSelection();
    if (playFX)
        PlayRandomizeFX();
}

} // namespace VidorudIvode
