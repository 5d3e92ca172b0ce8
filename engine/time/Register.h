#pragma once

#include "engine/scene/Forward.h"

namespace engine {

/// Paths and timelines.
void RegisterTime(Types& types);

} // namespace engine
