/*
 * Declares the one call that registers the click feedback components.
 */
#pragma once

#include "engine/scene/Forward.h"

namespace VidorudIvode {

void RegisterClickFeedback(engine::Types& types);

} // namespace VidorudIvode
