#include "tools/sound/Note.h"

#include "tools/sound/Filter.h"
#include "tools/sound/Mix.h"

#include <numeric>

namespace synth {

namespace {

constexpr float kTurn = 2 * std::numbers::pi_v<float>;
constexpr float kEvenLoudness = -20;
constexpr size_t kBlock = 16; // samples for which slow things stand still

/// Takes the edge off the jump of a saw or square, which would ring at wrong heights.
float Smooth(float phase, float step)
{
    if (phase < step) {
        phase /= step;
        return phase + phase - phase * phase - 1;
    }
    if (phase > 1 - step) {
        phase = (phase - 1) / step;
        return phase * phase + phase + phase + 1;
    }
    return 0;
}

/// Plays one layer of one note.
class LayerPlayer {
public:
    LayerPlayer(const Layer& layer, float height, const Note& note)
        : layer(layer), height(height), note(note), chance(note.seed)
    {
    }

    /// All waves fit the round a whole number of times; the rest is blended from its end into its start.
    std::vector<float> PlayRound()
    {
        const auto length = static_cast<size_t>(std::lround(note.seconds * kRate));
        const size_t blend = std::min<size_t>(length / 2, kRate / 2);
        round = note.seconds;
        note.seconds += static_cast<float>(blend) / kRate;
        std::vector<float> all = Play();
        for (size_t i = 0; i < blend; ++i) {
            const float part = static_cast<float>(i) / static_cast<float>(blend);
            const bool alike = layer.wave != Wave::Noise; // two noises together are less than twice as loud
            const float in = alike ? part : std::sqrt(part), out = alike ? 1 - part : std::sqrt(1 - part);
            all[i] = in * all[i] + out * all[length + i];
        }
        all.resize(length);
        return all;
    }

    std::vector<float> Play()
    {
        samples.resize(static_cast<size_t>((note.seconds + layer.release) * kRate) + 1);
        switch (layer.wave) {
        case Wave::Struck:
            Strike();
            break;
        case Wave::String:
            Pluck();
            break;
        case Wave::Noise:
            for (float& sample : samples)
                sample = chance.Next(-1, 1);
            break;
        default:
            for (int i = 0; i < layer.voices; ++i)
                Oscillate(layer.voices > 1
                              ? layer.detune * (static_cast<float>(i) / static_cast<float>(layer.voices - 1) - 0.5f)
                              : 0);
        }
        Filters();
        Shape();
        return std::move(samples);
    }

private:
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

    void Oscillate(float detune)
    {
        float phase = layer.voices > 1 ? chance.Next(0, 1) : 0;
        float fmPhase = 0;
        float step = 0;
        for (size_t i = 0; i < samples.size(); ++i) {
            if (i % kBlock == 0)
                step = std::min(Hertz(i, detune) / kRate, 0.45f);
            float bent = phase;
            if (!layer.fm.empty()) {
                bent += At(layer.fm, Part(i)) * std::sin(kTurn * fmPhase);
                bent -= std::floor(bent);
                fmPhase += step * layer.fmRatio;
                fmPhase -= std::floor(fmPhase);
            }
            samples[i] += Form(bent, step);
            phase += step;
            phase -= std::floor(phase);
        }
    }

    float Form(float phase, float step) const
    {
        switch (layer.wave) {
        case Wave::Triangle:
            return 1 - 4 * std::abs(phase - 0.5f);
        case Wave::Saw:
            return 2 * phase - 1 - Smooth(phase, step);
        case Wave::Square:
            return (phase < 0.5f ? 1.0f : -1.0f) + Smooth(phase, step) -
                   Smooth(phase < 0.5f ? phase + 0.5f : phase - 0.5f, step);
        default:
            return std::sin(kTurn * phase);
        }
    }

    /// Each partial is a wave that dies away by itself.
    void Strike()
    {
        const float base = Hertz(0, 0);
        for (const Partial& partial : layer.partials) {
            const float hertz = base * partial.ratio;
            if (hertz > 0.4f * kRate)
                continue;
            // What is struck higher rings shorter.
            const float fall = std::pow(10.0f, -3 / (partial.decay * kRate) * std::sqrt(TuneAt(0)));
            const float turn = kTurn * hertz / kRate;
            const float k1 = 2 * fall * std::cos(turn), k2 = fall * fall;
            float last = 0, now = Gain(partial.level) * std::sin(turn);
            for (float& sample : samples) {
                sample += now;
                last = std::exchange(now, k1 * now - k2 * last);
            }
        }
    }

