/*
 * Drives the studio's easel and the classroom's smartboard with simulated touches, then compares
 * pixels, saved files and item state. The fixture opens the studio, finds the sheet in the easel's
 * holder and offers the crayon stroke that many tests begin with. Two ways of changing rooms
 * matter: GoTo stays in the running game, where a picture may still come from memory, while
 * EnterStudio quits and starts over, so what it finds must have been stored. Comparing pixel
 * counts before and after such a step shows whether a drawing survived it.
 */
#include "engine/platform/Background.h"
#include "engine/platform/Files.h"
#include "game/puzzles/painting/Drawing.h"
#include "game/puzzles/painting/DrawingCanvasController.h"
#include "game/puzzles/painting/DrawingFiles.h"
#include "game/puzzles/painting/SmartboardDrawingController.h"
#include "game/saving/shipped/AreaReset.h"
#include "services/snapshots/GameSnapshotController.h"
#include "tests/support/ErrorLog.h"
#include "tests/support/FullDisk.h"
#include "tests/support/SetPieces.h"

#include <filesystem>
#include <optional>

using namespace VidorudIvode;
using engine::Image;

namespace {

constexpr const char* kStudio = "DizerovEzavArtsClass";

int CountPainted(const Image& image)
{
    return static_cast<int>(std::ranges::count_if(image.Pixels(), [](engine::Pixel p) { return p.a != 0; }));
}

class PaintingTest : public SetPieces {
protected:
    // Sets middle, so call this, or assign middle yourself, before carrying anything to the easel.
    // A later call in the same test serves as a reload.
    void EnterStudio()
    {
        Enter(kStudio);
        middle = LookAt("Easel/Holder");
    }

    // The holder is searched on each call, so these helpers follow whichever sheet hangs there
    // now. at(0) throws when the holder is empty.
    static ItemDraggable& Sheet() { return *Contents("Easel/Holder").at(0)->As<ItemDraggable>(); }
    static DrawingCanvasController& Canvas() { return *Sheet().GetClickActionOfType<DrawingCanvasController>(); }
    static const Image& Picture() { return Sheet().GetInChildren<Drawing>()->Picture(); }
    static ItemDraggable& Brush() { return *Contents("StoolEasel/Seat").at(0)->As<ItemDraggable>(); }

    std::string FileOf(const std::string& name) const
    {
        // Files are written in the background. Waiting here makes a missing file mean that no
        // write was asked for, not that one is still on its way.
        engine::Background::Finish();
        return DataFolder() + "/FreestyleDrawings/" + name + ".png";
    }
    bool HasFile() const { return std::filesystem::exists(FileOf(Sheet().InstanceID())); }

    /// Leaves the crayon on the sheet, still under the finger.
    void Scribble()
    {
        PickUp(*Items("WaxCrayon").front());
        CarryTo(middle, 0.5);
    }

    Vec2 middle;
};

} // namespace

TEST(StrokeTest, HasTwentyStampsToAUnitAndBothEnds)
{
    // Twenty steps to a unit, rounded up, plus the starting point: 0.48 * 20 = 9.6 gives 10 steps
    // and 11 points, 10 * 20 gives 201, and a stroke without length still gives one stamp.
    for (const auto [length, stamps] : {std::pair{0.0f, 1u}, {0.48f, 11u}, {10.0f, 201u}}) {
        const auto points = Drawing::StrokePoints({0, 0}, {length, 0});
        EXPECT_EQ(points.size(), stamps);
        EXPECT_EQ(points.front().x, 0);
        EXPECT_EQ(points.back().x, length);
    }
}

