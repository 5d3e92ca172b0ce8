#pragma once

#include <array>
#include <string_view>
#include <utility>

namespace VidorudIvode {

/// The A/B gate of the rating prompt. The first check decides for the whole install: one that comes
/// before the remote configuration has been applied disables the prompt for good.
class ABTestingManager {
public:
    static constexpr int TEST_VARIANT_DISABLED = -1;
    static constexpr int TEST_VARIANT_NOT_ASSIGNED = 0;
    static constexpr int TEST_VARIANT_A = 1;
    static constexpr int TEST_VARIANT_B = 2;
    static constexpr std::array<std::pair<int, std::string_view>, 3> TEST_VARIANT_NAMES{
        {{TEST_VARIANT_DISABLED, "Disabled"}, {TEST_VARIANT_A, "Rate Us ON"}, {TEST_VARIANT_B, "Rate Us ON"}}};

    /// True for an active variant.
    static bool TryGetABTestData(int& variant);
    static void DebugSetABTestVariant(int variant);
};

} // namespace VidorudIvode
