#pragma once

#include "tools/sound/Filter.h"
#include "tools/sound/Note.h"

namespace synth {

inline constexpr float kTurn = 2 * std::numbers::pi_v<float>;
inline constexpr size_t kBlock = 16; // control-rate block size, in samples

/// One layer of one note being rendered; gives its frequency at each sample.
struct PlayedLayer {
    const Layer& layer;
    float height; // the patch's pitch, in Hz
    Note note;
    Chance chance;
    float round = 0; // loop length in seconds; 0 for a one-shot

    float Part(size_t sample) const { return static_cast<float>(sample) / (note.seconds * kRate); }

    /// Frequency ratio of the note to the patch's pitch.
    float TuneAt(size_t sample) const { return Ratio(At(note.tune, Part(sample))); }

    float Hertz(size_t sample, float detune) const
    {
        const float t = static_cast<float>(sample) / kRate;
        const float vibrato = layer.vibrato.depth * std::sin(kTurn * Fitting(layer.vibrato.rate) * t);
        return Fitting(height * TuneAt(sample) * Ratio(At(layer.tune, Part(sample)) + detune)) * Ratio(vibrato);
    }

    float Fitting(float rate) const { return round > 0 ? std::round(rate * round) / round : rate; }
};

/// The raw waveform, before filters and envelope.
std::vector<float> MakeWave(PlayedLayer& played, size_t length);

} // namespace synth
