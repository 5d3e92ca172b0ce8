#pragma once

#include "services/devtools/console/ConsoleTab.h"

#include <set>

namespace Kivorra {

struct AppConfigABTest;

/// The "A/B" tab: lists the configuration's tests, and forces any test and variant onto this device.
class ContentAB final : public ConsoleTab {
public:
    /// Assigns the typed ids, if both are whole numbers.
    void AssignCustomTest();

    void Fields(engine::FieldVisitor& f) override;
    void Draw() override;

private:
    void DrawTest(const AppConfigABTest& test, int index);

    std::string testLabel;    // with {TEST_ID}, {TEST_COUNTRIES}, {TEST_PERCENTAGE} and {TEST_VARIANT_COUNT}
    std::string variantLabel; // with {TEST_VARIANT_ID}

    std::string customTest;
    std::string customVariant;
    std::set<int> expandedRows;
};

} // namespace Kivorra
