#pragma once

#include "engine/core/Color.h"
#include "game/core/IdHolderSO.h"
#include "game/food/ItemResourceSO.h"

#include <string_view>

namespace VidorudIvode {

/// What a cup, pot or shaker can hold: milk, coffee beans, a chemical.
class ItemIngredientSO final : public IdHolderSO {
public:
    static constexpr std::string_view COFFEE_NAME = "Coffee";
    static constexpr std::string_view COFFEE_BEANS_ID = "148";
    static constexpr std::string_view CHEMICAL_NAME = "Chemical";

    engine::Ref<ItemResourceSO> Resource;
    engine::Color Color;
    bool IsLiquid = false;
    bool DestroySelfOnLiquid = false;
    bool BlockIngredientsOverride = false;
    engine::Ref<ItemResourceSO> MixCondition; // the only category it mixes with; null: any

    bool CanMixWith(const ItemIngredientSO* other) const;
    bool IsCoffee() const;
    bool IsChemical() const;

    void Fields(engine::FieldVisitor& f) override;
};

/// All ingredients of the game. One that is missing here is not restored from a save.
class IngredientsContainerSO final : public IdHoldersContainerSO<ItemIngredientSO> {};

} // namespace VidorudIvode
