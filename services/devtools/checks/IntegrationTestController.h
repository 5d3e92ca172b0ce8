#pragma once

#include "engine/scene/Component.h"
#include "services/devtools/checks/IntegrationTest.h"

#include <memory>

namespace Kivorra {

class ContentIntegrationTest;

/// Runs all self-checks after 5 seconds, and again after pauses of 10, 20, 40 … seconds until none fails. The results
/// go to the console's "Integration tests" tab.
class IntegrationTestController final : public engine::Component {
public:
    /// Replaces the checks with the built-in ones and those that `data` enables. `data` must outlive them.
    void Load(const IntegrationTestDataRoot& data);
    bool AllTestsPassed() const { return all_tests_passed; }

    void Fields(engine::FieldVisitor& f) override;
    void Started() override;
    void Update() override;

private:
    /// True when no check has failed.
    bool RunAttempt(ContentIntegrationTest& tab);

    std::vector<std::unique_ptr<IntegrationTest>> integration_tests;
    float timer = 5;
    float next_timer = 10;
    bool all_tests_passed = false;
};

} // namespace Kivorra
