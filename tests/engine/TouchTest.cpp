/*
 * Feeds finger events in screen pixels to the engine and checks which objects hear of them and in
 * what order. A test places named boxes before the camera, queues touches and calls Frame, which
 * steps once and returns what Touchable and Handle wrote to the shared event list. That list is
 * cleared before the step, so what Frame returns covers one frame only. The later tests are about
 * choosing a target when several boxes lie under the finger.
 */
#include "engine/Register.h"
#include "engine/core/PerRun.h"
#include "engine/frame/Frame.h"
#include "engine/input/Pointer.h"
#include "engine/input/Touches.h"
#include "engine/physics/Body.h"
#include "engine/physics/BoxCollider.h"
#include "engine/render/Camera.h"
#include "engine/render/SpriteRenderer.h"
#include "engine/render/Texture.h"
#include "engine/scene/Scenes.h"
#include "engine/scene/Types.h"

#include <gmock/gmock.h>

using namespace engine;
using testing::ElementsAre;

namespace {

PerRun<std::vector<std::string>> touchEvents;
PerRun<PointerEvent> lastEvent;

void Hear(const Component& who, const char* what) { touchEvents->push_back(who.Name() + " " + what); }

class Touchable final : public Component, public PointerTarget {
public:
    void PointerDown(const PointerEvent& event) override
    {
        *lastEvent = event;
        Hear(*this, "down");
    }
    void PointerUp(const PointerEvent& event) override { Hear(*this, event.cancelled ? "cancelled" : "up"); }
    void PointerClick(const PointerEvent&) override { Hear(*this, "click"); }
    void PointerEnter(const PointerEvent&) override { Hear(*this, "enter"); }
    void PointerExit(const PointerEvent&) override { Hear(*this, "exit"); }
};

class Handle final : public Component, public DragTarget {
public:
    void DragBegin(const PointerEvent&) override { Hear(*this, "begin"); }
    void Drag(const PointerEvent&) override { Hear(*this, "drag"); }
    void DragEnd(const PointerEvent&) override { Hear(*this, "end"); }
};

class TouchTest : public testing::Test {
protected:
    TouchTest()
    {
        RegisterEngine(Types::Known());
        Types::Known().Add<Touchable>();
        Types::Known().Add<Handle>();
        // The size is half the visible height: 1080 pixels show 10.8 units, so a unit is 100
        // pixels and the world's (1, 0) lies at pixel 1060.
        NewObject("Camera").Add<Camera>().SetSize(5.4f); // the middle of the screen is the world's origin
    }
    ~TouchTest() override { Frame::Quit(); }

    /// A unit wide, which is 100 pixels.
    template <class... Targets>
    static Object& Place(std::string name, Vec3 position, Object* parent = nullptr)
    {
        Object& object = NewObject(std::move(name), parent);
        object.GetTransform().SetPosition(position);
        // The collider alone makes the object something a press can meet. With no Targets given it
        // hears nothing.
        object.Add<BoxCollider>();
        (object.Add<Targets>(), ...);
        return object;
    }

    static std::vector<std::string> Frame()
    {
        touchEvents->clear();
        engine::Frame::Step(1 / 60.0);
        return *touchEvents;
    }

    engine::Run run;
};

constexpr Vec3 kA{0, 0}, kB{1, 0};
constexpr Vec2 kOnA{960, 540}, kOnB{1060, 540}, kBeside{1160, 540};

} // namespace

TEST_F(TouchTest, NoTapIsLostHoweverFast)
{
    Place<Touchable>("A", kA);
    // All four events arrive before the first frame. Each frame then takes on only one of them, so
    // that two taps need four frames and both phases can be seen.
    for (int tap = 0; tap < 2; ++tap) {
        Touches::Down(0, kOnA);
        Touches::Up(0, kOnA);
    }
    for (int tap = 0; tap < 2; ++tap) {
        EXPECT_THAT(Frame(), ElementsAre("A enter", "A down"));
        EXPECT_EQ(Touches::Find(0)->phase, TouchPhase::Began);
        EXPECT_THAT(Frame(), ElementsAre("A up", "A click", "A exit"));
        EXPECT_EQ(Touches::Find(0)->phase, TouchPhase::Ended);
    }
    Frame();
    EXPECT_EQ(Touches::Find(0), nullptr);
}

TEST_F(TouchTest, ATapMaySlipOffTheEdge)
{
    Place<Touchable>("A", kA);
    const auto tapEndingAt = [](float x) {
        // The press is 5 pixels inside the box's right edge, which is at 50. Letting go at 65
        // still clicks and at 75 no longer does, though the finger has left the box in both cases.
        Touches::Down(0, kOnA + Vec2{45, 0});
        Frame();
        Touches::Up(0, kOnA + Vec2{x, 0});
        return Frame();
    };
    EXPECT_THAT(tapEndingAt(65), ElementsAre("A exit", "A up", "A click"));
    EXPECT_THAT(tapEndingAt(75), ElementsAre("A exit", "A up"));
}

