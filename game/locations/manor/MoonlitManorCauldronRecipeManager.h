#pragma once

#include "engine/assets/Asset.h"
#include "game/core/names/Forward.h"
#include "game/food/ItemIngredientSO.h"
#include "game/items/ItemIDMapper.h"

#include <map>
#include <string>
#include <vector>

namespace VidorudIvode {

ENGINE_ENUM(MoonlitManorCauldronColor, Default, Blue, Cyan, Red, Purple, Green, Pink, Orange)
ENGINE_ENUM(MoonlitManorCauldronRecipeResult, Default, Cat, GlowPop, GreenEffect, OrangeEffect, PurpleEffect,
            BlueEffect)

class MoonlitManorCauldronIngredientBaseSO : public engine::Asset {
public:
    /// The item stays in the cauldron until a recipe uses it up or a wrong mixture throws it out.
    bool isNonPerishableOnIncorrectRecipe = false;
    MoonlitManorCauldronColor colorType = MoonlitManorCauldronColor::Default;

    void Fields(engine::FieldVisitor& f) override;
};

/// An item that is dropped in.
class MoonlitManorCauldronIngredientSolid final : public MoonlitManorCauldronIngredientBaseSO {
public:
    ItemIDMapper itemIDMapper;
    void Fields(engine::FieldVisitor& f) override;
};

/// A liquid that is poured in.
class MoonlitManorCauldronIngredientLiquid final : public MoonlitManorCauldronIngredientBaseSO {
public:
    engine::Ref<ItemIngredientSO> ingredientSO;
    void Fields(engine::FieldVisitor& f) override;
};

/// The cauldron's recipe table: which ingredient an item or a liquid is, and what two of them make.
class MoonlitManorCauldronRecipeManager final : public engine::Component {
public:
    using Ingredient = MoonlitManorCauldronIngredientBaseSO;
    using Result = MoonlitManorCauldronRecipeResult;

    // These give the ingredient that an item or a liquid is, or null.
    const Ingredient* IsItemPartOfAnyRecipe(ItemBase& item) const;
    const Ingredient* IsItemIngredientPartOfAnyRecipe(const ItemIngredientSO& liquid) const;
    /// An ingredient that is used up as soon as it goes in.
    bool IsItemPerishableOnIncorrectRecipe(ItemBase& item) const;

    /// Of the first recipe that matches; Default if none does.
    Result GetRecipeResult(const Ingredient& first, const Ingredient& second) const;

    // Recipes with the same result share the first one's clip and sound.
    std::string GetRecipeResultAnimation(Result result, const Ingredient& firstAdded) const; // may be empty
    SoundSystem::AudioClipName GetRecipeResultAudioClip(Result result) const;

    void Fields(engine::FieldVisitor& f) override;
    void Validate() override;
    void Created() override;

private:
    struct AnimationByIngredient {
        engine::Ref<Ingredient> ingredient;
        std::string animation;
        void Fields(engine::FieldVisitor& f);
    };

    struct MoonlitManorCauldronRecipe {
        std::vector<engine::Ref<Ingredient>> ingredients; // any two different ones make the result
        Result result = Result::Default;
        SoundSystem::AudioClipName resultAudioClip{};
        std::string resultAnimation;
        bool resultAnimationDependsOnOrder = false;
        std::vector<AnimationByIngredient> resultAnimationsByIngredientOrder;

        bool Matches(const Ingredient& first, const Ingredient& second) const;
        void Fields(engine::FieldVisitor& f);
    };

    const MoonlitManorCauldronRecipe* FindRecipe(Result result) const;

    std::vector<MoonlitManorCauldronRecipe> recipes;
    std::map<std::pair<int, int>, engine::Ref<const Ingredient>> solidIngredientLookup; // by main and variation id
};

} // namespace VidorudIvode
