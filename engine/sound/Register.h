#pragma once

#include "engine/scene/Forward.h"

namespace engine {

/// Also teaches Assets to read sounds.
void RegisterSound(Types& types);

} // namespace engine
