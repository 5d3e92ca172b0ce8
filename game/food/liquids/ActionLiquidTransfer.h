#pragma once

#include "game/items/actions/ItemRotation.h"
#include "game/items/actions/PendingCalls.h"

namespace VidorudIvode {

class ActionFullyRotate;
class ItemIngredientSO;
class ItemIngredients;

/// A jug: while carried it pours one portion into each cup that it is held against.
class ActionLiquidTransfer : public DelayedAction {
public:
    bool CanInteractWith(ItemBase& target) const override;

    void Fields(engine::FieldVisitor& f) override;
    void Validate() override;
    void Created() override;

protected:
    float Delay() const override { return combineAfter; }
    void Perform(ItemBase& target) override;
    virtual bool CanPourInto(const ItemBase& target, const ItemIngredientSO& liquid) const;

    bool HasLiquidFor(const ItemBase& target) const;

private:
    void OnItemRotated(ItemRotation);

    float combineAfter = USUAL_DELAY;
    engine::Ref<ActionFullyRotate> actionFullyRotate; // optional: every turn spills a portion
    engine::Ref<ItemIngredients> ingredients;
};

} // namespace VidorudIvode
