/*
 * Builds the list of checks from a data asset and runs all of them each time a countdown ends.
 * Started fills the list through Load, Update counts down while the tab exists and is live, and
 * RunAttempt hands each check's rows to the tab under the check's position in the list. A failure
 * leaves the countdown running with a doubled pause; a full pass ends it.
 */
#include "services/devtools/checks/IntegrationTestController.h"

#include "engine/assets/Assets.h"
#include "engine/reflection/Fields.h"
#include "services/base/KivoLogger.h"
#include "services/base/TimeUtils.h"
#include "services/devtools/DebugConsole.h"
#include "services/devtools/checks/BuiltInTests.h"
#include "services/devtools/checks/ContentIntegrationTest.h"
#include "services/devtools/checks/IntegrationTestRegistry.h"
#include "services/devtools/console/Console.h"

#include <algorithm>
#include <exception>
#include <iterator>

namespace Kivorra {

void IntegrationTestController::Fields(engine::FieldVisitor& f)
{
    f.Shown("timer", timer);
    f.Shown("all_tests_passed", all_tests_passed);
}

void IntegrationTestController::Started()
{
    if (const auto* data = dynamic_cast<IntegrationTestDataRoot*>(engine::Assets::Load("Kivorra/integration_tests")))
        Load(*data);
    else
        Logging::KivoLogger::Log("No test integration data file found!");
}

void IntegrationTestController::Load(const IntegrationTestDataRoot& data)
{
    integration_tests.clear();
    integration_tests.push_back(std::make_unique<CompliantIntegrationTest>());
    integration_tests.push_back(std::make_unique<DefaultPackagesIntegrationTest>());
    integration_tests.push_back(std::make_unique<AdServicesIntegrationTest>());
    integration_tests.push_back(std::make_unique<AdvertisingIDIntegrationTest>());
    integration_tests.push_back(std::make_unique<AndroidApiLevelTest>());
    // An element without a class only carries an argument that checks can look up. An unknown
    // class still yields a check, one that fails.
    for (const IntegrationTestData& element : data.data)
        if (element.enabled && !element.test_class.empty())
            integration_tests.push_back(IntegrationTestRegistry::Create(element.test_class));
    for (const auto& test : integration_tests)
        test->SetData(data);
}

void IntegrationTestController::Update()
{
    auto* tab = DebugConsole::Instance()->GetConsole().Content<ContentIntegrationTest>(ContentIntegrationTest::kName);
    if (!tab || !tab->IsLive())
        return;
    timer -= Utils::TimeUtils::CappedUnscaledDeltaTime();
    tab->UpdateTimer(timer);
    if (timer >= 0)
        return;
    // Set before the attempt runs. The first attempt comes after 5 counted seconds and leaves
    // timer 10 and next_timer 20, so the next ones follow at about 15 and 35.
    timer = next_timer;
    next_timer *= 2;
    all_tests_passed = RunAttempt(*tab);
    if (all_tests_passed) {
        // This value is negative, so another Update would start a new attempt at once; hence the
        // call that turns frames off.
        timer = ContentIntegrationTest::kPassed;
        tab->UpdateTimer(timer);
        SetFrames(false);
    }
}

bool IntegrationTestController::RunAttempt(ContentIntegrationTest& tab)
{
    bool passed = true;
    IntegrationTest::Results flags;
    size_t entry = 0;
    for (const auto& test : integration_tests) {
        IntegrationTest::Results results;
        try {
            results = test->TestIntegration();
            // Must follow TestIntegration, whose steps report the flags. If that throws, this
            // check adds no flag rows in this attempt.
            std::ranges::move(test->GetScriptingSymbolsResults(), std::back_inserter(flags));
        } catch (const std::exception& error) {
            results = {{test->Name().empty() ? "Failed test" : test->Name(), IntegrationTest::Result::Failed},
                       {error.what(), IntegrationTest::Result::Failed}};
        }
        // Needs at least one row from every check. A warning still counts as passed.
        passed = passed && results.front().result != IntegrationTest::Result::Failed;
        tab.UpdateTestResult(entry++, std::move(results));
    }
    // The flags take the number after the last check, for example 5 when only the five built-in
    // checks are loaded. Their result is shown but does not change the return value.
    tab.UpdateTestResult(
        entry, IntegrationTest::WithHeader({"Scripting Define Symbols", IntegrationTest::Worst(flags)}, flags));
    return passed;
}

} // namespace Kivorra
