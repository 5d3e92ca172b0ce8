#pragma once

#include "engine/scene/Forward.h"

namespace town {

/// Registers every type that content may name.
void RegisterTypes(engine::Types& types);

} // namespace town
