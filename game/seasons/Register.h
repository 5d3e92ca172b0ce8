/*
 * Declares the call that adds the seasons folder's types to the engine.
 */
#pragma once

#include "engine/scene/Forward.h"

namespace VidorudIvode {

void RegisterSeasons(engine::Types& types);

} // namespace VidorudIvode
