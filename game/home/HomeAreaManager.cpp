/*
 * Moves a home between play and decoration by switching its furniture, the objects of each mode
 * and the surrounding panels, and by telling subscribers. Furniture pieces add themselves to a
 * shared list, or are added, and the list drives the mode switch and the checks for hidden pieces.
 * Leaving decoration does the clean-up: it ends the selection and running drags, then works out
 * again what is hidden, and last brings covered items and people back into view.
 */
#include "game/home/HomeAreaManager.h"

#include "engine/reflection/Fields.h"
#include "engine/time/Tween.h"
#include "game/core/Switches.h"
#include "game/home/catalogue/HomeCustomizationUIController.h"
#include "game/home/editor/FurnitureLimitReachedPopUp.h"
#include "game/home/editor/HomeAreaItemSpawnController.h"
#include "game/home/editor/ItemsSelectionController.h"
#include "game/home/items/ItemHomeArea.h"
#include "game/home/layers/HomeAreaItemPlacementBase.h"
#include "game/items/ItemDraggable.h"
#include "game/people/bar/AvatarSelectionSpawner.h"
#include "game/people/bar/SelectionBarController.h"
#include "game/photos/recording/VideoRecordingManager.h"
#include "game/placement/containers/ItemsContainer.h"
#include "game/placement/placements/PlacementSelf.h"
#include "game/saving/SavableItemsManager.h"
#include "game/widgets/panels/CollapsableSidebar.h"
#include "services/base/SavedData.h"

using engine::Ref;

