/*
 * Declares a single function, which is handed the engine's Types object.
 */
#pragma once

#include "engine/scene/Forward.h"

namespace VidorudIvode {

void RegisterContainerEffects(engine::Types& types);

} // namespace VidorudIvode
