/*
 * Makes the recipe assets and the combining and hot sauce components known to the engine's type
 * registry, one Add for each type.
 */
#include "game/food/recipes/Register.h"

#include "engine/scene/Types.h"
#include "game/food/recipes/ActionCombine.h"
#include "game/food/recipes/HotSauce.h"
#include "game/food/recipes/RecipeSO.h"

void VidorudIvode::RegisterRecipes(engine::Types& types)
{
    types.Add<RecipeSO>();
    types.Add<RecipesContainerSO>();
    // Registered in its own right as well as serving as the base of ActionCombineAfterTime.
    types.Add<ActionCombine>();
    types.Add<ActionCombineAfterTime>();
    types.Add<ActionHotSauceProvide>();
    types.Add<ActionHotSauceReceive>();
}