namespace VidorudIvode::HomeCustomization {

namespace {
// One event per run rather than per manager, so subscribers can outlast a change of home.
engine::PerRun<engine::Event<bool>> onEditorModeToggle;
}

engine::Event<bool>& HomeAreaManager::OnEditorModeToggle() { return *onEditorModeToggle; }

// Only a stored 1 counts as yes.
bool HomeAreaManager::HasPlacedAnyItems() { return Kivorra::SavedData::GetInt(PLACED_ANY_ITEM_ONCE_DATA) == 1; }

void HomeAreaManager::Fields(engine::FieldVisitor& f)
{
    f("customizationCanvas", customizationCanvas);
    f("playModeObjects", playModeObjects);
    f("customizationModeObjects", customizationModeObjects);
    f("maximumItemsPopUp", maximumItemsPopUp);
    f.Getter("IsInCustomizationMode", this, &HomeAreaManager::IsInCustomizationMode);
    f.Getter("GetStaticItemsCount", this, &HomeAreaManager::GetStaticItemsCount);
    f.Method("EnterCustomizationMode", this, &HomeAreaManager::EnterCustomizationMode);
    f.Method("ConfirmAndExitCustomization", this, &HomeAreaManager::ConfirmAndExitCustomization);
}

void HomeAreaManager::Started()
{
    // The flag already starts as false, so this only shows the play objects and raises the event.
    // The furniture itself is not told.
    ApplyMode(false);
    engine::Tween::Call(*this, 0, [this] { UpdateHiddenFurniture(); }); // once all pieces have started
    SavableItemsManager::OnItemsLoaded().Subscribe(this, &HomeAreaManager::OnItemsLoaded);
}

void HomeAreaManager::EnterCustomizationMode()
{
    // Furniture changes mode before ApplyMode raises the event, so subscribers find the pieces
    // already in decoration mode.
    SetItemsMode(true);
    ApplyMode(true);
    // Set after the event, so a subscriber that asks IsInCustomizationMode during the call still
    // gets the old value. Subscribers should use the event's argument instead. The same holds on
    // the way out.
    isInCustomizationMode = true;
    customizationCanvas->SetActive(true);
    CollapsableSidebar::Instance()->Expand();
    HomeCustomizationUIController& panel = *HomeCustomizationUIController::Instance();
    panel.ShowCustomizationElements();
    panel.ReloadCategories();
    // The avatar bar is optional in a home, unlike the sidebar and the decoration panel, which are
    // used unchecked.
    if (const auto* bar = AvatarSelectionSpawner::Instance())
        bar->GetSelectionBarController().ToggleSelectionOff();
    VideoRecording::VideoRecordingManager::EnableRecordingUI(false);
    VideoRecording::VideoRecordingManager::TryPauseRecording();
}

void HomeAreaManager::ConfirmAndExitCustomization()
{
    SetItemsMode(false);
    ApplyMode(false);
    isInCustomizationMode = false;
    CollapsableSidebar::Instance()->Hide();
    HomeCustomizationUIController::Instance()->HideCustomizationElements();
    // Selection and the spawn controller's drag are ended before the loop below, which then
    // finishes pieces that still count as dragged.
    ItemsSelectionController::Instance()->TryToDeselectCurrentItem();
    HomeAreaItemSpawnController::Instance()->OnDragEnd();
    for (const Ref<ItemHomeArea>& item : std::vector(homeAreaItems)) // a dropped curtain may discard another
        if (item->IsDragging())
            item->ExitDraggingState();
    // Runs after the drops, because a piece let go just now may cover another or be covered
    // itself. The two steps after it also depend on these final positions.
    UpdateHiddenFurniture();
    for (const Ref<ItemDraggable>& covered : PlacementSelf::FindHidden(GetScene()))
        PlacementSelf::PlaceInView(*covered);
    // Stricter than the check after loading: here what stands on the furniture counts as hiding a
    // sitter as well.
    GetHiddenSittersUp(LandingView::Hiding::AndWhatIsOnIt);
    VideoRecording::VideoRecordingManager::EnableRecordingUI(true);
    VideoRecording::VideoRecordingManager::TryUnPauseRecording();
}

void HomeAreaManager::SetItemsMode(bool decorating)
{
    // Drops the entries of destroyed pieces first, as the loop calls each one unchecked.
    std::erase(homeAreaItems, nullptr);
    for (const Ref<ItemHomeArea>& item : homeAreaItems)
        item->EnableCustomizationMode(decorating);
}

void HomeAreaManager::ApplyMode(bool decorating)
{
    SetShown(playModeObjects, !decorating);
    SetShown(customizationModeObjects, decorating);
    OnEditorModeToggle()(decorating);
}

void HomeAreaManager::UpdateHiddenFurniture()
{
    for (const Ref<ItemHomeArea>& item : homeAreaItems) {
        if (!item || !item->GetObject().IsActive()) // changing the state of one that is gone would bring it back
            continue;
        // A hidden piece stops taking interactions, and gets them back once it is in view. Both
        // calls name this manager as the source, so they undo each other.
        if (item->PlacementController()->IsHidden())
            item->AddDisableState(ItemDisableType::DisableInteractions, *this);
        else
            item->RemoveDisableState(ItemDisableType::DisableInteractions, *this);
    }
}

/// Older versions let people sit and lie down behind furniture.
void HomeAreaManager::OnItemsLoaded() { GetHiddenSittersUp(LandingView::Hiding::Furniture); }

/// They come out onto the floor.
void HomeAreaManager::GetHiddenSittersUp(LandingView::Hiding hiding)
{
    // Looks at avatars in the containers of active furniture and gives a new placement to those
    // that the given kind of hiding keeps from view. It goes through a copy of each container's
    // items, because a new placement may take the avatar out of the container.
    for (const Ref<ItemHomeArea>& furniture : homeAreaItems)
        if (furniture && furniture->GetObject().IsActive())
            for (const Ref<ItemsContainer>& container : furniture->GetContainers())
                for (const Ref<ItemBase>& item : container->GetItemsCopy())
                    if (item && item->IsAvatar() && !LandingView::ShowsOnSeat(*item->As<ItemDraggable>(), hiding))
                        item->As<ItemDraggable>()->FindNewPlacement();
}

// Does not check for duplicates, so a piece added twice counts twice in GetStaticItemsCount.
void HomeAreaManager::AddHomeAreaItemToItemsList(ItemHomeArea& item) { homeAreaItems.emplace_back(item); }

// Removes every entry for the piece, and does nothing when it is not listed.
void HomeAreaManager::RemoveItemFromItemsList(ItemHomeArea& item) { std::erase(homeAreaItems, &item); }

void HomeAreaManager::ShowMaximumItemsReachedPanel(const DecorItemSO& entry)
{
    // The icon is loaded at once, but the panel opens only at the end of the frame. Until then
    // IsMaximumItemsPopUpActive does not yet report the new opening.
    maximumItemsPopUp->LoadItemIcon(entry);
    StartRoutine(OpenPopUpAtEndOfFrame());
}

engine::Routine HomeAreaManager::OpenPopUpAtEndOfFrame()
{
    co_await engine::EndOfFrame();
    maximumItemsPopUp->OpenPanel();
    // Comes after OpenPanel, so the icon is adjusted on a panel that is already open.
    maximumItemsPopUp->AdjustItemIcon();
}

bool HomeAreaManager::IsMaximumItemsPopUpActive() const { return maximumItemsPopUp->GetObject().IsActiveItself(); }

} // namespace VidorudIvode::HomeCustomization
