/*
 * Declares the call that registers the home location's playthings.
 */
#pragma once

#include "engine/scene/Forward.h"

namespace VidorudIvode {

void RegisterHomePlaythings(engine::Types& types);

} // namespace VidorudIvode
