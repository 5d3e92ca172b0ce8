/*
 * Declares the single entry point for registering the effect components.
 */
#pragma once

#include "engine/scene/Forward.h"

namespace VidorudIvode {

void RegisterEffects(engine::Types& types);

} // namespace VidorudIvode
