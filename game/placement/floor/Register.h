/*
 * Declares the single call that registers the floor types.
 */
#pragma once

#include "engine/scene/Forward.h"

namespace VidorudIvode {

void RegisterFloor(engine::Types& types);

} // namespace VidorudIvode
