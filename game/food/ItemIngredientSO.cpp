/*
 * Holds the data of an ingredient and answers what it mixes with and which category it belongs to.
 */
#include "game/food/ItemIngredientSO.h"

namespace VidorudIvode {

void ItemIngredientSO::Fields(engine::FieldVisitor& f)
{
    IdHolderSO::Fields(f);
    f("Resource", Resource);
    f("Color", Color);
    f("IsLiquid", IsLiquid);
    f("DestroySelfOnLiquid", DestroySelfOnLiquid);
    f("BlockIngredientsOverride", BlockIngredientsOverride);
    f("MixCondition", MixCondition);
}

// Looks only at this ingredient's condition, not at the other's. With a condition set, a null
// other is refused.
bool ItemIngredientSO::CanMixWith(const ItemIngredientSO* other) const
{
    return !MixCondition || (other && AreEqualAssets(other->Resource.Get(), MixCondition.Get()));
}

// Both the resource name and the id within the asset's own name must match.
bool ItemIngredientSO::IsCoffee() const
{
    return Resource && Resource->Name() == COFFEE_NAME && Name().find(COFFEE_BEANS_ID) != std::string_view::npos;
}

bool ItemIngredientSO::IsChemical() const { return Resource && Resource->Name() == CHEMICAL_NAME; }

} // namespace VidorudIvode
