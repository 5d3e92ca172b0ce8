/*
 * Declares the one call that registers the throwing code's types.
 */
#pragma once

#include "engine/scene/Forward.h"

namespace VidorudIvode {

void RegisterThrows(engine::Types& types);

} // namespace VidorudIvode
