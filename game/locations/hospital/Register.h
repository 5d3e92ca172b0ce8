/*
 * Declares the one call that registers the hospital's component types.
 */
#pragma once

#include "engine/scene/Forward.h"

namespace VidorudIvode {

void RegisterHospital(engine::Types& types);

} // namespace VidorudIvode
