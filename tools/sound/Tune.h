#pragma once

#include "tools/sound/Mix.h"
#include "tools/sound/Patch.h"

namespace synth {

/// One instrument of a tune, with its mix settings.
struct Part {
    std::string patch;
    float volume = 0; // in decibels
    float pan = 0;
    float step = 0.5f;      // beats per word of a note row
    std::string low = "c4"; // chord tones are placed in the octave above this note
    float room = 0.25f;     // reverb send
    float length = 0.95f;   // note length, as a fraction of its written duration

    void Fields(engine::FieldVisitor& f);
};

/// A note row for each part that plays, plus a "chords" row that sets the section's length.
using Section = engine::Dictionary<std::string, std::string>;

/// See Notation.h for how chords and notes are written.
struct Tune {
    float tempo = 110; // beats per minute
    float beats = 4;   // per bar
    float swing = 0;   // 1: triplet swing, with off-beats at two thirds
    bool loop = true;
    bool wide = true;     // stereo instead of mono
    float loudness = -20; // well below the effects
    engine::Dictionary<std::string, Part> parts;
    engine::Dictionary<std::string, Section> sections;
    std::vector<std::string> order; // of the sections
    /// Stems to render separately: sound name -> parts. If empty, all parts make one sound.
    engine::Dictionary<std::string, std::vector<std::string>> recordings;

    void Fields(engine::FieldVisitor& f);
};

/// Renders the given parts, or all if `parts` is empty. Throws NotationError.
Mix Render(const Tune& tune, const std::vector<std::string>& parts, const Patches& patches);

} // namespace synth
