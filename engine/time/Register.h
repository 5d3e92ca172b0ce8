#pragma once

#include "engine/scene/Forward.h"

namespace engine {

/// Registers the spline and timeline components.
void RegisterTime(Types& types);

} // namespace engine
