/*
 * Declares the one call that registers the liquid actions.
 */
#pragma once

#include "engine/scene/Forward.h"

namespace VidorudIvode {

void RegisterLiquids(engine::Types& types);

} // namespace VidorudIvode
