#pragma once

#include "engine/scene/Forward.h"

namespace engine {

/// Also registers the tools for pointer hit-testing.
void RegisterDevGui(Types& types);

} // namespace engine
