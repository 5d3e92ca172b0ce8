#include "engine/core/PerRun.h"
#include "engine/frame/Frame.h"
#include "engine/input/Pointer.h"
#include "engine/input/Touches.h"
#include "engine/scene/Scenes.h"
#include "engine/scene/Types.h"

#include <gmock/gmock.h>

using namespace engine;
using testing::ElementsAre;

namespace {

PerRun<std::vector<std::string>> heard;

void Hear(const Component& who, const char* what) { heard->push_back(who.Name() + " " + what); }

class Button final : public Component, public PointerTarget {
public:
    void PointerDown(const PointerEvent&) override { Hear(*this, "down"); }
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

/// The scene's objects stand side by side, 100 pixels wide.
Object* Under(Vec2 pixel)
{
    const auto& things = Scenes::Active().Roots();
    const auto index = static_cast<size_t>(pixel.x / 100);
    return index < things.size() ? things[index] : nullptr;
}

class TouchTest : public testing::Test {
protected:
    TouchTest()
    {
        Types::Known().Add<Button>();
        Types::Known().Add<Handle>();
        Pointers::AddSurface(&Under);
    }
    ~TouchTest() override { Frame::Quit(); }

    static std::vector<std::string> Frame()
    {
        heard->clear();
        engine::Frame::Step(1 / 60.0);
        return *heard;
    }

    engine::Run run;
};

constexpr Vec2 kOnA{50, 50}, kOnB{150, 50}, kBeside{950, 50};

} // namespace

TEST_F(TouchTest, NoTapIsLostHoweverFast)
{
    NewObject("A").Add<Button>();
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

TEST_F(TouchTest, EachFingerKeepsWhatItPressed)
{
    NewObject("A").Add<Button>();
    NewObject("B").Add<Button>();
    Touches::Down(0, kOnA);
    Touches::Down(1, kOnB);
    EXPECT_THAT(Frame(), ElementsAre("A enter", "A down", "B enter", "B down"));
    Touches::Move(0, kOnB);
    Touches::Move(1, kBeside);
    EXPECT_THAT(Frame(), ElementsAre("A exit", "B enter", "B exit"));
    Touches::Move(1, kOnB);
    Touches::Up(0, kOnB);
    Touches::Up(1, kOnB);
    EXPECT_THAT(Frame(), ElementsAre("A up", "B exit", "B enter", "B up", "B click", "B exit"));
    EXPECT_FALSE(Pointers::IsAnyPressed());
}

TEST_F(TouchTest, ADragGoesToTheListAroundAButton)
{
    Object& list = NewObject("List");
    list.Add<Handle>();
    Object& button = NewObject("A", &list);
    button.Add<Button>();
    static Ref<Object> under;
    under = button;
    Pointers::AddSurface([](Vec2) { return under.Get(); });

    Touches::Down(0, kBeside);
    Frame();
    Touches::Move(0, kBeside + Vec2{9, 0});
    EXPECT_THAT(Frame(), ElementsAre());
    Touches::Move(0, kBeside + Vec2{11, 0});
    EXPECT_THAT(Frame(), ElementsAre("A up", "List begin", "List drag"));

    // Another thing takes the gesture over, as when it is pulled out of the list.
    Object& other = NewObject("B");
    other.Add<Handle>();
    other.Add<Button>();
    Pointers::HandOver(0, other);
    Touches::Move(0, kBeside);
    EXPECT_THAT(Frame(), ElementsAre("B drag"));
    Touches::Up(0, kBeside);
    EXPECT_THAT(Frame(), ElementsAre("B up", "B end", "A exit"));
}

TEST_F(TouchTest, PausingEndsTouchesWithoutAClick)
{
    NewObject("A").Add<Button>();
    Touches::Down(0, kOnA);
    Frame();
    heard->clear();
    engine::Frame::Pause(true);
    EXPECT_THAT(*heard, ElementsAre("A cancelled", "A exit"));
    engine::Frame::Pause(false);
    Touches::Up(0, kOnA); // the finger was still on the glass
    EXPECT_THAT(Frame(), ElementsAre());
    EXPECT_EQ(Touches::Find(0)->phase, TouchPhase::Cancelled);
    EXPECT_THAT(Frame(), ElementsAre());
    EXPECT_TRUE(Touches::Current().empty());
}
