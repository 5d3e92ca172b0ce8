/*
 * Declares the call that adds the animation actions to a registry.
 */
#pragma once

#include "engine/scene/Forward.h"

namespace VidorudIvode {

void RegisterAnimationActions(engine::Types& types);

} // namespace VidorudIvode
