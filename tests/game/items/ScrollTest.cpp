/*
 * Drives the scroll controller with simulated fingers and checks where the camera ends up: under a
 * dragging finger, in the glide after a release, at the edges while an item is carried, and while
 * scrolling is blocked. Touches go through the stage, and frames run between them so that the
 * controller can react. The controller is reached through its instance, and the horizontal camera
 * position is the result that the tests compare.
 */
#include "game/items/drag/ScrollController.h"
#include "tests/support/Stage.h"

using VidorudIvode::ScrollController;

namespace {

class ScrollTest : public Stage {
protected:
    static ScrollController& Scroll() { return *ScrollController::Instance(); }
    static float Camera() { return Scroll().GetCameraXPos(); }
    /// Swipes `way` over ten frames.
    static void Swipe(Vec2 from, Vec2 way)
    {
        Down(from);
        Frames(1);
        // Taken once, before the camera moves. Ten steps of 10 pixels per unit of `way` make 100
        // pixels, so {-2, 0} ends 200 pixels to the left, which scrolls the camera by 2 units.
        const Vec2 start = Pixel(from);
        for (int i = 1; i <= 10; ++i) {
            engine::Touches::Move(0, start + way * (10.0f * static_cast<float>(i)));
            Frames(1);
        }
    }
    static void Release()
    {
        // Lifts the finger where it last was, so the release adds no movement. Touch 0 must still
        // be down.
        engine::Touches::Up(0, engine::Touches::Find(0)->position);
        Frames(1);
    }
};

} // namespace

TEST_F(ScrollTest, TheRoomStaysUnderTheFinger)
{
    Swipe({0, 3}, {-2, 0});
    EXPECT_NEAR(Camera(), 2, 1e-3);
    Release();
    // Unlimited, these swipes would take the camera from 2 to -158, so the final position must
    // come from the limit.
    for (int i = 0; i < 20; ++i) {
        Swipe({0, 3}, {8, 0});
        Release();
    }
    Frames(60);
    EXPECT_NEAR(Camera(), -20.4, 1e-3); // the edge of the area, and 3 more
}

TEST_F(ScrollTest, TheRoomGlidesOnAfterASwipe)
{
    struct Case {
        float inertia;
        float seconds;
    };
    for (const Case& c : {Case{0.49f, 0}, Case{0.5f, 1.35f}, Case{2, 0.5f}, Case{10, 0.3f}}) {
        // Nine steps of 10 pixels are 90 pixels, so dividing by 90 makes the expected glide
        // `inertia` units long.
        Field<float>(Scroll(), "inertiaStrength") = c.inertia / 90; // the last nine frames last 0.15 s
        Scroll().SetCameraXPos(0);
        Swipe({0, 3}, {-1, 0});
        const float released = Camera();
        Release();
        int frames = 0;
        // Starting one unit off forces a first pass. The last frame counted is one without
        // movement, which the tolerance of 0.05 s absorbs.
        for (float last = released - 1; last != Camera(); ++frames) {
            last = Camera();
            Frames(1);
        }
        EXPECT_NEAR(Camera() - released, c.seconds > 0 ? c.inertia : 0, 1e-2) << c.inertia;
        EXPECT_NEAR(static_cast<float>(frames) / 60, c.seconds, 0.05) << c.inertia;
    }
    Swipe({0, 3}, {-1, 0});
    Frames(13); // the finger rests
    const float rested = Camera();
    Release();
    Frames(30);
    EXPECT_EQ(Camera(), rested);
}

TEST_F(ScrollTest, ATouchOnAThingStopsTheGlide)
{
    // The bell fills the view's width but lies below the swipe at height 3, so just the later
    // touch hits it.
    Make(R"({"name": "Bell", "components": {"BoxCollider": {"size": [50, 1]}, "ClickPointerEvents": {}}})");
    Field<float>(Scroll(), "inertiaStrength") = 0.1f;
    Swipe({0, 3}, {-1, 0});
    Release();
    Frames(2);
    Down({Camera(), 0});
    Frames(1);
    const float touched = Camera();
    Frames(30);
    EXPECT_EQ(Camera(), touched);
}

TEST_F(ScrollTest, ScrollBlockersStopASwipe)
{
    Field<float>(Scroll(), "inertiaStrength") = 0;
    Make(R"({"position": [-6, 3], "tag": "BlockScroll", "components": {"BoxCollider": {"size": [2, 2]}}})");
    Down({-6, 3});
    Frames(1);
    Move({-4, 3});
    Frames(1);
    EXPECT_EQ(Camera(), 0);
    Up({-4, 3});
    Frames(1);

    Down({-3, 3});
    Frames(1);
    for (const float x : {-4.0f, -6.0f, -9.0f}) {
        Move({x, 3});
        Frames(1);
    }
    // The step from -3 to -4 scrolls by 1. The next point is on the blocker, and moving past it to
    // -9 does not revive the swipe.
    EXPECT_NEAR(Camera(), 1, 1e-3);
}

TEST_F(ScrollTest, ACarriedThingScrollsNearTheEdges)
{
    struct Case {
        float x; // of an item one unit wide, in a view from -9.6 to 9.6
        bool withSidebar;
        float depth;
    };
    for (const Case& c : {Case{5.2f, false, 0}, Case{7.18f, false, 0.5f}, Case{12, false, 1}, Case{-7.18f, true, -0.5f},
                          Case{-0.5f, true, 0.5f}}) {
        Scroll().SetCameraXPos(0);
        Scroll().SetScrollSidebarLimit(c.withSidebar);
        Scroll().OnItemDragging({c.x, 0}, 1);
        // One call scrolls by a sixtieth of a second's way: depth 0.5 gives 0.5 * 100 / 60, about
        // 0.83.
        EXPECT_NEAR(Camera(), c.depth * 100 / 60, 1e-3) << c.x;
    }
}

TEST_F(ScrollTest, NothingScrollsWhileScrollingIsBlocked)
{
    Down({0, 3});
    Frames(1);
    Scroll().SetBlockScrolling(true);
    Move({-4, 3});
    Frames(5);
    Scroll().OnItemDragging({12, 0}, 1);
    EXPECT_EQ(Camera(), 0);
    Scroll().SetBlockScrolling(false);
    Frames(1);
    EXPECT_EQ(Camera(), 0); // no jump
    Move({-5, 3});
    Frames(1);
    // The way made while blocked is dropped: just the step from -4 to -5 counts.
    EXPECT_NEAR(Camera(), 1, 1e-3);
}

TEST_F(ScrollTest, TheRoomMayUnloadDuringAScroll)
{
    Make(R"({"name": "Bell", "components": {"BoxCollider": {}, "ClickPointerEvents": {}}})");
    Swipe({0, 0}, {-2, 0});
    EXPECT_GT(Camera(), 1);
    // The finger is still down here, so the scene goes away in the middle of a scroll.
    engine::Scenes::LeaveAll();
}
