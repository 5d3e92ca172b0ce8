#pragma once

#include "tools/sound/Mix.h"
#include "tools/sound/Patch.h"

namespace synth {

/// An instrument and its place in the band.
struct Part {
    std::string patch;
    float volume = 0; // in decibels
    float pan = 0;
    float step = 0.5f;      // beats from one note in a row to the next
    std::string low = "c4"; // tones of the chord lie in the octave above this
    float room = 0.25f;     // how much of it is heard from the room
    float length = 0.95f;   // of a note, as a part of the time that it has

    void Fields(engine::FieldVisitor& f);
};

/// A row of notes for each part that plays, and one of "chords" that says how long it all is.
using Section = engine::Dictionary<std::string, std::string>;

/// See Notation.h for how chords and notes are written.
struct Tune {
    float tempo = 110; // beats a minute
    float beats = 4;   // of a bar
    float swing = 0;   // 1: the half of a beat comes after two thirds
    bool loop = true;
    bool wide = true;     // with its room, in two channels; else from one place
    float loudness = -29; // well below the effects
    engine::Dictionary<std::string, Part> parts;
    engine::Dictionary<std::string, Section> sections;
    std::vector<std::string> order; // of the sections
    /// Parts that are heard apart, by the name of their sound. Without any, all play together.
    engine::Dictionary<std::string, std::vector<std::string>> recordings;

    void Fields(engine::FieldVisitor& f);
};

/// Only those parts; all, when none are named. Throws a NotationError.
Mix Render(const Tune& tune, const std::vector<std::string>& parts, const Patches& patches);

} // namespace synth
