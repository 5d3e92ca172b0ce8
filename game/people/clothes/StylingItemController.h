#pragma once

#include "engine/core/Vec.h"
#include "engine/scene/Component.h"
#include "game/core/names/Forward.h"
#include "game/items/Forward.h"
#include "game/people/clothes/FoldableStylingItemData.h"
#include "game/people/outfits/Forward.h"
#include "game/placement/Forward.h"

#include <memory>

namespace engine {
class BoxCollider;
class Material;
class Skeleton;
class SkeletonParts;
class SortingGroup;
} // namespace engine

namespace LightsSystem {
class LightSource;
}

namespace VidorudIvode {

class ActionDressUpItemProvide;
class ActionStylingItemGetHooked;
class DragActionStylingItemUnfold;
class ItemSpriteRenderersOriginal;
class PlacementStackable;

/// Makes a loose garment of a catalogue item: its look, its boxes, and how it is held, stacked and hung.
/// On a child of the draggable item. See docs/garments.md.
class StylingItemController final : public engine::Component {
public:
    /// The garment's own copy, with its colours. Null only when the template names none.
    ItemBaseSO* GetItemBaseSO() const { return item.Get(); }
    /// Shows a copy of the item, in the colours that it has now.
    void ReplaceItem(const ItemBaseSO& newItem);
    /// Rebuilds everything from the item.
    void RefreshSkeleton();
    /// Lifts the root of a garment that is scaled down, so that its centre stays.
    void UpdatePosition();
    void UpdateGroundColliderToMatchBounds();
    /// Whether other garments can be put on it, as on every folded one that is stackable.
    void OpenPile(bool isOpen);

    bool IsStackable() const;
    bool IsFoldable() const;
    const FoldableStylingItemData* FoldableData() const; // null unless it is foldable
    /// Replaces the fold description without rebuilding. The next build takes the item's own again.
    void SetFoldableData(const FoldableStylingItemData& data) { foldableData = data; }

    PlacementStackable* StackableComponent() const { return stackableComponent.Get(); }
    // Of the last completed build.
    bool IsHangable() const;
    engine::Vec3 ItemVisualScale() const;
    bool HasCustomEquipSound() const;
    bool HasCustomUnequipSound() const;
    SoundSystem::AudioClipName CustomEquipSound() const;
    SoundSystem::AudioClipName CustomUnequipSound() const;

    ItemDraggable* GetItemDraggable() const { return itemDraggable.Get(); }
    ItemSpriteRenderersOriginal* GetItemSpriteRenderers() const;
    engine::BoxCollider* GetBoundsCollider() const { return boundsCollider.Get(); }
    engine::Transform& SkeletonTransform() const;

    void Fields(engine::FieldVisitor& f) override;
    void Created() override;
    void SwitchedOn() override;

private:
    void UpdateLight();
    bool RefreshSkeletonAnimation();
    bool RefreshBounds(const StylingDraggableDataSO& data);
    void SetUpAnimations(const StylingDraggableDataSO& data);
    void SetUpStacking(const StylingDraggableDataSO& data);
    void SetUpHanging(const StylingDraggableDataSO& data);
    void SetUpFolding(const StylingDraggableDataSO& data);
    void OnContainerChanged(ItemsContainer* container);

    engine::Ref<engine::Skeleton> skeletonAnimation;
    engine::Ref<ItemDraggable> itemDraggable;
    engine::Ref<engine::Object> visualTransform;
    engine::Ref<engine::Material> sourceMaterial;
    engine::Ref<engine::BoxCollider> overlapCollider;
    engine::Ref<engine::BoxCollider> boundsCollider;
    engine::Ref<GroundCollider> groundCollider;
    engine::Ref<PlacementStackable> stackableComponent;
    engine::Ref<ActionStylingItemGetHooked> actionGetHooked;
    engine::Ref<DragActionStylingItemUnfold> dragActionStylingItemUnfold;
    engine::Ref<ActionDressUpItemProvide> actionDressUpItemProvide; // optional
    engine::Ref<engine::SkeletonParts> skeletonRenderSeparator;
    engine::Ref<engine::SortingGroup> sortingGroup;
    engine::Ref<ItemBaseSO> item;
    engine::Ref<LightsSystem::LightSource> lightSource; // made for the first item that glows

    std::shared_ptr<ItemBaseSO> ownItem; // keeps `item` alive
    engine::Ref<StylingDraggableDataSO> stylingData;
    FoldableStylingItemData foldableData;
    bool initialized = false; // a build has completed
    bool animationAddedToItemBase = false;
};

} // namespace VidorudIvode