    /// The kink where the finger let go runs round in a loop that wears its edges off.
    void Pluck()
    {
        const float period = kRate / Hertz(0, 0) - 0.5f;
        const auto whole = static_cast<size_t>(period);
        std::vector<float> string(whole + 1);
        const size_t finger = whole / 5;
        float soft = 0;
        for (size_t i = 0; i < string.size(); ++i)
            soft = string[i] = std::lerp(soft, (i < finger ? 1.0f : -0.25f) + chance.Next(-0.15f, 0.15f), 0.5f);
        const float middle = std::accumulate(string.begin(), string.end(), 0.0f) / static_cast<float>(string.size());
        for (float& sample : string)
            sample -= middle; // it would never wear off

        const float fall = std::pow(10.0f, -3 * period / (std::max(layer.decay, 0.05f) * kRate));
        // What the loop is longer than a whole number of samples.
        const float rest = period - static_cast<float>(whole);
        const float pass = (1 - rest) / (1 + rest);
        float before = 0, held = 0;
        size_t i = 0;
        for (float& sample : samples) {
            const float now = string[i];
            const float worn = fall * 0.5f * (now + before);
            before = now;
            const float tuned = held + pass * worn;
            held = worn - pass * tuned;
            string[i] = tuned;
            sample = now;
            i = (i + 1) % whole;
        }
    }

    template <class F>
    void Filtered(const Line& line, F&& pass)
    {
        if (line.empty())
            return;
        Filter first, second; // one alone leaves too much of what it should take away
        for (size_t i = 0; i < samples.size(); ++i) {
            if (i % kBlock == 0) {
                first.Set(At(line, Part(i)) * TuneAt(i), layer.sharpness);
                second.Set(At(line, Part(i)) * TuneAt(i), layer.sharpness);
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
        const std::vector<float> voice = samples;
        std::ranges::fill(samples, 0);
        float level = 1;
        for (const Line& resonance : layer.vowel) {
            Filter filter;
            for (size_t i = 0; i < samples.size(); ++i) {
                if (i % kBlock == 0)
                    filter.Set(At(resonance, Part(i)), At(resonance, Part(i)) / 170);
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
        Filter centre; // what is driven hard comes out lopsided
        centre.Set(40, 0.7f);
        Filter drift;
        drift.Set(layer.flutter.rate, 0.7f);
        const float flutter =
            layer.flutter.depth * 255 / std::sqrt(std::max(layer.flutter.rate, 0.1f)); // evens out the filter's loss
        float volume = 0, nextVolume = 0;
        for (size_t i = 0; i < samples.size(); ++i) {
            if (i % kBlock == 0) {
                volume = i == 0 ? Volume(0, falls) : nextVolume;
                nextVolume = Volume(i + kBlock, falls);
            }
            float gain = std::lerp(volume, nextVolume, static_cast<float>(i % kBlock) / kBlock);
            if (layer.flutter.depth > 0) {
                gain *= std::max(0.0f, 1 + flutter * drift.Low(chance.Next(-1, 1)));
            }
            gain *= std::min(1.0f, (end - static_cast<float>(i)) / (0.003f * kRate)); // never ends on an edge
            if (layer.drive > 0)
                samples[i] = centre.High(std::tanh(push * samples[i]));
            samples[i] *= gain * level;
        }
    }

    float Volume(size_t sample, bool falls) const
    {
        const float t = static_cast<float>(sample) / kRate;
        float gain = At(layer.volume, Part(sample)) * Gain(At(note.volume, Part(sample)));
        gain *= 1 - layer.tremolo.depth * (0.5f - 0.5f * std::cos(kTurn * Fitting(layer.tremolo.rate) * t));
        if (round > 0)
            return gain;
        if (t < layer.attack)
            gain *= 0.5f - 0.5f * std::cos(std::numbers::pi_v<float> * t / layer.attack);
        if (falls)
            gain *= std::max(layer.sustain, std::pow(10.0f, -3 * t / layer.decay));
        if (t > note.seconds)
            gain *= std::pow(std::max(0.0f, 1 - (t - note.seconds) / layer.release), 2.0f);
        return gain;
    }

    const Layer& layer;
    float height;
    Note note;
    Chance chance;
    float round = 0; // seconds after which all is as it was; 0 for a note that ends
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
        Add(sum, LayerPlayer(layer, patch.height, own).PlayRound(), 0, patch.gain);
    }
    return sum;
}

void Even(Patch& patch)
{
    patch.gain = 1;
    const float seconds = patch.length > 0 ? patch.length : 1;
    Mix mix(seconds, false);
    mix.Add(Play(patch, {.seconds = seconds}), 0, 1, 0);
    patch.gain = Gain(kEvenLoudness - mix.Loudest());
}

} // namespace synth
