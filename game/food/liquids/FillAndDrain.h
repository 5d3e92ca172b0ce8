#pragma once

#include "game/items/actions/FlagActions.h"

namespace VidorudIvode {

class ItemIngredientSO;
class ItemIngredients;

/// Fills any cup that it meets at once, past the cup's admission rules: a punch bowl.
class ActionLiquidFiller final : public ActionBase {
public:
    bool CanInteractWith(ItemBase& cup) const override;
    void StartAction(ItemBase& cup) override;
    void StopAction(ItemBase&) override {}

    void Fields(engine::FieldVisitor& f) override;
    void Validate() override;

private:
    engine::Ref<ItemIngredientSO> fillIngredient;
};

/// A resting cup that loses a portion each time a drainer touches it.
class ActionLiquidDrainable final : public ActionBase {
public:
    bool CanInteractWith(ItemBase& drainer) const override;
    void StartAction(ItemBase& drainer) override;
    void StopAction(ItemBase&) override {}

    void Fields(engine::FieldVisitor& f) override;
    void Validate() override;

private:
    engine::Ref<engine::ParticleSystem> drainEffect; // optional
    engine::Ref<ItemIngredients> ingredient;
};

/// Marks a sponge.
class ActionLiquidDrainer final : public FlagAction {};

} // namespace VidorudIvode
