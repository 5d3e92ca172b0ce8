#pragma once

#include "engine/reflection/Dictionary.h"
#include "engine/reflection/Enum.h"

#include <string>
#include <vector>

namespace engine {
class FieldVisitor;
}

namespace synth {

/// An envelope: values spread evenly from the start of a note to its end.
/// A single value is a constant.
using Line = std::vector<float>;
float At(const Line& line, float part); // 0 at the start, 1 at the end

/// A low-frequency oscillator.
struct Sway {
    float rate = 0; // in Hz
    float depth = 0;
    void Fields(engine::FieldVisitor& f);
};

/// One partial of a struck sound, such as a bell or a wooden bar.
struct Partial {
    float ratio = 1;
    float level = 0; // in decibels
    float decay = 1; // seconds until it has fallen by 60 dB
    void Fields(engine::FieldVisitor& f);
};

ENGINE_ENUM(Wave, Sine, Triangle, Saw, Square, Noise, String, Struck)

/// One oscillator with its filters and envelope. Frequencies are given for a note at the patch's own pitch; other notes
/// transpose them, the filter cutoffs included.
struct Layer {
    Wave wave = Wave::Sine;
    float level = 0;     // in decibels
    float delay = 0;     // after the note's start, in seconds
    Line tune{0};        // in semitones above the note
    int voices = 1;      // unison voices
    float detune = 0.1f; // spread of the unison voices, in semitones
    float fmRatio = 1;   // FM modulator frequency, as a multiple of the pitch
    Line fm;
    std::vector<Partial> partials; // for Wave::Struck

    float attack = 0.004f;
    float decay = 0;   // seconds to fall by 60 dB; 0: no decay
    float sustain = 0; // level at which the decay stops, 0 to 1
    float release = 0.05f;
    Line volume{1};

    Line highPass, lowPass, bandPass; // in Hz
    float sharpness = 0.7f;           // filter resonance (Q)
    std::vector<Line> vowel;          // two or more formants, each in Hz

    Sway vibrato; // in semitones
    Sway tremolo; // 0 to 1
    Sway flutter; // random tremolo
    float drive = 0;

    void Fields(engine::FieldVisitor& f);
};

/// An instrument: the layers that make up one note.
struct Patch {
    float height = 440;  // default pitch, in Hz
    float length = 0.2f; // default note length, in seconds
    std::vector<Layer> layers;

    float gain = 1; // see Even

    void Fields(engine::FieldVisitor& f);
};

using Patches = engine::Dictionary<std::string, Patch>;

} // namespace synth
