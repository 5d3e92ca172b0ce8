/*
 * Declares the single call that registers the types of the locations.
 */
#pragma once

#include "engine/scene/Forward.h"

namespace VidorudIvode {

void RegisterLocations(engine::Types& types);

} // namespace VidorudIvode
