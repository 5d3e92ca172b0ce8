#include "game/home/editor/ItemsSelectionController.h"

#include "engine/reflection/Fields.h"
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
#include "game/items/drag/DragControllerBase.h"
#include "game/items/drag/ScrollController.h"
#include "game/items/drag/actions/DragActionUpdateSortOrderForBase.h"
#include "game/widgets/panels/CollapsableSidebar.h"

#include <utility>

namespace VidorudIvode::HomeCustomization {

float CameraXBesidePanel(float x) { return x + 0.25f * ScrollController::Instance()->GetCameraWidth(); }

void ItemsSelectionController::Fields(engine::FieldVisitor& f)
{
    f("itemCanvasController", itemCanvasController);
    f("itemDiscardController", itemDiscardController);
    f.Shown("selectedHomeAreaItem", selectedHomeAreaItem);
}

bool ItemsSelectionController::TryToSelect(ItemBase& item, Options options)
{
    if (!item.GetObject().IsActive() || item.IsAvatar() || item.GetItemType() == ItemType::Pet)
        return false;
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
    if (colors || item.As<ItemDraggable>())
        panel.SelectItem(item.GetItemID().PrefabName(), scrollToItem, colors ? colors->GetCurrentPalette() : nullptr);
    if (!colors)
        panel.DisableColorSelection();
}

void ItemsSelectionController::FoldSidebarUntilDropped(ItemDraggableBase& item)
{
    CollapsableSidebar& sidebar = *CollapsableSidebar::Instance();
    if (!sidebar.IsExpanded() || HomeAreaItemSpawnController::Instance()->IsCurrentDraggedItemSpawned())
        return;
    if (previousDraggedItem)
        previousDraggedItem->GetDragController()->OnDraggingStopped.RemoveAll(this);
    previousDraggedItem = item;
    item.GetDragController()->OnDraggingStopped.Add(this, &ItemsSelectionController::OnDraggingStopped);
    sidebar.Collapse();
}

void ItemsSelectionController::OnDraggingStopped()
{
    std::exchange(previousDraggedItem, nullptr)->GetDragController()->OnDraggingStopped.RemoveAll(this);
    if (HomeAreaManager::IsDecorating()) // leaving the mode drops what is held
        CollapsableSidebar::Instance()->Expand();
}

void ItemsSelectionController::TryToDeselectCurrentItem()
{
    HideCustomizationCanvas();
    selectedHomeAreaItem = nullptr;
    HomeCustomizationUIController::Instance()->DeselectItem();
}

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
    if (item && !item->GetObject().IsActive())
        return;
    const auto* flip = item && !item->As<ItemDraggable>() ? item->GetActionOfType<ItemFlipController>() : nullptr;
    if (flip && !flip->IsFlipDisabled() && flip->IsManualFlipType())
        itemCanvasController->ShowItemCustomizationCanvas(*item);
    else
        HideCustomizationCanvas();
}

void ItemsSelectionController::HideCustomizationCanvas() { itemCanvasController->HideCanvas(); }

void ItemsSelectionController::ResetCustomizationCanvas() { itemCanvasController->ResetCustomizationCanvas(); }

} // namespace VidorudIvode::HomeCustomization
