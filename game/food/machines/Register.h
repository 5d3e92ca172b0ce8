/*
 * Declares the single call that adds the food machines' component types to a registry.
 */
#pragma once

#include "engine/scene/Forward.h"

namespace VidorudIvode {

void RegisterFoodMachines(engine::Types& types);

} // namespace VidorudIvode
