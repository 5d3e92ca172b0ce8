/*
 * Plays fingers on items and checks when a press becomes a tap, when it becomes a drag, and what a
 * drag does to the item and its surroundings. Small actions defined here write what happens to
 * them into a shared list of events, and Heard() takes the list and empties it, so each check
 * covers what came since the last one. A press is decided by time and movement: a short one taps,
 * while a long or moving one lifts. Touches take effect in the next frame, so most steps are a
 * touch followed by Frames().
 */
#include "game/items/actions/FlagActions.h"
#include "game/items/colliders/BoundsCollider.h"
#include "game/items/drag/ScrollController.h"
#include "game/items/looks/OrderController.h"
#include "game/placement/containers/ItemsContainer.h"
#include "tests/support/Stage.h"

using engine::PerRun;
using testing::ElementsAre;
using testing::IsEmpty;
using namespace VidorudIvode;

namespace {

PerRun<std::vector<std::string>> dragEvents;
void NoteDragEvent(std::string what) { dragEvents->push_back(std::move(what)); }

class ClickActionTell final : public ClickActionBase {
protected:
    void CancelClickAction() override { NoteDragEvent(Name() + " cancelled"); }
    void ExecuteClickAction() override { NoteDragEvent(Name()); }
};

float Size(const engine::Component& thing) { return thing.GetTransform().LocalScale().x; }
bool IsScrolling() { return Stage::Field<bool>(*ScrollController::Instance(), "isScrolling"); }

// Describes the item at the moment of cancelling. The text shows that picking up records the last
// valid position before this call and resets the scale after it.
class ClickActionLookAround final : public ClickActionBase {
protected:
    void CancelClickAction() override
    {
        const auto& item = *GetInParents<ItemDraggable>();
        NoteDragEvent(fmt::format("cancelled at size {}, its place {}", Size(item),
                                  item.LastValidPosition() ? "recorded" : "unknown"));
    }
    void ExecuteClickAction() override {}
};

// Notes whether the room still scrolls when its interaction is stopped, which places that step
// before the end of scrolling.
class ActionCling final : public FlagAction {
public:
    void StopAction(ItemBase&) override
    {
        NoteDragEvent(fmt::format("interactions end while the room {}", IsScrolling() ? "scrolls" : "rests"));
    }
};

class PickUpTest : public Stage {
protected:
    PickUpTest()
    {
        engine::Types::Known().Add<ClickActionTell>();
        engine::Types::Known().Add<ClickActionLookAround>();
        engine::Types::Known().Add<ActionCling>();
    }

    ItemDraggable& Bell(Vec2 at = {})
    {
        ItemDraggable& bell = Thing("Bell", at, R"({"name": "ding", "components": {"ClickActionTell": {}}},
                                                   {"name": "dong", "components": {"ClickActionTell": {}}})");
        // This listener runs after the click actions, so a tap is heard as "ding", "dong",
        // "click".
        bell.OnClick.Add(&bell, [] { NoteDragEvent("click"); });
        Frames(1);
        return bell;
    }
    static std::vector<std::string> Heard() { return std::exchange(*dragEvents, {}); }

    const Vec2 belly{0, 0.5f};
};

} // namespace

TEST_F(PickUpTest, AShortPressIsATap)
{
    Bell();
    Down(belly);
    // Six frames are 0.1 seconds, half of the hold delay.
    Frames(6);
    Up(belly);
    Frames(1);
    EXPECT_THAT(Heard(), ElementsAre("ding", "dong", "click"));
}

TEST_F(PickUpTest, AStillFingerLiftsAfterTheHoldDelay)
{
    const ItemDraggable& bell = Bell();
    Down(belly);
    Frames(1);
    // The delay has to be exceeded, not just reached, so the item is not lifted yet. Letting go
    // now gives neither a drag nor a tap.
    Frames(12); // exactly 0.2 s
    EXPECT_FALSE(bell.IsDragging());
    Up(belly);
    Frames(1, 0);
    EXPECT_THAT(Heard(), IsEmpty()); // too long for a tap, too

    Down(belly);
    Frames(14);
    EXPECT_TRUE(bell.IsDragging());
}

