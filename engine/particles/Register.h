/*
 * Declares the function that adds the particle component to a registry.
 */
#pragma once

#include "engine/scene/Forward.h"

namespace engine {

void RegisterParticles(Types& types);

} // namespace engine
