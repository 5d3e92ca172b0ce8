/*
 * Declares the call that registers the components for item looks.
 */
#pragma once

#include "engine/scene/Forward.h"

namespace VidorudIvode {

void RegisterItemLooks(engine::Types& types);

} // namespace VidorudIvode
