#pragma once

#include "game/items/actions/PendingCalls.h"

#include <vector>

namespace engine {
class ParticleSystem;
class SpriteRenderer;
} // namespace engine

namespace VidorudIvode {

class ItemIngredientSO;

/// A single-use source, such as a sugar lump: destroyed once a cup has accepted its ingredient.
class ActionIngredientProvide final : public ActionBase {
public:
    ItemIngredientSO* Ingredient() const { return ingredient.Get(); }

    bool CanInteractWith(ItemBase& item) const override;
    void StartAction(ItemBase& item) override;
    void StopAction(ItemBase&) override {}

    void Fields(engine::FieldVisitor& f) override;
    void Created() override;

private:
    engine::Ref<ItemIngredientSO> ingredient;
    std::vector<engine::Ref<engine::SpriteRenderer>> recolorSrs; // tinted with the ingredient's colour
};

/// A source that never runs out, such as a bottle: gives its ingredient after a time of contact.
class ActionIngredientProvideAfterTime : public DelayedAction {
public:
    ItemIngredientSO* Ingredient() const { return ingredient.Get(); }

    bool CanInteractWith(ItemBase& item) const override;

    void Fields(engine::FieldVisitor& f) override;

protected:
    float Delay() const override { return combineAfter; }
    void Perform(ItemBase& item) override;

private:
    engine::Ref<ItemIngredientSO> ingredient;
    float combineAfter = 1;
    bool provideOnlyWhileDragging = true;
};

/// Tints particles with the colour of what its item provides.
class IngredientParticles final : public engine::Component {
public:
    void Fields(engine::FieldVisitor& f) override;
    void Validate() override;
    void Started() override;

private:
    engine::Ref<ActionIngredientProvideAfterTime> provideIngredient;
    engine::Ref<engine::ParticleSystem> particles;
};

} // namespace VidorudIvode