TEST_F(PaintingTest, StampsReplacePixelsAndAreCutAtTheEdge)
{
    EnterStudio();
    Drawing& drawing = *Sheet().GetInChildren<Drawing>();
    const Vec2 center = drawing.GetTransform().Position().XY();

    drawing.FileName = "Stamps";
    // The canvas has 560 by 460 pixels at 100 to a unit, so it reaches 2.8 sideways and 2.3 down.
    // The box begins at 3.5 and the circle ends at -2.5, both beyond it.
    drawing.StampBox(center + Vec2{4, 0}, {1, 1}, engine::kBlack);
    drawing.StampCircle(center + Vec2{0, -3}, 0.5f, engine::kBlack);
    EXPECT_EQ(CountPainted(Picture()), 0) << "both stamps are outside the canvas";

    // Box sizes are full widths. Half of 0.19 is 9.5 pixels and becomes 10 on either side of the
    // centre pixel, hence 21 columns; half of 0.09 becomes 5, hence 11 rows.
    drawing.StampBox(center, {0.19f, 0.09f}, engine::kBlack);
    EXPECT_EQ(CountPainted(Picture()), 21 * 11);
    // A radius of 1.5 pixels becomes 2, which covers rows of 1 + 3 + 5 + 3 + 1 = 13 pixels. The
    // clear colour has to replace the black; blended over it, it would remove nothing.
    drawing.StampCircle(center, 0.015f, engine::kClear);
    EXPECT_EQ(CountPainted(Picture()), 21 * 11 - 13);
    // Centred on the upper left corner, a stamp of 21 by 21 keeps columns 0 to 10 and rows 450 to
    // 459, so 11 * 10 pixels. Rows count from the bottom up.
    drawing.StampBox(center + Vec2{-2.8f, 2.3f}, {0.19f, 0.19f}, {1, 0, 0, 1});
    EXPECT_EQ(CountPainted(Picture()), 21 * 11 - 13 + 11 * 10);
    EXPECT_EQ(Picture().At(0, 459), (engine::Pixel{255, 0, 0, 255}));
}

TEST_F(PaintingTest, ADrawingIsWrittenASecondAfterItsLastStepAndComesBack)
{
    EnterStudio();
    Scribble();
    // The stroke goes on for longer than a second and still no file may appear, because each step
    // puts the write off again.
    CarryTo(middle + Vec2{-1, 1}, 2);
    EXPECT_FALSE(HasFile());
    Release(middle + Vec2{-1, 1});
    Wait(0.9);
    EXPECT_FALSE(HasFile());
    Wait(0.2);
    ASSERT_TRUE(HasFile());
    const int painted = CountPainted(Picture());
    EXPECT_GT(painted, 1000);

    EnterStudio();
    EXPECT_EQ(CountPainted(Picture()), painted);

    PickUp(*Items("Eraser").front());
    CarryTo(middle, 0.5);
    CarryTo(middle + Vec2{-1, 1}, 0.3);
    const int left = CountPainted(Picture());
    EXPECT_LT(left, painted);
    // The write is still pending here, so leaving has to carry it out or the erasing would be
    // lost.
    EnterStudio(); // before the second is over
    EXPECT_EQ(CountPainted(Picture()), left);

    const SavableItem& copy = *SavableItemLoader::CloneItemNow(*Sheet().GetSavableItem());
    EXPECT_EQ(CountPainted(DrawingFiles::Read(copy.OriginalID()).value()), left);
}

TEST_F(PaintingTest, ADrawingMadeOnAFullDiskIsWrittenOnceThereIsSpace)
{
    EnterStudio();
    std::optional<FullDisk> full(std::in_place);
    Scribble();
    Release(middle);
    const int painted = CountPainted(Picture());
    ASSERT_GT(painted, 0);
    // The game runs on between these rooms, so the refused picture can come back from memory. Once
    // the disk has space the test quits, and then the picture has to come from the file.
    GoTo("MainMap");
    GoTo(kStudio);
    EXPECT_EQ(CountPainted(Picture()), painted);

    GoTo("MainMap");
    full.reset();
    EnterStudio(); // quits on the map
    EXPECT_EQ(CountPainted(Picture()), painted);
}

