/*
 * Declares the single call that registers the components of the shops.
 */
#pragma once

#include "engine/scene/Forward.h"

namespace VidorudIvode {

void RegisterShops(engine::Types& types);

} // namespace VidorudIvode
