/*
 * Offers the variants by name and hands the chosen index to the rating test's manager. The first
 * selection is the stored variant, or else the manager's own, or else 0.
 */
#include "game/devtools/cheats/CheatABTesting.h"

#include "engine/platform/Preferences.h"
#include "game/hints/rating/ABTestingManager.h"
#include "services/devtools/console/Widgets.h"

#include <imgui/imgui.h>

#include <algorithm>

namespace VidorudIvode {

namespace {

constexpr const char* SAVE_DATA_AB_TEST = "Test_AB_Variant";
constexpr int kNotSet = -1;

} // namespace

void CheatABTesting::Started()
{
    // The names are added in the table's order, and their positions are later used as variant
    // numbers, so that order must match the numbers.
    for (const auto& [variant, name] : ABTestingManager::TEST_VARIANT_NAMES)
        options.emplace_back(name);
    int variant = engine::Preferences::Whole(SAVE_DATA_AB_TEST, kNotSet);
    if (variant == kNotSet && !ABTestingManager::TryGetABTestData(variant))
        variant = 0;
    // Keeps a stored number within the list: with three names, 7 selects option 2.
    selected = static_cast<size_t>(std::clamp(variant, 0, static_cast<int>(options.size()) - 1));
}

void CheatABTesting::OnButtonClick() { ABTestingManager::DebugSetABTestVariant(static_cast<int>(selected)); }

void CheatABTesting::Draw()
{
    Kivorra::Widgets::DropDown("##variant", options, selected);
    ImGui::SameLine();
    CheatButton::Draw();
}

} // namespace VidorudIvode
