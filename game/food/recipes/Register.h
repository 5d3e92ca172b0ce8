/*
 * Declares the call that registers the recipe types with the engine.
 */
#pragma once

#include "engine/scene/Forward.h"

namespace VidorudIvode {

void RegisterRecipes(engine::Types& types);

} // namespace VidorudIvode
