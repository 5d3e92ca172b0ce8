#pragma once

#include "engine/assets/Asset.h"

#include <string>
#include <string_view>
#include <vector>

namespace Kivorra {

/// With `test_class`, asks for that check to run. With `argument`, tells whether the build has a package or setting.
struct IntegrationTestData {
    std::string argument;
    std::string test_class;
    bool enabled = false;

    void Fields(engine::FieldVisitor& f);
};

/// The content "Kivorra/integration_tests".
class IntegrationTestDataRoot final : public engine::Asset {
public:
    /// Whether the first element with this argument is enabled.
    bool IsFirstEnabled(std::string_view argument) const;
    bool IsAnyEnabled(std::string_view argument) const;

    void Fields(engine::FieldVisitor& f) override;

    std::vector<IntegrationTestData> data;
};

} // namespace Kivorra
