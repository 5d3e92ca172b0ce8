#include "game/locations/school/chemistry/ChemistryActions.h"

#include "engine/reflection/Fields.h"
#include "game/food/ItemIngredients.h"
#include "game/items/AutoSerializerItems.h"
#include "game/locations/school/chemistry/ActionChemistryRotate.h"

namespace VidorudIvode {

void ActionChemistryHolder::Fields(engine::FieldVisitor& f)
{
    ActionBase::Fields(f);
    f("fillCenterPosition", fillCenterPosition);
    f("RotationMaxMinDistance", RotationMaxMinDistance);
    f("FillThreshold", FillThreshold);
    f("canBeFilled", canBeFilled);
    f("ingredients", ingredients);
}

void ActionChemistryHolder::Validate()
{
    ActionBase::Validate();
    AutoSerializerItems::Require(ingredients, *this, "ingredients");
    if (!fillCenterPosition)
        fillCenterPosition = GetObject();
}

engine::Vec3 ActionChemistryHolder::FillCenterPosition() const { return fillCenterPosition->GetTransform().Position(); }

bool ActionChemistryHolder::HasLiquid() const { return ingredients->HasLiquid(); }

bool ActionChemistryHolder::HasChemicalLiquid() const { return ingredients->HasChemical(); }

bool ActionChemistryHolder::CanInteractWith(ItemBase& pourer) const
{
    return canBeFilled && pourer.HasActionOfType<ActionChemistryRotate>();
}

void ActionChemistryHolder::StartAction(ItemBase& pourer)
{
    pourer.GetActionOfType<ActionChemistryRotate>()->AddChemistryHolder(*this);
}

void ActionChemistryHolder::StopAction(ItemBase& pourer)
{
    if (auto* rotate = pourer.GetActionOfType<ActionChemistryRotate>())
        rotate->RemoveChemistryHolder(*this);
}

bool ActionChemistryStationaryProvide::CanInteractWith(ItemBase& vessel) const
{
    return !selfItem->CurrentStateController && vessel.HasActionOfType<ActionChemistryHolder>();
}

void ActionChemistryLiquidTransfer::Fields(engine::FieldVisitor& f)
{
    ActionLiquidTransfer::Fields(f);
    f("chemistryResourceMatch", chemistryResourceMatch);
}

bool ActionChemistryLiquidTransfer::CanPourInto(const ItemBase& target, const ItemIngredientSO& liquid) const
{
    const bool isVessel = target.HasActionOfType<ActionChemistryHolder>();
    if (AreEqualAssets(liquid.Resource.Get(), chemistryResourceMatch.Get()))
        return isVessel;
    return !isVessel && ActionLiquidTransfer::CanPourInto(target, liquid);
}

} // namespace VidorudIvode
