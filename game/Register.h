#pragma once

#include "engine/scene/Forward.h"

/// All that content may name of the game: one function for each feature folder, which adds its types.
void RegisterGame(engine::Types& types);
