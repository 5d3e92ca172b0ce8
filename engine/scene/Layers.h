#pragma once

#include <cstdint>
#include <initializer_list>
#include <string>
#include <string_view>

namespace engine {

/// The up to 32 named layers that objects stand on, for queries, triggers and cameras.
class Layers {
public:
    /// A name met for the first time takes the next free number.
    static int Index(std::string_view name);
    static const std::string& Name(int index);
    /// For layers whose number is fixed; before anyone asks for the name.
    static void Define(std::string_view name, int index);

    static uint32_t Mask(std::initializer_list<std::string_view> names);
    static constexpr uint32_t kAll = ~0u;
};

} // namespace engine
