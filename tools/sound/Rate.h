#pragma once

namespace synth {

inline constexpr int kRate = 48000; // samples a second, of everything

} // namespace synth
