/*
 * Filters sound one sample at a time, draws repeatable random numbers, and converts decibels and
 * semitones to factors. Set computes the filter's coefficients without touching its memory, so it
 * can be called between samples; Low, High and Band each advance that memory by one sample.
 */
#pragma once

#include "tools/sound/Rate.h"

#include <algorithm>
#include <cmath>
#include <cstdint>
#include <numbers>

namespace synth {

/// State-variable filter: low-pass, high-pass or band-pass. The cutoff may change while it runs.
class Filter {
public:
    void Set(float hertz, float sharpness)
    {
        // The clamp keeps the cutoff below half the sample rate, where the tangent would go to
        // infinity.
        const float g = std::tan(std::numbers::pi_v<float> * std::clamp(hertz, 10.0f, 0.45f * kRate) / kRate);
        damping = 1 / std::max(sharpness, 0.05f);
        a1 = 1 / (1 + g * (g + damping));
        a2 = g * a1;
        a3 = g * a2;
    }

    float Low(float in) { return Run(in), low; }
    float High(float in) { return Run(in), in - damping * band - low; }
    // The factor brings the gain at the cutoff to 1, whatever the sharpness.
    float Band(float in) { return Run(in), damping * band; }

private:
    void Run(float in)
    {
        const float v3 = in - ic2;
        band = a1 * ic1 + a2 * v3;
        low = ic2 + a2 * ic1 + a3 * v3;
        ic1 = 2 * band - ic1;
        ic2 = 2 * low - ic2;
    }

    float a1 = 0, a2 = 0, a3 = 0, damping = 1;
    float ic1 = 0, ic2 = 0;
    float band = 0, low = 0;
};

/// Random generator that gives the same sequence on every machine and in every build.
class Chance {
public:
    explicit Chance(uint64_t seed) : state(seed * 0x9E3779B97F4A7C15 + 0x632BE59BD9B4E019) {}

    float Next(float from, float to)
    {
        state ^= state << 13;
        state ^= state >> 7;
        state ^= state << 17;
        // The top 24 bits fit a float exactly, so the fraction runs from 0 to just below 1.
        return from + (to - from) * static_cast<float>(state >> 40) / static_cast<float>(1 << 24);
    }

private:
    uint64_t state;
};

inline float Gain(float decibels) { return std::pow(10.0f, decibels / 20); }
inline float Ratio(float semitones) { return std::exp2(semitones / 12); }

} // namespace synth
