#pragma once

#include "engine/core/Color.h"
#include "engine/core/Vec.h"
#include "game/core/IdHolderSO.h"
#include "game/food/ActionCook.h"
#include "game/food/recipes/RecipeSO.h"

#include <vector>

namespace engine {
class Material;
}

namespace VidorudIvode {

/// A small visual that food or a drink gets from another item: cream, glaze, a burger layer.
class ToppingSO : public IdHolderSO {
public:
    using CookState = ActionCook::CookState;
    ENGINE_NESTED_ENUM(ToppingArtType, Sprite = 0, Prefab = 1, None = 2)

    /// The look in one cook state: a sprite of its own, or else a tint.
    struct CookStateData {
        ToppingSO::CookState CookState = ToppingSO::CookState::Raw;
        engine::Ref<engine::Sprite> Sprite;
        engine::Color Color;

        void Fields(engine::FieldVisitor& f);
    };

    /// The item that represents the topping on a stackable receiver.
    ItemDraggable* GamePrefab() const { return gamePrefab.Get(); }
    const CookStateData* GetCookStateData(CookState cookState) const;
    engine::Sprite* GetSprite(CookState cookState) const { return SpriteFor(art, cookState); }
    void AdjustColor(engine::SpriteRenderer& renderer, CookState cookState) const;

    /// Creates the visual under `parent`. Null when there is no art, or no renderer on the template's root.
    engine::SpriteRenderer* SpawnVisualAtPosition(engine::Object& parent, engine::Vec2 localPosition,
                                                  CookState cookState) const
    {
        return Spawn(art, parent, localPosition, cookState);
    }

    void Fields(engine::FieldVisitor& f) override;

protected:
    struct Art {
        ToppingArtType type = ToppingArtType::Sprite;
        engine::Ref<engine::Sprite> sprite;
        engine::Color color;
        engine::Ref<engine::Template> prefab;
    };

    engine::SpriteRenderer* Spawn(const Art& from, engine::Object& parent, engine::Vec2 localPosition,
                                  CookState cookState) const;

private:
    engine::Sprite* SpriteFor(const Art& from, CookState cookState) const;

    Art art;
    engine::Ref<ItemDraggable> gamePrefab;
    std::vector<CookStateData> cookStateDatas;
};

/// A drink's decoration and colour, and what it is made of.
class ToppingCocktailSO : public ToppingSO {
public:
    /// A fallback, picked at random among the generic matches.
    bool IsGeneric() const { return isGeneric; }
    bool ShouldUseCustomColorMaterial() const { return shouldUseCustomColorMaterial; }
    engine::Color CocktailColor() const { return cocktailColor; }
    engine::Material* CocktailColorMaterial() const { return cocktailColorMaterial.Get(); }
    /// What a glass holds from then on, if the topping is a syrup. Otherwise null: it only recolours.
    ItemIngredientSO* Drink() const { return drink.Get(); }
    /// By resource or specific item; entries that name an ingredient never match.
    bool CanMatchWith(const RecipeSO::Ingredient& description) const;

    void Fields(engine::FieldVisitor& f) override;

private:
    std::vector<RecipeSO::Ingredient> neededIngredients;
    bool shouldUseCustomColorMaterial = false;
    engine::Color cocktailColor;
    engine::Ref<engine::Material> cocktailColorMaterial;
    engine::Ref<ItemIngredientSO> drink;
    bool isGeneric = false;
};

/// A cocktail topping with a second visual.
class ToppingSodaSO final : public ToppingCocktailSO {
public:
    engine::SpriteRenderer* SpawnAdditionalVisualAtPosition(engine::Object& parent, engine::Vec2 localPosition,
                                                            CookState cookState) const
    {
        return Spawn(additionalArt, parent, localPosition, cookState);
    }
    void TryToApplyCustomColorMaterial(engine::SpriteRenderer& renderer) const;

    void Fields(engine::FieldVisitor& f) override;

private:
    engine::Ref<engine::Material> customColorMaterial;
    Art additionalArt;
    engine::Vec2 additionalVisualOffset;
    engine::Vec2 additionalVisualRotation;
};

/// All toppings of the game. One that is missing here is not restored from a save.
class ToppingsContainerSO final : public IdHoldersContainerSO<ToppingSO> {
public:
    const std::vector<engine::Ref<ToppingSO>>& Toppings() const { return Items(); }
};

} // namespace VidorudIvode
