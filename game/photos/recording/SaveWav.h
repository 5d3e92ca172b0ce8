#pragma once

#include <string>
#include <vector>

namespace VidorudIvode::VideoRecording {

/// Uncompressed sound: samples from -1 to 1, frame by frame.
struct PcmClip {
    std::string name;
    std::vector<float> samples;
    int channels = 1;
    int sampleRate = 48'000;
};

class SaveWav {
public:
    /// Writes a 16-bit WAV file below the data folder; ".wav" is appended if need be. False if that fails.
    static bool Save(std::string fileName, const PcmClip& clip);
    /// Keeps the frames from the first to the last one that is louder than the threshold.
    static PcmClip TrimSilence(const PcmClip& clip, float threshold);
};

} // namespace VidorudIvode::VideoRecording
