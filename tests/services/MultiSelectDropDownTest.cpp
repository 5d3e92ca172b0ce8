/*
 * Checks that a drop-down with several choices keeps them in the order of ticking and reports them
 * once, on closing.
 */
#include "services/devtools/console/MultiSelectDropDown.h"

#include <gmock/gmock.h>

using testing::ElementsAre;

TEST(MultiSelectDropDownTest, ClosingReportsTheOptionsInTheOrderOfTheirTicks)
{
    Kivorra::MultiSelectDropDown list;
    std::vector<std::vector<std::string>> reports;
    list.OnDropDownValueChanged.Add(&list, [&](const auto& ticked) { reports.push_back(ticked); });
    list.InitDropDown({"A", "B", "C"});
    list.TogglePanel();
    // C is ticked twice but keeps its first place, and B is unticked below, which leaves "C, A".
    for (const char* option : {"C", "B", "A", "C"})
        list.SetTicked(option, true);
    list.SetTicked("B", false);
    EXPECT_EQ(list.SelectedText(), "C, A");
    list.TogglePanel();
    EXPECT_THAT(reports, ElementsAre(ElementsAre("C", "A")));
    list.InitDropDown({"D"});
    EXPECT_EQ(list.SelectedText(), "None");
}
