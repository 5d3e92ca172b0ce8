#pragma once

#include "tools/sound/Filter.h"
#include "tools/sound/Note.h"

namespace synth {

inline constexpr float kTurn = 2 * std::numbers::pi_v<float>;
inline constexpr size_t kBlock = 16; // samples for which slow things stand still

/// One layer of one note, and how high it is at any moment.
struct PlayedLayer {
    const Layer& layer;
    float height; // of the patch
    Note note;
    Chance chance;
    float round = 0; // seconds after which all is as it was; 0 for a note that ends

    float Part(size_t sample) const { return static_cast<float>(sample) / (note.seconds * kRate); }

    /// The note's height against the patch's own.
    float TuneAt(size_t sample) const { return Ratio(At(note.tune, Part(sample))); }

    float Hertz(size_t sample, float detune) const
    {
        const float t = static_cast<float>(sample) / kRate;
        const float vibrato = layer.vibrato.depth * std::sin(kTurn * Fitting(layer.vibrato.rate) * t);
        return Fitting(height * TuneAt(sample) * Ratio(At(layer.tune, Part(sample)) + detune)) * Ratio(vibrato);
    }

    float Fitting(float rate) const { return round > 0 ? std::round(rate * round) / round : rate; }
};

/// Before it is filtered and shaped.
std::vector<float> MakeWave(PlayedLayer& played, size_t length);

} // namespace synth
