/*
 * Keeps one topping on an item: its drawing, its id and its saved record. AddTopping replaces the
 * drawing, records the id and announces the change, while Restore rebuilds the same state from a
 * record without event or announcement. Both draw through virtual methods, where subclasses add
 * their effects on the drink.
 */
#include "game/food/toppings/ActionToppingReceiveBase.h"

#include "engine/render/SortingGroup.h"
#include "game/items/ItemBase.h"
#include "game/items/spawning/ItemChange.h"

namespace VidorudIvode {

void ActionToppingReceiveBase::Fields(engine::FieldVisitor& f)
{
    ToppingHolder::Fields(f);
    f("toppingPosition", toppingPosition);
    f("sortingGroup", sortingGroup);
    f("allowToppingSwap", allowToppingSwap);
    f("hasCustomScale", hasCustomScale);
    f("customScale", customScale);
    f("initialToppingSO", initialToppingSO);
    f("OnToppingReceived", OnToppingReceived);
    f.Getter("ToppingId", this, &ActionToppingReceiveBase::ToppingId);
}

bool ActionToppingReceiveBase::AddTopping(const ToppingSO& topping)
{
    if (hasTopping && (!allowToppingSwap || toppingId == topping.Id()))
        return false; // a second one of the same kind would vanish without a change
    RemoveDrawnToppings();
    OnToppingReceived();
    // Set before the visual is spawned, since a subclass may change the drink there, and its
    // ingredient handler looks up the current ToppingId.
    toppingId = topping.Id();
    hasTopping = true;
    SpawnToppingVisual(topping);
    AnnounceItemChange(*selfItem, *this);
    return true;
}

void ActionToppingReceiveBase::SpawnToppingVisual(const ToppingSO& topping)
{
    const engine::Vec2 at = toppingPosition ? toppingPosition->GetTransform().LocalPosition().XY() : engine::Vec2{};
    DrawTopping(topping, at, ActionCook::CookState::None);
}

void ActionToppingReceiveBase::ClearTopping()
{
    toppingId = "";
    hasTopping = false;
    RemoveDrawnToppings();
}

void ActionToppingReceiveBase::Restore(const ToppingData& record)
{
    ClearTopping();
    // Kept even if no topping is found for it, so that the next save writes the same id back.
    // hasTopping then stays false and a new topping can be added.
    toppingId = record.Id;
    if (const ToppingSO* topping = FindSavedTopping(record.Id)) {
        hasTopping = true;
        RestoreToppingVisual(*topping);
    }
}

ToppingData ActionToppingReceiveBase::State() const
{
    // A cleared topping holds an empty string, which counts as a value, so the initial topping
    // does not stand in for it.
    return {toppingId.value_or(initialToppingSO ? initialToppingSO->Id() : "")};
}

int ActionToppingReceiveBase::GetSortingOrder() const { return sortingGroup ? sortingGroup->Order() : 0; }

} // namespace VidorudIvode
