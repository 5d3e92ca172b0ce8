/*
 * Puts a new player into an A/B test by a weighted random draw and restores that choice on later
 * runs. Init picks the starting state from the saved data, and AssignTest makes the draw once a
 * configuration document is in place. Both fill in the ids and parameters before they change the
 * state, so a listener of the state event can read them at once.
 */
#include "services/base/config/ABTesting.h"

#include "engine/core/PerRun.h"
#include "engine/core/Random.h"
#include "services/base/KivoLogger.h"
#include "services/base/SavedData.h"
#include "services/base/TextUtils.h"
#include "services/base/config/AppConfig.h"

#include <algorithm>

namespace Kivorra {

namespace {

struct Assignment {
    ABTesting::State state = ABTesting::State::Disabled;
    int testId = 0;
    int variantId = 0;
    std::string variantParameters;
    engine::Event<ABTesting::State> onStateChanged;
};
engine::PerRun<Assignment> assignment;

void SetState(ABTesting::State state)
{
    // Listeners hear of changes only: setting Disabled on a fresh run, where it is the initial
    // value, raises nothing.
    if (std::exchange(assignment->state, state) != state)
        assignment->onStateChanged(state);
}

/// Percentages accumulate over the eligible tests only; the remaining players get no test.
const AppConfigABTest* DrawTest()
{
    const double draw = engine::Random::Fraction();
    double sum = 0;
    for (const AppConfigABTest& test : AppConfig::Settings().ab_tests.tests) {
        if (test.variants.empty() || !ABTesting::CountriesStringHasCurrentCountry(test.enabled_countries))
            continue;
        // The percentage is compared with a fraction, so 0.2 stands for a fifth of the players.
        // With tests of 0.2 and 0.3, a draw of 0.1 takes the first, 0.4 the second and 0.7 none.
        sum += test.percentage;
        if (draw < sum)
            return &test;
    }
    return nullptr;
}

} // namespace

void ABTesting::Init()
{
    if (SavedData::FirstRun())
        return SetState(State::Initializing);
    assignment->testId = SavedData::GetInt(KEY_AB_TEST_ID);
    // An id of 0 means no test, so a player who drew none on the first run is not drawn again
    // later.
    if (assignment->testId == 0)
        return SetState(State::Disabled);
    assignment->variantId = SavedData::GetInt(KEY_AB_TEST_VARIANT_ID);
    assignment->variantParameters = SavedData::GetString(KEY_AB_TEST_VARIANT_PARAMETERS);
    SetState(State::Enabled);
}

void ABTesting::AssignTest()
{
    if (assignment->state != State::Initializing)
        return;
    // Points into the applied document, so it must not be kept beyond this call.
    const AppConfigABTest* test = DrawTest();
    if (!test)
        return SetState(State::Disabled);
    const AppConfigABTestVariant& variant = engine::Random::Pick(test->variants);
    SetTest(test->test_id, variant.variant_id, variant.parameters);
    SetState(State::Enabled);
    Logging::KivoLogger::Log(fmt::format("ABTesting selected test: {}, variant: {}", TestId(), VariantId()));
}

void ABTesting::SetTest(int testId, int variantId, std::string variantParameters)
{
    SavedData::SetInt(KEY_AB_TEST_ID, testId);
    SavedData::SetInt(KEY_AB_TEST_VARIANT_ID, variantId);
    SavedData::SetString(KEY_AB_TEST_VARIANT_PARAMETERS, variantParameters);
    // The parameters are saved above before they are moved from here; the other order would store
    // a moved-from string.
    assignment->testId = testId;
    assignment->variantId = variantId;
    assignment->variantParameters = std::move(variantParameters);
}

// The ids and parameters stay readable, so callers must check the state to know whether the test
// applies.
void ABTesting::DisableTest() { SetState(State::Disabled); }

ABTesting::State ABTesting::GetState() { return assignment->state; }
engine::Event<ABTesting::State>& ABTesting::OnStateChanged() { return assignment->onStateChanged; }
int ABTesting::TestId() { return assignment->testId; }
int ABTesting::VariantId() { return assignment->variantId; }
const std::string& ABTesting::VariantParameters() { return assignment->variantParameters; }

bool ABTesting::CountriesStringHasCurrentCountry(std::string_view countries)
{
    // Codes must match exactly: "US;GB" accepts "GB" but not "gb". An empty list matches no
    // country.
    return countries == "ALL" ||
           (!countries.empty() && std::ranges::count(TextUtils::Split(countries, ';'), AppConfig::Info().country) > 0);
}

} // namespace Kivorra
