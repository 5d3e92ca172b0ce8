#pragma once

#include "engine/core/Color.h"
#include "game/items/actions/ActionBase.h"

#include <functional>
#include <vector>

namespace engine {
class Material;
class SpriteRenderer;
} // namespace engine

namespace VidorudIvode {

class ItemIngredientSO;
class ItemIngredients;

/// Shows the liquid that a cup holds, and lets others fill, drink and recolour it.
class ActionLiquidFill : public ActionBase {
public:
    bool CanInteractWith(ItemBase&) const override { return false; }
    void StartAction(ItemBase&) override {}
    void StopAction(ItemBase&) override { CancelFill(); }

    /// Bypasses the rules of ActionIngredientReceive.
    void FillLiquid(ItemIngredientSO& ingredient);
    void FillAfterDelay(ItemIngredientSO& ingredient, float delay, std::function<void()> onFillFinish = {});
    void CancelFill();
    void ConsumeLiquid();

    bool HasLiquid() const { return hasLiquid; } // also true for an ingredient that is not a liquid
    bool HasChemicalLiquid() const;
    bool ConsumeWhole() const { return consumeWhole; }
    ItemIngredients* GetItemIngredients() const { return ingredients.Get(); }

    // Both also show the liquid.
    void SetLiquidColor(engine::Color color);
    void SetLiquidColorMaterial(engine::Material* material);

    void Fields(engine::FieldVisitor& f) override;
    void Validate() override;
    void Created() override;

protected:
    virtual void ShowFillVisual(const ItemIngredientSO& ingredient, bool addedByPlayer);

private:
    void OnIngredientAdded(ItemIngredientSO* ingredient, bool addedByPlayer);
    void OnIngredientRemoved(ItemIngredientSO* ingredient, bool removedByPlayer);
    void HideFillVisual();

    std::vector<engine::Ref<engine::SpriteRenderer>> liquidVisuals;
    bool consumeWhole = false; // drinking uses up the item, not one portion
    engine::Ref<ItemIngredients> ingredients;
    bool autoSerializeIngredients = true;

    bool hasLiquid = false;
    int fillDelayTweenId = -1;
    std::vector<engine::Ref<engine::Material>> defaultMaterials; // one for each liquid visual
};

} // namespace VidorudIvode
