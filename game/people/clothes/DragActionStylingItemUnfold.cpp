/*
 * Decides when a garment folds and switches it between its two looks. Lifting or hooking it asks
 * for hanging, and placing it anywhere but on a hanger, a hook or a hand asks for folding; while
 * IsFoldable is false these requests have no effect. SwitchTo carries out the change and keeps the
 * result in data, from which the saved state is taken. Restore also sets initialized, which makes
 * a build that ends later return to the loaded state instead of the starting one.
 */
#include "game/people/clothes/DragActionStylingItemUnfold.h"

#include "engine/reflection/Fields.h"
#include "game/items/looks/ItemSpriteRenderersOriginal.h"
#include "game/people/clothes/StylingItemController.h"
#include "game/people/hands/HandPlacementBase.h"
#include "game/placement/targets/PlacementClothesHanger.h"
#include "game/placement/targets/PlacementHook.h"

using engine::Vec2;

namespace VidorudIvode {

void DragActionStylingItemUnfold::Fields(engine::FieldVisitor& f)
{
    DragActionUnfold::Fields(f);
    f("stylingItemController", stylingItemController);
    f("foldedVisualBaseSpriteRenderer", foldedVisualBaseSpriteRenderer);
    f("detailTemplate", detailTemplate);
    f("startHanging", startHanging);
    f.Getter("IsCurrentlyFolded", this, &DragActionStylingItemUnfold::IsCurrentlyFolded);
}

void DragActionStylingItemUnfold::Created()
{
    DragActionUnfold::Created();
    selfItem->OnItemPlaced.Add(this, &DragActionStylingItemUnfold::OnItemPlaced);
}

Vec2 DragActionStylingItemUnfold::SizeOf(const engine::Object& look) const
{
    const BoundsData* bounds = IsFoldable ? FindBounds(look) : nullptr;
    return bounds ? bounds->size : Vec2();
}

// When it folds

void DragActionStylingItemUnfold::TrySetFolded(const ItemBase& item)
{
    if (auto* unfold = item.GetActionOfType<DragActionStylingItemUnfold>())
        unfold->TrySetFolded();
}

void DragActionStylingItemUnfold::TrySetFolded()
{
    if (IsFoldable)
        SetFolded();
}

void DragActionStylingItemUnfold::TrySetHanging()
{
    // Other garments lying on this one would lose their support if it were hung up, so it stays as
    // it is.
    if (IsFoldable && !selfItem->HasItemsInsideContainer())
        SetHanging();
}

void DragActionStylingItemUnfold::OnGetHooked()
{
    // The fold data is read only behind this test. Going through TrySetHanging rather than
    // SetHanging keeps the rule for piles in force when the garment is lifted.
    if (IsFoldable)
        stylingItemController->FoldableData()->IsAlwaysFolded() ? SetFolded() : TrySetHanging();
}

void DragActionStylingItemUnfold::OnDraggingStarted() { OnGetHooked(); }

void DragActionStylingItemUnfold::OnItemPlaced(PlacementReactionData& reaction)
{
    PlacementBase* target = reaction.TargetPlacement.Get();
    // No target counts as not hanging, so a garment put down freely folds. On a hanger, hook or
    // hand it keeps the look it got when it was lifted.
    const bool hangs = target && (target->As<PlacementClothesHanger>() || target->As<PlacementHook>() ||
                                  target->As<HandPlacementBase>());
    if (!hangs)
        TrySetFolded();
}

// How it folds

void DragActionStylingItemUnfold::SwitchTo(bool folded)
{
    const FoldableStylingItemData& fold = *stylingItemController->FoldableData();
    // A garment of this type has no folded picture: its skeleton is shown in both states and only
    // turned. For the other types the two looks are exchanged.
    if (fold.FoldableType != FoldableStylingItemType::RotationChanger)
        ShowLook(folded);
    else if (folded)
        TurnSkeleton(fold.rotationChanger.FoldedAngle, fold.rotationChanger.FoldedOffset);
    else
        TurnSkeleton(0, {});
    selfItem->GetItemSpriteRenderers()->SetUseSkeletonAsAnimationIcon(folded ? fold.UseSkeletonForFolded
                                                                             : fold.UseSkeletonForUnfolded);
    ResizeColliders(folded ? *foldedVisual : *hangingVisual);
    stylingItemController->OpenPile(folded);
    data = FoldedData{folded};
    stylingItemController->UpdateGroundColliderToMatchBounds();
    // Set on each switch, including those made by Restore and for the starting look.
    componentState = ComponentState::Modified;
}

void DragActionStylingItemUnfold::TurnSkeleton(float angle, Vec2 offset) const
{
    // The parent is turned, which leaves the skeleton's own transform alone. Angle and offset are
    // set, not added, so folding twice at 90 degrees still gives 90.
    engine::Transform& parent = stylingItemController->SkeletonTransform().GetObject().Parent()->GetTransform();
    parent.SetLocalAngles({0, 0, angle});
    parent.SetLocalPosition({offset, 0});
}

void DragActionStylingItemUnfold::ShowStartingLook() { startHanging ? TrySetHanging() : TrySetFolded(); }

// Saving

void DragActionStylingItemUnfold::Restore(const FoldedData& record)
{
    // The record of a garment that is not foldable is dropped, and initialized stays false.
    if (!IsFoldable)
        return;
    initialized = true;
    SwitchTo(record.isFolded);
}

} // namespace VidorudIvode
