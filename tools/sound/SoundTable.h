#pragma once

#include "engine/core/Vec.h"
#include "tools/sound/Effect.h"

namespace synth {

/// Effects of one kind, to be heard as such: equally loud, in the same room.
struct Family {
    EffectStyle style;
    int variants = 1;         // of each effect; the game picks one
    engine::Vec2 pitch{1, 1}; // … and plays it by so much lower or higher
    engine::Dictionary<std::string, Effect> sounds;

    void Fields(engine::FieldVisitor& f);
};

/// A file "sounds.json". Its patches serve all files.
struct SoundTable {
    Patches patches;
    engine::Dictionary<std::string, Family> families;

    void Fields(engine::FieldVisitor& f);
};

} // namespace synth
