#pragma once

#include "engine/scene/Forward.h"

namespace engine {

/// Also lets fingers find the tools.
void RegisterDevGui(Types& types);

} // namespace engine
