#pragma once

#include "services/devtools/checks/IntegrationTest.h"

#include <memory>

namespace Kivorra {

/// The checks that the data file can name as its `test_class`.
class IntegrationTestRegistry {
public:
    /// Call before the first frame.
    template <class T>
    static void Add(std::string className)
    {
        AddFactory(std::move(className), []() -> std::unique_ptr<IntegrationTest> { return std::make_unique<T>(); });
    }
    /// For an unknown class, a check that always fails and says so.
    static std::unique_ptr<IntegrationTest> Create(const std::string& className);

private:
    static void AddFactory(std::string className, std::unique_ptr<IntegrationTest> (*create)());
};

/// Adds the checks of the service layer's own packages.
void RegisterPackageTests();

} // namespace Kivorra
