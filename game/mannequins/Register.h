/*
 * Declares the single function that adds the mannequin types to the engine's table.
 */
#pragma once

#include "engine/scene/Forward.h"

namespace VidorudIvode {

void RegisterMannequins(engine::Types& types);

} // namespace VidorudIvode
