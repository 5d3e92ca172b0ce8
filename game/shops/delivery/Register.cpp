/*
 * Adds the delivery area's types to the engine::Types it is given, one Add call per type. A
 * further type takes an include and a line of its own here.
 */
#include "game/shops/delivery/Register.h"

#include "engine/scene/Types.h"
#include "game/shops/delivery/DeliveryController.h"
#include "game/shops/delivery/DeliveryConveyor.h"
#include "game/shops/delivery/DeliveryItemsSO.h"
#include "game/shops/delivery/DeliveryLever.h"
#include "game/shops/delivery/DeliverySceneItemsTacker.h"
#include "game/shops/delivery/DeliveryScreenController.h"

void Delivery::RegisterDelivery(engine::Types& types)
{
    types.Add<DeliveryController>();
    types.Add<DeliveryConveyor>();
    types.Add<DeliveryItemsSO>();
    types.Add<DeliveryLever>();
    types.Add<DeliverySceneItemsTacker>();
    types.Add<DeliveryScreenController>();
}
