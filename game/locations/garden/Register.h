/*
 * Declares the call that adds the garden's types to the registry.
 */
#pragma once

#include "engine/scene/Forward.h"

namespace VidorudIvode {

void RegisterGarden(engine::Types& types);

} // namespace VidorudIvode
