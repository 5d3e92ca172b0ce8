/*
 * Declares the one call that registers the placement target types.
 */
#pragma once

#include "engine/scene/Forward.h"

namespace VidorudIvode {

void RegisterPlacementTargets(engine::Types& types);

} // namespace VidorudIvode
