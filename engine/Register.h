#pragma once

#include "engine/scene/Forward.h"

/// Registers every engine type that content can name.
/// Each folder has one function that adds its types and asset kinds.
void RegisterEngine(engine::Types& types);
