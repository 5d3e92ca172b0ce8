#pragma once

#include "engine/scene/Forward.h"

namespace engine {

/// Registers SoundSource and the asset kind "sound".
void RegisterSound(Types& types);

} // namespace engine
