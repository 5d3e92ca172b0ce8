/*
 * Declares the call that adds the lighting types to the registry.
 */
#pragma once

#include "engine/scene/Forward.h"

namespace LightsSystem {

void RegisterLights(engine::Types& types);

} // namespace LightsSystem
