#pragma once

#include <cstddef>
#include <cstdint>

namespace engine {

/// The game's one source of chance, so that a run can be repeated from its seed.
class Random {
public:
    static void Seed(uint64_t seed);
    static uint64_t Next();
    /// From `from` to just below `to`; `from` when there is nothing between.
    static int Whole(int from, int to);
    /// Both ends can come.
    static float Number(float from, float to);

    template <class List>
    static auto& Pick(List& list)
    {
        return list[static_cast<std::size_t>(Whole(0, static_cast<int>(list.size())))];
    }
};

} // namespace engine
