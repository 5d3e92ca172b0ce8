#pragma once

#include <vector>

namespace synth {

/// A stereo mix buffer.
/// In a loop, whatever runs past the end wraps around to the start, so that the loop is seamless.
class Mix {
public:
    Mix(float seconds, bool loops);

    /// `pan` runs from -1 (left) to 1 (right).
    void Add(const std::vector<float>& samples, float at, float gain, float pan);
    void Add(const Mix& other, float gain);
    /// The wet reverb signal of this mix; `size` runs from 0 to 1.
    Mix InRoom(float size) const;
    void MakeMono();

    /// Raises the treble, above about 1.4 kHz, by the given decibels.
    void Brighten(float decibels);

    /// Perceived loudness, in decibels.
    struct Loudness {
        float loudest; // over a window of 1/12 s
        float average;
    };
    Loudness Measure() const;
    /// The levels of each half octave over the first half second, for Difference.
    std::vector<float> Likeness() const;
    /// Applies the gain and soft-clips the peaks.
    void Amplify(float decibels);

    /// Finish trims trailing silence, and returns mono if both channels are equal.
    struct Finished {
        std::vector<float> samples; // interleaved
        int channels;
    };
    Finished Finish() const;

private:
    std::vector<float> left, right;
    bool loops;
};

/// How differently two sounds begin, in decibels. What is loud in either counts most, and a delay of a few hundredths
/// of a second does not count. Below 1.6 they are hard to tell apart.
float Difference(const std::vector<float>& likeness, const std::vector<float>& other);

} // namespace synth
