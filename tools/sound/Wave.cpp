#include "tools/sound/Wave.h"

#include <numeric>
#include <utility>

namespace synth {

namespace {

/// PolyBLEP: smooths the jump of a saw or square wave to reduce aliasing.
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

class WaveMaker {
public:
    WaveMaker(PlayedLayer& played, size_t length) : played(played), layer(played.layer), samples(length) {}

    std::vector<float> Make()
    {
        switch (layer.wave) {
        case Wave::Struck:
            Strike();
            break;
        case Wave::String:
            Pluck();
            break;
        case Wave::Noise:
            for (float& sample : samples)
                sample = played.chance.Next(-1, 1);
            break;
        default:
            for (int i = 0; i < layer.voices; ++i)
                Oscillate(layer.voices > 1
                              ? layer.detune * (static_cast<float>(i) / static_cast<float>(layer.voices - 1) - 0.5f)
                              : 0);
        }
        return std::move(samples);
    }

private:
    void Oscillate(float detune)
    {
        float phase = layer.voices > 1 ? played.chance.Next(0, 1) : 0;
        float fmPhase = 0;
        float step = 0;
        for (size_t i = 0; i < samples.size(); ++i) {
            if (i % kBlock == 0)
                step = std::min(played.Hertz(i, detune) / kRate, 0.45f);
            float bent = phase;
            if (!layer.fm.empty()) {
                bent += At(layer.fm, played.Part(i)) * std::sin(kTurn * fmPhase);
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

    /// Each partial is a decaying sine wave.
    void Strike()
    {
        const float base = played.Hertz(0, 0);
        for (const Partial& partial : layer.partials) {
            const float hertz = base * partial.ratio;
            if (hertz > 0.4f * kRate)
                continue;
            // Higher notes decay faster.
            const float fall = std::pow(10.0f, -3 / (partial.decay * kRate) * std::sqrt(played.TuneAt(0)));
            const float turn = kTurn * hertz / kRate;
            const float k1 = 2 * fall * std::cos(turn), k2 = fall * fall;
            float last = 0, now = Gain(partial.level) * std::sin(turn);
            for (float& sample : samples) {
                sample += now;
                last = std::exchange(now, k1 * now - k2 * last);
            }
        }
    }

    /// Karplus-Strong plucked string: a pulse circulating in a low-pass delay line.
    void Pluck()
    {
        const float period = kRate / played.Hertz(0, 0) - 0.5f;
        const auto whole = static_cast<size_t>(period);
        std::vector<float> string(whole + 1);
        const size_t finger = whole / 5;
        float soft = 0;
        for (size_t i = 0; i < string.size(); ++i)
            soft = string[i] = std::lerp(soft, (i < finger ? 1.0f : -0.25f) + played.chance.Next(-0.15f, 0.15f), 0.5f);
        const float middle = std::accumulate(string.begin(), string.end(), 0.0f) / static_cast<float>(string.size());
        for (float& sample : string)
            sample -= middle; // remove DC, which the low-pass would keep

        const float fall = std::pow(10.0f, -3 * period / (std::max(layer.decay, 0.05f) * kRate));
        // Fractional part of the delay, tuned with an all-pass filter.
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

    PlayedLayer& played;
    const Layer& layer;
    std::vector<float> samples;
};

} // namespace

std::vector<float> MakeWave(PlayedLayer& played, size_t length) { return WaveMaker(played, length).Make(); }

} // namespace synth
