#pragma once

#include "engine/scene/Component.h"
#include "game/core/records/SavableComponent.h"

#include <string>
#include <vector>

namespace engine {
class ParticleSystem;
}
namespace LightsSystem {
class LitColorRenderer;
}

namespace VidorudIvode {

class ClickActionStateChanger;
class IngredientFillContainer;
class ItemIngredientSO;
class ItemIngredients;

struct CoffeeFillSaveData {
    int FillIndex = 0;
    void Fields(engine::FieldVisitor& f) { f({"FillIndex", "<FillIndex>k__BackingField"}, FillIndex); }
};

/// A spout with a tank: each brew uses one level, and loading the grinder fills it up again.
/// What is in the grinder decides the drink and its colour.
class CoffeeMachineController final : public engine::Component, public SavableComponent<CoffeeFillSaveData> {
public:
    CoffeeFillSaveData State() const override;
    void Restore(const CoffeeFillSaveData& record) override;

    void Fields(engine::FieldVisitor& f) override;
    void Created() override;
    void Started() override;

private:
    static constexpr int EMPTY = -1;

    struct CoffeeIngredientData {
        engine::Ref<ItemIngredientSO> GrinderIngredient;
        engine::Ref<ItemIngredientSO> LiquidIngredient;
        void Fields(engine::FieldVisitor& f);
    };

    void OnButtonStateChanged(int state, bool playerClicked);
    void OnIngredientLoaded(ItemIngredientSO* ingredient, bool addedByPlayer);
    ItemIngredientSO* LiquidOf(ItemIngredientSO& ingredient) const;
    void SetLevel(int level);
    int FullLevel() const { return static_cast<int>(coffeeFillVisuals.size()) - 1; }

    engine::Ref<IngredientFillContainer> coffeeFillContainer;
    engine::Ref<engine::ParticleSystem> coffeeParticles;
    engine::Ref<ClickActionStateChanger> coffeeButtonClick;
    std::vector<CoffeeIngredientData> grinderToLiquidRemapData;
    std::vector<engine::Ref<LightsSystem::LitColorRenderer>> coffeeFillVisuals; // one for each level, the full one last
    engine::Ref<ItemIngredients> grinderIngredients;

    int activeFillIndex = EMPTY;
    bool saveLoaded = false;
};

} // namespace VidorudIvode
