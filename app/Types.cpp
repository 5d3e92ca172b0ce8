#include "app/Types.h"

#include "engine/Register.h"

namespace town {

void RegisterTypes(engine::Types& types) { RegisterEngine(types); }

} // namespace town
