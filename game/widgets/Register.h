/*
 * Declares the one call that adds the widget components to an engine::Types.
 */
#pragma once

#include "engine/scene/Forward.h"

namespace VidorudIvode {

void RegisterWidgets(engine::Types& types);

} // namespace VidorudIvode
