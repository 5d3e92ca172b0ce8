#pragma once

#include "engine/core/Vec.h"
#include "tools/sound/Effect.h"

namespace synth {

/// A group of effects with the same loudness and reverb.
struct Family {
    EffectStyle style;
    int variants = 1;         // per effect; the game picks one at random
    engine::Vec2 pitch{1, 1}; // range of the random playback pitch
    engine::Dictionary<std::string, Effect> sounds;

    void Fields(engine::FieldVisitor& f);
};

/// A "*.sounds.json" file. Its patches can be used by all files.
struct SoundTable {
    Patches patches;
    engine::Dictionary<std::string, Family> families;

    void Fields(engine::FieldVisitor& f);
};

} // namespace synth
