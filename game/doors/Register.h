/*
 * Declares the single entry point that registers the door types.
 */
#pragma once

#include "engine/scene/Forward.h"

namespace VidorudIvode {

void RegisterDoors(engine::Types& types);

} // namespace VidorudIvode
