/*
 * Declares the one call that registers the types of placement.
 */
#pragma once

#include "engine/scene/Forward.h"

namespace VidorudIvode {

void RegisterPlacement(engine::Types& types);

} // namespace VidorudIvode
