/*
 * Tests the order in which a press sets off hold actions, the click event and click actions, and
 * how scrolling takes a press away. Two small actions and a listener on OnClick write words into
 * one shared list. Heard hands that list over and empties it, so each check sees just what
 * happened since the one before.
 */
#include "game/items/actions/HoldActionBase.h"
#include "game/items/clicks/ClickHandler.h"
#include "game/items/drag/ScrollController.h"
#include "tests/support/Stage.h"

using testing::ElementsAre;
using testing::IsEmpty;
using namespace VidorudIvode;

namespace {

// Lives outside the fixture because the actions are created by the engine from JSON and have no
// link to the test.
engine::PerRun<std::vector<std::string>> clickEvents;
void NoteClickEvent(std::string what) { clickEvents->push_back(std::move(what)); }

class ClickActionRing final : public ClickActionBase {
protected:
    void CancelClickAction() override {}
    void ExecuteClickAction() override { NoteClickEvent("ring"); }
};

// Notes both ends of a hold, so one that was never ended would show as a "glow" without its
// "dark".
class HoldActionGlow final : public HoldActionBase {
protected:
    void CancelHoldAction() override { NoteClickEvent("dark"); }
    void ExecuteHoldAction() override { NoteClickEvent("glow"); }
};

/// A doorbell on the wall.
class ClickTest : public Stage {
protected:
    ClickTest()
    {
        // Both types have to be registered before Make, which finds components by the names in the
        // JSON.
        engine::Types::Known().Add<ClickActionRing>();
        engine::Types::Known().Add<HoldActionGlow>();
        bell = Make(R"({"name": "Bell", "components": {
                "BoxCollider": {}, "ClickPointerEvents": {}, "ClickActionRing": {}, "HoldActionGlow": {},
                "ClickHandler": {"pointerEvents": ".", "clickActions": ["."], "holdActions": ["."]}}})")
                   .Get<ClickHandler>();
        bell->OnClick.Add(bell, [] { NoteClickEvent("click"); });
    }
    static std::vector<std::string> Heard() { return std::exchange(*clickEvents, {}); }
    /// A long press that is released at `end`.
    static void Press(Vec2 end)
    {
        Down({});
        Frames(30);
        Up(end);
        Frames(1);
    }

    ClickHandler* bell;
};

} // namespace

TEST_F(ClickTest, APressOfAnyLengthClicks)
{
    Press({});
    // The hold ends before the click is reported, and the event comes before the click actions.
    EXPECT_THAT(Heard(), ElementsAre("glow", "dark", "click", "ring"));
    // Blocks the event and the actions together but leaves the hold alone, whereas
    // BlockInteraction below silences just the one action.
    bell->BlockClick = true;
    Press({});
    EXPECT_THAT(Heard(), ElementsAre("glow", "dark"));
    bell->BlockClick = false;

    auto& ring = *bell->Get<ClickActionBase>();
    ring.BlockInteraction = true;
    Press({});
    EXPECT_THAT(Heard(), ElementsAre("glow", "dark", "click"));
    // BlockInteraction is still set here: a call from outside goes past it.
    ring.ExecuteActionFromOutside();
    EXPECT_THAT(Heard(), ElementsAre("ring"));
}

TEST_F(ClickTest, ASwipeFromAClickableScrollsAndCancelsThePress)
{
    Down({});
    Frames(1);
    for (const float x : {-0.6f, -2.6f}) {
        Move({x, 0});
        Frames(1);
    }
    // The finger went 2.6 to the left but the camera moved only about 2, which is the second step
    // alone: 2.6 - 0.6.
    EXPECT_LT(ScrollController::Instance()->GetCameraXPos(), 2.1f);
    EXPECT_GT(ScrollController::Instance()->GetCameraXPos(), 1.7f);
    Up({-2.6f, 0});
    Frames(1);
    EXPECT_THAT(Heard(), ElementsAre("glow", "dark"));
    EXPECT_FALSE(bell->IsHeld);
    EXPECT_FALSE(bell->IsClicked());
}

TEST_F(ClickTest, DisablingTheObjectUnderAFingerStopsScrolling)
{
    Down({});
    Frames(1);
    Move({-0.2f, 0});
    Frames(1);
    bell->SetBoundsActive(false);
    const float stopped = ScrollController::Instance()->GetCameraXPos();
    // A move this long would scroll if the finger still had hold of the bell, so an unchanged
    // position shows that the drag has ended.
    Move({-2, 0});
    Frames(1);
    EXPECT_EQ(ScrollController::Instance()->GetCameraXPos(), stopped);
}
