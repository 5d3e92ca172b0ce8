#pragma once

#include "engine/core/Event.h"
#include "game/items/actions/FlagActions.h"

#include <vector>

namespace VidorudIvode {

class ItemIngredientSO;
class ItemIngredients;
class ItemResourceSO;

/// The gate through which ingredients get into a cup or a bowl.
class ActionIngredientReceive final : public FlagAction {
public:
    /// False, with nothing changed, when the ingredient is refused.
    bool TryToAddIngredient(ItemIngredientSO& ingredient, bool isHot);

    engine::Event<ItemIngredientSO&> OnIngredientReceived;

    void Fields(engine::FieldVisitor& f) override;
    void Validate() override;
    void Created() override;

private:
    bool IsAllowed(const ItemIngredientSO& ingredient) const;
    bool Admit(ItemIngredientSO& ingredient);
    ItemIngredientSO* FindMixtureWith(ItemIngredientSO& ingredient) const;
    void OnIngredientRemoved(ItemIngredientSO* ingredient, bool removedByPlayer);

    engine::Ref<ItemIngredients> ingredients;
    bool autoSerializeIngredients = true;
    bool allowOnlySpecificResources = false;
    std::vector<engine::Ref<ItemResourceSO>> allowResources;
    bool validateMixingCondition = false;
};

} // namespace VidorudIvode
