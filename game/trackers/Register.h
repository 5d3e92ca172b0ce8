/*
 * Declares the one call that registers the analytics tracker components.
 */
#pragma once

#include "engine/scene/Forward.h"

namespace VidorudIvode {

void RegisterTrackers(engine::Types& types);

} // namespace VidorudIvode
