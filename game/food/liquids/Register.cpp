/*
 * Registers the five action classes for transferring, filling and draining liquids with the type
 * collection that the caller passes in, and keeps no state itself.
 */
#include "game/food/liquids/Register.h"

#include "engine/scene/Types.h"
#include "game/food/liquids/ActionLiquidFillLatteCup.h"
#include "game/food/liquids/ActionLiquidTransfer.h"
#include "game/food/liquids/FillAndDrain.h"

void VidorudIvode::RegisterLiquids(engine::Types& types)
{
    types.Add<ActionLiquidTransfer>();
    types.Add<ActionLiquidFiller>();
    types.Add<ActionLiquidDrainable>();
    types.Add<ActionLiquidDrainer>();
    types.Add<ActionLiquidFillLatteCup>();
}
