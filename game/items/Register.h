/*
 * Declares the single entry point that registers the item types.
 */
#pragma once

#include "engine/scene/Forward.h"

namespace VidorudIvode {

void RegisterItems(engine::Types& types);

} // namespace VidorudIvode
