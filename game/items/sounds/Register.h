/*
 * Declares the call that registers the components for item sounds.
 */
#pragma once

#include "engine/scene/Forward.h"

namespace VidorudIvode {

void RegisterItemSounds(engine::Types& types);

} // namespace VidorudIvode
