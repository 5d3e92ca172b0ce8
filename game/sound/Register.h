/*
 * Declares the one function that registers the sound types.
 */
#pragma once

#include "engine/scene/Forward.h"

namespace SoundSystem {

void RegisterSounds(engine::Types& types);

} // namespace SoundSystem
