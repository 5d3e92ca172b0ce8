#pragma once

#include <vector>

namespace synth {

/// Two channels that notes are laid into. What hangs over the end of a loop comes in again at its
/// start, so that the loop has no seam.
class Mix {
public:
    Mix(float seconds, bool loops);

    /// `pan` from -1, left, to 1.
    void Add(const std::vector<float>& samples, float at, float gain, float pan);
    void Add(const Mix& other, float gain);
    /// What the walls of a room give back of it; `size` from 0 to 1.
    Mix InRoom(float size) const;
    void MakeMono();

    /// What an ear finds, in decibels.
    struct Loudness {
        float loudest; // twelfth of a second
        float average;
    };
    Loudness Measure() const;
    /// Louder or softer by that much, as far as the peaks allow; the highest are rounded off.
    void Amplify(float decibels);

    /// Cuts the silence at the end, and one channel of two that are the same.
    struct Finished {
        std::vector<float> samples; // frame by frame
        int channels;
    };
    Finished Finish() const;

private:
    std::vector<float> left, right;
    bool loops;
};

} // namespace synth
