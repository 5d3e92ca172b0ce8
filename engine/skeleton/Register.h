#pragma once

#include "engine/scene/Forward.h"

namespace engine {

/// Skeletons, and their kind of content.
void RegisterSkeletons(Types& types);

} // namespace engine
