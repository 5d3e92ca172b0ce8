/*
 * Has the engine, the services and the game add their types, in that order.
 */
#include "app/Types.h"

#include "engine/Register.h"
#include "game/Register.h"
#include "services/Register.h"

namespace town {

void RegisterTypes(engine::Types& types)
{
    RegisterEngine(types);
    RegisterServices(types);
    RegisterGame(types);
}

} // namespace town
