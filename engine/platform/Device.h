#pragma once

#include <cstdint>

namespace engine {

/// Hardware figures of the machine that the game runs on.
class Device {
public:
    static uint64_t UsedHeapBytes(); // allocated by this process and not yet freed
    static uint64_t SystemMemoryBytes();
};

} // namespace engine
