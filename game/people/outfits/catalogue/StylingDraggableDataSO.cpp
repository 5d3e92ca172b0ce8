#include "game/people/outfits/catalogue/StylingDraggableDataSO.h"

#include "engine/scene/Template.h"
#include "game/core/names/AudioClipName.h"
#include "game/people/animation/data/AnimationData.h"

#include <algorithm>

namespace VidorudIvode {

void StylingDraggableDataSO::Fields(engine::FieldVisitor& f)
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
    f("particleSystems", particleSystems);
    f("assetName", assetName);
}

void StylingItemCategoriesAnimationDatabase::AnimationCategoryPair::Fields(engine::FieldVisitor& f)
{
    f("animationData", animationData);
    f("categories", categories);
}

void StylingItemCategoriesAnimationDatabase::Fields(engine::FieldVisitor& f)
{
    f("animationCategories", animationCategories);
}

AnimationData* StylingItemCategoriesAnimationDatabase::GetAnimationData(Category category) const
{
    for (const AnimationCategoryPair& pair : animationCategories)
        if (std::ranges::find(pair.categories, category) != pair.categories.end())
            return pair.animationData.Get();
    return nullptr;
}

} // namespace VidorudIvode
