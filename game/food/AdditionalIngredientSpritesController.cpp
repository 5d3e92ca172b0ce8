/*
 * Switches groups of extra sprites on and off according to what an ItemIngredients holds. Started
 * subscribes to its added and removed events and updates once at the end, so contents that are
 * already present show too. Each change works out every group afresh from the current contents and
 * ignores the event's arguments.
 */
#include "game/food/AdditionalIngredientSpritesController.h"

#include "engine/core/Log.h"
#include "engine/reflection/Fields.h"
#include "engine/render/SpriteRenderer.h"
#include "game/food/ItemIngredients.h"
#include "game/items/AutoSerializerItems.h"

#include <algorithm>

namespace VidorudIvode {

void AdditionalIngredientSpritesController::IngredientSprites::Fields(engine::FieldVisitor& f)
{
    f("Ingredients", Ingredients);
    f("Visuals", Visuals);
}

void AdditionalIngredientSpritesController::Fields(engine::FieldVisitor& f)
{
    f("ingredients", ingredients);
    f("customIngredientSprites", customIngredientSprites);
    f("autoSerializeIngredients", autoSerializeIngredients);
}

void AdditionalIngredientSpritesController::Validate()
{
    // The reference is required here only in automatic mode; otherwise it has to be assigned by
    // hand, as Started uses it unchecked.
    if (autoSerializeIngredients)
        AutoSerializerItems::Require(ingredients, *this, "ingredients");
    const auto isNull = [](const auto& reference) { return !reference; };
    for (const IngredientSprites& entry : customIngredientSprites) {
        if (std::ranges::any_of(entry.Ingredients, isNull))
            engine::LogError("AdditionalIngredientSpritesController has null Ingredients!");
        if (std::ranges::any_of(entry.Visuals, isNull))
            engine::LogError("AdditionalIngredientSpritesController has null Visuals!");
        // Reports an entry with just one side filled. One ingredient and no visuals gives false !=
        // true and is logged, while an entry with both lists empty passes.
        if (entry.Ingredients.empty() != entry.Visuals.empty())
            engine::LogError("AdditionalIngredientSpritesController not fully setup!");
    }
}

void AdditionalIngredientSpritesController::Started()
{
    ingredients->OnIngredientAdded.Add(this, &AdditionalIngredientSpritesController::OnIngredientChanged);
    ingredients->OnIngredientRemoved.Add(this, &AdditionalIngredientSpritesController::OnIngredientChanged);
    UpdateVisuals();
}

void AdditionalIngredientSpritesController::UpdateVisuals()
{
    for (const IngredientSprites& entry : customIngredientSprites) {
        // One held ingredient out of the list is enough. An entry without ingredients gives false,
        // so its visuals stay hidden.
        const bool isHeld = std::ranges::any_of(entry.Ingredients, [this](const auto& listed) {
            return listed && ingredients->HasIngredient(listed.Get());
        });
        for (const auto& visual : entry.Visuals)
            visual->GetObject().SetActive(isHeld);
    }
}

} // namespace VidorudIvode
