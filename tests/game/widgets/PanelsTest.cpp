/*
 * Checks the timing and layout of interface parts: a button, popups with a shared fade, a sidebar,
 * an expanding list and curved text. Each test builds a small canvas from JSON, where components
 * refer to one another by paths such as "/Canvas/Panel", and then steps through time and reads
 * positions, scales and alphas. Several checks fall in the middle of an animation, so the
 * durations and the steps between them belong together.
 */
#include "engine/text/Text.h"
#include "engine/time/Time.h"
#include "engine/ui/CanvasGroup.h"
#include "engine/ui/UiRect.h"
#include "game/effects/WarpText.h"
#include "game/items/drag/ScrollController.h"
#include "game/placement/floor/AreaBoundsManager.h"
#include "game/widgets/ExpandingList.h"
#include "game/widgets/buttons/ButtonOnClick.h"
#include "game/widgets/panels/CollapsableSidebar.h"
#include "game/widgets/panels/PopupPanel.h"
#include "tests/support/Stage.h"

using namespace VidorudIvode;
using engine::CanvasGroup;
using engine::Object;
using engine::UiRect;

namespace {

class PanelsTest : public Stage {
protected:
    // The time scale is global, so a test that stops time would otherwise freeze those that run
    // after it.
    ~PanelsTest() override { engine::Time::SetScale(1); }

    // Takes the children as a comma-separated list of JSON objects, without the brackets. The
    // doubled braces are what fmt needs for single ones. The name is fixed, as the paths in the
    // tests start with it.
    static Object& OnCanvas(const std::string& children)
    {
        return Make(
            fmt::format(R"({{"name": "Canvas", "components": {{"Canvas": {{}}}}, "children": [{}]}})", children));
    }
};

} // namespace

TEST_F(PanelsTest, AButtonShrinksUnderTheFingerWhileTimeStandsStill)
{
    Object& canvas = OnCanvas(R"({"name": "Button", "components": {
        "UiRect": {"size": [200, 100]}, "UiImage": {}, "Button": {},
        "ButtonOnClick": {"toggleGameObject": true, "targetGameObject": "/Canvas/Panel"}}}, {"name": "Panel"})");
    Object& button = *canvas.FindChild("Button");
    const auto size = [&] { return button.GetTransform().LocalScale().x; };
    // With time stopped, the button can move only if its animation runs on unscaled time.
    engine::Time::SetScale(0);
    // The button is 200 wide around x = 960, so 90 from the middle is inside its half width of
    // 100. Shrunk to 0.8 the half width is 80, and the same point lies outside the picture.
    const Vec2 nearEdge{960 + 90, 540};
    engine::Touches::Down(0, nearEdge);
    Seconds(0.2f);
    // After 0.2 seconds the shrinking must still be under way; at 0.3 it has arrived.
    EXPECT_GT(std::abs(size() - 0.8f), 1e-3f);
    Seconds(0.1f);
    EXPECT_FLOAT_EQ(size(), 0.8f);
    engine::Touches::Up(0, nearEdge); // off the shrunk picture, but still within its bounds
    Seconds(0.3f);
    EXPECT_FLOAT_EQ(size(), 1);
    // The panel started active, so its being off shows that the release counted as a click.
    EXPECT_FALSE(canvas.FindChild("Panel")->IsActive());

    // A button that cannot be used must not react to the finger either.
    button.Get<engine::Button>()->SetInteractable(false);
    engine::Touches::Down(0, nearEdge);
    Seconds(0.3f);
    EXPECT_FLOAT_EQ(size(), 1);
}

