/*
 * Declares the function that registers the item container components with the engine.
 */
#pragma once

#include "engine/scene/Forward.h"

namespace VidorudIvode {

void RegisterContainers(engine::Types& types);

} // namespace VidorudIvode
