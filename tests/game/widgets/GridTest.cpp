/*
 * Checks which cells a scrolling grid keeps alive and where it puts them, and how a panel is inset
 * by the safe area. Fill replaces the list's entries, the tests scroll or remove some, and Shown
 * reads back the indices of the live cells. Expected numbers follow from the paddings, the spacing
 * and the cell size set up in the fixture.
 */
#include "engine/ui/ScrollView.h"
#include "engine/ui/UiRect.h"
#include "game/widgets/CustomDressUpSafeArea.h"
#include "game/widgets/grid/VerticalGridInfiniteScrollView.h"
#include "tests/support/Stage.h"

using namespace VidorudIvode;
using engine::UiRect;
using testing::ElementsAre;

/// Three columns of cells 100 high and 10 apart, behind a window 200 high.
class GridTest : public Stage {
protected:
    GridTest()
    {
        grid.SetColumnCount(3);
        grid.SetSpacing(10);
    }

    // Replaces all entries with `count` cells, 80 wide and 100 high, and lays them out once they
    // have all been added.
    void Fill(int count)
    {
        grid.Clear();
        for (int i = 0; i < count; ++i)
            grid.Add(InfiniteCellData({80, 100}));
        grid.SortItems();
    }
    std::vector<int> Shown() const
    {
        std::vector<int> indices;
        for (const InfiniteCell* cell : grid.LiveCells())
            indices.push_back(cell->CellData().index);
        return indices;
    }
    UiRect& Content() const { return *grid.ScrollRect().Content(); }

    // Must stay declared before `grid`, which is looked up in it: members are initialised in this
    // order, and both before the constructor's body runs. The cell is an inactive template that
    // the list reaches by a relative path.
    engine::Object& canvas = Make(R"({"name": "Canvas", "components": {"Canvas": {}}, "children": [
        {"name": "Cell", "active": false, "components": {
            "UiRect": {"anchorMin": [0, 1], "anchorMax": [0, 1], "pivot": [0, 1]}, "InfiniteCell": {}}},
        {"name": "List", "components": {
            "UiRect": {"size": [300, 200]}, "ScrollView": {"content": "Content"},
            "VerticalGridInfiniteScrollView": {"PaddingTop": 5, "PaddingBottom": 7, "CellPoolSize": 9, "cellPrefab": "../Cell"}},
         "children": [{"name": "Content", "components": {
            "UiRect": {"anchorMin": [0, 1], "anchorMax": [1, 1], "pivot": [0.5, 1], "size": [0, 0]}}}]}]})");
    VerticalGridInfiniteScrollView& grid = *canvas.GetInChildren<VerticalGridInfiniteScrollView>();
};

TEST_F(GridTest, RowsFollowPaddingAndSpacingAndATouchingRowCountsAsInView)
{
    Fill(0);
    // An empty list still has its paddings, 5 + 7.
    EXPECT_FLOAT_EQ(Content().Size().y, 12);
    Fill(13);
    // 13 entries in three columns make 5 rows. Each takes 100 + 10, the last one too, which gives
    // 562.
    EXPECT_FLOAT_EQ(Content().Size().y, 5 + 5 * 110 + 7);
    EXPECT_THAT(Shown(), ElementsAre(0, 1, 2, 3, 4, 5));
    // Entry 5 is in the third column of the second row: x is 2 * (80 + 10) = 180 and y is -(5 +
    // 110) = -115.
    EXPECT_EQ(grid.LiveCells()[5]->RectTransform().Position(), Vec2(180, -115));

    // The window now runs from 105 to 305. The first row ends at 105 and still counts, and the
    // third begins at 225, so three rows are live. One unit further the first row drops out, and
    // the fourth, at 335, is not reached yet.
    grid.SetViewportPosition(105); // the first row's bottom edge
    Frames(1);
    EXPECT_THAT(Shown(), ElementsAre(0, 1, 2, 3, 4, 5, 6, 7, 8));
    grid.SetViewportPosition(106);
    Frames(1);
    EXPECT_THAT(Shown(), ElementsAre(3, 4, 5, 6, 7, 8));
}

TEST_F(GridTest, ScrollingThroughALongListMakesNoNewCells)
{
    Fill(500);
    for (int number = 1; number <= 490; number += 7) {
        grid.ScrollToItemNumber(number);
        Frames(1);
        // Item numbers start at 1 and indices at 0.
        ASSERT_THAT(Shown(), testing::Contains(number - 1));
    }
    // The children are as many as CellPoolSize, however far the list was scrolled.
    EXPECT_EQ(Content().GetObject().Children().size(), 9u);

    const Vec2 position = Content().Position();
    // A number outside the list must leave the position alone, while Clear goes back to the top.
    grid.ScrollToItemNumber(-1);
    EXPECT_EQ(Content().Position(), position);
    grid.Clear();
    EXPECT_EQ(Content().Position(), Vec2());
}

TEST_F(GridTest, ARemovedEntryGivesItsCellBack)
{
    Fill(30);
    // Twenty removals outnumber the nine pooled cells. The entries left keep the index they were
    // added with, so the first two rows read 20 to 25.
    for (int i = 0; i < 20; ++i)
        grid.Remove(0);
    EXPECT_THAT(Shown(), ElementsAre(20, 21, 22, 23, 24, 25));
}

TEST_F(GridTest, TheSafeAreaInsetsAPanelInOneOrientationOnly)
{
    engine::Screen::SetSize({2000, 1000});
    auto& area = *Make(R"({"components": {"UiRect": {}, "CustomDressUpSafeArea": {}}})").Get<CustomDressUpSafeArea>();
    const UiRect& panel = *area.Get<UiRect>();
    int fits = 0;
    CustomDressUpSafeArea::OnSafeAreaApplied().Add(&area, [&] { ++fits; });
    Frames(2);
    EXPECT_EQ(fits, 0);

    area.SetEnabled(true);
    // The insets are 88 and 40 on a width of 2000, so the anchors become 88 / 2000 = 0.044 and 1 -
    // 40 / 2000 = 0.98. The 30 at the bottom is ignored, and y stays at 0 and 1.
    engine::Screen::SetOrientation(engine::ScreenOrientation::LandscapeRight, {{88, 30}, {40, 0}});
    Frames(3);
    EXPECT_EQ(fits, 1);
    EXPECT_EQ(panel.AnchorMin(), Vec2(0.044f, 0));
    EXPECT_EQ(panel.AnchorMax(), Vec2(0.98f, 1));

    engine::Screen::SetOrientation(engine::ScreenOrientation::LandscapeLeft, {{40, 30}, {88, 0}});
    Frames(1);
    // In the other orientation the inset of 40 would have given 0.02, but the panel keeps the full
    // edge.
    EXPECT_EQ(panel.AnchorMin(), Vec2(0, 0));
}
