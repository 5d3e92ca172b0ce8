/*
 * Declares the one call that registers the checkout's component types.
 */
#pragma once

#include "engine/scene/Forward.h"

namespace VidorudIvode {

void RegisterCheckouts(engine::Types& types);

} // namespace VidorudIvode