TEST_F(PickUpTest, AMovingFingerLiftsAtOnce)
{
    const ItemDraggable& bell = Bell();
    Down(belly);
    Frames(1);
    Move(belly + Vec2{0.26f, 0}); // below the drag threshold
    Frames(1);
    EXPECT_FALSE(bell.IsDragging());
    // Positions are absolute: the finger is 0.28 from where it went down, not from the step
    // before. Just three frames have passed, so it is the distance that lifts the bell and not the
    // hold.
    Move(belly + Vec2{0.28f, 0});
    Frames(1);
    EXPECT_TRUE(bell.IsDragging());
    EXPECT_THAT(Heard(), ElementsAre("ding cancelled", "dong cancelled"));
}

TEST_F(PickUpTest, PickingUpReleasesTheItemInAFixedOrder)
{
    ItemDraggable& bell = Thing("Bell", {}, R"({"name": "Tap", "components": {"ClickActionLookAround": {}}},
                                               {"name": "Cling", "components": {"ActionCling": {}}})");
    auto& shelf = *Make(R"({"name": "Shelf", "components": {"ItemBase": {}, "ItemsContainer": {"itemsParent": "."}}})")
                       .Get<ItemsContainer>();
    Frames(1);
    shelf.AddItem(bell);
    bell.StartInteractionFromOutside(*bell.GetActionOfType<ActionCling>());
    engine::Referable lid;
    // Nothing removes the lid by hand. The "enabled" event below therefore shows that picking up
    // clears the disablers itself.
    bell.AddDisableState(ItemDisableType::DisableInteractions, lid);
    bell.SetScale({2, 2});
    bell.GetTransform().SetLocalAngles({0, 0, 30});

    bell.OnEnableInteractions.Add(&bell, [&] {
        NoteDragEvent(fmt::format("enabled at size {}, turned by {}", Size(bell), bell.GetTransform().LocalAngles().z));
    });
    shelf.OnItemRemoved.Add(&bell, [](ItemBase&) { NoteDragEvent("left the shelf"); });
    bell.GetOrderController()->OnOrderChanged.Add(&bell,
                                                  [](int order) { NoteDragEvent(fmt::format("order {}", order)); });
    bell.GetDragController()->OnDraggingStarted.Add(&bell, [] { NoteDragEvent("carried"); });
    Down({8, 4}, 1); // another finger scrolls
    Frames(1);
    // No frame runs between this call and the check, so the whole sequence happens inside it.
    // Scale and rotation are put back before listeners hear that interactions are enabled, and the
    // item leaves its shelf before it gets the order of a carried one.
    bell.EnterDraggingState();
    EXPECT_THAT(Heard(),
                ElementsAre("cancelled at size 2, its place recorded", "enabled at size 1, turned by 0",
                            "left the shelf", "order 32767", "carried", "interactions end while the room scrolls"));
    EXPECT_FALSE(IsScrolling());
    EXPECT_EQ(bell.CurrentStateController, bell.GetDragController());
}

TEST_F(PickUpTest, ACupIsTakenFromATrayOrCarriedWithIt)
{
    const ItemDraggable& tray = Thing("Tray", {}, R"({"name": "Items", "components": {
            "ItemsContainer": {"itemsParent": ".", "stackInFront": true}}})",
                                      R"("Bounds/BoxCollider.size": [3, 1],
                                         "Bounds/BoundsCollider.placeBehindContainer": "../Items")");
    ItemDraggable& cup = Thing("Cup", {0.5f, 0.1f});
    Frames(1);
    tray.GetContainers().front()->AddItem(cup);
    // Twenty frames are well past the hold delay. The release waits for the next frame, so the
    // checks after a call still see the item being carried.
    const auto hold = [](Vec2 at) {
        Down(at);
        Frames(20);
        Up(at);
    };
    // This point is on the tray but away from the cup, so the tray is lifted and the cup stays its
    // child.
    hold({-1, 0.5f});
    EXPECT_TRUE(tray.IsDragging());
    EXPECT_FALSE(cup.IsDragging());
    EXPECT_EQ(cup.GetParentContainer(), tray.GetContainers().front());
    EXPECT_NEAR(cup.GetTransform().Position().x, 0.5 * 1.2, 1e-4); // scaled with the tray
    // Gives the tray time to come to rest, because the cup's centre is read for the next press.
    Frames(60);

    // The cup lies within the tray's bounds too. With the tray placed behind its container, the
    // cup gets the touch and leaves the tray.
    hold(cup.GetBoundsCollider()->GetCenterPos());
    EXPECT_TRUE(cup.IsDragging());
    EXPECT_FALSE(tray.IsDragging());
    EXPECT_FALSE(cup.IsInsideContainer());
    Frames(1);
}

