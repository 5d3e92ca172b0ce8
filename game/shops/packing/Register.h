/*
 * Declares the one call that adds the packing types to the registry.
 */
#pragma once

#include "engine/scene/Forward.h"

namespace VidorudIvode {

void RegisterPacking(engine::Types& types);

} // namespace VidorudIvode
