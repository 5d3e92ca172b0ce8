/*
 * Holds how a garment behaves as a loose object: its placement, stacking, hanging, folding,
 * animations and sounds. The values arrive either through the field visitor or in one go from a
 * constructor record.
 */
#include "game/people/outfits/catalogue/StylingDraggableData.h"

#include "engine/reflection/Fields.h"
#include "game/core/names/AudioClipName.h"
#include "game/items/ItemDraggable.h"
#include "game/people/animation/data/AnimationData.h"

namespace VidorudIvode {

void StylingDraggableData::Fields(engine::FieldVisitor& f)
{
    f("position", position);
    f("size", size);
    f("offset", offset);
    f("stackablePosition", stackablePosition);
    f("isStackable", isStackable);
    f("ignoredAttachments", ignoredAttachments);
    f("isHangable", isHangable);
    f("hangablePosition", hangablePosition);
    f("onlyClothingHangers", onlyClothingHangers);
    f("isFoldable", isFoldable);
    f("foldableData", foldableData);
    f("addItemAnimation", addItemAnimation);
    f("useSkeletonForIcon", useSkeletonForIcon);
    f("handPlacementOffset", handPlacementOffset);
    f("itemVisualScale", itemVisualScale);
    f("additionalAnimations", additionalAnimations);
    f("hasCustomEquipSound", hasCustomEquipSound);
    f("hasCustomUnequipSound", hasCustomUnequipSound);
    f("customEquipSound", customEquipSound);
    f("customUnequipSound", customUnequipSound);
    f("assetName", assetName);
}

// Overwrites each listed field, also where the record still has its default, so earlier settings
// do not survive. A new field must be added here as well as in Fields.
void StylingDraggableData::SetFromConstructorData(const StylingDraggableConstructorData& record)
{
    position = record.Position;
    size = record.Size;
    offset = record.Offset;
    stackablePosition = record.StackablePosition;
    isStackable = record.IsStackable;
    ignoredAttachments = record.IgnoredAttachments;
    isHangable = record.IsHangable;
    // The record has only x and y for this position; the depth is set to 0.
    hangablePosition = {record.HangablePosition, 0};
    onlyClothingHangers = record.OnlyClothingHangers;
    isFoldable = record.IsFoldable;
    foldableData = record.FoldableData;
    addItemAnimation = record.AddItemAnimation;
    useSkeletonForIcon = record.UseSkeletonForIcon;
    handPlacementOffset = record.HandPlacementOffset;
    // An untouched record has (1, 1, 1) here. ItemVisualScale() reads a default-constructed vector
    // as that same full size.
    itemVisualScale = record.ItemVisualScale;
    additionalAnimations = record.AdditionalAnimations;
    hasCustomEquipSound = record.HasCustomEquipSound;
    hasCustomUnequipSound = record.HasCustomUnequipSound;
    customEquipSound = record.CustomEquipSound;
    customUnequipSound = record.CustomUnequipSound;
}

// Replaces the add animation alone. A later SetFromConstructorData overwrites it with the
// record's.
void StylingDraggableData::SetAnimationData(AnimationData* animation) { addItemAnimation = animation; }

} // namespace VidorudIvode
