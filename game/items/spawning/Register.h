/*
 * Declares the function that adds the item spawning components to the engine's types.
 */
#pragma once

#include "engine/scene/Forward.h"

namespace VidorudIvode {

void RegisterItemSpawning(engine::Types& types);

} // namespace VidorudIvode
