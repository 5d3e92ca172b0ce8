/*
 * Turns loose garment data into an asset with particle systems, and finds the animation for a
 * category in a list of pairs.
 */
#include "game/people/outfits/catalogue/StylingDraggableDataSO.h"

#include "engine/scene/Template.h"
#include "game/core/names/AudioClipName.h"
#include "game/people/animation/data/AnimationData.h"

#include <algorithm>

namespace VidorudIvode {

void StylingDraggableDataSO::Fields(engine::FieldVisitor& f)
{
    StylingDraggableData::Fields(f);
    f("particleSystems", particleSystems);
}

void StylingDraggableDataSO::SetFromOldData(const StylingDraggableData& record)
{
    // The cast assigns the base part only, so particleSystems stays as it was. The scale must
    // follow, since this assignment would overwrite it.
    static_cast<StylingDraggableData&>(*this) = record;
    itemVisualScale = record.ItemVisualScale();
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
    // The first pair that lists the category decides, even if its animation is null; later pairs
    // are then not tried.
    for (const AnimationCategoryPair& pair : animationCategories)
        if (std::ranges::find(pair.categories, category) != pair.categories.end())
            return pair.animationData.Get();
    return nullptr;
}

} // namespace VidorudIvode
