/*
 * Declares the one call that registers the item drag components.
 */
#pragma once

#include "engine/scene/Forward.h"

namespace VidorudIvode {

void RegisterItemDrag(engine::Types& types);

} // namespace VidorudIvode
