#pragma once

#include "services/devtools/checks/IntegrationTestData.h"

#include <string>
#include <vector>

namespace Kivorra {

/// One line of a check's output.
struct IntegrationTestResult {
    enum class Result { Succeeded = 0, Warning = 1, Failed = 2 };

    std::string text;
    Result result = Result::Succeeded;

    bool operator==(const IntegrationTestResult&) const = default;
};

/// Checks on the device that a package was built into the app as it should. A package overrides the steps that it can
/// fail. Checks only read state. An exception counts as a failure, and its message is shown.
class IntegrationTest {
public:
    using Result = IntegrationTestResult::Result;
    /// The first row is the header, with the overall result.
    using Results = std::vector<IntegrationTestResult>;

    /// `neededSymbols` are the build flags that the package requires; see GeneratorConstants.h.
    explicit IntegrationTest(std::string name, std::vector<std::string> neededSymbols = {});
    virtual ~IntegrationTest() = default;

    const std::string& Name() const { return name; }
    void SetData(const IntegrationTestDataRoot& data) { integration_data = &data; }
    void SetClassNotFound() { class_not_found = true; }

    /// Runs the four steps below.
    virtual Results TestIntegration();
    virtual Result CheckIfPackagesWereAdded() { return Result::Succeeded; }
    virtual Result CheckIfScriptingSymbolsWereAdded() { return Result::Succeeded; }
    virtual Result CheckIfConfigsWereLoaded() { return Result::Succeeded; }
    virtual Result CheckIfPackagesInitialised() { return Result::Succeeded; }

    /// One row for each needed build flag.
    Results GetScriptingSymbolsResults() const;

    static Result Worst(const Results& rows);
    static Result FailUnless(bool isSound) { return isSound ? Result::Succeeded : Result::Failed; }
    static Results WithHeader(IntegrationTestResult header, Results rows);

protected:
    const IntegrationTestDataRoot& Data() const { return *integration_data; }
    /// Call from code that is only compiled with this flag.
    void ReportSymbol(std::string flag);
    /// A line of information under the configuration row. Never pass a secret.
    void AddInfo(std::string line) { network_ids.push_back(std::move(line)); }

private:
    IntegrationTestResult ConfigRow();

    std::string name;
    bool class_not_found = false;
    std::vector<std::string> scripting_define_symbols;
    std::vector<std::string> needed_scripting_symbols;
    std::vector<std::string> network_ids;
    engine::Ref<const IntegrationTestDataRoot> integration_data;
};

} // namespace Kivorra
