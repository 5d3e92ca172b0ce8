/*
 * Declares the one call that registers the manor's types.
 */
#pragma once

#include "engine/scene/Forward.h"

namespace VidorudIvode {

void RegisterManor(engine::Types& types);

} // namespace VidorudIvode
