/*
 * Runs the motion effects frame by frame and compares positions, angles and scales with values
 * worked out from their settings. Objects are built from JSON, mostly with the effect on the
 * parent and the moved child "Part" below it; some effects move their own object instead. Two
 * things matter throughout: how long a motion takes, and whether the object ends exactly at its
 * rest or target pose. Time passes only when a test asks for it through frames or seconds.
 */
#include "engine/render/SpriteRenderer.h"
#include "engine/time/Time.h"
#include "game/effects/motion/FloatingEffect.h"
#include "game/effects/motion/MovePositionEffect.h"
#include "game/effects/motion/MoveUpDownEffect.h"
#include "game/effects/motion/PendulumEffect.h"
#include "game/effects/motion/PositionRecorder.h"
#include "game/effects/motion/RotateAroundSelfEffect.h"
#include "game/effects/motion/ShakeEffect.h"
#include "game/items/clicks/ClickHandler.h"
#include "tests/support/Stage.h"

using namespace VidorudIvode;

namespace {

class MotionTest : public Stage {
protected:
    /// Creates the component on an object with a child "Part".
    template <class T>
    static T& MakeWith(const char* type, const std::string& fields)
    {
        return *Make(fmt::format(R"({{"name": "Thing", "components": {{"{}": {}}}, "children": [{{"name": "Part"}}]}})",
                                 type, fields))
                    .Get<T>();
    }
    static engine::Transform& Part(const engine::Component& component)
    {
        return component.GetObject().FindChild("Part")->GetTransform();
    }
    // Checks before it steps, so a condition that already holds gives 0. The limit of 6000 frames,
    // 100 s at 60 frames a second, makes a condition that never comes true fail a comparison
    // instead of looping forever.
    template <class F>
    static float SecondsUntil(F&& done)
    {
        int frames = 0;
        for (; !done() && frames < 6000; ++frames)
            Frames(1);
        return static_cast<float>(frames) / 60;
    }
};

} // namespace

TEST_F(MotionTest, APendulumSwingsLessEachTimeAndRests)
{
    // At a speed of pi one swing takes pi / pi = 1 s, so two swings take 2 s or 120 frames.
    auto& pendulum = MakeWith<PendulumEffect>(
        "PendulumEffect",
        R"({"rotateObject": "Part", "type": "UseSwingsAmount", "amplitude": 30, "lastAmplitude": 10, "swingsAmount": 2, "speed": 3.14159265})");
    EXPECT_FLOAT_EQ(PendulumEffect::CalculatePendulumDuration(2, engine::kPi), 2);
    pendulum.PlayPendulumEffect();
    float first = 0, second = 0;
    // Stops one frame short of the end, so the part is still tilted at the check after the loop.
    // Frames before 60 belong to the first swing, the others to the second.
    for (int frame = 0; frame < 119; ++frame) {
        const float angle = Part(pendulum).Angles().z;
        (frame < 60 ? first : second) = std::max(frame < 60 ? first : second, std::abs(angle));
        Frames(1);
    }
    EXPECT_NEAR(first, 30, 0.05);
    // The swings shrink by an equal factor each time, reaching 10 from 30 after two: the factor is
    // the square root of 10 / 30, and 30 * 0.577 = 17.32.
    EXPECT_NEAR(second, 17.32, 0.05);
    EXPECT_NE(Part(pendulum).Angles(), Vec3());
    Frames(2);
    EXPECT_EQ(Part(pendulum).Angles(), Vec3());
}