TEST_F(PanelsTest, PopupsShareOneBackgroundUntilTheLastCloses)
{
    // Both popups point to the same fade, which is what makes them share it, and both start
    // inactive so that the test decides when they open.
    const auto popup = [](const char* name) {
        return fmt::format(R"({{"name": "{}", "active": false, "components": {{
            "UiRect": {{}}, "PopupPanel": {{"fade": "../Fade", "removeFadeOnDisable": true}}}}}})",
                           name);
    };
    Object& canvas = OnCanvas(
        R"({"name": "Fade", "components": {"UiRect": {}, "CanvasGroup": {"alpha": 0, "blocksTouches": false}}},)" +
        popup("One") + "," + popup("Two"));
    Make(R"({"name": "Panels", "components": {"PanelsController": {"panels": ["/Canvas/One", "/Canvas/Two"]}}})");
    const CanvasGroup& fade = *canvas.FindChild("Fade")->Get<CanvasGroup>();
    Object &one = *canvas.FindChild("One"), &two = *canvas.FindChild("Two");

    one.SetActive(true);
    Seconds(0.3f);
    // Taken while the fade is still rising. If the second popup started it afresh, alpha would
    // fall below this value.
    const float midway = fade.Alpha();
    two.SetActive(true);
    Frames(1);
    EXPECT_GT(fade.Alpha(), midway); // the fade continues
    Seconds(0.7f);
    EXPECT_EQ(fade.Alpha(), 1);
    EXPECT_EQ(two.GetTransform().LocalScale(), Vec3(1, 1, 1));
    one.Get<PopupPanel>()->CloseWithScale();
    Seconds(0.3f);
    EXPECT_FALSE(one.IsActive());
    // The first popup is gone, but the second still needs the background, so it stays opaque and
    // goes on blocking touches.
    EXPECT_EQ(fade.Alpha(), 1);
    EXPECT_TRUE(fade.BlocksTouches());
    // Switching the last popup off clears the fade at once: no frame passes before the checks.
    two.SetActive(false);
    EXPECT_EQ(fade.Alpha(), 0);
    EXPECT_FALSE(fade.BlocksTouches());
}

TEST_F(PanelsTest, TheRoomScrollsOnByWhatTheSidebarCovers)
{
    // Scales the camera so that the view is 20 units wide. The sidebar's 576 out of a canvas width
    // of 1920 then cover 576 / 1920 * 20 = 6 units of the room.
    engine::Camera::Main()->SetSize(engine::Camera::Main()->Size() * 20 / engine::Camera::Main()->View().Width());
    Object& canvas =
        OnCanvas(R"({"name": "Edge", "components": {"UiRect": {"anchorMin": [1, 0.5], "anchorMax": [1, 0.5]}}},
        {"name": "Panel", "components": {"UiRect": {"anchorMin": [1, 0], "anchorMax": [1, 1], "pivot": [0, 0.5], "position": [-576, 0], "size": [576, 0]}},
         "children": [{"name": "Open", "components": {"UiRect": {"size": [100, 100]}, "Button": {}}}, {"name": "Close", "components": {"UiRect": {}, "Button": {}}}]})");
    auto& sidebar = *Make(R"({"name": "Sidebar", "components": {"CollapsableSidebar": {
        "rectTransform": "/Canvas/Panel", "canvasRectTransform": "/Canvas", "edgeRectTransform": "/Canvas/Edge",
        "expandButtonRectTransform": "/Canvas/Panel/Open", "expandButton": "/Canvas/Panel/Open",
        "collapseButton": "/Canvas/Panel/Close", "openCloseDuration": 1}}})")
                         .Get<CollapsableSidebar>();
    const auto extra = [] { return AreaBoundsManager::Instance()->GetScrollBoundsExtraOffset().y; };
    const auto place = [&] { return canvas.FindChild("Panel")->Get<UiRect>()->Position().x; };
    Frames(1);
    EXPECT_FALSE(canvas.IsActive());
    EXPECT_FLOAT_EQ(place(), 200);

    canvas.SetActive(true);
    sidebar.Expand();
    // The extra room to scroll is there as soon as the sidebar starts to open, before any frame
    // has passed.
    EXPECT_NEAR(extra(), 6, 1e-4);
    Seconds(1.1f);
    EXPECT_FLOAT_EQ(place(), -576);
    // 99 lies far beyond the room, so the camera stops at its limit, which now includes the extra
    // 6.
    ScrollController::Instance()->SetCameraXPos(99);
    const float furthest = ScrollController::Instance()->GetCameraXPos();

    sidebar.Collapse();
    Seconds(0.55f); // the camera is back twice as fast as the panel
    EXPECT_FLOAT_EQ(extra(), 3);
    // Half of the 6 units are gone, and the camera is pushed back by the same 3 because it stood
    // at the limit.
    EXPECT_NEAR(ScrollController::Instance()->GetCameraXPos(), furthest - 3, 1e-3);
    EXPECT_LT(place(), 0);
    sidebar.Expand();
    // Hiding straight after expanding: the canvas has to stay active while the panel slides out,
    // and is switched off once the second of openCloseDuration is over.
    sidebar.Hide();
    Seconds(0.9f);
    EXPECT_TRUE(canvas.IsActive());
    Seconds(0.2f);
    EXPECT_FALSE(canvas.IsActive());
    EXPECT_FLOAT_EQ(extra(), 3);
}

