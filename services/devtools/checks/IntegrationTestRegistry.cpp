/*
 * Maps class names to functions that make a check, so that text from the data file can choose
 * which checks run.
 */
#include "services/devtools/checks/IntegrationTestRegistry.h"

#include "engine/core/PerRun.h"

#include <map>

namespace Kivorra {

namespace {

engine::PerRun<std::map<std::string, std::unique_ptr<IntegrationTest> (*)()>> factories;

} // namespace

// A second call with the same name replaces the earlier function.
void IntegrationTestRegistry::AddFactory(std::string className, std::unique_ptr<IntegrationTest> (*create)())
{
    (*factories)[std::move(className)] = create;
}

std::unique_ptr<IntegrationTest> IntegrationTestRegistry::Create(const std::string& className)
{
    if (const auto found = factories->find(className); found != factories->end())
        return found->second();
    // The class name becomes the check's name, so its header row shows which class is missing.
    auto missing = std::make_unique<IntegrationTest>(className);
    missing->SetClassNotFound();
    return missing;
}

} // namespace Kivorra
