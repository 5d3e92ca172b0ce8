/*
 * Declares the one entry point that registers the food types.
 */
#pragma once

#include "engine/scene/Forward.h"

namespace VidorudIvode {

void RegisterFood(engine::Types& types);

} // namespace VidorudIvode
