/*
 * Declares the call that registers the topping types with the engine.
 */
#pragma once

#include "engine/scene/Forward.h"

namespace VidorudIvode {

void RegisterToppings(engine::Types& types);

} // namespace VidorudIvode
