/*
 * Declares the one call that registers the conveyor's component types.
 */
#pragma once

#include "engine/scene/Forward.h"

namespace VidorudIvode {

void RegisterConveyors(engine::Types& types);

} // namespace VidorudIvode
