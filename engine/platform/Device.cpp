#include "engine/platform/Device.h"

#include <malloc.h>
#include <unistd.h>

namespace engine {

uint64_t Device::UsedHeapBytes()
{
    const struct mallinfo2 heap = mallinfo2();
    return heap.uordblks + heap.hblkhd; // large blocks are mapped and counted separately
}

uint64_t Device::SystemMemoryBytes()
{
    return static_cast<uint64_t>(sysconf(_SC_PHYS_PAGES)) * static_cast<uint64_t>(sysconf(_SC_PAGESIZE));
}

} // namespace engine
