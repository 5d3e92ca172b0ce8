#pragma once

#include "engine/reflection/Enum.h"

#include <string>

namespace Kivorra {

struct IntegrationTestResult {
    enum class Result { Succeeded = 0, Warning = 1, Failed = 2 };
};

/// Checks on the device that a package was built into the app as it should.
class IntegrationTest {
public:
    using Result = IntegrationTestResult::Result;

    explicit IntegrationTest(std::string name) : name(std::move(name)) {}
    virtual ~IntegrationTest() = default;

    const std::string& Name() const { return name; }
    virtual Result CheckIfPackagesWereAdded() const { return Result::Succeeded; }

private:
    std::string name;
};

} // namespace Kivorra