TEST_F(PaintingTest, AResetDeletesTheDrawingsThatAFullDiskRefusedButThoseAtHome)
{
    EnterStudio();
    const std::string id = Sheet().InstanceID();
    // The disk stays full to the end, so both pictures exist only as refused writes. What exempts
    // the sheet's picture from the deletion is the item record that is put into the home area
    // below.
    const FullDisk full;
    for (const std::string& name : {id, std::string("Smartboard (ItemID)")})
        DrawingFiles::Write(name, Image(1, 1));
    ASSERT_TRUE(SavableItemLoader::SaveItemToOtherScene("HomeAreaMain", {0, -9, 0}, *Sheet().GetSavableItem()));
    GoTo("MainMap");
    AreaReset::DeleteAllData();
    EXPECT_FALSE(DrawingFiles::Read("Smartboard (ItemID)"));
    EXPECT_TRUE(DrawingFiles::Read(id));
}

TEST_F(PaintingTest, ASnapshotEndsTheStrokeAndHoldsIt)
{
    using namespace Kivorra::SavedDataManager;
    EnterStudio();
    Scribble();
    const int painted = CountPainted(Picture());
    ASSERT_GT(painted, 0);
    GameSnapshotController::CreateSnapshot("town", SnapshotStorageType::Local);
    // Scribble leaves the crayon held, so the snapshot itself has to end the drag.
    EXPECT_THAT(Items("WaxCrayon"), testing::Each(testing::Property(&ItemDraggable::IsDragging, false)));

    GameSnapshotController::Load(*GameSnapshotController::GetLocalSnapshot("town"));
    EnterStudio();
    EXPECT_EQ(CountPainted(Picture()), painted);
}

TEST_F(PaintingTest, APaintingThatWasTakenHomeOutlivesAResetOfTheStudio)
{
    EnterStudio();
    Scribble();
    Release(middle);
    const std::string id = Sheet().InstanceID();
    const int painted = CountPainted(Picture());
    ASSERT_GT(painted, 0);
    ASSERT_TRUE(SavableItemLoader::SaveItemToOtherScene("HomeAreaMain", {0, -9, 0}, *Sheet().GetSavableItem()));

    GoTo("MainMap");
    AreaReset::DeleteAreaData(kStudio);
    GoTo(kStudio);
    // The reset studio has an unpainted sheet in its holder again, while the sheet at home is
    // still found under its old id, with its picture.
    EXPECT_FALSE(Canvas().IsPainted());
    GoTo("HomeAreaMain");
    EXPECT_EQ(CountPainted(ItemById(id).GetInChildren<Drawing>()->Picture()), painted);
}

TEST_F(PaintingTest, ATapTakesThePaintingOffAndTheNextPutsUpAFreshSheetForAnyCrayon)
{
    EnterStudio();
    for (const char* tool : {"I_216_0_Crayon", "I_2038_1_WaxCrayon", "I_360_0_Pencil"}) {
        SCOPED_TRACE(tool);
        ItemDraggable& pen = Spawn(tool, middle + Vec2{-10, -11});
        PickUp(pen);
        CarryTo(middle, 0.5);
        CarryTo(middle + Vec2{-10, -11}, 0.5);
        Release(middle + Vec2{-10, -11});
        ASSERT_TRUE(Canvas().IsPainted());

        Tap(middle);
        Wait(1);
        ASSERT_THAT(Contents("Easel/Holder"), testing::IsEmpty());
        TapOn("Easel/Pad");
        Wait(1);
        EXPECT_FALSE(Canvas().IsPainted());
    }
    EnterStudio();
    // Three sheets were painted and taken off, and they must outlive the reload. The fresh one on
    // the easel has no paint and is not counted.
    EXPECT_EQ(std::ranges::count_if(
                  Items("I_2330_0_Canvas"),
                  [](ItemDraggable* sheet) { return sheet->GetInChildren<DrawingCanvasController>()->IsPainted(); }),
              3);
}

