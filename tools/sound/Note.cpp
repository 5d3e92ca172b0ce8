/*
 * Renders a patch's note by rendering each layer by itself and summing them. A layer passes
 * through MakeWave, Filters and Shape in that order, sharing the sample buffer and the played
 * state. A one-shot gets attack, decay and release from Volume; a round note skips these and
 * crossfades its overhang instead. Even plays a patch once to set the gain that both Play and
 * PlayRound apply to later notes.
 */
#include "tools/sound/Note.h"

#include "tools/sound/Mix.h"
#include "tools/sound/Wave.h"

namespace synth {

namespace {

constexpr float kEvenLoudness = -20;

/// Renders one layer of one note.
class LayerPlayer {
public:
    LayerPlayer(const Layer& layer, float height, const Note& note)
        : layer(layer), played{layer, height, note, Chance(note.seed)}
    {
    }

    /// Frequencies are rounded to whole cycles per loop; the overhang is crossfaded into the start.
    std::vector<float> PlayRound()
    {
        const auto length = static_cast<size_t>(std::lround(played.note.seconds * kRate));
        const size_t blend = std::min<size_t>(length / 2, kRate / 2);
        // Set before Play, because Volume tests it to leave out attack, decay and release. The
        // note then runs on for the overhang: 2 s become 2.5 s.
        played.round = played.note.seconds;
        played.note.seconds += static_cast<float>(blend) / kRate;
        std::vector<float> all = Play();
        for (size_t i = 0; i < blend; ++i) {
            const float part = static_cast<float>(i) / static_cast<float>(blend);
            // Whole cycles line up, so linear gains keep their level. Noise does not line up:
            // gains of 0.5 and 0.5 would dip by 3 dB midway, while 0.71 and 0.71 do not.
            const bool alike = layer.wave != Wave::Noise; // noise needs an equal-power crossfade
            const float in = alike ? part : std::sqrt(part), out = alike ? 1 - part : std::sqrt(1 - part);
            // At i = 0 this is purely all[length], the sample that follows the loop's last one,
            // which hides the seam.
            all[i] = in * all[i] + out * all[length + i];
        }
        all.resize(length);
        return all;
    }

    std::vector<float> Play()
    {
        samples = MakeWave(played, static_cast<size_t>((played.note.seconds + layer.release) * kRate) + 1);
        Filters();
        Shape();
        return std::move(samples);
    }

private:
    template <class F>
    void Filtered(const Line& line, F&& pass)
    {
        if (line.empty())
            return;
        Filter first, second; // two in series, for a steeper slope
        for (size_t i = 0; i < samples.size(); ++i) {
            if (i % kBlock == 0) {
                // A new cutoff costs a tangent, so it is updated once per block. The filter keeps
                // its memory across the change.
                first.Set(At(line, played.Part(i)) * played.TuneAt(i), layer.sharpness);
                second.Set(At(line, played.Part(i)) * played.TuneAt(i), layer.sharpness);
            }
            samples[i] = pass(second, pass(first, samples[i]));
        }
    }

    void Filters()
    {
        Filtered(layer.highPass, [](Filter& f, float in) { return f.High(in); });
        Filtered(layer.lowPass, [](Filter& f, float in) { return f.Low(in); });
        Filtered(layer.bandPass, [](Filter& f, float in) { return f.Band(in); });
        if (layer.vowel.empty())
            return;
        // The resonances run side by side on the same input, so the original is kept while
        // `samples` collects their sum.
        const std::vector<float> voice = samples;
        std::ranges::fill(samples, 0);
        float level = 1;
        for (const Line& resonance : layer.vowel) {
            Filter filter;
            for (size_t i = 0; i < samples.size(); ++i) {
                // Dividing by 170 keeps each resonance about 170 Hz wide: 850 Hz gets a sharpness
                // of 5. The tune is not applied, so the vowel stays put when the note is
                // transposed.
                if (i % kBlock == 0)
                    filter.Set(At(resonance, played.Part(i)), At(resonance, played.Part(i)) / 170);
                samples[i] += level * filter.Band(voice[i]);
            }
            level *= 0.6f;
        }
    }

