/*
 * Delays the samples by kDelay frames and scales them with the mean of the gains recorded
 * meanwhile, so the volume is already down when a peak comes out.
 */
#include "engine/sound/Limiter.h"

#include <algorithm>
#include <cmath>
#include <numeric>

namespace engine {

void Limiter::Run(std::vector<float>& interleaved)
{
    constexpr float rise = 1.0f / 4800; // towards full volume within a few tenths of a second
    double sum = std::accumulate(gains.begin(), gains.end(), 0.0);
    for (size_t i = 0; i + 1 < interleaved.size(); i += 2) {
        const std::array frame{interleaved[i], interleaved[i + 1]};
        const float peak = std::max(std::abs(frame[0]), std::abs(frame[1]));
        if (peak > kCeiling) {
            // A peak of 1.78 asks for a gain of 0.5. A smaller peak never raises a lower gain.
            gain = std::min(gain, kCeiling / peak);
            // Holding for the whole delay keeps later, higher gains out of the mean that scales
            // this peak.
            hold = kDelay;
        } else if (hold > 0) {
            --hold;
        } else {
            gain += (1 - gain) * rise;
        }
        const auto mean = static_cast<float>(sum / kDelay);
        interleaved[i] = mean * delayed[place][0];
        interleaved[i + 1] = mean * delayed[place][1];
        sum += gain - gains[place];
        gains[place] = gain;
        delayed[place] = frame;
        place = (place + 1) % kDelay;
    }
}

} // namespace engine
