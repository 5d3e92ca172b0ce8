#include "game/shops/packing/Register.h"

#include "engine/scene/Types.h"
#include "game/shops/packing/ActionPackingPaperProvide.h"
#include "game/shops/packing/ActionPackingPaperReceive.h"
#include "game/shops/packing/PackingPaperDataSO.h"
#include "game/shops/packing/PlacementPackingArea.h"
#include "game/shops/packing/PlacementPackingPaperRack.h"

void VidorudIvode::RegisterPacking(engine::Types& types)
{
    types.Add<ActionPackingPaperProvide>();
    types.Add<PackingPaperDataSO>();
    types.Add<PlacementPackingArea>();
    types.Add<PlacementPackingPaperRack>();
    types.Add<ActionPackingPaperReceive>();
    types.Add<PackingPaperDataContainerSO>();
}
