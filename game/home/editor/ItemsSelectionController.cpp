/*
 * Decides what touching an item leads to. TryToSelect sends an item that is being dragged to the
 * sidebar folding and does not select it; an item at rest becomes the selection, is shown in the
 * catalogue and may get the flip button. Carried items stay in a list until their drag controllers
 * report a stop. When the last one is dropped the sidebar opens again, and the camera may follow
 * an item that ended up behind it.
 */
#include "game/home/editor/ItemsSelectionController.h"

#include "engine/reflection/Fields.h"
#include "engine/render/Camera.h"
#include "game/home/HomeAreaManager.h"
#include "game/home/catalogue/HomeCustomizationUIController.h"
#include "game/home/editor/HomeAreaItemDiscardController.h"
#include "game/home/editor/HomeAreaItemSpawnController.h"
#include "game/home/editor/ItemActionUndoController.h"
#include "game/home/editor/ItemCustomizationCanvasController.h"
#include "game/home/items/ItemFlipController.h"
#include "game/home/paint/ActionColorChange.h"
#include "game/items/ItemDraggable.h"
#include "game/items/ItemID.h"
#include "game/items/colliders/BoundsCollider.h"
#include "game/items/drag/DragControllerBase.h"
#include "game/items/drag/ScrollController.h"
#include "game/items/drag/actions/DragActionUpdateSortOrderForBase.h"
#include "game/widgets/panels/CollapsableSidebar.h"

#include <algorithm>

using engine::Ref;

