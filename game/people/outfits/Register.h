/*
 * Declares the one call that registers the outfit types with the engine.
 */
#pragma once

#include "engine/scene/Forward.h"

namespace VidorudIvode {

void RegisterOutfits(engine::Types& types);

} // namespace VidorudIvode
