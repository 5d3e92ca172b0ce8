/*
 * Declares the call that registers the render types with Types.
 */
#pragma once

#include "engine/scene/Forward.h"

namespace engine {

void RegisterRender(Types& types);

} // namespace engine
