/*
 * Declares the call that adds the physics components to Types.
 */
#pragma once

#include "engine/scene/Forward.h"

namespace engine {

void RegisterPhysics(Types& types);

} // namespace engine
