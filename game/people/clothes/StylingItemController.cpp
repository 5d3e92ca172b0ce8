/*
 * Builds a loose garment from a catalogue item and keeps its parts in step with it. ReplaceItem
 * and the first SwitchedOn both end in RefreshSkeleton, which works on a private copy of the item:
 * light, skeleton and boxes first, then animations, stacking, hanging and folding. The styling
 * data adopted during a build is what the getters answer from afterwards. Separately, a change of
 * container switches the sorting group.
 */
#include "game/people/clothes/StylingItemController.h"

#include "engine/core/Log.h"
#include "engine/physics/BoxCollider.h"
#include "engine/reflection/Fields.h"
#include "engine/render/Material.h"
#include "engine/render/SortingGroup.h"
#include "engine/skeleton/Skeleton.h"
#include "engine/skeleton/SkeletonParts.h"
#include "game/care/DressUpItemActions.h"
#include "game/core/TransformExtensions.h"
#include "game/items/ItemDraggable.h"
#include "game/items/colliders/GroundCollider.h"
#include "game/items/looks/ItemSpriteRenderersOriginal.h"
#include "game/items/looks/OrderController.h"
#include "game/lights/LightSource.h"
#include "game/people/animation/data/AnimationData.h"
#include "game/people/clothes/DragActionStylingItemUnfold.h"
#include "game/people/clothes/StylingItemSkeletonManager.h"
#include "game/people/outfits/catalogue/ItemBaseSO.h"
#include "game/people/outfits/catalogue/StylingDraggableDataSO.h"
#include "game/people/outfits/colors/StylingItemLightController.h"
#include "game/placement/containers/ItemsContainer.h"
#include "game/placement/placements/PlacementStackable.h"
#include "game/placement/targets/ActionStylingItemGetHooked.h"
#include "game/placement/targets/PlacementClothesHanger.h"

using engine::LogError;

