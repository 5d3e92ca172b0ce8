/*
 * Declares the one call that registers the hand classes.
 */
#pragma once

#include "engine/scene/Forward.h"

namespace VidorudIvode {

void RegisterHands(engine::Types& types);

} // namespace VidorudIvode
