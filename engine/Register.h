#pragma once

#include "engine/scene/Forward.h"

/// All that content may name of the engine: one function for each folder, which adds its types and
/// its kinds of assets.
void RegisterEngine(engine::Types& types);