namespace VidorudIvode::HomeCustomization {

// Puts the item a quarter of the view left of the centre: for x = 4 and a camera 20 wide the
// camera goes to 9.
float CameraXBesidePanel(float x) { return x + 0.25f * ScrollController::Instance()->GetCameraWidth(); }

void ItemsSelectionController::Fields(engine::FieldVisitor& f)
{
    f("itemCanvasController", itemCanvasController);
    f("itemDiscardController", itemDiscardController);
    f.Shown("selectedHomeAreaItem", selectedHomeAreaItem);
}

// Returns true just when the selection changes. Touching the selected item again gives false,
// though its sorting order, the sidebar and the scroll are still handled.
bool ItemsSelectionController::TryToSelect(ItemBase& item, Options options)
{
    if (!item.GetObject().IsActive() || item.IsAvatar() || item.GetItemType() == ItemType::Pet)
        return false;
    // Recording and the trash bin come before the decorating test, so they also work outside that
    // mode. Recording must also see the item while it is still being dragged.
    if (options.recordPlacement)
        ItemActionUndoController::Instance()->TryToRecordItemPlacement(item);
    itemDiscardController->TryToAssignDraggedItem(item);
    if (!HomeAreaManager::IsDecorating())
        return false;
    if (item.IsDragging()) {
        FoldSidebarUntilDropped(*item.As<ItemDraggableBase>());
        return false;
    }

    if (auto* depth = item.GetActionOfType<DragActionUpdateSortOrderForWall>();
        depth && !depth->ShouldDisableSortingOrderUpdateOnClick())
        depth->MoveToHighestSortingOrder();
    // The first selection does not open the sidebar; this needs an item that was selected before.
    if (selectedHomeAreaItem && options.expandSidebar) {
        CollapsableSidebar::Instance()->Expand();
        ScrollController::Instance()->ScrollToPosition(CameraXBesidePanel(item.GetTransform().Position().x));
    }
    if (selectedHomeAreaItem == &item)
        return false;

    selectedHomeAreaItem = item;
    SelectInCatalogue(item, options.scrollToItem);
    ShowItemCustomizationCanvasIfNeeded(&item);
    return true;
}

void ItemsSelectionController::SelectInCatalogue(ItemBase& item, bool scrollToItem)
{
    HomeCustomizationUIController& panel = *HomeCustomizationUIController::Instance();
    const auto* colors = item.GetActionOfType<ActionColorChange>();
    // An item that has neither colours nor the ItemDraggable type is not looked up in the panel,
    // which keeps its current entry.
    if (colors || item.As<ItemDraggable>())
        panel.SelectItem(item.GetItemID().PrefabName(), scrollToItem, colors ? colors->GetCurrentPalette() : nullptr);
    if (!colors)
        panel.DisableColorSelection();
}

void ItemsSelectionController::FoldSidebarUntilDropped(ItemDraggableBase& item)
{
    // The count check prevents a second subscription to the same item's drag.
    if (!HomeAreaManager::IsDecorating() || std::ranges::count(carriedItems, &item) > 0)
        return;
    CollapsableSidebar& sidebar = *CollapsableSidebar::Instance();
    // Items that have vanished must go first, or the list would not look empty below.
    std::erase(carriedItems, nullptr);
    // If the sidebar was folded before anything was carried, the item is not tracked, so its drop
    // does not open the sidebar. A second item picked up while the first is carried is tracked,
    // and the sidebar waits for both.
    if ((!sidebar.IsExpanded() && carriedItems.empty()) ||
        HomeAreaItemSpawnController::Instance()->IsCurrentDraggedItemSpawned())
        return;
    carriedItems.emplace_back(item);
    item.GetDragController()->OnDraggingStopped.Add(this, &ItemsSelectionController::OnDraggingStopped);
    if (sidebar.IsExpanded())
        sidebar.MakeWay();
}

void ItemsSelectionController::OnDraggingStopped()
{
    std::erase(carriedItems, nullptr);
    // The event does not say which item stopped, so the list is split by who is still dragging.
    // With A, B and C carried and B dropped, the order becomes A, C, B and letGo covers B.
    const auto letGo = std::ranges::stable_partition(
        carriedItems, [](const auto& item) { return item->GetDragController()->IsDragging(); });
    // Copied out before the erase, which invalidates the range letGo points to.
    const std::vector<Ref<ItemDraggableBase>> dropped(letGo.begin(), letGo.end());
    carriedItems.erase(letGo.begin(), letGo.end());
    // Unsubscribes before the mode is tested, so no handler stays on dropped items when decorating
    // has ended.
    for (const Ref<ItemDraggableBase>& item : dropped)
        item->GetDragController()->OnDraggingStopped.RemoveAll(this);
    if (!HomeAreaManager::IsDecorating()) // leaving the mode drops what is held
        return;
    if (carriedItems.empty())
        CollapsableSidebar::Instance()->Expand();
    for (const Ref<ItemDraggableBase>& item : dropped)
        if (!item->GetDragController()->IsWaitingForFinger())
            ShowWhereItLands(*item);
}

engine::Routine ItemsSelectionController::FollowToPlace(Ref<ItemDraggableBase> item)
{
    constexpr float kLandingSeconds = 0.25f;
    co_await engine::Seconds(kLandingSeconds);
    const CollapsableSidebar& sidebar = *CollapsableSidebar::Instance();
    // The wait gives the item time to land. Meanwhile it may have been destroyed, switched off or
    // picked up again, or the sidebar may have been folded.
    if (!item || !item->IsOn() || item->IsDragging() || !sidebar.IsExpanded())
        co_return;
    const BoundsCollider& bounds = *item->GetBoundsCollider();
    const engine::Rect view = engine::Camera::Main()->View();
    // The world x where the sidebar begins: a view ending at 10 with 6 covered gives 4. An item 8
    // wide centred at 3 reaches 5 with its quarter width, so the camera scrolls; one 4 wide
    // reaches exactly 4 and stays.
    const float x = bounds.GetCenterPos().x, panel = view.max.x - sidebar.CoveredWidth();
    if (x + bounds.GetWidth(true) / 4 > panel || x < view.min.x) // more than a quarter is covered, or it gave way
        ScrollController::Instance()->ScrollToPosition(CameraXBesidePanel(x));
}

void ItemsSelectionController::TryToDeselectCurrentItem()
{
    HideCustomizationCanvas();
    selectedHomeAreaItem = nullptr;
    HomeCustomizationUIController::Instance()->DeselectItem();
}

// Takes away the flip button if this item is the selected one; the selection itself stays.
void ItemsSelectionController::TryToDeselectItem(const ItemBase& item)
{
    if (selectedHomeAreaItem == &item)
        HideCustomizationCanvas();
}

bool ItemsSelectionController::IsSelectedItemDragged() const
{
    return selectedHomeAreaItem && selectedHomeAreaItem->IsDragging();
}

void ItemsSelectionController::ShowItemCustomizationCanvasIfNeeded(ItemBase* item)
{
    // An inactive item leaves the canvas as it is, whereas null hides it.
    if (item && !item->GetObject().IsActive())
        return;
    // ItemDraggable items do not get the button, even if they have a flip controller.
    const auto* flip = item && !item->As<ItemDraggable>() ? item->GetActionOfType<ItemFlipController>() : nullptr;
    if (flip && !flip->IsFlipDisabled() && flip->IsManualFlipType())
        itemCanvasController->ShowItemCustomizationCanvas(*item);
    else
        HideCustomizationCanvas();
}

void ItemsSelectionController::HideCustomizationCanvas() { itemCanvasController->HideCanvas(); }

void ItemsSelectionController::ResetCustomizationCanvas() { itemCanvasController->ResetCustomizationCanvas(); }

} // namespace VidorudIvode::HomeCustomization
