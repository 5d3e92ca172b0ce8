/*
 * Runs a check as a sequence of overridable steps and turns their results into rows of text. A
 * header with the worst result of the rows goes in front, so a caller can judge the whole check by
 * its first row. Build flags are kept apart: the steps report them while they run and
 * GetScriptingSymbolsResults compares them with the needed ones, so it belongs after
 * TestIntegration.
 */
#include "services/devtools/checks/IntegrationTest.h"

#include "engine/core/Lists.h"

#include <algorithm>

namespace Kivorra {

IntegrationTest::IntegrationTest(std::string testName, std::vector<std::string> neededSymbols)
    : name(std::move(testName)), needed_scripting_symbols(std::move(neededSymbols))
{
}

IntegrationTest::Results IntegrationTest::TestIntegration()
{
    // The steps add their lines again in each attempt, so without this a retry would show them
    // twice.
    network_ids.clear();
    if (class_not_found)
        return {{name, Result::Failed}, {"Could not find test class", Result::Failed}};

    Results rows;
    const auto add = [&rows](Result result, const char* ifSucceeded, const char* ifFailed) {
        if (result != Result::Warning)
            rows.push_back({result == Result::Succeeded ? ifSucceeded : ifFailed, result});
    };
    add(CheckIfPackagesWereAdded(), "Packages were added", "Packages were not added");
    add(CheckIfScriptingSymbolsWereAdded(), "Scripting symbols were added", "Scripting symbols were not added");
    rows.push_back(ConfigRow());
    if (const Result initialised = CheckIfPackagesInitialised(); initialised == Result::Warning)
        rows.push_back({"Ad services disabled", initialised});
    else
        add(initialised, "Packages were initialised", "Packages were not initialised");
    // Worst looks at the rows before the header joins them: three successes and one warning give a
    // header with Warning.
    return WithHeader({name, Worst(rows)}, rows);
}

IntegrationTestResult IntegrationTest::ConfigRow()
{
    const Result result = CheckIfConfigsWereLoaded();
    std::string text = result == Result::Failed ? "Configs were not loaded" : "Configs were loaded";
    if (!network_ids.empty())
        text += "\nInfo:";
    for (const std::string& id : network_ids)
        text += "\n" + id;
    return {text, result};
}

IntegrationTest::Results IntegrationTest::GetScriptingSymbolsResults() const
{
    Results rows;
    for (const std::string& flag : needed_scripting_symbols)
        rows.push_back({flag, FailUnless(std::ranges::count(scripting_define_symbols, flag) > 0)});
    return rows;
}

void IntegrationTest::ReportSymbol(std::string flag) { engine::AddOnce(scripting_define_symbols, std::move(flag)); }

IntegrationTest::Result IntegrationTest::Worst(const Results& rows)
{
    // Relies on the order of the enum values, 0 to 2 from good to bad. An empty list counts as
    // Succeeded.
    Result worst = Result::Succeeded;
    for (const IntegrationTestResult& row : rows)
        worst = std::max(worst, row.result);
    return worst;
}

IntegrationTest::Results IntegrationTest::WithHeader(IntegrationTestResult header, Results rows)
{
    rows.insert(rows.begin(), std::move(header));
    return rows;
}

} // namespace Kivorra