TEST_F(MotionTest, ARecorderTurnedBackMidwayTakesItsShareOfTheTime)
{
    struct Case {
        const char* poses;
        float back; // seconds to return, 1 s into a 2 s move
    };
    // After 1 s of 2 s the recorder is halfway, so the way back gets half of its 2 s. With
    // ignoreTimeAdjustments it takes the full 2 s in spite of the shorter way.
    for (const Case& c : {Case{R"("targetPos": [4, 0, 0])", 1}, Case{R"("targetRot": [0, 0, 90])", 1},
                          Case{R"("targetPos": [4, 0, 0], "ignoreTimeAdjustments": true)", 2}}) {
        auto& recorder = MakeWith<PositionRecorder>("PositionRecorder", fmt::format("{{{}}}", c.poses));
        std::string heard;
        recorder.AnimateToTarget(2, [&] { heard += "there "; });
        Seconds(1);
        EXPECT_TRUE(recorder.IsAnimating());
        recorder.AnimateToInitial(2, [&] { heard += "back"; });
        // The tolerance of 0.04 s is a little over two frames.
        EXPECT_NEAR(SecondsUntil([&] { return !heard.empty(); }), c.back, 0.04) << c.poses;
        // Turning back drops the callback of the interrupted move, so "there " must not be heard.
        EXPECT_EQ(heard, "back");
        EXPECT_EQ(recorder.GetTransform().LocalPosition(), Vec3());
        EXPECT_EQ(recorder.GetTransform().LocalAngles(), Vec3());

        // From the initial pose the whole way lies ahead again, so the shortened time of the
        // return must not carry over.
        bool arrived = false;
        recorder.AnimateToTarget(2, [&] { arrived = true; });
        EXPECT_NEAR(SecondsUntil([&] { return arrived; }), 2, 0.04) << c.poses;
        EXPECT_TRUE(recorder.HasReachedTarget());
    }
}

TEST_F(MotionTest, ARecorderPutBackOnArrivalStaysThereAndMovesAgain)
{
    auto& recorder = MakeWith<PositionRecorder>(
        "PositionRecorder", R"({"targetPos": [4, 0, 0], "targetRot": [0, 0, 90], "targetScale": [2, 2, 1]})");
    for (int round = 0; round < 2; ++round) {
        bool arrived = false;
        recorder.AnimateToTarget(1, [&] {
            // Resets the pose from inside the arrival callback. The recorder may not write its
            // target pose after calling back, or the reset would be lost.
            recorder.SetToInitial();
            arrived = true;
        });
        EXPECT_NEAR(SecondsUntil([&] { return arrived; }), 1, 0.04) << round;
        // Two further frames would reveal a late write of the target pose. The second round shows
        // that the recorder can still be started afterwards.
        Frames(2);
        EXPECT_EQ(recorder.GetTransform().LocalPosition(), Vec3());
        EXPECT_EQ(recorder.GetTransform().LocalAngles(), Vec3());
        EXPECT_EQ(recorder.GetTransform().LocalScale(), Vec3(1, 1, 1));
    }
}

TEST_F(MotionTest, AGroupOfRecordersFinishesWithItsLastOne)
{
    auto& group =
        *Make(
             R"({"name": "Doors", "components": {"MultiplePositionRecorderControl": {"positionRecorders": ["Left", "Right"]}},
        "children": [
            {"name": "Left", "components": {"PositionRecorder": {"targetPos": [-1, 0, 0], "animationDuration": 1}}},
            {"name": "Right", "components": {"PositionRecorder": {"targetPos": [1, 0, 0], "animationDuration": 2}}}]})")
             .Get<MultiplePositionRecorderControl>();
    // Counts calls instead of setting a flag, so a callback for each recorder would be noticed.
    // The left one is done after 1 s, but the group has to wait for the right one, which takes 2
    // s.
    int finished = 0;
    group.AnimateToTarget([&] { ++finished; });
    Seconds(1.9f);
    EXPECT_EQ(finished, 0);
    Seconds(1);
    EXPECT_EQ(finished, 1);
}

TEST_F(MotionTest, AShakeEndsAtRest)
{
    auto& shake = MakeWith<ShakeEffect>("ShakeEffect", R"({"shakeObject": "Part", "shakeMagnitude": 0.5})");
    // Steps one frame and tells whether the part moved in it. On the way it checks that the offset
    // stays within the magnitude of 0.5.
    const auto moves = [&] {
        const Vec3 before = Part(shake).LocalPosition();
        Frames(1);
        EXPECT_LE(std::abs(before.x), 0.5f);
        return Part(shake).LocalPosition() != before;
    };
    shake.PlayShakeEffect(); // without a duration: until it is stopped
    Seconds(5);
    EXPECT_TRUE(moves());
    shake.StopShakeEffect();
    EXPECT_FALSE(moves());
    // A shake stopped by hand leaves the part where it happened to be. One that runs out of time
    // has to return it to the origin, even though the next shake starts from this displaced place.
    EXPECT_NE(Part(shake).LocalPosition(), Vec3());

    shake.SetShakeDuration(1);
    shake.PlayShakeEffect();
    Seconds(0.9f);
    EXPECT_TRUE(moves());
    Seconds(0.2f);
    EXPECT_EQ(Part(shake).LocalPosition(), Vec3());
}

