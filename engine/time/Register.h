#pragma once

#include "engine/scene/Forward.h"

namespace engine {

/// Registers the spline components.
void RegisterTime(Types& types);

} // namespace engine
