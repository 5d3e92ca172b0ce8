/*
 * Keeps many small arrays in one vector. An Array is just a handle with offset, size and room, and
 * is valid for the pool that filled it. Set reuses the slot while the values fit; otherwise it
 * frees the slot and takes a larger one, from the freed offsets or from the end of the vector.
 */
#pragma once

#include <algorithm>
#include <array>
#include <bit>
#include <cstdint>
#include <span>
#include <vector>

namespace engine {

/// Pool of many short arrays in one buffer. Capacities are powers of two; an array moves when it outgrows its own.
template <class T>
class ArrayPool {
public:
    struct Array {
        uint32_t first = 0;
        uint32_t size = 0;
        uint32_t room = 0;
    };

    void Set(Array& array, std::span<const T> values)
    {
        if (values.size() > array.room) {
            Free(array);
            // Five values get room for 8. An empty span fits into room 0 and allocates nothing.
            Allocate(array, static_cast<uint32_t>(std::bit_ceil(values.size())));
        }
        array.size = static_cast<uint32_t>(values.size());
        std::ranges::copy(values, items.begin() + array.first);
    }
    void Free(Array& array)
    {
        // Room 0 means no slot and would index past the end of the free lists. The reset below
        // makes a second Free harmless.
        if (array.room != 0)
            FreeOf(array.room).push_back(array.first);
        array = {};
    }

    std::span<const T> operator[](const Array& array) const { return {items.data() + array.first, array.size}; }
    const std::vector<T>& Memory() const { return items; }

private:
    std::vector<uint32_t>& FreeOf(uint32_t room) { return free[static_cast<size_t>(std::countr_zero(room))]; }

    void Allocate(Array& array, uint32_t room)
    {
        std::vector<uint32_t>& places = FreeOf(room);
        if (places.empty()) {
            places.push_back(static_cast<uint32_t>(items.size()));
            // Growing can move the buffer, so values given to Set must not point into this pool.
            items.resize(items.size() + room);
        }
        array = {places.back(), 0, room};
        places.pop_back();
    }

    std::vector<T> items;
    std::array<std::vector<uint32_t>, 32> free; // free offsets for capacities 1, 2, 4 …
};

} // namespace engine
