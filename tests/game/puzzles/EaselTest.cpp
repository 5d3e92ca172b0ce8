/*
 * Takes sheets off a drawing easel and drops them back to check that it holds exactly one and that
 * unused blank ones don't pile up. TakeSheetOff relies on the easel refilling itself, so each call
 * gets a new sheet. A sheet counts as blank until its canvas is marked dirty, and this decides
 * whether it may be destroyed.
 */
#include "game/placement/containers/ItemsContainer.h"
#include "game/puzzles/painting/DrawingCanvasController.h"
#include "game/puzzles/painting/PlacementEasel.h"
#include "tests/support/Playroom.h"

using namespace VidorudIvode;

namespace {

class EaselTest : public Playroom {
protected:
    EaselTest() { Enter(); }
    void Enter()
    {
        Start("DizerovEzavArtsClass");
        easel = Find("Easel").GetInChildren<PlacementEasel>();
        // Taken from the sheet on the easel at the start, and later used both to check a refill
        // and to drop sheets back.
        sheetPlace = Place(Sheet());
        ScrollController::Instance()->SetCameraXPos(sheetPlace.x);
        Wait(0.1);
    }
    int SheetsOnEasel() const { return easel->GetItemsContainer()->GetItemsCount(); }
    // The call at(0) throws on an empty easel, so a refill that fails to come shows up at the next
    // use.
    ItemDraggable& Sheet() const { return *easel->GetItemsContainer()->GetItems().at(0)->As<ItemDraggable>(); }
    /// Returns its id.
    std::string TakeSheetOff()
    {
        ItemDraggable& sheet = Sheet();
        Carry(sheet, {sheetPlace.x - 8, -8});
        return sheet.InstanceID();
    }
    static bool Exists(const std::string& id) { return SavableItemLoader::GetItemByID(id) != nullptr; }

    PlacementEasel* easel = nullptr;
    Vec2 sheetPlace;
};

} // namespace

TEST_F(EaselTest, AlwaysHasAFreshSheetAndRemovesItsOldestBlankOne)
{
    // This sheet came with the scene. It stays blank, yet it isn't counted among those the easel
    // made and outlives them.
    const std::string shipped = TakeSheetOff();
    EXPECT_LT(Distance(Place(Sheet()), sheetPlace), 0.001);
    Sheet().GetClickActionOfType<DrawingCanvasController>()->MarkDirty();
    const std::string painted = TakeSheetOff();
    std::vector<std::string> blank;
    for (int i = 0; i < 4; ++i) {
        Sheet().GetClickActionOfType<DrawingCanvasController>()->HandleClick(); // only chooses a page
        blank.push_back(TakeSheetOff());
    }
    EXPECT_TRUE(Exists(blank[0]));

    // The fifth blank sheet made by the easel goes beyond the four that are kept, so the oldest,
    // blank[0], is removed. The painted one is older still but exempt.
    TakeSheetOff();
    EXPECT_FALSE(Exists(blank[0]));
    EXPECT_TRUE(Exists(blank[1]) && Exists(painted) && Exists(shipped));

    Enter(); // the sheet that stood on the easel no longer counts
    TakeSheetOff();
    TakeSheetOff();
    // The first call took the sheet that had been loaded, the second a newly made one. That is
    // again the fifth blank sheet, and blank[1] is now the oldest.
    EXPECT_FALSE(Exists(blank[1]));
    EXPECT_EQ(SheetsOnEasel(), 1);
}

TEST_F(EaselTest, ADroppedCanvasDestroysABlankOneAndPushesOffAPaintedOne)
{
    ItemDraggable& first = ItemById(TakeSheetOff());
    ItemDraggable& second = ItemById(TakeSheetOff());
    const std::string blank = Sheet().InstanceID();
    // Makes the first canvas painted and leaves the second blank, so the two drops below meet
    // different kinds of sheet on the easel.
    first.GetClickActionOfType<DrawingCanvasController>()->MarkDirty();
    Drop(first, sheetPlace);
    EXPECT_FALSE(Exists(blank));
    EXPECT_EQ(SheetsOnEasel(), 1);

    Drop(second, sheetPlace);
    EXPECT_EQ(SheetsOnEasel(), 1);
    EXPECT_EQ(&Sheet(), &second);
    // The painted sheet is pushed out of the container but still exists, unlike the blank one
    // before it.
    EXPECT_FALSE(first.IsInsideContainer());
    TakeSheetOff();
    EXPECT_EQ(SheetsOnEasel(), 1);
}
