/*
 * Drives real scenes with taps that follow one another quickly, to pin down that the tap after an
 * opening one is ignored while a later one closes what was opened. One fixture method runs the
 * sequence of opening tap, hasty tap and late tap for popups, cards and a lock. The avatar bar has
 * a test of its own, which works with raw touches because there the length of a press matters too.
 */
#include "game/people/bar/SelectionBarController.h"
#include "tests/support/Finger.h"
#include "tests/support/SetPieces.h"

namespace {

class QuickTapsTest : public SetPieces {
protected:
    /// Taps on the thing, and then twice on the shade beside the panel that it opens.
    void Try(Vec2 thing, const engine::Object& panel)
    {
        // The default place for the closing taps is one unit right of and ten above the lower
        // corner of the view, which must lie outside the panel.
        Try(thing, panel, engine::Camera::Main()->View().min + Vec2{1, 10});
    }
    void Try(Vec2 thing, const engine::Object& panel, Vec2 aside)
    {
        Tap(thing);
        // Two frames let the panel become active, yet the next tap still comes as the hasty second
        // one.
        Frames(2);
        ASSERT_TRUE(panel.IsActive()) << panel.Path();
        Tap(aside);
        Wait(0.5);
        EXPECT_TRUE(panel.IsActive()) << panel.Path();
        Tap(aside);
        Wait(0.5);
        EXPECT_FALSE(panel.IsActive()) << panel.Path();
    }
};

} // namespace

TEST_F(QuickTapsTest, TheSecondOfTwoDoesNotCloseWhatTheFirstHasOpened)
{
    Enter("VerurEvezMain");
    const engine::Object& board = Find("MenuBoard");
    VidorudIvode::ScrollController::Instance()->SetCameraXPos(board.GetTransform().Position().x);
    Try(board.GetTransform().Position().XY(), *Find("MenuPopup").FindChild("Menu"));
    const ItemDraggable& card = Spawn("I_2065_0_Postcard", {-2, -9});
    Try(Middle(card), *card.GetObject().FindChild("View"));
    const ItemDraggable& print = Spawn("I_2315_1_Print", {-6, -9});
    Try(Middle(print), *print.GetObject().FindChild("View"));
    const engine::Object& settings = *board.FindChild("/Room/Interface/Settings");
    const Vec2 gear = engine::Camera::Main()->ScreenToWorld(Finger::PixelOf(*settings.FindChild("Gear"))).XY();
    // The gear is its own aside here: the button that opens the panel must also ignore the second
    // tap and close on the third.
    Try(gear, *settings.FindChild("Panel"), gear);
    Enter("DizerovEzavFirstFloor");
    Try(LookAt("StarLocker/Lock/Touch"), At("StarLocker/Lock/Panel/Screen"));
}

TEST_F(QuickTapsTest, SeveralOpenOrShutTheAvatarBarOnce)
{
    Enter("VerurEvezMain");
    Wait(0.5); // the button takes no taps at first
    const engine::Object& button = Find("BarButton");
    const auto press = [&](double seconds) {
        engine::Touches::Down(0, Finger::PixelOf(button));
        Wait(seconds);
        engine::Touches::Up(0, Finger::PixelOf(button));
    };
    // The second round starts from the state the first one leaves, so the order of the two values
    // matters.
    for (const bool opens : {true, false}) {
        press(0.1);
        Wait(0.3);
        press(0.25); // lifted after the bar has arrived
        Wait(0.3);
        press(0.1);
        Wait(1);
        EXPECT_EQ(VidorudIvode::SelectionBarController::IsAvatarSelectionActive(), opens);
    }
}
