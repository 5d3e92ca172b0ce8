/*
 * Builds small interfaces on a canvas and checks where rectangles end up, which control hears a
 * touch and which pixels are drawn. Objects come from Box, which sets up a rectangle in code, or
 * from Built, which reads content JSON through a template. Tap and Drag queue touches and step the
 * frames themselves, so a test can look at the result right after them. On the fixture's screen of
 * 1920 by 1080 a canvas unit is one pixel, and the middle, from which most touches are measured,
 * is at 960, 540.
 */
#include "engine/Register.h"
#include "engine/core/PerRun.h"
#include "engine/frame/Frame.h"
#include "engine/input/Touches.h"
#include "engine/render/Screen.h"
#include "engine/scene/Scenes.h"
#include "engine/scene/Template.h"
#include "engine/scene/Types.h"
#include "engine/ui/Canvas.h"
#include "engine/ui/CanvasGroup.h"
#include "engine/ui/Control.h"
#include "engine/ui/ScrollView.h"
#include "engine/ui/Slider.h"
#include "engine/ui/UiImage.h"
#include "engine/ui/UiLayout.h"
#include "engine/ui/UiRect.h"
#include "tests/support/Frames.h"

#include <gmock/gmock.h>

using namespace engine;

namespace {

class UiTest : public testing::Test {
protected:
    UiTest()
    {
        RegisterEngine(Types::Known());
        Screen::SetSize({1920, 1080});
        canvas = &NewObject("Canvas").Add<Canvas>();
    }
    ~UiTest() override { Frame::Quit(); }

    /// An image of that size, centered at that offset from its parent's center.
    static UiRect& Box(Object& parent, Vec2 position, Vec2 size)
    {
        Object& object = NewObject("Box", &parent);
        UiRect& rect = object.Add<UiRect>();
        rect.SetPosition(position);
        rect.SetSizeDelta(size);
        object.Add<UiImage>();
        return rect;
    }
    UiRect& Box(Vec2 position, Vec2 size) { return Box(canvas->GetObject(), position, size); }

    /// Builds an object from content JSON.
    Object& Built(std::string_view json)
    {
        auto parsed = Document::Parse(json);
        std::vector<Problem> problems;
        Template asset;
        // Reading is strict, and each problem found fails the test with its line, so that a
        // mistake in a test's JSON is reported where it is made.
        asset.Read(std::get<Document>(parsed).Root(), {.problems = &problems, .strict = true});
        for (const Problem& problem : problems)
            ADD_FAILURE() << problem.line << ": " << problem.text;
        // The template ends with this function, so the caller gets a copy that lives under the
        // canvas.
        return Copy(asset.Root(), &canvas->GetObject());
    }

    static void Tap(Vec2 pixel)
    {
        Touches::Down(0, pixel);
        Touches::Up(0, pixel);
        // One frame for the press and one for the release, since they are not handled in the same
        // frame.
        Frames(2);
    }
    static void Drag(Vec2 from, Vec2 to, int frames)
    {
        Touches::Down(0, from);
        Frames(1);
        for (int i = 1; i <= frames; ++i) {
            // Equal steps, one per frame, with the last one exactly at the end: 2 frames over 62
            // pixels stop at 31 and 62.
            Touches::Move(0, Lerp(from, to, static_cast<float>(i) / static_cast<float>(frames)));
            Frames(1);
        }
        Touches::Up(0, to);
        Frames(1);
    }

    engine::Run run;
    Canvas* canvas;
};

/// To a hundredth of a pixel.
void ExpectAt(Vec2 point, Vec2 wanted)
{
    EXPECT_NEAR(point.x, wanted.x, 0.01f);
    EXPECT_NEAR(point.y, wanted.y, 0.01f);
}

struct Clicks : Referable {
    explicit Clicks(Button& button) { button.OnClick.Add(this, &Clicks::Count); }
    void Count() { ++count; }
    int count = 0;
};

} // namespace

