/*
 * Declares the function that adds the hint components to a type registry.
 */
#pragma once

#include "engine/scene/Forward.h"

namespace VidorudIvode {

void RegisterHints(engine::Types& types);

} // namespace VidorudIvode
