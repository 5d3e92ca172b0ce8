/*
 * Declares the function that is handed the engine's Types object for placement add-ons.
 */
#pragma once

#include "engine/scene/Forward.h"

namespace VidorudIvode {

void RegisterPlacementAddOns(engine::Types& types);

} // namespace VidorudIvode
