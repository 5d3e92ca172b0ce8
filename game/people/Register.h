/*
 * Declares the call that registers the avatar types with the engine.
 */
#pragma once

#include "engine/scene/Forward.h"

namespace VidorudIvode {

void RegisterPeople(engine::Types& types);

} // namespace VidorudIvode
