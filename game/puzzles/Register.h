/*
 * Declares the one call that registers all puzzle types below.
 */
#pragma once

#include "engine/scene/Forward.h"

namespace VidorudIvode {

void RegisterPuzzles(engine::Types& types);

} // namespace VidorudIvode
