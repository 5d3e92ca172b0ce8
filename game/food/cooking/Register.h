/*
 * Declares the function through which RegisterFood adds the cooking types.
 */
#pragma once

#include "engine/scene/Forward.h"

namespace VidorudIvode {

void RegisterCooking(engine::Types& types);

} // namespace VidorudIvode