    void Shape()
    {
        const float level = Gain(layer.level);
        const float push = 1 + layer.drive;
        const bool falls = layer.decay > 0 && layer.wave != Wave::String;
        const auto end = static_cast<float>(samples.size());
        Filter centre; // removes the DC offset that drive adds
        centre.Set(40, 0.7f);
        Filter drift;
        drift.Set(layer.flutter.rate, 0.7f);
        const float flutter =
            layer.flutter.depth * 255 / std::sqrt(std::max(layer.flutter.rate, 0.1f)); // makes up for the filter's loss
        float volume = 0, nextVolume = 0;
        for (size_t i = 0; i < samples.size(); ++i) {
            if (i % kBlock == 0) {
                volume = i == 0 ? Volume(0, falls) : nextVolume;
                nextVolume = Volume(i + kBlock, falls);
            }
            float gain = std::lerp(volume, nextVolume, static_cast<float>(i % kBlock) / kBlock);
            if (layer.flutter.depth > 0)
                gain *= std::max(0.0f, 1 + flutter * drift.Low(played.chance.Next(-1, 1)));
            gain *= std::min(1.0f, (end - static_cast<float>(i)) / (0.003f * kRate)); // 3 ms fade-out against clicks
            // Drive comes before the envelope, so quiet parts of the envelope are distorted as
            // much as loud ones.
            if (layer.drive > 0)
                samples[i] = centre.High(std::tanh(push * samples[i]));
            samples[i] *= gain * level;
        }
    }

    float Volume(size_t sample, bool falls) const
    {
        const float t = static_cast<float>(sample) / kRate;
        float gain = At(layer.volume, played.Part(sample)) * Gain(At(played.note.volume, played.Part(sample)));
        gain *= 1 - layer.tremolo.depth * (0.5f - 0.5f * std::cos(kTurn * played.Fitting(layer.tremolo.rate) * t));
        if (played.round > 0)
            return gain;
        if (t < layer.attack)
            gain *= 0.5f - 0.5f * std::cos(std::numbers::pi_v<float> * t / layer.attack);
        // Falls by 60 dB per decay time: with a decay of 0.5, the factor at 0.25 s is 10^-1.5,
        // about 0.03, unless sustain is higher.
        if (falls)
            gain *= std::max(layer.sustain, std::pow(10.0f, -3 * t / layer.decay));
        if (t > played.note.seconds)
            gain *= std::pow(std::max(0.0f, 1 - (t - played.note.seconds) / layer.release), 2.0f);
        return gain;
    }

    const Layer& layer;
    PlayedLayer played;
    std::vector<float> samples;
};

void Add(std::vector<float>& sum, const std::vector<float>& samples, size_t start, float gain)
{
    sum.resize(std::max(sum.size(), start + samples.size()));
    for (size_t i = 0; i < samples.size(); ++i)
        sum[start + i] += gain * samples[i];
}

} // namespace

std::vector<float> Play(const Patch& patch, const Note& note)
{
    std::vector<float> sum;
    Note own = note;
    for (const Layer& layer : patch.layers) {
        // A new seed for each layer keeps their random parts from running in step, yet the same
        // note gets the same seeds again.
        own.seed = own.seed * 31 + 7;
        Add(sum, LayerPlayer(layer, patch.height, own).Play(), static_cast<size_t>(layer.delay * kRate), patch.gain);
    }
    return sum;
}

std::vector<float> PlayRound(const Patch& patch, const Note& note)
{
    std::vector<float> sum;
    Note own = note;
    for (const Layer& layer : patch.layers) {
        own.seed = own.seed * 31 + 7;
        // Each layer has the loop's length, and its delay is not applied, since a late start would
        // lengthen the sum past the loop.
        Add(sum, LayerPlayer(layer, patch.height, own).PlayRound(), 0, patch.gain);
    }
    return sum;
}

void Even(Patch& patch)
{
    // Play multiplies by this gain, so an earlier result must not enter the measurement.
    patch.gain = 1;
    const float seconds = patch.length > 0 ? patch.length : 1;
    Mix mix(seconds, false);
    mix.Add(Play(patch, {.seconds = seconds}), 0, 1, 0);
    // A patch that measures -26 dB gets 6 dB, a gain of about 2.
    patch.gain = Gain(kEvenLoudness - mix.Measure().loudest);
}

} // namespace synth