TEST_F(PanelsTest, AListIsAsLongAsItsVisibleRows)
{
    Object& canvas = OnCanvas(R"({"name": "Content", "components": {"UiRect": {"size": [300, 0]}}, "children": [
        {"name": "Row", "components": {"UiRect": {"size": [300, 100]}, "UiImage": {},
            "UpdateLogRow": {"headerImage": ".", "scrollViewContentExpand": "/Canvas/List", "logRowElementsExpandedStateMap": {"../Details": true, "More": false}}},
         "children": [{"name": "More"}]},
        {"name": "Details", "components": {"UiRect": {"size": [300, 50]}}}]},
        {"name": "List", "components": {"ScrollViewContentExpand": {"contentRectTransform": "/Canvas/Content"}}})");
    const auto height = [&] { return canvas.FindChild("Content")->Get<UiRect>()->SizeDelta().y; };
    auto& row = *canvas.FindChild("Content/Row")->Get<UpdateLogRow>();
    Frames(1);
    // The map gives the state of each element when expanded: Details is shown and More is hidden.
    // Toggling back reverses both.
    row.ToggleDetails();
    // The row and the details are 100 + 50 high, and 22 come on top. Collapsed, it is 100 and 12,
    // so another visible row costs its own height and 10 more. The height is right at once,
    // without a frame in between.
    EXPECT_FLOAT_EQ(height(), 172);
    EXPECT_FALSE(canvas.FindChild("Content/Row/More")->IsActive());
    row.ToggleDetails();
    EXPECT_FLOAT_EQ(height(), 112);
    EXPECT_TRUE(canvas.FindChild("Content/Row/More")->IsActive());
}

TEST_F(PanelsTest, ATextBendsAlongItsCurve)
{
    Object& canvas = OnCanvas(
        R"({"name": "One", "components": {"UiRect": {"size": [900, 90]}, "UiText": {"text": "O"}, "WarpText": {}}},
        {"name": "Many", "components": {"UiRect": {"size": [900, 90]}, "UiText": {"text": "OO OO"}, "WarpText": {}}})");
    // Sets the curve's strength, bends the text again and returns its letters, so the same object
    // can be measured at several scales.
    const auto letters = [&](const char* name, float scale) {
        Object& object = *canvas.FindChild(name);
        Field<float>(*object.Get<WarpText>(), "curveScale") = scale;
        object.Get<WarpText>()->CurveText();
        return object.Get<engine::Text>()->Letters();
    };
    const auto flat = letters("One", 0), raised = letters("One", 1);
    for (size_t i = 0; i < 4; ++i) { // by 2 * 5, and level
        EXPECT_NEAR(raised[0].corners[i].x, flat[0].corners[i].x, 0.1);
        EXPECT_NEAR(raised[0].corners[i].y, flat[0].corners[i].y + 10, 0.1);
    }
    // The space has an entry of its own, which makes 4 the last letter of "OO OO". The text forms
    // an arch: the first letter rises from corner 0 to corner 1 and the last one falls.
    const auto leans = letters("Many", 1);
    EXPECT_GT(leans[0].corners[1].y, leans[0].corners[0].y);
    EXPECT_LT(leans[4].corners[1].y, leans[4].corners[0].y);
}
