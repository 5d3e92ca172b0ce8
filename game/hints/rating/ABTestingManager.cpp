/*
 * Draws the variant for the rating prompt once, saves it and answers later checks from the saved
 * value. The debug setter goes through the same Store, so it replaces the saved variant and the
 * state of the test together.
 */
#include "game/hints/rating/ABTestingManager.h"

#include "services/base/SavedData.h"
#include "services/base/config/ABTesting.h"
#include "services/base/config/AppConfig.h"

using Kivorra::ABTesting;
using Kivorra::SavedData;

namespace VidorudIvode {

namespace {

constexpr const char* AB_TEST_SAVEDATA_KEY = "ABTestData";
constexpr int AB_TEST_INDEX = 1;

int DrawVariant()
{
    if (!Kivorra::AppConfig::IsApplied())
        return ABTestingManager::TEST_VARIANT_DISABLED;
    ABTesting::AssignTest();
    return ABTesting::GetState() == ABTesting::State::Enabled ? ABTesting::VariantId()
                                                              : ABTestingManager::TEST_VARIANT_DISABLED;
}

void Store(int variant)
{
    SavedData::SetInt(AB_TEST_SAVEDATA_KEY, variant);
    // Variant 2 is set under test index 1; -1 or 0 is set under index 0, and the test is then
    // disabled.
    ABTesting::SetTest(variant > 0 ? AB_TEST_INDEX : 0, variant, ABTesting::VariantParameters());
    if (variant <= 0)
        ABTesting::DisableTest();
}

} // namespace

bool ABTestingManager::TryGetABTestData(int& variant)
{
    // Tests for the key, not its value, so a saved -1 also counts as decided and isn't drawn
    // again.
    if (!SavedData::HasKey(AB_TEST_SAVEDATA_KEY))
        Store(DrawVariant());
    variant = SavedData::GetInt(AB_TEST_SAVEDATA_KEY);
    return variant > 0;
}

void ABTestingManager::DebugSetABTestVariant(int variant) { Store(variant); }

} // namespace VidorudIvode