TEST_F(MotionTest, ThingsDriftWithinTheirBounds)
{
    auto& up = MakeWith<FloatingEffect>("FloatingEffect", R"({"amplitudeRange": 0, "frequency": 10})");
    // An amplitude of 20 is far wider than the clamps, so the clamps have to do the limiting. The
    // origin lies outside 2 to 3 on x, and the first check comes before the loop's first frame, so
    // the limits must already hold then.
    auto& kept = MakeWith<FloatingEffectPerlin>(
        "FloatingEffectPerlin",
        R"({"amplitude": 20, "useXClamp": true, "xClamp": [2, 3], "useYClamp": true, "yClamp": [-1, 1]})");
    float highest = 0;
    for (int i = 0; i < 600; ++i) {
        const Vec3 place = up.GetTransform().LocalPosition(), other = kept.GetTransform().LocalPosition();
        highest = std::max(highest, place.y);
        ASSERT_TRUE(place.x >= 0 && place.x <= 1 && place.y >= 0 && place.y <= 1);
        ASSERT_TRUE(other.x >= 2 && other.x <= 3 && other.y >= -1 && other.y <= 1);
        Frames(1);
    }
    EXPECT_GT(highest, 0.5f);
    auto& calm = MakeWith<FloatingEffectPerlin>("FloatingEffectPerlin", "{}");
    const Vec3 before = calm.GetTransform().LocalPosition();
    Frames(1, 1); // a long frame causes no jump
    EXPECT_LT(Distance(calm.GetTransform().LocalPosition(), before), 0.06f);
}

TEST_F(MotionTest, ATurningThingKeepsItsSpeedAlsoUnderAMirroredParent)
{
    // Under a parent scaled by -1 the local angle must still grow by the same amount, in the same
    // direction.
    for (const float scale : {1, -1}) {
        auto& spin =
            MakeWith<RotateAroundSelfEffect>("RotateAroundSelfEffect", R"({"rotateOnStart": true, "speed": 90})");
        engine::Object& parent = engine::NewObject("Parent");
        spin.GetObject().SetParent(&parent);
        parent.GetTransform().SetLocalScale({scale, 1, 1});
        Frames(1);
        const float start = spin.GetTransform().LocalAngles().z;
        Seconds(5);
        // 5 s at 90 degrees a second make 450 degrees, a full turn and 90 more, which AngleStep
        // reduces to 90.
        EXPECT_NEAR(engine::AngleStep(start, spin.GetTransform().LocalAngles().z), 90, 0.1) << scale;
    }
}

TEST_F(MotionTest, EachTapMovesTheObjectToItsNextPosition)
{
    auto& effect = *Make(R"({"name": "Cart", "components": {
        "ClickHandler": {}, "MovePositionEffect": {"objectToMove": "Cart", "movePositions": ["A", "B", "C"], "moveDuration": 0.1}},
        "children": [{"name": "Cart"}, {"name": "A", "position": [1, 0]}, {"name": "B", "position": [2, 0]},
                     {"name": "C", "position": [3, 0]}]})")
                        .Get<MovePositionEffect>();
    Frames(1);
    std::vector<float> places;
    for (int tap = 0; tap < 4; ++tap) {
        effect.Get<ClickHandler>()->OnClick();
        // Twice the move's 0.1 s, so the cart has arrived before its place is read.
        Seconds(0.2f);
        places.push_back(effect.GetObject().FindChild("Cart")->GetTransform().Position().x);
    }
    // The first tap goes to B, as A counts as the position the cart is already in. After C the
    // order wraps around to A.
    EXPECT_THAT(places, testing::ElementsAre(2, 3, 1, 2));
}
