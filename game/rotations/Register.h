/*
 * Declares the one call that registers the types of all rotations.
 */
#pragma once

#include "engine/scene/Forward.h"

namespace VidorudIvode {

void RegisterRotations(engine::Types& types);

} // namespace VidorudIvode
