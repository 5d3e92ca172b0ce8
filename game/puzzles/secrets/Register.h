/*
 * Declares the one call that registers the secret puzzles' component types.
 */
#pragma once

#include "engine/scene/Forward.h"

namespace VidorudIvode {

void RegisterSecrets(engine::Types& types);

} // namespace VidorudIvode
