#pragma once

#include "engine/reflection/Dictionary.h"
#include "engine/reflection/Enum.h"

#include <string>
#include <vector>

namespace engine {
class FieldVisitor;
}

namespace synth {

/// What changes while a note sounds: values spread evenly from its start to its end. One value
/// stands for all of it.
using Line = std::vector<float>;
float At(const Line& line, float part); // 0 at the start, 1 at the end

/// A wave that is too slow to be heard by itself.
struct Sway {
    float rate = 0; // a second
    float depth = 0;
    void Fields(engine::FieldVisitor& f);
};

/// One of the tones in what is struck: a bell, a bar of wood.
struct Partial {
    float ratio = 1;
    float level = 0; // in decibels
    float decay = 1; // seconds until it has fallen by 60 dB
    void Fields(engine::FieldVisitor& f);
};

ENGINE_ENUM(Wave, Sine, Triangle, Saw, Square, Noise, String, Struck)

/// One wave, shaped. All of its heights are those of a note at the patch's own height; higher
/// notes move them all, filters too.
struct Layer {
    Wave wave = Wave::Sine;
    float level = 0;     // in decibels
    float delay = 0;     // after the note's start, in seconds
    Line tune{0};        // in semitones above the note
    int voices = 1;      // of the same, beside each other
    float detune = 0.1f; // between the outer of them, in semitones
    float fmRatio = 1;   // a second wave, at this multiple of the height, bends this one
    Line fm;
    std::vector<Partial> partials; // of Struck

    float attack = 0.004f;
    float decay = 0;   // seconds until it has fallen by 60 dB; 0: it does not
    float sustain = 0; // where it stops falling, 0 to 1
    float release = 0.05f;
    Line volume{1};

    Line highPass, lowPass, bandPass; // in Hz
    float sharpness = 0.7f;           // of the filters
    std::vector<Line> vowel;          // two or more resonances, each in Hz

    Sway vibrato; // in semitones
    Sway tremolo; // 0 to 1
    Sway flutter; // the same without a rhythm
    float drive = 0;

    void Fields(engine::FieldVisitor& f);
};

/// What one note sounds like.
struct Patch {
    float height = 440;  // of a note without a name, in Hz
    float length = 0.2f; // of a note without a length, in seconds
    std::vector<Layer> layers;

    float gain = 1; // see Even

    void Fields(engine::FieldVisitor& f);
};

using Patches = engine::Dictionary<std::string, Patch>;

} // namespace synth
