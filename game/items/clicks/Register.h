/*
 * Declares the one function that registers the click components.
 */
#pragma once

#include "engine/scene/Forward.h"

namespace VidorudIvode {

void RegisterItemClicks(engine::Types& types);

} // namespace VidorudIvode
