/*
 * Adds the food assets and components to the engine's type registry, then passes the same registry
 * on to the subfolders. Types that live directly in this folder have their own line here, while
 * cooking, liquids, machines, recipes and toppings each keep a list of their own. The function
 * holds no state and only forwards the registry it is given.
 */
#include "game/food/Register.h"

#include "engine/scene/Types.h"
#include "game/food/ActionCook.h"
#include "game/food/ActionIngredientProvide.h"
#include "game/food/ActionIngredientReceive.h"
#include "game/food/ActionLiquidFill.h"
#include "game/food/ActionSeekFood.h"
#include "game/food/AdditionalIngredientSpritesController.h"
#include "game/food/CookingContainer.h"
#include "game/food/IngredientFillContainer.h"
#include "game/food/IngredientsManager.h"
#include "game/food/ItemIngredients.h"
#include "game/food/ItemResourceSO.h"
#include "game/food/cooking/Register.h"
#include "game/food/liquids/Register.h"
#include "game/food/machines/Register.h"
#include "game/food/recipes/Register.h"
#include "game/food/toppings/Register.h"

void VidorudIvode::RegisterFood(engine::Types& types)
{
    types.Add<ItemResourceSO>();
    types.Add<ItemIngredientSO>();
    types.Add<IngredientsContainerSO>();
    types.Add<IngredientsManager>();
    types.Add<ItemIngredients>();
    types.Add<ActionIngredientReceive>();
    types.Add<ActionLiquidFill>();
    types.Add<AdditionalIngredientSpritesController>();
    types.Add<IngredientFillContainer>();
    types.Add<ActionCook>();
    types.Add<ActionCantBeCooked>();
    types.Add<CookingContainer>();
    types.Add<ActionIngredientProvide>();
    types.Add<ActionIngredientProvideAfterTime>();
    types.Add<IngredientParticles>();
    types.Add<ActionSeekFood>();
    // From here on each subfolder adds its own types, so a new cooking action belongs in
    // RegisterCooking and not in the list above.
    RegisterCooking(types);
    RegisterLiquids(types);
    RegisterFoodMachines(types);
    RegisterRecipes(types);
    RegisterToppings(types);
}
