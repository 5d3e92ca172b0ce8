#pragma once

#include "tools/sound/Patch.h"

#include <cstdint>

namespace synth {

struct Note {
    Line tune{0};      // in semitones above the patch's pitch
    Line volume{0};    // in decibels
    float seconds = 0; // until note-off; the release follows
    uint64_t seed = 1; // random seed
};

/// Renders one note, in mono.
std::vector<float> Play(const Patch& patch, const Note& note);

/// Renders a sustained note as a seamless loop.
std::vector<float> PlayRound(const Patch& patch, const Note& note);

/// Normalises the patch's gain so that all patches are equally loud at their own pitch. Volumes in tunes and effects
/// are then comparable.
void Even(Patch& patch);

} // namespace synth
