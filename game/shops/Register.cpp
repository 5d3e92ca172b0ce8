#include "game/shops/Register.h"

#include "game/shops/packing/Register.h"

void VidorudIvode::RegisterShops(engine::Types& types) { RegisterPacking(types); }
