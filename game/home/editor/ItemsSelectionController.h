#pragma once

#include "game/core/MonoSingleton.h"
#include "game/home/Forward.h"
#include "game/items/Forward.h"

#include <vector>

namespace VidorudIvode::HomeCustomization {

class ItemCustomizationCanvasController;

/// Keeps the one selected item of decoration mode, and links it with the catalogue and the edit canvas.
class ItemsSelectionController final : public MonoSingleton<ItemsSelectionController> {
public:
    struct Options {
        bool expandSidebar = false;
        bool scrollToItem = false;    // in the catalogue
        bool recordPlacement = false; // for undo
    };

    /// True when the item became the selection. An item that is being dragged never does: the side
    /// panel folds away until it is dropped, and the trash watches it.
    bool TryToSelect(ItemBase& item, Options options);
    void TryToDeselectCurrentItem();
    /// Hides the edit canvas if that item is selected; the selection stays.
    void TryToDeselectItem(const ItemBase& item);

    ItemBase* GetSelectedItem() const { return selectedHomeAreaItem.Get(); }
    bool IsSelectedItemDragged() const;

    void ShowItemCustomizationCanvasIfNeeded(ItemBase* item);
    void HideCustomizationCanvas();
    void ResetCustomizationCanvas();
    /// Call when an item is picked up, people and toys included. No effect in play mode.
    void FoldSidebarUntilDropped(ItemDraggableBase& item);
    /// Call when a carried item has been let go: the returning side panel must not hide it.
    void ShowWhereItLands(ItemDraggableBase& item) { StartRoutine(FollowToPlace(item)); }

    void Fields(engine::FieldVisitor& f) override;

private:
    void OnDraggingStopped();
    engine::Routine FollowToPlace(engine::Ref<ItemDraggableBase> item);
    static void SelectInCatalogue(ItemBase& item, bool scrollToItem);

    engine::Ref<ItemCustomizationCanvasController> itemCanvasController;
    engine::Ref<HomeAreaItemDiscardController> itemDiscardController;

    engine::Ref<ItemBase> selectedHomeAreaItem;
    std::vector<engine::Ref<ItemDraggableBase>> carriedItems; // the drop of the last one brings the side panel back
};

/// The camera x that shows `x` in the middle of what the side panel leaves free.
float CameraXBesidePanel(float x);

} // namespace VidorudIvode::HomeCustomization