TEST_F(UiTest, AnchorsHoldOnEveryScreen)
{
    UiRect& corner = Box({-30, -20}, {200, 100}); // top right
    // With the pivot at the top right, the position is the gap between that corner and the anchor.
    // A gap of 30, 20 and a size of 200, 100 put the lower left corner 230, 120 away.
    FromJson(R"({"pivot": [1, 1]})", corner);
    corner.SetAnchors({1, 1}, {1, 1});
    UiRect& bar = Box({}, {}); // along the bottom, 50 from the sides
    bar.SetAnchors({0, 0}, {1, 0});
    bar.SetOffsets({50, 0}, {-50, 80});
    for (const Vec2 screen : {Vec2{1920, 1080}, Vec2{1440, 1080}, Vec2{2520, 1080}, Vec2{1280, 720}}) {
        Screen::SetSize(screen);
        // Only the height sets the scale. 1440 by 1080 keeps it at 1, and 1280 by 720 makes it
        // 2/3, so a gap of 30 becomes 20 pixels.
        const float scale = screen.y / 1080;
        ExpectAt(corner.WorldCorners()[2].XY(), screen - Vec2{30, 20} * scale);
        ExpectAt(corner.WorldCorners()[0].XY(), screen - Vec2{230, 120} * scale);
        ExpectAt(bar.WorldCorners()[0].XY(), Vec2{50, 0} * scale);
        ExpectAt(bar.WorldCorners()[2].XY(), Vec2{screen.x - 50 * scale, 80 * scale});
    }
}

TEST_F(UiTest, ACanvasFillsTheScreenWhateverItIsPartOf)
{
    Object& held = NewObject("Held");
    // The parent is shifted, turned and mirrored, and none of this may show in the corners of the
    // canvas.
    held.GetTransform().SetLocal({5, 3, 0}, {0, 0, 30}, {-0.6f, 0.5f, 1});
    const Canvas& view = NewObject("View", &held).Add<Canvas>();
    for (const Vec2 screen : {Vec2{1920, 1080}, Vec2{1280, 720}}) {
        Screen::SetSize(screen);
        held.GetTransform().SetPosition({screen.x, 0, 0});
        ExpectAt(view.Get<UiRect>()->WorldCorners()[0].XY(), {0, 0});
        ExpectAt(view.Get<UiRect>()->WorldCorners()[2].XY(), screen);
    }
}

TEST_F(UiTest, MovingTheObjectMovesItsRectangle)
{
    UiRect& panel = Box({100, 0}, {400, 400});
    UiRect& icon = Box(panel.GetObject(), {-20, -20}, {40, 40});
    icon.SetAnchors({1, 1}, {1, 1});
    const Vec2 before = icon.WorldCorners()[0].XY();

    icon.GetObject().SetParent(&canvas->GetObject());
    EXPECT_EQ(icon.WorldCorners()[0].XY(), before);
    icon.GetTransform().SetLocalPosition({0, 0});
    // The anchor is still the parent's top right corner, now that of the canvas. It lies 960, 540
    // from the middle, where the icon has just been put.
    EXPECT_EQ(icon.Position(), (Vec2{-960, -540}));

    UiRect& copy = Copy(icon, &canvas->GetObject());
    EXPECT_EQ(copy.WorldCorners()[0].XY(), icon.WorldCorners()[0].XY());

    Value field; // set the field as the tools do
    AskByName(ValueOf(copy), "position", [&](const Value& value) { field = value; });
    field.As<Vec2>() = {-900, -500};
    // The field was written directly, so the rectangle has to be told. The next frame then moves
    // the transform to 960 - 900 = 60 and 540 - 500 = 40.
    copy.Moved();
    Frames(1);
    EXPECT_EQ(copy.GetTransform().LocalPosition().XY(), (Vec2{60, 40}));
}

TEST_F(UiTest, TouchesGoThroughWhatDoesNotBlockThem)
{
    UiRect& panel = Box({}, {600, 600});
    auto& panelGroup = panel.GetObject().Add<CanvasGroup>();
    auto& button = Box(panel.GetObject(), {}, {100, 100}).GetObject().Add<Button>();
    // Made last, the veil lies over the panel and covers the whole screen, so it takes the first
    // tap until it stops blocking touches.
    auto& veil = Box({}, {1920, 1080}).GetObject().Add<CanvasGroup>();
    Clicks clicks(button);
    const Vec2 middle = Screen::Size() * 0.5f;

    Tap(middle);
    EXPECT_EQ(clicks.count, 0);
    veil.SetBlocksTouches(false);
    Tap(middle);
    EXPECT_EQ(clicks.count, 1);
    panelGroup.SetInteractable(false);
    Tap(middle);
    EXPECT_EQ(clicks.count, 1);
    panelGroup.SetInteractable(true);
    // Scaled to nothing, the panel covers no point. As the veil lets touches through, nothing at
    // all is found under the finger.
    panel.GetTransform().SetLocalScale({0, 0, 1}); // a panel about to pop up
    Tap(middle);
    EXPECT_EQ(clicks.count, 1);
    EXPECT_EQ(Canvas::Under(middle), nullptr);
}

