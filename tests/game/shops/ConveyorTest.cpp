/*
 * Moves a bare object on a conveyor in an empty room and checks the distance, the time and the
 * callback. Frame() steps the clock and the routines by hand, which lets a test choose uneven
 * frame lengths.
 */
#include "engine/time/Routines.h"
#include "engine/time/Time.h"
#include "game/shops/conveyor/ConveyorController.h"
#include "tests/support/Playroom.h"

using namespace engine;
using namespace VidorudIvode;

namespace {

class ConveyorTest : public Playroom {
protected:
    void SetUp() override
    {
        Start(kEmptyRoom);
        belt = NewObject("Belt").Add<ConveyorController>(); // speed 5
        parcel = NewObject("Parcel");
    }

    static void Frame(double seconds)
    {
        Time::Step(seconds);
        Routines::Step();
    }

    float ParcelX() const { return parcel->GetTransform().Position().x; }

    Ref<ConveyorController> belt;
    Ref<Object> parcel;
};

TEST_F(ConveyorTest, EndsExactlyAtItsDistanceAndCallsBackAFrameAfterTheLastShift)
{
    int calls = 0;
    // At speed 5, a distance of 2.3 takes 2.3 / 5 = 0.46 seconds.
    EXPECT_FLOAT_EQ(belt->MoveDistance(ConveyorDirection::Right, 2.3f, {parcel}, {this, [&] { ++calls; }}), 0.46f);
    // These frames add up to 0.345 seconds, or about 1.7 units. The next one passes the end at
    // 0.46, so its shift must be cut to what is left.
    for (const double seconds : {0.011, 0.13, 0.004, 0.2})
        Frame(seconds);
    EXPECT_LT(ParcelX(), 2.2f);

    Frame(0.3);
    EXPECT_NEAR(ParcelX(), 2.3f, 1e-5f);
    EXPECT_EQ(calls, 0);
    Frame(0.02);
    Frame(0.02);
    EXPECT_EQ(calls, 1);
    EXPECT_NEAR(ParcelX(), 2.3f, 1e-5f);
}

TEST_F(ConveyorTest, ANewMoveReplacesTheRunningOne)
{
    std::string heard;
    belt->MoveDistance(ConveyorDirection::Right, 5, {parcel}, {this, [&] { heard += "first"; }});
    Wait(0.5);
    const float turnedAt = ParcelX();
    belt->MoveDistance(ConveyorDirection::Left, 1, {parcel}, {this, [&] { heard += "second"; }});
    Wait(1);
    EXPECT_EQ(heard, "second");
    // The second move starts from where the parcel was when the first was replaced, and the first
    // callback is never heard.
    EXPECT_NEAR(ParcelX(), turnedAt - 1, 1e-4f);
}

} // namespace
