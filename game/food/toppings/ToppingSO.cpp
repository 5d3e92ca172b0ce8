/*
 * Stores what a topping looks like and builds its visual in the scene. Spawn does the building for
 * the main art and for the second art of a soda topping. For sprite art it takes the image from
 * SpriteFor and the tint from AdjustColor, both of which depend on the cook state. Cocktail
 * toppings add a match against recipe ingredients, and soda toppings an optional material.
 */
#include "game/food/toppings/ToppingSO.h"

#include "engine/core/Log.h"
#include "engine/render/Material.h"
#include "engine/render/SpriteRenderer.h"
#include "engine/scene/Template.h"
#include "game/food/ItemIngredientSO.h"
#include "game/items/ItemDraggable.h"

#include <algorithm>
#include <string>

using engine::Object;
using engine::SpriteRenderer;

namespace VidorudIvode {

void ToppingSO::CookStateData::Fields(engine::FieldVisitor& f)
{
    f("CookState", CookState);
    f("Sprite", Sprite);
    f("Color", Color);
}

void ToppingSO::Fields(engine::FieldVisitor& f)
{
    IdHolderSO::Fields(f);
    f("artType", art.type);
    f("sprite", art.sprite);
    f("spriteColor", art.color);
    f("prefab", art.prefab);
    f("gamePrefab", gamePrefab);
    f("cookStateDatas", cookStateDatas);
}

const ToppingSO::CookStateData* ToppingSO::GetCookStateData(CookState cookState) const
{
    // If a cook state is listed twice, the first entry counts. The returned pointer leads into
    // cookStateDatas, so it must not be kept across a change of that vector.
    const auto found = std::ranges::find(cookStateDatas, cookState, &CookStateData::CookState);
    return found == cookStateDatas.end() ? nullptr : &*found;
}

engine::Sprite* ToppingSO::SpriteFor(const Art& from, CookState cookState) const
{
    const CookStateData* data = GetCookStateData(cookState);
    // A state without an entry, or whose entry has no sprite, falls back to the sprite of the
    // given art. That may be null too, and then Spawn creates nothing.
    return (data && data->Sprite ? data->Sprite : from.sprite).Get();
}

void ToppingSO::AdjustColor(SpriteRenderer& renderer, CookState cookState) const
{
    // Only entries without a sprite tint, since a state with its own sprite already shows its
    // look. The tint multiplies the colour the renderer has now, so a second call on the same
    // renderer would tint it twice.
    if (const CookStateData* data = GetCookStateData(cookState); data && !data->Sprite)
        renderer.SetColor(renderer.GetColor() * data->Color);
}

SpriteRenderer* ToppingSO::Spawn(const Art& from, Object& parent, engine::Vec2 localPosition, CookState cookState) const
{
    Object* visual = nullptr;
    if (from.type == ToppingArtType::None) {
        engine::LogError("Art Type is None");
    } else if (from.type == ToppingArtType::Prefab) {
        // A copied template keeps its own look: neither the art's colour nor the cook state is
        // applied to it. An unset prefab gives null without a log entry.
        visual = from.prefab ? &Copy(from.prefab->Root(), &parent) : nullptr;
    } else if (engine::Sprite* sprite = SpriteFor(from, cookState)) {
        visual = &NewObject("Topping" + std::string(sprite->Name()), &parent);
        auto& renderer = visual->Add<SpriteRenderer>();
        renderer.SetSprite(sprite);
        // The base colour must be set before AdjustColor, which multiplies onto it.
        renderer.SetColor(from.color);
        AdjustColor(renderer, cookState);
    }
    if (!visual)
        return nullptr;
    visual->GetTransform().SetLocalPosition(localPosition);
    return visual->Get<SpriteRenderer>();
}

void ToppingCocktailSO::Fields(engine::FieldVisitor& f)
{
    ToppingSO::Fields(f);
    f("neededIngredients", neededIngredients);
    f("shouldUseCustomColorMaterial", shouldUseCustomColorMaterial);
    f("cocktailColor", cocktailColor);
    f("cocktailColorMaterial", cocktailColorMaterial);
    f("drink", drink);
    f("isGeneric", isGeneric);
}

bool ToppingCocktailSO::CanMatchWith(const RecipeSO::Ingredient& description) const
{
    // The type test looks at the topping's own entry, not at the description. An empty list
    // matches nothing.
    return std::ranges::any_of(neededIngredients, [&](const RecipeSO::Ingredient& entry) {
        return entry.ingredientType != RecipeSO::IngredientType::Ingredient && entry.Matches(description);
    });
}

void ToppingSodaSO::Fields(engine::FieldVisitor& f)
{
    ToppingCocktailSO::Fields(f);
    f("customColorMaterial", customColorMaterial);
    // The parts of the second art need keys of their own, because ToppingSO::Fields has already
    // used artType, sprite, spriteColor and prefab for the first.
    f("additionalVisualsArtType", additionalArt.type);
    f("additionalSprite", additionalArt.sprite);
    f("additionalSpriteColor", additionalArt.color);
    f("additionalPrefab", additionalArt.prefab);
    f("additionalVisualOffset", additionalVisualOffset);
    f("additionalVisualRotation", additionalVisualRotation);
}

void ToppingSodaSO::TryToApplyCustomColorMaterial(SpriteRenderer& renderer) const
{
    // Without a custom material the renderer keeps the one it has.
    if (customColorMaterial)
        renderer.SetMaterial(customColorMaterial.Get());
}

} // namespace VidorudIvode