TEST_F(UiTest, AFlungListComesToRestWithinItsEnds)
{
    Object& window =
        Built(R"({"components": {"UiRect": {"size": [400, 400]}, "ClipArea": {}, "ScrollView": {"content": "List"}},
        "children": [{"name": "List", "components": {"UiImage": {}, "Button": {},
            "UiRect": {"anchorMin": [0.5, 1], "anchorMax": [0.5, 1], "pivot": [0.5, 1], "size": [400, 1400]}}}]})");
    auto& list = *window.Get<ScrollView>();
    UiRect& content = *list.Content();
    auto& button = *content.Get<Button>();
    Clicks clicks(button);
    // The list is 1400 high in a window of 400, so its position runs from 0 at the top, where the
    // normalized value is 1, to 1000 at the bottom.
    EXPECT_FLOAT_EQ(list.NormalizedPosition().y, 1);

    for (const ScrollEnds ends : {ScrollEnds::Elastic, ScrollEnds::Clamped}) {
        list.SetEnds(ends);
        for (const float way : {150.0f, -150.0f, 150.0f, 150.0f, 150.0f, -100.0f}) {
            const float from = content.Position().y;
            Drag({960, 540}, {960, 540 + way}, 4);
            // Clamped ends must hold as soon as the finger is lifted, while elastic ones may still
            // be passed and are checked after the list has come to rest.
            if (ends == ScrollEnds::Clamped) {
                EXPECT_GE(content.Position().y, -0.01f);
                EXPECT_LE(content.Position().y, 1000.01f);
            }
            Frames(300);
            EXPECT_EQ(list.Velocity().y, 0);
            EXPECT_GE(content.Position().y, -0.01f);
            EXPECT_LE(content.Position().y, 1000.01f);
            // Starting below 700, a drag of 150 ends below 850, which leaves room to glide at
            // least 20 further before the end at 1000.
            if (way > 0 && from < 700) // it went on gliding
                EXPECT_GT(content.Position().y, from + way + 20);
        }
    }
    EXPECT_EQ(clicks.count, 0); // a drag is not a click
    Tap({960, 540});
    // The window reaches up to 540 + 200 = 740, so this tap must miss the button even where the
    // scrolled list extends beyond the window.
    Tap({960, 800}); // outside the window
    EXPECT_EQ(clicks.count, 1);
}

TEST_F(UiTest, ASliderMayBeSetFromItsChangeEvent)
{
    Object& object = Built(
        R"({"components": {"UiRect": {"size": [200, 40]}, "UiImage": {}, "Slider": {"max": 2, "handle": "Handle"}},
        "children": [{"name": "Handle", "components": {"UiRect": {"size": [40, 40]}}}]})");
    auto& slider = *object.Get<Slider>();
    std::vector<float> heard;
    slider.OnChanged.Add(&slider, [&](float value) {
        heard.push_back(value);
        // This calls the handler again from within itself. The inner call rounds a whole number to
        // itself, which changes nothing, and so the nesting ends there.
        slider.SetValue(std::round(value)); // snaps to whole steps
    });
    Drag({960, 540}, {960 + 62, 540}, 2);
    // Pressing the middle gives 1. The two steps of 31 pixels give 131 / 200 * 2 = 1.31 and 162 /
    // 200 * 2 = 1.62, each followed by the whole number it was rounded to.
    EXPECT_THAT(heard,
                testing::ElementsAre(1, testing::FloatNear(1.31f, 0.01f), 1, testing::FloatNear(1.62f, 0.01f), 2));
    EXPECT_EQ(slider.Value(), 2);
    EXPECT_EQ(object.FindChild("Handle")->GetTransform().LocalPosition().XY(), (Vec2{100, 0}));
    slider.SetSilently(0);
    EXPECT_EQ(heard.size(), 5u);
}

TEST_F(UiTest, ASliderForgetsItsFingerWhenItIsSwitchedOff)
{
    Object& object = Built(R"({"components": {"UiRect": {"size": [200, 40]}, "UiImage": {}, "Slider": {}}})");
    Touches::Down(0, {960 + 50, 540});
    Frames(2);
    object.SetActive(false);
    Touches::Up(0, {960 + 50, 540});
    Frames(2);
    object.SetActive(true);
    // A slider that still held finger 0 would follow this tap to its left end. Instead it must
    // keep 150 / 200 = 0.75 from the first press.
    Tap({100, 100});
    EXPECT_FLOAT_EQ(object.Get<Slider>()->Value(), 0.75f);
}

