/*
 * Declares the one call that registers the science bench's components.
 */
#pragma once

#include "engine/scene/Forward.h"

namespace VidorudIvode {

void RegisterScienceBench(engine::Types& types);

} // namespace VidorudIvode