namespace VidorudIvode {

void StylingItemController::Fields(engine::FieldVisitor& f)
{
    f("skeletonAnimation", skeletonAnimation);
    f("itemDraggable", itemDraggable);
    f("visualTransform", visualTransform);
    f("sourceMaterial", sourceMaterial);
    f("overlapCollider", overlapCollider);
    f("boundsCollider", boundsCollider);
    f("groundCollider", groundCollider);
    f("stackableComponent", stackableComponent);
    f("actionGetHooked", actionGetHooked);
    f("dragActionStylingItemUnfold", dragActionStylingItemUnfold);
    f("actionDressUpItemProvide", actionDressUpItemProvide);
    f("skeletonRenderSeparator", skeletonRenderSeparator);
    f("sortingGroup", sortingGroup);
    f("item", item);
    f("lightSource", lightSource);
}

void StylingItemController::Created()
{
    if (!itemDraggable)
        return LogError("ItemDraggable is null");
    itemDraggable->GetOrderController()->OnCurrentContainerChanged.Add(this,
                                                                       &StylingItemController::OnContainerChanged);
}

void StylingItemController::SwitchedOn()
{
    // Only a completed build sets the flag, so a garment whose build failed tries again the next
    // time it is switched on, and one that was already built by ReplaceItem is not built twice.
    if (!initialized)
        RefreshSkeleton();
}

bool StylingItemController::IsStackable() const { return stylingData && stylingData->isStackable; }
bool StylingItemController::IsFoldable() const { return stylingData && stylingData->isFoldable; }
bool StylingItemController::IsHangable() const { return stylingData && stylingData->isHangable; }

engine::Vec3 StylingItemController::ItemVisualScale() const
{
    // Before the first build there is no styling data, and the garment counts as unscaled.
    return stylingData ? stylingData->ItemVisualScale() : engine::Vec3(1, 1, 1);
}

bool StylingItemController::HasCustomEquipSound() const { return stylingData && stylingData->hasCustomEquipSound; }
bool StylingItemController::HasCustomUnequipSound() const { return stylingData && stylingData->hasCustomUnequipSound; }

SoundSystem::AudioClipName StylingItemController::CustomEquipSound() const
{
    return HasCustomEquipSound() ? stylingData->customEquipSound : SoundSystem::AudioClipName();
}

SoundSystem::AudioClipName StylingItemController::CustomUnequipSound() const
{
    return HasCustomUnequipSound() ? stylingData->customUnequipSound : SoundSystem::AudioClipName();
}

const FoldableStylingItemData* StylingItemController::FoldableData() const
{
    // Whether it folds comes from the styling data, but the description is the controller's own
    // copy, which SetFoldableData may have replaced since the build.
    return IsFoldable() ? &foldableData : nullptr;
}

ItemSpriteRenderersOriginal* StylingItemController::GetItemSpriteRenderers() const
{
    return itemDraggable ? itemDraggable->GetItemSpriteRenderers() : nullptr;
}

engine::Transform& StylingItemController::SkeletonTransform() const { return skeletonAnimation->GetTransform(); }

/// On a hanger the garment's sorting group is off, so that its rear and front parts enclose the hanger's picture.
/// Following the container covers dropping, restoring, picking up and falling off alike.
void StylingItemController::OnContainerChanged(ItemsContainer* container)
{
    // The container belongs to the item above it, and that item's actions tell whether it is a
    // hanger. Without a container or an owner the group is switched on.
    const auto* owner = container ? container->GetInParents<ItemBase>() : nullptr;
    if (sortingGroup)
        sortingGroup->SetEnabled(!owner || !owner->HasActionOfType<PlacementClothesHanger>());
}

// Building

void StylingItemController::ReplaceItem(const ItemBaseSO& newItem)
{
    // The clone is complete before the assignment lets go of the previous copy, so the garment's
    // present item may itself be passed in. Such a reference must not be used after the call.
    ownItem = newItem.Clone();
    item = ownItem.get();
    RefreshSkeleton();
}

void StylingItemController::RefreshSkeleton()
{
    // ReplaceItem sets ownItem and calls back here, so this branch is taken at most once. Without
    // the copy, recolouring this garment would change the catalogue item that others share.
    if (item && !ownItem) // still the template's catalogue item: make a private copy
        return ReplaceItem(*item);
    UpdateLight();
    // The order matters: RefreshSkeletonAnimation rejects a null item, and only then does the
    // second operand dereference it. When either fails, stylingData and initialized keep the
    // values of the previous build.
    if (!RefreshSkeletonAnimation() || !RefreshBounds(*item->Data().stylingDraggableData))
        return;
    // This must precede the steps below, since IsFoldable, and through it FoldableData, reads
    // stylingData.
    stylingData = item->Data().stylingDraggableData;

    if (itemDraggable)
        itemDraggable->SetHandPlacementOffset(stylingData->handPlacementOffset);
    else
        LogError("itemDraggable was null! {}", item->GetItemID());
    SetUpAnimations(*stylingData);
    SetUpStacking(*stylingData);
    SetUpHanging(*stylingData);
    SetUpFolding(*stylingData);
    if (itemDraggable) {
        // FoldableData returns the copy that SetUpFolding has just stored, so scaling comes after
        // it. Earlier, it would get the fold description of the previous item.
        StylingItemSkeletonManager::SetScale(*item, visualTransform->GetTransform(), stylingData->ItemVisualScale(),
                                             FoldableData());
        UpdateGroundColliderToMatchBounds();
    }
    // Set last, because SetUpAnimations tells the first build from later ones by this flag still
    // being false.
    initialized = true;
}

void StylingItemController::UpdateLight()
{
    const bool glows = item && item->Data().alwaysBright;
    // The light is requested only when an item first glows, and the assignment inside the
    // condition skips the setup if none is returned; the next build of a glowing item then asks
    // again.
    if (glows && !lightSource && (lightSource = StylingItemLightController::GetCircleLightSource())) {
        lightSource->GetObject().SetParent(&GetObject());
        TransformExtensions::SetLocalPosition(lightSource->GetTransform(), {});
    }
    // An existing light is kept and merely switched off for an item that does not glow, ready for
    // a later one that does.
    if (lightSource)
        lightSource->GetObject().SetActive(glows);
}

bool StylingItemController::RefreshSkeletonAnimation()
{
    if (!item || !skeletonAnimation) {
        LogError("{} is null {}", item ? "SkeletonAnimation" : "Item", Name());
        return false;
    }
    return StylingItemSkeletonManager(*skeletonAnimation, sourceMaterial.Get(), skeletonRenderSeparator.Get())
        .RefreshSkeletonAnimation(*item);
}

bool StylingItemController::RefreshBounds(const StylingDraggableDataSO& data)
{
    if (!boundsCollider) {
        LogError("boundsCollider is null");
        return false;
    }
    // The overlap box is optional and skipped when null. Setting both boxes from the data also
    // undoes the extra height that OpenPile gave the overlap box.
    for (engine::BoxCollider* box : {overlapCollider.Get(), boundsCollider.Get()})
        if (box) {
            box->SetSize(data.size);
            box->SetOffset(data.offset);
        }
    return true;
}

void StylingItemController::UpdateGroundColliderToMatchBounds()
{
    if (groundCollider && boundsCollider)
        groundCollider->ApplyCorrectSize();
}

/// Once, and never for the first build: that shows only the template's placeholder item.
void StylingItemController::SetUpAnimations(const StylingDraggableDataSO& data)
{
    // The additional animations depend on this too: without addItemAnimation, or for an age
    // category other than Adult, none of them is added.
    const bool hasEquipAnimation = data.addItemAnimation && item->Data().avatarAgeCategory == AvatarAgeCategory::Adult;
    if (!initialized || animationAddedToItemBase || !hasEquipAnimation || !itemDraggable)
        return;
    itemDraggable->TryAddSpecificAnimation(*data.addItemAnimation);
    for (const engine::Ref<AnimationData>& animation : data.additionalAnimations)
        if (animation)
            itemDraggable->TryAddSpecificAnimation(*animation);
    animationAddedToItemBase = true;
}

void StylingItemController::SetUpStacking(const StylingDraggableDataSO& data)
{
    if (!stackableComponent) {
        if (data.isStackable)
            LogError("stackableComponent is null");
        return;
    }
    // Each build sets this anew from the data, replacing what an earlier OpenPile chose.
    stackableComponent->BlockInteraction = !data.isStackable;
    if (data.isStackable)
        TransformExtensions::SetLocalPosition(stackableComponent->GetTransform(), {data.stackablePosition, 0});
}

void StylingItemController::OpenPile(bool isOpen)
{
    constexpr engine::Vec2 kAbove{0, 1}; // what is carried hangs higher than it will lie
    // The item's own setting wins: a garment that is not stackable stays blocked even when asked
    // to open.
    if (!stackableComponent || !IsStackable())
        return;
    stackableComponent->BlockInteraction = !isOpen;
    if (isOpen && overlapCollider) {
        // Adding 1 to the height and half of that to the offset moves only the upper edge. A box
        // of height 2 at offset 0 spans -1 to 1; it becomes height 3 at offset 0.5, spanning -1 to
        // 2.
        overlapCollider->SetSize(overlapCollider->Size() + kAbove);
        overlapCollider->SetOffset(overlapCollider->Offset() + kAbove / 2);
    }
}

void StylingItemController::SetUpHanging(const StylingDraggableDataSO& data)
{
    if (!actionGetHooked) {
        if (data.isHangable)
            LogError("actionGetHooked is null");
        return;
    }
    actionGetHooked->IsHangable = data.isHangable;
    // Combined with isHangable, so the restriction is cleared for an item that cannot hang at all.
    actionGetHooked->OnlyClothingHangers = data.isHangable && data.onlyClothingHangers;
    if (data.isHangable)
        TransformExtensions::SetLocalPosition(actionGetHooked->GetTransform(), data.hangablePosition);
}

void StylingItemController::SetUpFolding(const StylingDraggableDataSO& data)
{
    const FoldableStylingItemData& fold = data.foldableData;
    // Stored even for an item that does not fold. FoldableData hides it in that case.
    SetFoldableData(fold);
    if (dragActionStylingItemUnfold) {
        // The clearing and the flags come before the early returns below, so that a garment
        // changed from a folding item to one that does not fold loses the earlier folded setup.
        dragActionStylingItemUnfold->ClearRenderers();
        // Folding needs both the item's flag and usable bounds. An item marked foldable with a
        // folded size of {0, 0} gets false here and is logged below.
        dragActionStylingItemUnfold->IsFoldable = data.isFoldable && fold.HasFoldedBounds();
    }
    if (actionDressUpItemProvide)
        actionDressUpItemProvide->BlockInteraction = !data.isFoldable || !fold.UseDressUpItemProvide;
    if (ItemSpriteRenderersOriginal* renderers = GetItemSpriteRenderers())
        renderers->SetUseSkeletonAsAnimationIcon(data.useSkeletonForIcon);
    if (!data.isFoldable)
        return;
    if (!dragActionStylingItemUnfold)
        return LogError("dragActionStylingItemUnfold is null");
    if (!fold.HasFoldedBounds())
        return engine::LogInfo("Wrong Bounds ({}, {}) {}", fold.FoldedBoundsSize.x, fold.FoldedBoundsSize.y,
                               item->GetItemID());
    // The routine has no owner, so that it also runs for an inactive garment in a closed box.
    engine::StartRoutine(dragActionStylingItemUnfold->SetupFoldableAsync(fold, data.size, data.offset));
}

void StylingItemController::UpdatePosition()
{
    engine::Transform& root = GetObject().Parent()->GetTransform();
    // Half of the height lost to scaling: at scale 0.5 and a box height of 2 the lift is (1 - 0.5)
    // * 2 / 2 = 0.5, and at scale 1 it is 0. The lift is added to the present height, so calling
    // again raises the root again.
    const float lift = (1 - visualTransform->GetTransform().LocalScale().x) * boundsCollider->Size().y / 2;
    // The parent is moved, not this object, because the controller sits on a child of the
    // draggable item. The parent, visualTransform and boundsCollider must all be set by now.
    TransformExtensions::SetYPosition(root, root.Position().y + lift);
}

} // namespace VidorudIvode
