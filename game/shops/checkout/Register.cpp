/*
 * Hands the checkout's components to the type registry in one call. A further component needs its
 * own Add line here.
 */
#include "game/shops/checkout/Register.h"

#include "engine/scene/Types.h"
#include "game/shops/checkout/CashRegisterItemScanning.h"
#include "game/shops/checkout/CashierScanningManager.h"
#include "game/shops/checkout/ConveyerManager.h"
#include "game/shops/checkout/ConveyerPlacementController.h"

void VidorudIvode::RegisterCheckouts(engine::Types& types)
{
    types.Add<CashRegisterItemScanning>();
    types.Add<CashierScanningManager>();
    types.Add<ConveyerManager>();
    types.Add<ConveyerPlacementController>();
}
