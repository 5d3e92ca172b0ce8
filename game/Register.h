#pragma once

#include "engine/scene/Forward.h"

/// Registers every game type that content can name. Each feature folder has one function that adds its types.
void RegisterGame(engine::Types& types);
