#pragma once

#include <cstddef>
#include <cstdint>

namespace engine {

/// The game's only random generator, so that a run can be repeated from its seed.
class Random {
public:
    static void Seed(uint64_t seed);
    static uint64_t Next();
    /// In [from, to); `from` when the range is empty.
    static int Whole(int from, int to);
    /// Both bounds are inclusive.
    static float Number(float from, float to);
    /// In [0, 1).
    static double Fraction() { return static_cast<double>(Next() >> 11) * 0x1p-53; }

    template <class List>
    static auto& Pick(List& list)
    {
        return list[static_cast<std::size_t>(Whole(0, static_cast<int>(list.size())))];
    }
};

} // namespace engine
