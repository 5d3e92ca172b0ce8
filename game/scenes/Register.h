/*
 * Declares the call that adds the scenes folder's types to the engine.
 */
#pragma once

#include "engine/scene/Forward.h"

namespace VidorudIvode {

void RegisterScenes(engine::Types& types);

} // namespace VidorudIvode
