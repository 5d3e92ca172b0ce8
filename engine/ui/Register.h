#pragma once

#include "engine/scene/Forward.h"

namespace engine {

/// Also lets fingers find the interface. What is registered after it lies behind it.
void RegisterUi(Types& types);

} // namespace engine
