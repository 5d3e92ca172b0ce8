/*
 * Adds the market's three component types, the electrical panel and the two alarm controllers, to
 * the given engine::Types.
 */
#include "game/locations/market/Register.h"

#include "engine/scene/Types.h"
#include "game/locations/market/ElectricalPanelController.h"
#include "game/locations/market/MarketAlarms.h"

void VidorudIvode::RegisterMarket(engine::Types& types)
{
    types.Add<ElectricalPanelController>();
    types.Add<AlarmButtonController>();
    types.Add<AlarmButtonMainAreaController>();
}
