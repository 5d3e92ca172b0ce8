/*
 * Works out sorting orders from two sources: the heights of scenery sprites grouped in bands, and
 * a table indexed by road knot. Validate fills the bands from the sprites' own orders, and
 * GetSortingOrderByHeight later compares a height with the sprites in them. SplineContainerHelper
 * is independent of the bands and only answers whether a knot overrides the order.
 */
#include "game/widgets/SpritesSortingOrderContainer.h"

#include "engine/core/Log.h"
#include "engine/reflection/Fields.h"

#include <cmath>
#include <string_view>

namespace VidorudIvode {

namespace {

/// Objects with "Reset" or "Sprite" in their name are controls or parts of something else, not scenery.
bool IsScenery(const engine::SpriteRenderer& sprite)
{
    const std::string_view name = sprite.Name();
    return name.find("Reset") == name.npos && name.find("Sprite") == name.npos;
}

} // namespace

void SpritesSortingOrderContainer::SortingOrderData::Fields(engine::FieldVisitor& f)
{
    f("Range", Range);
    f("SpriteRenderers", SpriteRenderers);
}

void SpritesSortingOrderContainer::Fields(engine::FieldVisitor& f) { f("orderData", orderData); }

void SpritesSortingOrderContainer::Validate()
{
    const auto sprites = GetAllInChildren<engine::SpriteRenderer>(true);
    for (SortingOrderData& band : orderData) {
        // A band that already has sprites is left alone, so manual choices survive; to have one
        // collected afresh, empty it first.
        if (!band.SpriteRenderers.empty())
            continue;
        for (engine::SpriteRenderer* sprite : sprites) {
            const auto order = static_cast<float>(sprite->Order());
            // Both ends are inclusive, so a sprite of order 10 joins both of two empty bands with
            // ranges 0 to 10 and 10 to 20.
            if (order >= band.Range.x && order <= band.Range.y && IsScenery(*sprite))
                band.SpriteRenderers.emplace_back(sprite);
        }
    }
}

int SpritesSortingOrderContainer::GetSortingOrderByHeight(float yPos) const
{
    // The first sprite found above yPos decides, so the order of the bands matters. With a band of
    // range 10 to 20 and a sprite at height 3, yPos 2 gives 19. Empty references are logged and
    // passed over.
    for (const SortingOrderData& band : orderData)
        for (const auto& sprite : band.SpriteRenderers)
            if (!sprite)
                engine::LogWarning("SpriteRenderer is null in ({:.2f}, {:.2f})", band.Range.x, band.Range.y);
            else if (yPos < sprite->GetTransform().Position().y)
                return static_cast<int>(std::nearbyint(band.Range.y)) - 1;
    // Nothing lies above yPos, so the result goes just under the last band: a range starting at 10
    // gives 9. Without bands it is 0.
    return orderData.empty() ? 0 : static_cast<int>(std::nearbyint(orderData.back().Range.x)) - 1;
}

void SplineContainerHelper::SplineSortingOrderByKnotData::Fields(engine::FieldVisitor& f)
{
    f("SortingOrder", SortingOrder);
    f("ShouldOverride", ShouldOverride);
}

void SplineContainerHelper::Fields(engine::FieldVisitor& f) { f("sortingOrdersPerKnot", sortingOrdersPerKnot); }

bool SplineContainerHelper::TryToGetSortingOrderByIndex(int index, int& sortingOrder) const
{
    // An index outside the table gets a default entry, which has no override, so the caller
    // receives false and a sortingOrder of 0 instead of a bad read.
    const bool isKnot = index >= 0 && index < static_cast<int>(sortingOrdersPerKnot.size());
    const auto knot = isKnot ? sortingOrdersPerKnot[static_cast<size_t>(index)] : SplineSortingOrderByKnotData();
    sortingOrder = knot.ShouldOverride ? knot.SortingOrder : 0;
    return knot.ShouldOverride;
}

} // namespace VidorudIvode