TEST_F(TouchTest, EachFingerKeepsWhatItPressed)
{
    Place<Touchable>("A", kA);
    Place<Touchable>("B", kB);
    Touches::Down(0, kOnA);
    Touches::Down(1, kOnB);
    EXPECT_THAT(Frame(), ElementsAre("A enter", "A down", "B enter", "B down"));
    Touches::Move(0, kOnB);
    Touches::Move(1, kBeside);
    EXPECT_THAT(Frame(), ElementsAre("A exit", "B enter", "B exit"));
    Touches::Move(1, kOnB);
    Touches::Up(0, kOnB);
    Touches::Up(1, kOnB);
    // Finger 0 lets go over B but had pressed A, so A hears "up" without a click. Entering and
    // leaving are told per finger: B hears finger 0 leave before finger 1 comes back and finishes
    // its click.
    EXPECT_THAT(Frame(), ElementsAre("A up", "B exit", "B enter", "B up", "B click", "B exit"));
    EXPECT_FALSE(Pointers::IsAnyPressed());
}

TEST_F(TouchTest, ADragGoesToTheListAroundAButton)
{
    Object& list = Place<Handle>("List", kB);
    Place<Touchable>("A", kA, &list);

    Touches::Down(0, kOnA);
    Frame();
    // A move of 26 pixels leaves the press with A, and 28 make it a drag. A takes no drags, so its
    // parent gets this one, and A is let go without a click.
    Touches::Move(0, kOnA + Vec2{26, 0});
    EXPECT_THAT(Frame(), ElementsAre());
    Touches::Move(0, kOnA + Vec2{28, 0});
    EXPECT_THAT(Frame(), ElementsAre("A up", "List begin", "List drag"));

    // Another object takes over the gesture, as when it is pulled out of the list.
    Pointers::HandOver(0, Place<Handle, Touchable>("B", kB));
    Touches::Move(0, kOnA);
    // The list hears no "end", and B receives the drags from here on without having heard a
    // "begin".
    EXPECT_THAT(Frame(), ElementsAre("B drag"));
    Touches::Up(0, kOnB);
    EXPECT_THAT(Frame(), ElementsAre("A exit", "B enter", "B drag", "B up", "B end", "B exit")); // but no click
}

TEST_F(TouchTest, APressGoesToTheNearestTarget)
{
    Place<Touchable>("Far", {0, 0, 2});
    Place<Touchable>("Near", {0, 0, -3});
    // Smaller z is nearer to the camera. This box is the nearest of all but has no target, so the
    // press passes it over.
    Place<>("Obstacle", {0, 0, -4});
    Touches::Down(0, kOnA + Vec2{30, 0});
    EXPECT_THAT(Frame(), ElementsAre("Near enter", "Near down"));
    EXPECT_EQ(lastEvent->worldPoint, (Vec3{0.3f, 0, -3}));

    // Root 0 is the camera, so root 1 is "Far". The surface answers for both fingers, which is why
    // the one resting on "Near" goes over to "Far" as well.
    Pointers::AddSurface([](Vec2) { return Scenes::Active().Roots()[1]; }); // UI surfaces come first
    Touches::Down(1, kOnA);
    EXPECT_THAT(Frame(), ElementsAre("Near exit", "Far enter", "Far enter", "Far down"));
}

TEST_F(TouchTest, APressGoesToTheNearestBodyAndThenToTheNearestPartOfIt)
{
    Object& basket = NewObject("Basket");
    basket.Add<Body>();
    Object& apple = NewObject("Apple", &basket);
    apple.Add<Body>();
    apple.GetTransform().SetPosition({0, 0, 0.2f});
    Place<Touchable>("Back", {0, 0, 0.3f}, &basket);
    Place<Touchable>("Peel", {0, 0, 0.4f}, &apple);
    Place<Touchable>("Neighbour", {0, 0, 0.1f});
    Touches::Down(0, kOnA);
    // The choice goes level by level. The basket at 0 comes before the neighbour at 0.1, and
    // within the basket the apple at 0.2 comes before "Back" at 0.3, so "Peel" wins although its
    // box is the farthest. "Front" at 0.1 then comes before the apple.
    EXPECT_THAT(Frame(), ElementsAre("Peel enter", "Peel down"));
    Place<Touchable>("Front", {0, 0, 0.1f}, &basket);
    Touches::Down(1, kOnA);
    EXPECT_THAT(Frame(), testing::Contains("Front down"));
}

