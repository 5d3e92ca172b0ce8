#pragma once

#include <cstdint>
#include <initializer_list>
#include <string>
#include <string_view>

namespace engine {

/// Up to 32 named object layers, for physics queries, triggers and cameras.
class Layers {
public:
    /// An unknown name gets the next free index.
    static int Index(std::string_view name);

    static uint32_t Mask(std::initializer_list<std::string_view> names);
    static constexpr uint32_t kAll = ~0u;
};

} // namespace engine
