#pragma once

#include "engine/scene/Forward.h"

namespace engine {

/// Also registers the UI for pointer hit-testing, in front of any surface registered later.
void RegisterUi(Types& types);

} // namespace engine