TEST_F(PaintingTest, TwoToolsAtOnceKeepTheirOwnStrokes)
{
    EnterStudio();
    auto& tip = engine::NewObject("Tip").Add<engine::BoxCollider>();
    auto& other = engine::NewObject("Other").Add<engine::BoxCollider>();
    tip.GetTransform().SetPosition(middle + Vec2{-2, 0});
    other.GetTransform().SetPosition(middle + Vec2{2, 0});
    // Neither tool moves, so two squares of 101 by 101 pixels are expected, 20402 together. If the
    // tools shared one last position, a band would join the squares and add about 299 * 101
    // pixels, far beyond the tolerance.
    for (const engine::BoxCollider* shape : {&tip, &other, &tip, &other})
        Canvas().TryPaintShapeMoving(*shape, engine::kBlack);
    EXPECT_NEAR(CountPainted(Picture()), 2 * 101 * 101, 900);
}

TEST_F(PaintingTest, ABrushNeedsPaintAndFillsEveryPartOfItsColourWithOneSound)
{
    EnterStudio();
    ItemDraggable& brush = Brush();
    const Vec2 above = middle + Vec2{5, 0};
    PickUp(brush);
    CarryTo(above, 0.3);
    CarryTo(middle, 0.5);
    EXPECT_FALSE(Canvas().IsPainted());
    CarryTo(above, 0.3);
    Release(above);
    Wait(1);

    for (int tap = 0; tap < 6; ++tap) { // once round, and on to the house
        // The type is read before the tap, so the rounds see 0, 1, 2, 3, 4, 0 and leave the sheet
        // at type 1.
        EXPECT_EQ(static_cast<int>(Canvas().GetPaintingType()), tap % 5);
        Tap(middle);
    }
    const auto countRed = [] {
        return std::ranges::count_if(Sheet().GetAllInChildren<ColorByNumbersPart>(),
                                     [](const auto* part) { return part->GetSpriteRenderer().GetColor().r == 1; });
    };
    PickUp(brush);
    CarryTo(Place(*Contents("Easel/Shelf").front()) + Vec2{0, -0.5f}, 1.5);
    CarryTo(middle, 0.3);
    EXPECT_EQ(countRed(), 3);
    EXPECT_EQ(Playing("SFX_BoardPainting"), 1);
    Wait(3);
    EXPECT_EQ(Playing("SFX_BoardPainting"), 0);

    EnterStudio();
    EXPECT_EQ(countRed(), 3);
    Tap(middle);
    EXPECT_THAT(Contents("Easel/Holder"), testing::IsEmpty()) << "a tap takes a painted sheet off";
}

TEST_F(PaintingTest, DamagedFilesAndRecordsGiveAnEmptyCanvas)
{
    EnterStudio();
    Scribble();
    EnterStudio();
    const std::string file = FileOf(Sheet().InstanceID());
    std::string png;
    ASSERT_FALSE(engine::Files::Read(file, png));
    for (const std::string& bad : {png.substr(0, png.size() / 2), std::string(), std::string("no picture")}) {
        // Quitting first keeps the running game from supplying the picture from memory or writing
        // over the damaged file.
        Quit();
        ASSERT_FALSE(engine::Files::Write(file, bad));
        EnterStudio();
        EXPECT_FALSE(Canvas().IsPainted());
        EXPECT_EQ(Picture().Width(), 560);
    }

    // The types run from 0 to 4, so 9 falls back to Free. In the next record the type is valid and
    // is kept, while the colours for parts 99 and -1 are dropped.
    Canvas().LoadComponentDataFromJSON(R"({"<PaintingType>k__BackingField":9})");
    EXPECT_EQ(Canvas().GetPaintingType(), PaintingType::Free);
    Canvas().LoadComponentDataFromJSON(R"({"<PaintingType>k__BackingField":2,"<ColorByNumbersParts>k__BackingField":[
        {"<PartIndex>k__BackingField":99,"<Color>k__BackingField":{"r":1,"g":0,"b":0,"a":1}},
        {"<PartIndex>k__BackingField":-1,"<Color>k__BackingField":{"r":1,"g":0,"b":0,"a":1}}]})");
    EXPECT_EQ(Canvas().GetPaintingType(), PaintingType::ColorByNumbers2);
    EXPECT_FALSE(Canvas().IsPainted());

    const ErrorLog errors;
    DrawingFiles::Write("../outside", Image(1, 1));
    EXPECT_FALSE(std::filesystem::exists(FileOf("../outside")));
    EXPECT_THAT(errors.Text(), testing::HasSubstr("not a valid drawing name"));
}

