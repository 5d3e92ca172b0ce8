/*
 * Declares the call that adds the market's components to engine::Types.
 */
#pragma once

#include "engine/scene/Forward.h"

namespace VidorudIvode {

void RegisterMarket(engine::Types& types);

} // namespace VidorudIvode
