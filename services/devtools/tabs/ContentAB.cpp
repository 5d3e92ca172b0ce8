#include "services/devtools/tabs/ContentAB.h"

#include "engine/reflection/Fields.h"
#include "services/base/TextUtils.h"
#include "services/base/config/ABTesting.h"
#include "services/base/config/AppConfig.h"
#include "services/devtools/console/Widgets.h"

#include <fmt/format.h>
#include <imgui/imgui.h>

using Kivorra::TextUtils::Replace;

namespace Kivorra {

namespace {
constexpr engine::Color kExpandedColor{0.5f, 0.5f, 0.5f, 1};
}

void ContentAB::Fields(engine::FieldVisitor& f)
{
    f("testLabel", testLabel);
    f("variantLabel", variantLabel);
    f("customTest", customTest);
    f("customVariant", customVariant);
    f.Method("AssignCustomTest", this, &ContentAB::AssignCustomTest);
}

void ContentAB::AssignCustomTest()
{
    const auto test = TextUtils::ParseInt(customTest);
    const auto variant = TextUtils::ParseInt(customVariant);
    if (!test || !variant)
        return;
    customTest.clear();
    customVariant.clear();
    ABTesting::SetTest(*test, *variant, {});
}

void ContentAB::Draw()
{
    Widgets::Label(fmt::format("Current test: {}   Current variant: {}", ABTesting::TestId(), ABTesting::VariantId()));
    Widgets::TextField("Test", customTest);
    ImGui::SameLine();
    Widgets::TextField("Variant", customVariant);
    ImGui::BeginDisabled(TextUtils::Trim(customTest).empty() || TextUtils::Trim(customVariant).empty());
    if (Widgets::ButtonBeside("Assign"))
        AssignCustomTest();
    ImGui::EndDisabled();

    int index = 0;
    for (const AppConfigABTest& test : AppConfig::Settings().ab_tests.tests) {
        ImGui::Separator();
        ImGui::PushID(index);
        DrawTest(test, index++);
        ImGui::PopID();
    }
}

void ContentAB::DrawTest(const AppConfigABTest& test, int index)
{
    const bool isExpanded = expandedRows.contains(index);
    if (test.variants.empty()) {
        if (ImGui::Button("Assign"))
            ABTesting::SetTest(test.test_id, 0, {});
    } else if (isExpanded ? Widgets::Button("-", kExpandedColor) : Widgets::Button("+", engine::kWhite)) {
        if (!expandedRows.erase(index))
            expandedRows.insert(index);
    }
    std::string label = Replace(testLabel, "{TEST_ID}", std::to_string(test.test_id));
    label = Replace(label, "{TEST_PERCENTAGE}", fmt::format("{:.2f}%", test.percentage * 100));
    label = Replace(label, "{TEST_VARIANT_COUNT}", std::to_string(test.variants.size()));
    ImGui::SameLine();
    Widgets::Label(Replace(label, "{TEST_COUNTRIES}", test.enabled_countries));
    if (!isExpanded)
        return;

    ImGui::Indent();
    for (const AppConfigABTestVariant& variant : test.variants) {
        ImGui::PushID(&variant);
        if (ImGui::Button("Assign"))
            ABTesting::SetTest(test.test_id, variant.variant_id, variant.parameters);
        ImGui::SameLine();
        Widgets::Label(Replace(variantLabel, "{TEST_VARIANT_ID}", std::to_string(variant.variant_id)));
        ImGui::PopID();
    }
    ImGui::Unindent();
}

} // namespace Kivorra