TEST_F(PaintingTest, TheBoardFollowsOneFingerInTheChosenColourAndKeepsWhatWasWiped)
{
    const auto board = [] { return std::cref(The<Drawing>("Smartboard/Screen").Picture()); };
    const auto pixel = [](Vec2 world) { return engine::Camera::Main()->WorldToScreen(world); };
    Enter("DizerovEzavScienceClassroom");
    TapOn("Smartboard/Red");
    EXPECT_EQ(StateOf("Smartboard/Blue"), 0);
    middle = LookAt("Smartboard/Screen");

    engine::Touches::Down(0, pixel(middle + Vec2{-3, 0}));
    // The second finger moves at height 2 while the first one rests. If it drew too, the filled
    // height would be at least 160 pixels instead of about 43.
    engine::Touches::Down(1, pixel(middle + Vec2{0, 2}));
    Frames(2);
    CarryTo(middle + Vec2{2, 2}, 0.1, 1);
    Release(middle + Vec2{2, 2}, 1);
    CarryTo(middle + Vec2{-3, -0.3f}, 0.1); // less than a drag
    CarryTo(middle + Vec2{-3, 0}, 0.1);
    CarryTo(middle + Vec2{3, 0}, 0.1);
    Release(middle + Vec2{3, 0});
    const Image::Part drawn = board().get().Filled();
    // The stroke is 6 units long and dips by 0.3, and the pen's width adds 0.24 both ways. At 80
    // pixels to a unit that makes 499.2 by 43.2, so the dip counts although it is too short for a
    // drag.
    EXPECT_NEAR(drawn.width, 6.24 * 80, 4);
    EXPECT_NEAR(drawn.height, 0.54 * 80, 3);
    EXPECT_EQ(board().get().At(480, 240), (engine::Pixel{0xF5, 0x56, 0x6B, 255}));
    EXPECT_TRUE(std::filesystem::exists(FileOf("Smartboard (ItemID)")));

    const int painted = CountPainted(board());
    const auto wipe = [&] { Carry(*Items("BoardSponge").front(), middle + Vec2{0, -0.5f}); };
    const auto toggleScreen = [&] {
        The<ClickActionStateChanger>("PullDownScreen").HandleClick();
        Wait(3);
    };
    Drop(*Items("BoardSponge").front(), {middle.x, -10});
    toggleScreen();
    wipe();
    EXPECT_EQ(CountPainted(board()), painted) << "the lowered screen covers the board";
    toggleScreen();
    wipe();
    const int left = CountPainted(board());
    EXPECT_LT(left, painted);
    GoTo("MainMap");
    GoTo("DizerovEzavScienceClassroom");
    EXPECT_EQ(CountPainted(board()), left);
}

TEST_F(PaintingTest, ThePullDownScreenShieldsTheBoardAndItsButtons)
{
    Enter("DizerovEzavScienceClassroom");
    TapOn("PullDownScreen/Handle/Cord");
    // The shield has to work from the moment the cord is pulled, not from when the screen covers
    // the button.
    TapOn("Smartboard/Black"); // the screen has not reached it yet
    EXPECT_EQ(StateOf("Smartboard/Black"), 0);

    Enter("DizerovEzavScienceClassroom");
    TapOn("Smartboard/Screen"); // meets the screen, and rolls it up
    Wait(1);
    // The tap that rolls the screen up must not also leave a dot on the board behind it.
    EXPECT_EQ(CountPainted(The<Drawing>("Smartboard/Screen").Picture()), 0);
    TapOn("Smartboard/Black");
    EXPECT_EQ(StateOf("Smartboard/Black"), 1);
}
