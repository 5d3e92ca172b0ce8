/*
 * Declares the one call that adds the storage types to the registry.
 */
#pragma once

#include "engine/scene/Forward.h"

namespace VidorudIvode {

void RegisterStorage(engine::Types& types);

} // namespace VidorudIvode