TEST_F(PickUpTest, AnItemThatCannotBeDraggedCanStillBeTapped)
{
    ItemDraggable& bell = Bell();
    engine::Referable nail;
    bell.AddDisableState(ItemDisableType::DisableDragging, nail);
    Down(belly);
    Frames(60);
    Move(belly + Vec2{2, 0});
    Frames(1);
    EXPECT_FALSE(bell.IsDragging());
    Up(belly);
    Frames(1);
    // The press outlasted the time for a tap, and being unable to drag does not turn it back into
    // one.
    EXPECT_THAT(Heard(), IsEmpty());

    Down(belly);
    Frames(2);
    Up(belly);
    Frames(1);
    EXPECT_THAT(Heard(), ElementsAre("ding", "dong", "click"));

    bell.AddDisableState(ItemDisableType::DisableClicks, nail);
    Down(belly);
    Frames(2);
    Up(belly);
    Frames(1);
    EXPECT_THAT(Heard(), IsEmpty());
}

TEST_F(PickUpTest, TheItemFollowsTheFingerWithinTheView)
{
    tuning.maxAreaForOffset = 12;
    const ItemDraggable& bell = Bell();
    const auto place = [&] { return bell.GetTransform().Position().XY(); };
    Down(belly);
    Frames(1);
    Move(belly + Vec2{0.3f, 0});
    Frames(1);
    EXPECT_NEAR(place().y, 0.5, 1e-4); // above the finger
    EXPECT_LT(place().x, 0.1);         // no leap
    Frames(6);
    EXPECT_NEAR(place().x, 0.3, 1e-4); // it keeps up with the point that was touched
    Move(belly + Vec2{4.2f, 0});
    // At 60 frames a second the item moves up to 150 / 60 = 2.5 units a frame, from 0.3 to 2.8.
    // The remaining 1.4 fit into the next frame.
    Frames(1);
    EXPECT_NEAR(place().x, 2.8, 1e-4); // 150 units a second
    Frames(1);
    EXPECT_FLOAT_EQ(place().x, 4.2f);
    for (const float side : {-1.0f, 1.0f}) {
        Move({9.5f * side, 0}); // scrolls the room to its end
        Frames(60);
        // The item stops at 29.4 on either side, 0.6 short of 30, though the finger asks for more.
        EXPECT_NEAR(place().x, (30 - 0.6) * side, 1e-3);
    }
}

TEST_F(PickUpTest, ASecondFingerTakesOverTheDrag)
{
    const ItemDraggable& bell = Bell();
    Down(belly, 0);
    Frames(20);
    Down(belly, 1);
    Frames(1);
    // Lifting the first finger neither drops the bell nor cancels again; the drag goes on with the
    // finger that is still down.
    Up(belly, 0);
    Frames(1);
    EXPECT_TRUE(bell.IsDragging());
    Up(belly, 1);
    Frames(1);
    EXPECT_FALSE(bell.IsDragging());
    EXPECT_THAT(Heard(), ElementsAre("ding cancelled", "dong cancelled"));
}

TEST_F(PickUpTest, LosingFocusOrPausingEndsTheDrag)
{
    const ItemDraggable& bell = Bell();
    Down(belly);
    Frames(1);
    Move(belly + Vec2{2, 0});
    Frames(10);
    // The drag ends within this call, without waiting for a frame.
    engine::Frame::Focus(false);
    EXPECT_FALSE(bell.IsDragging());
    engine::Frame::Focus(true);
    // Throws away the events of the first drag, so the last check covers the second press alone.
    Heard();

    Down(bell.GetTransform().Position().XY() + belly);
    Frames(2);
    // Two frames in, the press is still undecided. Pausing forgets it, so the 60 frames that
    // follow lead to neither a lift nor a tap.
    engine::Frame::Pause(true);
    engine::Frame::Pause(false);
    Frames(60);
    EXPECT_FALSE(bell.IsDragging());
    EXPECT_THAT(Heard(), IsEmpty());
}