TEST_F(UiTest, ListsAndGridsLayOutOnlyActiveChildren)
{
    Object& column =
        Built(R"({"components": {"UiRect": {"pivot": [0.5, 1], "size": [300, 0]}, "ContentFit": {"vertical": true},
        "ListLayout": {"vertical": true, "spacing": 10, "padding": [20, 5, 20, 5], "across": "Filling"}},
        "children": [{"name": "A", "components": {"UiRect": {"size": [50, 100]}}},
                     {"name": "B", "components": {"UiRect": {"size": [50, 60]}}},
                     {"name": "Grid", "components": {"UiRect": {"size": [0, 0]}, "ContentFit": {"vertical": true},
                         "GridLayout": {"cellSize": [80, 40], "spacing": [10, 10]}},
                      "children": [{"components": {"UiRect": {}}}, {"components": {"UiRect": {}}},
                                   {"components": {"UiRect": {}}}, {"components": {"UiRect": {}}}]}]})");
    const auto rect = [&](const char* path) { return column.FindChild(path)->Get<UiRect>(); };
    // Lays out at once, so the sizes can be read without stepping a frame. The later changes are
    // left to the frames.
    UiLayout::Force(column);
    // The padding leaves 300 - 40 = 260 across, just enough for 3 * 80 + 2 * 10. Four cells
    // therefore need two rows, 40 + 10 + 40 = 90 high.
    EXPECT_EQ(column.Get<UiRect>()->Size(), (Vec2{300, 5 + 100 + 10 + 60 + 10 + 90 + 5})); // three cells per row
    EXPECT_EQ(rect("B")->Size(), (Vec2{260, 60}));
    EXPECT_EQ(rect("B")->GetTransform().LocalPosition().XY(), (Vec2{0, -5 - 100 - 10 - 30}));
    // The fourth cell starts the second row. Measured from the grid's middle it lies at -130 + 40
    // = -90 and 45 - 40 - 10 - 20 = -25.
    EXPECT_EQ(rect("Grid")->GetObject().Children()[3]->GetTransform().LocalPosition().XY(), (Vec2{-90, -25}));

    Frames(2);
    column.FindChild("B")->SetActive(false);
    Frames(1);
    column.FindChild("Grid")->SetSiblingIndex(0);
    Frames(1);
    // Without B its gap goes too: 5 + 90 + 10 + 100 + 5 = 210.
    EXPECT_EQ(column.Get<UiRect>()->Size().y, 210);
    EXPECT_EQ(rect("A")->GetTransform().LocalPosition().y, -5 - 90 - 10 - 50);
}

TEST_F(UiTest, ImagesAreClippedAndFadedByTheirParents)
{
    Screen::SetSize({960, 540});
    Built(
        R"({"components": {"UiRect": {"size": [200, 200]}, "ClipArea": {}, "CanvasGroup": {"alpha": 0.5}}, "rotation": 90, "children": [
        {"components": {"UiRect": {"position": [50, 0], "size": [400, 100]}, "UiImage": {"color": "#FF0000"}}},
        {"components": {"UiRect": {"position": [0, 75], "size": [200, 40]},
                        "UiImage": {"color": "#0000FF", "part": "Radial", "amount": 0.5}}}]})");
    const Image screen = Screen::Read();
    // Takes offsets from the middle in canvas units and halves them, because this screen is half
    // as large as the canvas.
    const auto at = [&](int x, int y) { return screen.At(480 + x / 2, 270 + y / 2); };
    // The turn takes (x, y) to (-y, x). The bar is longer than the clip area, which cuts it off at
    // 100 either way, and half alpha turns 255 into about 128.
    EXPECT_NEAR(at(0, 90).r, 128, 2); // rotated: the red bar is vertical
    EXPECT_NEAR(at(0, -90).r, 128, 2);
    EXPECT_EQ(at(0, 110).r, 0); // beyond the clip area
    EXPECT_EQ(at(0, -110).r, 0);
    // The shown half, x from 0 to 100 and y from 55 to 95, lands at x from -95 to -55 and y from 0
    // to 100.
    EXPECT_NEAR(at(-75, 90).b, 128, 2); // the blue one's right half now points up
    EXPECT_EQ(at(-75, -90).b, 0);
}
