/*
 * Adds the components and data types of gift packing and sending to the engine's type registry, in
 * a single call.
 */
#include "game/shops/packing/Register.h"

#include "engine/scene/Types.h"
#include "game/shops/packing/ActionPackingPaperProvide.h"
#include "game/shops/packing/ActionPackingPaperReceive.h"
#include "game/shops/packing/GiftPackingController.h"
#include "game/shops/packing/PackingBoxController.h"
#include "game/shops/packing/PackingPaperDataSO.h"
#include "game/shops/packing/PlacementPackingArea.h"
#include "game/shops/packing/PlacementPackingPaperRack.h"
#include "game/shops/packing/SendingScreenController.h"
#include "game/shops/packing/SendingStationController.h"

void VidorudIvode::RegisterPacking(engine::Types& types)
{
    types.Add<ActionPackingPaperProvide>();
    types.Add<ActionPackingPaperReceive>();
    types.Add<GiftPackingController>();
    types.Add<PackingBoxController>();
    // Has no header of its own: the container type is declared beside its element in
    // PackingPaperDataSO.h.
    types.Add<PackingPaperDataContainerSO>();
    types.Add<PackingPaperDataSO>();
    types.Add<PlacementPackingArea>();
    types.Add<PlacementPackingPaperRack>();
    // Declared in SendingStationController.h, together with the station that switches its look.
    types.Add<SendButtonController>();
    types.Add<SendingScreenController>();
    types.Add<SendingStationController>();
}
