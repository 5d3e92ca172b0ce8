#pragma once

#include <array>
#include <cstddef>
#include <vector>

namespace engine {

/// Keeps stereo samples below a ceiling. It turns the volume down shortly before a peak, and slowly up again
/// afterwards.
class Limiter {
public:
    static constexpr float kCeiling = 0.89f; // -1 dBFS
    static constexpr size_t kDelay = 240;    // frames; the output lags behind by these

    Limiter() { gains.fill(1); }
    void Run(std::vector<float>& interleaved);

private:
    std::array<std::array<float, 2>, kDelay> delayed{};
    std::array<float, kDelay> gains; // their mean is the gain, so that it changes without a step
    size_t place = 0;
    float gain = 1;
    size_t hold = 0; // frames until the gain may rise again
};

} // namespace engine
