/*
 * Declares the one call that registers the painting components.
 */
#pragma once

#include "engine/scene/Forward.h"

namespace VidorudIvode {

void RegisterPainting(engine::Types& types);

} // namespace VidorudIvode
