/*
 * Declares the one call that registers the lock types.
 */
#pragma once

#include "engine/scene/Forward.h"

namespace VidorudIvode {

void RegisterLocks(engine::Types& types);

} // namespace VidorudIvode
