/*
 * Checks how two drag widgets read a finger's movement. The scroll view is driven by real touches,
 * and its callbacks write into one string that shows both which of them ran and in what order. The
 * swipe detector is handed finished drags directly and records the direction it chose.
 */
#include "engine/ui/UiRect.h"
#include "game/widgets/ScrollRectExtended.h"
#include "game/widgets/SwipeDetection.h"
#include "tests/support/Stage.h"

using namespace VidorudIvode;
using DragWidgetsTest = Stage;

TEST_F(DragWidgetsTest, ABlockedScrollViewReportsTheDragAndStaysPut)
{
    // The list is 1400 high in a window of 400, so it has 1000 to scroll and a drag can move it.
    auto& view = *Make(R"({"components": {"Canvas": {}}, "children": [
        {"components": {"UiRect": {"size": [400, 400]}, "ScrollRectExtended": {"content": "List"}}, "children": [
            {"name": "List", "components": {"UiImage": {}, "UiRect": {"size": [400, 1400]}}}]}]})")
                      .GetInChildren<ScrollRectExtended>();
    std::string heard;
    view.OnDragAction = {&view, [&](const engine::PointerEvent&) { heard += "step "; }};
    view.SubscribeToOnBeginDrag({&view, [&] { heard += "begin "; }});
    view.SubscribeToOnEndDrag({&view, [&] { heard += "replaced"; }});
    // A second subscription takes the place of the first: "replaced" must not turn up in the text.
    view.SubscribeToOnEndDrag({&view, [&] { heard += "end"; }});
    // The blocked pass comes first and must leave the list at 0, so the free pass starts from the
    // same position.
    for (const bool isBlocked : {true, false}) {
        view.BlockDragging = isBlocked;
        Down({0, 0});
        for (const float y : {0.0f, 0.5f, 1.0f}) {
            Move({0, y});
            Frames(1);
        }
        Up({0, 1});
        Frames(1);
        EXPECT_THAT(std::exchange(heard, {}), testing::MatchesRegex(isBlocked ? "begin end" : "begin (step )+end"));
        // Holds in both passes: y is 0 exactly when dragging is blocked.
        EXPECT_EQ(view.Content()->Position().y == 0, isBlocked);
    }
}

TEST_F(DragWidgetsTest, ASwipeTakesItsLongerAxisAndTheVerticalOneOnATie)
{
    struct Swiped final : SwipeDetection {
        void OnSwipe(SwipeDirection direction, const engine::PointerEvent&) override { last = direction; }
        SwipeDirection last{};
    } swiped;
    using Direction = SwipeDetection::SwipeDirection;
    // The offset from press to release decides. {30, -40} is longer vertically and points down;
    // {-40, 40} is a tie, which goes to the vertical axis and so is Up. No movement at all is a
    // tie too, and counts as Down.
    const std::pair<Vec2, Direction> cases[] = {{{30, -40}, Direction::Down},
                                                {{40, -30}, Direction::Right},
                                                {{-40, 40}, Direction::Up},
                                                {{-40, 0}, Direction::Left},
                                                {{0, 0}, Direction::Down}};
    for (const auto& [way, direction] : cases) {
        swiped.DragEnd({.position = Vec2{100, 100} + way, .pressPosition = {100, 100}});
        EXPECT_EQ(swiped.last, direction) << way.x << " " << way.y;
    }
}
