/*
 * Keeps two lists of topping sprites in step: the holder's own and the one in the item's
 * ItemSpriteRenderersOriginal. DrawTopping adds a spawned renderer to both, and
 * RemoveDrawnToppings takes them out of both before it destroys their objects. FindSavedTopping
 * turns an id into a topping through the ToppingsManager. ToppingFilter stands apart from the
 * drawing and only answers whether a topping may be taken.
 */
#include "game/food/toppings/ToppingHolder.h"

#include "game/food/ItemResourceSO.h"
#include "game/food/toppings/ToppingsManager.h"
#include "game/items/AutoSerializerItems.h"
#include "game/items/looks/ItemSpriteRenderersOriginal.h"

#include <algorithm>
#include <utility>

using engine::Ref;
using engine::SpriteRenderer;

namespace VidorudIvode {

void ToppingHolder::Fields(engine::FieldVisitor& f)
{
    FlagAction::Fields(f);
    f("itemSpriteRenderersOriginal", itemSpriteRenderersOriginal);
}

void ToppingHolder::Validate()
{
    FlagAction::Validate();
    itemSpriteRenderersOriginal = AutoSerializerItems::FindInItem<ItemSpriteRenderersOriginal>(*this);
}

const ToppingSO* ToppingHolder::FindSavedTopping(const std::string& id)
{
    const ToppingsManager* manager = ToppingsManager::Instance();
    return manager && !id.empty() ? manager->GetTopping(id) : nullptr;
}

void ToppingHolder::DrawTopping(const ToppingSO& topping, engine::Vec2 localPosition, ActionCook::CookState cookState)
{
    SpriteRenderer* renderer = topping.SpawnVisualAtPosition(GetObject(), localPosition, cookState);
    if (!renderer)
        return;
    spawnedSpriteRenderers.emplace_back(renderer);
    if (itemSpriteRenderersOriginal)
        itemSpriteRenderersOriginal->TryAddRenderer(renderer);
}

void ToppingHolder::RemoveDrawnToppings()
{
    // Runs while the list is still full, since the next step empties it.
    if (itemSpriteRenderersOriginal)
        itemSpriteRenderersOriginal->TryRemoveRenderers(spawnedSpriteRenderers);
    // The exchange clears the member before the first Destroy, so GetSpriteRenderers no longer
    // returns these renderers while they go.
    for (const Ref<SpriteRenderer>& renderer : std::exchange(spawnedSpriteRenderers, {}))
        if (renderer)
            Destroy(renderer->GetObject());
}

void ToppingFilter::Fields(engine::FieldVisitor& f)
{
    f("hasToppingFilter", hasToppingFilter);
    f("allowedToppings", allowedToppings);
    f("allowedResources", allowedResources);
}

bool ToppingFilter::Allows(const ToppingSO& topping, const ItemResourceSO* resource) const
{
    const auto isTopping = [&](const Ref<ToppingSO>& allowed) { return allowed && *allowed == topping; };
    const auto isResource = [&](const Ref<ItemResourceSO>& allowed) { return allowed && *allowed == *resource; };
    // With the filter off everything passes. With it on, a match in either list is enough, and two
    // empty lists refuse everything. The null test on resource must stay first because isResource
    // dereferences it.
    return !hasToppingFilter || std::ranges::any_of(allowedToppings, isTopping) ||
           (resource && std::ranges::any_of(allowedResources, isResource));
}

} // namespace VidorudIvode
