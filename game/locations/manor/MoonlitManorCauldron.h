#pragma once

#include "engine/particles/ParticleSystem.h"
#include "game/core/names/Forward.h"
#include "game/core/records/SavableComponent.h"
#include "game/locations/manor/MoonlitManorCauldronRecipeManager.h"
#include "game/placement/Forward.h"

#include <string>
#include <vector>

namespace VidorudIvode {

class ActionIngredientReceive;
class AnimationsController;
class ItemIngredients;
class TrashBinController;

struct MoonlitManorCauldronData {
    std::string dissolved; // asset path of the ingredient in the brew; empty if that still lies in the cauldron
    bool isBrewed = false; // it has completed a recipe, so the brew has its usual colour again

    void Fields(engine::FieldVisitor& f);
};

/// Each ingredient colours the brew, and two that form a recipe make its result. After a load the brew is taken from
/// an ingredient that is still inside, unless it held one that had dissolved.
class MoonlitManorCauldron final : public engine::Component, public SavableComponent<MoonlitManorCauldronData> {
public:
    void Fields(engine::FieldVisitor& f) override;
    void Created() override;
    void Started() override;

    MoonlitManorCauldronData State() const override;
    void Restore(const MoonlitManorCauldronData& record) override;

private:
    using Ingredient = MoonlitManorCauldronIngredientBaseSO;
    using Result = MoonlitManorCauldronRecipeResult;

    struct ColorReaction {
        MoonlitManorCauldronColor colorType = MoonlitManorCauldronColor::Default;
        std::string cauldronLiquidAnimation;
        engine::Ref<engine::ParticleSystem> particles; // optional
        void Fields(engine::FieldVisitor& f);
    };

    void OnItemPlaced(ItemBase& item);
    void OnLiquidReceived(ItemIngredientSO& liquid);
    bool EmptyFlask(ItemBase& item);
    void OnItemsRemoved(int amount);
    std::vector<ItemBase*> ItemsInside() const;
    ItemBase* FindInside(const Ingredient& ingredient) const;

    void AddIngredient(const Ingredient& added);
    void ThrowOutAllBut(const Ingredient& added);
    void SwitchToColorOf(const Ingredient& ingredient);
    void ShowResult(Result result);
    void FinishResult();
    void ShowDefaultLiquid();

    engine::Ref<MoonlitManorCauldronRecipeManager> recipeManager;
    engine::Ref<OverlapInteraction> overlapInteraction;
    engine::Ref<PlacementBase> placement;
    engine::Ref<TrashBinController> trashBinController;
    engine::Ref<ActionIngredientReceive> ingredientReceiver;
    engine::Ref<ItemIngredients> itemIngredientsComponent;
    engine::Ref<ItemDraggable> glowLolipopPrefab;
    engine::Ref<ItemDraggable> catPrefab;
    SoundSystem::AudioClipName itemSpawnAudioClip{};
    SoundSystem::AudioClipName liquidReceiveAudioClip{};
    std::vector<ColorReaction> ingredientColorReactions;
    engine::Ref<AnimationsController> animationsController;
    std::string bubblingAnimation;
    std::string defaultAnimation;
    engine::Ref<engine::ParticleSystem> defaultParticles;

    engine::Ref<const Ingredient> previousIngredient;
    bool isBrewed = false;                 // see MoonlitManorCauldronData
    Result cachedResult = Result::Default; // brewed, and not yet handed out
    int resultDelayId = -1;
};

} // namespace VidorudIvode
