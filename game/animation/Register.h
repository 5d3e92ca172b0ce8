/*
 * Declares the registration of the animation types without including their headers.
 */
#pragma once

#include "engine/scene/Forward.h"

namespace VidorudIvode {

void RegisterAnimation(engine::Types& types);

} // namespace VidorudIvode
