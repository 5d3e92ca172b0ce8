#pragma once

#include "engine/core/Event.h"
#include "engine/scene/Component.h"
#include "game/core/records/SavableComponent.h"
#include "game/food/ItemIngredientSO.h"

namespace VidorudIvode {

struct IngredientData {
    std::string Id;
    int CurrHoldAmount = 0;

    void Fields(engine::FieldVisitor& f)
    {
        f("Id", Id);
        f("CurrHoldAmount", CurrHoldAmount);
    }
};

/// The contents of a cup, bowl or shaker: at most one ingredient, in a number of portions.
class ItemIngredients final : public engine::Component, public SavableComponent<IngredientData> {
public:
    ItemIngredientSO* Ingredient() const { return ingredient.Get(); }
    ItemResourceSO* GetResource() const { return ingredient ? ingredient->Resource.Get() : nullptr; }
    bool HasIngredient() const { return ingredient != nullptr; }
    bool HasIngredient(const ItemIngredientSO* other) const { return AreEqualAssets<IdHolderSO>(Ingredient(), other); }
    bool HasLiquid() const { return ingredient && ingredient->IsLiquid; }
    bool HasChemical() const { return ingredient && ingredient->IsChemical(); }

    /// Fills all portions. An earlier ingredient is replaced without a removal event.
    void AddIngredient(ItemIngredientSO* added, bool addedByPlayer);
    /// Uses one portion; the ingredient goes with the last. Check HasIngredient first.
    void RemoveIngredient(ItemIngredientSO* removed, bool removedByPlayer);
    void ConsumeIngredient() { RemoveIngredient(Ingredient(), true); }

    // The ingredient, and whether the player caused the change.
    engine::Event<ItemIngredientSO*, bool> OnIngredientAdded;
    engine::Event<ItemIngredientSO*, bool> OnIngredientRemoved;

    IngredientData State() const override;
    void Restore(const IngredientData& record) override;

    void Fields(engine::FieldVisitor& f) override;

private:
    engine::Ref<ItemIngredientSO> ingredient;
    int holdAmount = 1;
    int currHoldAmount = 0; // also 0 for an ingredient that the template sets
};

} // namespace VidorudIvode
