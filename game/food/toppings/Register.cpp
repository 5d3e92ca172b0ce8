/*
 * Makes the topping assets, their manager and the components that give or receive toppings known
 * to the engine's type registry. Each Add names one type, and shared bases such as
 * ActionToppingReceiveBase are represented by their subclasses.
 */
#include "game/food/toppings/Register.h"

#include "engine/scene/Types.h"
#include "game/food/toppings/ActionCocktailToppingReceive.h"
#include "game/food/toppings/ActionToppingReceiveBase.h"
#include "game/food/toppings/ActionToppingReceiveGeneric.h"
#include "game/food/toppings/BurgerToppings.h"
#include "game/food/toppings/StackableToppings.h"
#include "game/food/toppings/ToppingProvideContainer.h"
#include "game/food/toppings/ToppingProviders.h"
#include "game/food/toppings/ToppingSO.h"
#include "game/food/toppings/ToppingsManager.h"

void VidorudIvode::RegisterToppings(engine::Types& types)
{
    types.Add<ToppingSO>();
    types.Add<ToppingCocktailSO>();
    types.Add<ToppingSodaSO>();
    types.Add<ToppingsContainerSO>();
    types.Add<ToppingsManager>();
    // This type and ActionGlazeReceive add no members to their base. They are separate so that a
    // lookup by component type can tell them apart.
    types.Add<ActionToppingReceive>();
    types.Add<ActionGlazeReceive>();
    types.Add<ActionToppingReceiveGeneric>();
    types.Add<ActionCocktailToppingReceive>();
    types.Add<ActionGlazeReceiveAsStackable>();
    types.Add<ActionShavingCreamReceiveAsStackable>();
    types.Add<ActionToppingReceiveAsStackableGeneric>();
    types.Add<ActionToppingProvide>();
    types.Add<ActionToppingProvideGeneric>();
    types.Add<ActionGlazeProvide>();
    types.Add<ActionToppingProvideAfterTimeGeneric>();
    types.Add<ActionGlazeProvideAfterTime>();
    types.Add<ActionShavingCreamProvideAfterTime>();
    types.Add<ToppingProvideContainer>();
    // The burger receiver is not an ActionToppingReceiveBase, as it holds many layers instead of
    // one topping, so it comes with providers of its own.
    types.Add<ActionBurgerToppingReceive>();
    types.Add<ActionBurgerToppingProvide>();
    types.Add<ActionBurgerToppingProvideAfterTime>();
}
