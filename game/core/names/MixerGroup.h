#pragma once

#include "engine/sound/Sound.h"

namespace SoundSystem {

/// Master 0, Soundtrack 1, SFX 2, UI 3, Ambient 4. Also the folder of a sound's data asset.
using MixerGroup = engine::SoundGroup;

} // namespace SoundSystem
