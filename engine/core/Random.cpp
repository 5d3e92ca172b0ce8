/*
 * Produces all random values from one 64-bit state that lasts for a run. Each draw advances it, so
 * the same seed repeats results only if the calls keep their order.
 */
#include "engine/core/Random.h"

#include "engine/core/PerRun.h"

namespace engine {

namespace {
struct RandomState {
    uint64_t value = 0x9E3779B97F4A7C15;
};
PerRun<RandomState> randomState;
} // namespace

void Random::Seed(uint64_t seed) { randomState->value = seed; }

uint64_t Random::Next()
{
    uint64_t z = randomState->value += 0x9E3779B97F4A7C15; // splitmix64
    z = (z ^ z >> 30) * 0xBF58476D1CE4E5B9;
    z = (z ^ z >> 27) * 0x94D049BB133111EB;
    return z ^ z >> 31;
}

int Random::Whole(int from, int to)
{
    if (to <= from)
        return from;
    // Widened first, as the distance between two ints may not fit an int.
    const auto span = static_cast<uint64_t>(int64_t(to) - from);
    return static_cast<int>(from + static_cast<int64_t>(Next() % span));
}

float Random::Number(float from, float to)
{
    // 24 bits fit a float exactly, and dividing by the largest such value makes `to` reachable.
    return from + (to - from) * (static_cast<float>(Next() >> 40) / static_cast<float>((1 << 24) - 1));
}

} // namespace engine
