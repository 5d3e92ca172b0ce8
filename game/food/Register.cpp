#include "game/food/Register.h"

#include "engine/scene/Types.h"
#include "game/food/IngredientsManager.h"
#include "game/food/ItemIngredients.h"
#include "game/food/ItemResourceSO.h"

void VidorudIvode::RegisterFood(engine::Types& types)
{
    types.Add<ItemResourceSO>();
    types.Add<ItemIngredientSO>();
    types.Add<IngredientsContainerSO>();
    types.Add<IngredientsManager>();
    types.Add<ItemIngredients>();
}
