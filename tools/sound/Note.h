#pragma once

#include "tools/sound/Patch.h"

#include <cstdint>

namespace synth {

struct Note {
    Line tune{0};      // in semitones above the patch's own height
    Line volume{0};    // in decibels
    float seconds = 0; // until it is let go; what rings on comes after that
    uint64_t seed = 1; // of all in it that is left to chance
};

/// One channel.
std::vector<float> Play(const Patch& patch, const Note& note);

/// The same for a note that never ends: its last sample is followed by its first.
std::vector<float> PlayRound(const Patch& patch, const Note& note);

/// Sets the gain with which one note at the patch's own height is as loud as that of any other, so
/// that volumes in tunes and effects say what is heard.
void Even(Patch& patch);

} // namespace synth
