/*
 * Declares the call that registers the item collider components.
 */
#pragma once

#include "engine/scene/Forward.h"

namespace VidorudIvode {

void RegisterItemColliders(engine::Types& types);

} // namespace VidorudIvode
