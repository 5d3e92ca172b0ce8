#pragma once

#include "tools/sound/Mix.h"
#include "tools/sound/Patch.h"

#include <cstdint>
#include <optional>

namespace synth {

/// One note of a patch, or a random series of them.
struct Event {
    float at = 0; // in seconds
    std::string patch;
    Line tune{0};     // in semitones above the patch's pitch
    Line volume{0};   // in decibels
    float length = 0; // 0: the patch's length, or the whole loop if that is 0 too

    Line rate;        // repeats per second, at random intervals
    float until = 0;  // end of the repeats; 0: the loop's end. Tune and volume then span the series
    float spread = 0; // random detuning, in semitones: of each repeat, or of each point of `tune`
    float pan = 0;    // -1 to 1

    void Fields(engine::FieldVisitor& f);
};

using Effect = std::vector<Event>;

/// Settings shared by the effects of one family.
struct EffectStyle {
    float loop = 0; // loop length in seconds; 0 for a one-shot
    float loudness = -15;
    float room = 0.08f; // reverb amount
    bool wide = false;  // stereo instead of mono

    void Fields(engine::FieldVisitor& f);
};

Mix Render(const Effect& effect, const EffectStyle& style, const Patches& patches, uint64_t seed);

} // namespace synth
