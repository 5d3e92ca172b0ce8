/*
 * Declares the function that registers the saving types with the engine.
 */
#pragma once

#include "engine/scene/Forward.h"

namespace VidorudIvode {

void RegisterSaving(engine::Types& types);

} // namespace VidorudIvode
