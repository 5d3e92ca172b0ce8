/*
 * Declares the one call that adds the care types to a registry.
 */
#pragma once

#include "engine/scene/Forward.h"

namespace VidorudIvode {

void RegisterCare(engine::Types& types);

} // namespace VidorudIvode
