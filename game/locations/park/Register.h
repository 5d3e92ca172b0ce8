/*
 * Declares the call that adds the park's components to engine::Types.
 */
#pragma once

#include "engine/scene/Forward.h"

namespace VidorudIvode {

void RegisterPark(engine::Types& types);

} // namespace VidorudIvode
