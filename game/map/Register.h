/*
 * Declares the function that registers the map's component types.
 */
#pragma once

#include "engine/scene/Forward.h"

namespace VidorudIvode {

void RegisterMap(engine::Types& types);

} // namespace VidorudIvode
