#pragma once

#include "engine/scene/Forward.h"

namespace engine {

/// Registers the skeleton components and asset kinds.
void RegisterSkeletons(Types& types);

} // namespace engine
