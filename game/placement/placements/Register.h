/*
 * Declares the function that adds the placement types to a registry.
 */
#pragma once

#include "engine/scene/Forward.h"

namespace VidorudIvode {

void RegisterPlacements(engine::Types& types);

} // namespace VidorudIvode
