/*
 * Declares the function that adds the school's component types.
 */
#pragma once

#include "engine/scene/Forward.h"

namespace VidorudIvode {

void RegisterSchool(engine::Types& types);

} // namespace VidorudIvode
