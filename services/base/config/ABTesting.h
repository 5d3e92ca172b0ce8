#pragma once

#include "engine/core/Event.h"
#include "engine/reflection/Enum.h"

#include <string>
#include <string_view>

namespace Kivorra {

/// Assigns a player to at most one A/B test of the remote configuration on the first run, and stores the choice.
class ABTesting {
public:
    /// Initializing: first run, waiting for the configuration.
    ENGINE_NESTED_ENUM(State, Disabled = 0, Initializing = 1, Enabled = 2)

    static constexpr const char* KEY_AB_TEST_ID = "ab_test_id";
    static constexpr const char* KEY_AB_TEST_VARIANT_ID = "ab_test_variant_id";
    static constexpr const char* KEY_AB_TEST_VARIANT_PARAMETERS = "ab_test_variant_parameters";

    static void Init();
    /// Picks a random test from the applied configuration. Does nothing unless the state is Initializing.
    static void AssignTest();
    /// Sets and stores a specific test. Does not change the state.
    static void SetTest(int testId, int variantId, std::string variantParameters);
    /// For this run only: the stored test stays.
    static void DisableTest();

    static State GetState();
    static engine::Event<State>& OnStateChanged();
    static int TestId(); // 0 when in no test
    static int VariantId();
    static const std::string& VariantParameters();

    /// `countries` is "ALL", or country codes joined by ";".
    static bool CountriesStringHasCurrentCountry(std::string_view countries);
};

} // namespace Kivorra
