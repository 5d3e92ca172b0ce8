#pragma once

#include "game/items/spawning/SpawnedItemList.h"
#include "game/placement/targets/PlacementHook.h"

#include <string>
#include <vector>

namespace engine {
class BoxCollider;
}

namespace VidorudIvode {

/// Holds one canvas, and makes a blank one whenever the player takes it away. Only a few of its
/// blank canvases may lie about.
class PlacementEasel : public PlacementHook {
public:
    bool CanInteractWith(ItemBase& item) const override;
    /// Clears the easel first: a painted canvas drops off, a blank one is destroyed.
    void StartAction(ItemBase& item) override;
    /// Drops the current canvas below the easel, and makes no new one.
    void RemoveCanvas(ItemDraggable* canvas);

    const SpawnedItemList& SpawnedItems() const { return spawnedItems; }
    void LoadSpawnedItems(const SpawnLimitData& record);

    bool IgnoreSpawning = false; // suppresses the next spawn; the next removal or placement clears it

    void Fields(engine::FieldVisitor& f) override;
    void Created() override;

protected:
    virtual void SpawnCanvas();

private:
    static bool CanBeRemoved(const ItemBase& item);

    void OnCanvasPlaced(ItemBase& item);
    void OnCanvasRemoved(ItemBase& item);

    engine::Ref<ItemDraggable> canvasObject;
    engine::Ref<engine::BoxCollider> overlapCollider;
    engine::Ref<engine::Object> canvasSpawnPoint;

    engine::Ref<ItemBase> currentCanvasItem;
    SpawnedItemList spawnedItems;
};

} // namespace VidorudIvode
