#include "app/Types.h"

#include "engine/Register.h"
#include "game/Register.h"

namespace town {

void RegisterTypes(engine::Types& types)
{
    RegisterEngine(types);
    RegisterGame(types);
}

} // namespace town
