#pragma once

namespace synth {

inline constexpr int kRate = 48000; // sample rate of all sounds, in Hz

} // namespace synth
