/*
 * Links chemistry vessels with the items that fill them. Contact with a pourer only registers the
 * vessel there; the pourer's ActionChemistryRotate then calls ActionChemistryProvide frame by
 * frame. That class hands starts on to its timed base until Perform has run for the vessel, and
 * then ignores them until StopAction. Pouring from one vessel into another is decided separately,
 * in ActionChemistryLiquidTransfer.
 */
#include "game/locations/school/chemistry/ChemistryActions.h"

#include "engine/reflection/Fields.h"
#include "game/food/ItemIngredients.h"
#include "game/items/AutoSerializerItems.h"
#include "game/locations/school/chemistry/ActionChemistryRotate.h"

#include <algorithm>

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
    // Falls back to the vessel's own object, so FillCenterPosition can use the reference without a
    // test.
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
    // There is no null test because CanInteractWith has already required this action of the
    // pourer.
    pourer.GetActionOfType<ActionChemistryRotate>()->AddChemistryHolder(*this);
}

void ActionChemistryHolder::StopAction(ItemBase& pourer)
{
    if (auto* rotate = pourer.GetActionOfType<ActionChemistryRotate>())
        rotate->RemoveChemistryHolder(*this);
}

bool ActionChemistryHolder::IsWorkingOn(const ItemBase& pourer) const
{
    const auto* rotate = pourer.GetActionOfType<ActionChemistryRotate>();
    return rotate && rotate->IsPouringInto(*this);
}

void ActionChemistryProvide::StartAction(ItemBase& vessel)
{
    if (std::ranges::find(served, &vessel, &engine::Ref<ItemBase>::Get) == served.end())
        ActionIngredientProvideAfterTime::StartAction(vessel);
}

void ActionChemistryProvide::StopAction(ItemBase& vessel)
{
    // Forgetting the vessel is what allows it a new portion at the next contact. References that
    // have become empty are dropped along the way, so the list does not grow.
    std::erase_if(served, [&](const engine::Ref<ItemBase>& one) { return !one || one == &vessel; });
    ActionIngredientProvideAfterTime::StopAction(vessel);
}

void ActionChemistryProvide::Perform(ItemBase& vessel)
{
    // Noted before the base class does its work, so a start that arrives during that work is
    // already refused.
    served.emplace_back(vessel);
    ActionIngredientProvideAfterTime::Perform(vessel);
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
    const auto* vessel = target.GetActionOfType<ActionChemistryHolder>();
    const auto* tilt = selfItem->GetActionOfType<ActionChemistryRotate>();
    // The matching resource needs a chemistry vessel as its target. Reach counts only for a pourer
    // that can tilt and is being dragged; one at rest, or without a tilt action, may pour at once.
    if (AreEqualAssets(liquid.Resource.Get(), chemistryResourceMatch.Get()))
        return vessel && (!tilt || !selfItem->IsDragging() || tilt->IsWithinReach(*vessel));
    // Other liquids are kept out of chemistry vessels first, and then the base class's rule
    // decides.
    return !vessel && ActionLiquidTransfer::CanPourInto(target, liquid);
}

} // namespace VidorudIvode
