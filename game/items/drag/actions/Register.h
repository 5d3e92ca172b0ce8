/*
 * Declares the call that registers the drag action components.
 */
#pragma once

#include "engine/scene/Forward.h"

namespace VidorudIvode {

void RegisterDragActions(engine::Types& types);

} // namespace VidorudIvode
