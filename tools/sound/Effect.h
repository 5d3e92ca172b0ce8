#pragma once

#include "tools/sound/Mix.h"
#include "tools/sound/Patch.h"

#include <cstdint>
#include <optional>

namespace synth {

/// A patch that sounds once, or many times in a row.
struct Event {
    float at = 0; // in seconds
    std::string patch;
    Line tune{0};     // in semitones above the patch's height
    Line volume{0};   // in decibels
    float length = 0; // 0: the patch's own, or all of a loop when the patch has none

    Line rate;        // so many a second, at uneven times …
    float until = 0;  // … up to here; 0: to the end of a loop. Tune and volume then change from one to the next
    float spread = 0; // by as much each one is tuned up or down
    float pan = 0;    // -1 to 1

    void Fields(engine::FieldVisitor& f);
};

using Effect = std::vector<Event>;

/// What the effects of one family have in common.
struct EffectStyle {
    float loop = 0; // how long a round takes, in seconds; 0: it ends
    float loudness = -20;
    float room = 0.08f; // how much of a small room is heard
    bool wide = false;  // heard from all around instead of from one place

    void Fields(engine::FieldVisitor& f);
};

Mix Render(const Effect& effect, const EffectStyle& style, const Patches& patches, uint64_t seed);

} // namespace synth