TEST_F(TouchTest, PausingEndsTouchesWithoutAClick)
{
    Place<Touchable>("A", kA);
    Touches::Down(0, kOnA);
    Frame();
    touchEvents->clear();
    // Pausing sends these events itself, without waiting for a frame.
    engine::Frame::Pause(true);
    EXPECT_THAT(*touchEvents, ElementsAre("A cancelled", "A exit"));
    engine::Frame::Pause(false);
    Touches::Up(0, kOnA); // the finger was still down
    EXPECT_THAT(Frame(), ElementsAre());
    // The cancelled touch stays listed for this one frame, and the late release adds nothing to
    // it.
    EXPECT_EQ(Touches::Find(0)->phase, TouchPhase::Cancelled);
    EXPECT_THAT(Frame(), ElementsAre());
    EXPECT_TRUE(Touches::Current().empty());
}

// Gives the object a centred white picture scaled to the side, while its collider keeps its own
// size. The sprite is static because the renderer gets a pointer to it, which has to outlast this
// call.
void DrawSquare(Object& object, float side)
{
    auto& picture = NewObject("Picture", &object).Add<SpriteRenderer>();
    static Sprite square(std::make_shared<Texture>(Image(100, 100, {255, 255, 255, 255})));
    picture.SetSprite(&square);
    picture.GetTransform().SetLocal({}, {}, {side, side, 1});
}

TEST_F(TouchTest, APressGoesToWhatIsDrawnThereNotToTheMarginOfSomethingNearer)
{
    DrawSquare(Place<Touchable>("Small", {0, 0, -1}), 0.2f);
    // 45 pixels is inside the box, which reaches 50, but outside the picture, which reaches 10. As
    // long as nothing else is drawn there, the margin takes the press.
    Touches::Down(0, kOnA + Vec2{45, 0});
    EXPECT_THAT(Frame(), ElementsAre("Small enter", "Small down"));
    DrawSquare(Place<Touchable>("Behind", kA), 1);
    Touches::Down(1, kOnA + Vec2{45, 0});
    EXPECT_THAT(Frame(), ElementsAre("Behind enter", "Behind down"));
    Touches::Down(2, kOnA);
    EXPECT_THAT(Frame(), ElementsAre("Small enter", "Small down"));
}

TEST_F(TouchTest, OfThingsOnOneShelfAPressTakesTheOneDrawnThere)
{
    Object& shelf = Place<Touchable>("Shelf", {0, 0, 1});
    DrawSquare(shelf, 1);
    // "Small" is nearer, but its picture reaches only 10 pixels from the middle, so beside it
    // "Large" must win. Each body has a touchable child of the same name, and that child is the
    // one the events name.
    for (const auto& [name, z, side] : {std::tuple{"Small", -1.0f, 0.2f}, {"Large", 0.0f, 1.0f}}) {
        Object& thing = NewObject(name, &shelf);
        thing.GetTransform().SetPosition({0, 0, z});
        thing.Add<Body>();
        DrawSquare(thing, side);
        Place<Touchable>(name, {0, 0, z}, &thing);
    }
    Touches::Down(0, kOnA + Vec2{45, 0});
    EXPECT_THAT(Frame(), ElementsAre("Large enter", "Large down"));
    Touches::Down(1, kOnA);
    EXPECT_THAT(Frame(), ElementsAre("Small enter", "Small down"));
}

TEST_F(TouchTest, BetweenTwoThingsOnOneShelfAPressTakesOneOfThemNotTheShelf)
{
    Object& shelf = Place<Touchable>("Shelf", {0, 0, 1});
    DrawSquare(shelf, 1);
    for (const auto& [name, x, z] : {std::tuple{"Front", -0.4f, -1.0f}, {"Behind", 0.1f, 0.0f}}) {
        Object& thing = NewObject(name, &shelf);
        thing.GetTransform().SetPosition({x, 0, z});
        thing.Add<Body>();
        DrawSquare(thing, 0.5f);
        Place<Touchable>(name, {x, 0, z}, &thing).Get<BoxCollider>()->SetSize({0.5f, 0.5f});
    }
    // "Front" is drawn from -0.65 to -0.15 and "Behind" from -0.15 to 0.35, so -0.1 is on "Behind"
    // and -0.2 on "Front". The shelf's own square covers both points too and must not win.
    Touches::Down(0, kOnA - Vec2{10, 0}); // 5 pixels beside the first
    EXPECT_THAT(Frame(), ElementsAre("Behind enter", "Behind down"));
    Touches::Down(1, kOnA - Vec2{20, 0});
    EXPECT_THAT(Frame(), ElementsAre("Front enter", "Front down"));
}
