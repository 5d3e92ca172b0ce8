/*
 * Declares the function that adds the core types to a type table.
 */
#pragma once

#include "engine/scene/Forward.h"

namespace VidorudIvode {

void RegisterCore(engine::Types& types);

} // namespace VidorudIvode
