/*
 * Builds a burger by stacking flat layers on a bun and saves them in order. A provider calls
 * AddTopping, which draws the layer, records it with its cook state and announces the change.
 * Restore draws from the record through the same SpawnToppingVisual, so the count of drawn layers,
 * the raised parts and the colliders grow alike in both cases. An ingredient is destroyed once it
 * has become a layer, whereas the provider that works after a time leaves its item in place.
 */
#include "game/food/toppings/BurgerToppings.h"

#include "engine/physics/BoxCollider.h"
#include "engine/reflection/Fields.h"
#include "game/items/AutoSerializerItems.h"
#include "game/items/colliders/BoundsCollider.h"
#include "game/items/colliders/GroundCollider.h"
#include "game/items/spawning/ItemChange.h"
#include "game/placement/addons/ItemStorage.h"

using engine::Ref;
using engine::Vec2;

namespace VidorudIvode {

namespace {

/// Keeps the lower edge where it is.
void GrowUpwards(BoxColliderBase* box, float by)
{
    // A box grows around its centre, so half the growth goes into the offset. With height 1 and
    // offset 0 the lower edge is at -0.5; growing by 0.2 gives height 1.2 and offset 0.1, and 0.1
    // - 0.6 is still -0.5.
    if (box)
        box->SetBox(box->GetBoxCollider().Size() + Vec2{0, by}, box->GetBoxCollider().Offset() + Vec2{0, by / 2});
}

ActionCook::CookState CookStateOf(const ItemBase& item)
{
    const auto* cook = item.GetActionOfType<ActionCook>();
    // An item that cannot be cooked counts as raw.
    return cook ? cook->CurrentCookState() : ActionCook::CookState::Raw;
}

} // namespace

void ToppingSaveInfo::Fields(engine::FieldVisitor& f)
{
    f("id", id);
    f("cookState", cookState);
}

void BurgerData::Fields(engine::FieldVisitor& f)
{
    f({"SavedToppings", "<SavedToppings>k__BackingField"}, SavedToppings);
}

void ActionBurgerToppingReceive::Fields(engine::FieldVisitor& f)
{
    ToppingHolder::Fields(f);
    f("basePosition", basePosition);
    f("moveUpTransforms", moveUpTransforms);
    f("useAutoSerialize", useAutoSerialize);
    f("boundsCol", boundsCol);
    f("overlapCol", overlapCol);
    f("initialToppings", initialToppings);
    f.Shown("spawnedToppingsCount", spawnedToppingsCount);
}

void ActionBurgerToppingReceive::Validate()
{
    ToppingHolder::Validate();
    if (useAutoSerialize) {
        AutoSerializerItems::Require(boundsCol, *this, "boundsCol");
        AutoSerializerItems::Require(overlapCol, *this, "overlapCol");
    }
}

void ActionBurgerToppingReceive::AddTopping(const ToppingSO& topping, ActionCook::CookState cookState)
{
    SpawnToppingVisual(topping, cookState);
    toppingData.SavedToppings.push_back({topping.Id(), cookState});
    AnnounceItemChange(*selfItem, *this);
}

void ActionBurgerToppingReceive::SpawnToppingVisual(const ToppingSO& topping, ActionCook::CookState cookState)
{
    const Vec2 base = basePosition->GetTransform().LocalPosition().XY();
    // The count is read before it rises, so the first layer lies at the base itself. With a base
    // height of 0.1, the third layer is at 0.1 + 0.2 * 2 = 0.5. basePosition must not be among the
    // parts moved up below, or the rise would count twice.
    DrawTopping(topping, base + Vec2{0, HEIGHT_INCREMENT * static_cast<float>(spawnedToppingsCount++)}, cookState);
    for (const Ref<engine::Object>& part : moveUpTransforms) {
        engine::Transform& transform = part->GetTransform();
        transform.SetLocalPosition(transform.LocalPosition() + engine::Vec3{0, HEIGHT_INCREMENT});
    }
    GrowUpwards(boundsCol.Get(), HEIGHT_INCREMENT);
    GrowUpwards(overlapCol.Get(), HEIGHT_INCREMENT);
}

void ActionBurgerToppingReceive::Restore(const BurgerData& record)
{
    toppingData = record;
    // AddTopping would append to the very list being walked and announce each layer. A layer with
    // an unknown id is skipped without leaving a gap, as the count rises only on drawing, but it
    // stays in the record for the next save.
    for (const ToppingSaveInfo& layer : toppingData.SavedToppings)
        if (const ToppingSO* topping = FindSavedTopping(layer.id))
            SpawnToppingVisual(*topping, layer.cookState);
}

BurgerData ActionBurgerToppingReceive::State() const
{
    if (HasToppings())
        return toppingData;
    BurgerData initial;
    // Without a cook state given, these layers are saved as raw.
    for (const Ref<ToppingSO>& topping : initialToppings)
        initial.SavedToppings.push_back({topping->Id()});
    return initial;
}

void ActionBurgerToppingProvide::Fields(engine::FieldVisitor& f)
{
    ActionBase::Fields(f);
    f("toppingSO", toppingSO);
}

bool ActionBurgerToppingProvide::CanInteractWith(ItemBase& item) const
{
    const auto* other = item.GetActionOfType<ActionBurgerToppingReceive>();
    if (hasAlreadyProvided || !other || !toppingSO || ItemStorage::KeepsApart(*selfItem, item))
        return false;
    const auto* own = selfItem->GetActionOfType<ActionBurgerToppingReceive>();
    // An ingredient that is no bun itself passes at once. A bun must be bare, and must either meet
    // a burger that has layers or be the one with a state controller, so that two bare buns do not
    // each become a layer of the other.
    return !own || (!own->HasToppings() && (other->HasToppings() || selfItem->CurrentStateController));
}

void ActionBurgerToppingProvide::StartAction(ItemBase& item)
{
    item.GetActionOfType<ActionBurgerToppingReceive>()->AddTopping(*toppingSO, CookStateOf(*selfItem));
    // Makes CanInteractWith refuse from now on, so that this item cannot give a second layer while
    // it is being removed.
    hasAlreadyProvided = true;
    selfItem->DestroyItem(true, true);
}

bool ActionBurgerToppingProvideAfterTime::HasNeededAction(const ItemBase& item) const
{
    return item.HasActionOfType<ActionBurgerToppingReceive>();
}

void ActionBurgerToppingProvideAfterTime::PerformToppingProvide(ItemBase& item, const ToppingSO& topping)
{
    item.GetActionOfType<ActionBurgerToppingReceive>()->AddTopping(topping, CookStateOf(*selfItem));
}

} // namespace VidorudIvode
