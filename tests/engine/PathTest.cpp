/*
 * Checks movement along splines and values driven by a timeline. The geometry is tested on splines
 * alone; followers and timelines are read from JSON, copied into the scene and moved by stepping
 * frames. Frame steps and durations are chosen so that the expected places can be worked out by
 * hand.
 */
#include "engine/core/PerRun.h"
#include "engine/frame/Frame.h"
#include "engine/reflection/Records.h"
#include "engine/scene/Object.h"
#include "engine/scene/Template.h"
#include "engine/scene/Types.h"
#include "engine/time/Register.h"
#include "engine/time/SplineContainer.h"
#include "engine/time/SplineFollower.h"
#include "engine/ui/Register.h"
#include "engine/ui/Timeline.h"

#include <gmock/gmock.h>

using namespace engine;

namespace {

class PathTest : public testing::Test {
protected:
    PathTest()
    {
        RegisterTime(Types::Known());
        RegisterUi(Types::Known());
    }
    ~PathTest() override { Frame::Quit(); }

    Object& Make(std::string_view json)
    {
        std::vector<Problem> problems;
        // Strict reading with a list of problems makes a misspelt field in the JSON fail the test
        // instead of being passed over.
        asset.Read(std::get<Document>(Document::Parse(json)).Root(), {.problems = &problems, .strict = true});
        EXPECT_TRUE(problems.empty()) << problems[0].text;
        return Copy(asset.Root());
    }

    engine::Run run;
    Template asset;
};

} // namespace

TEST_F(PathTest, SplinePositionsAreFractionsOfItsLength)
{
    const Spline bend({{0, 0}, {1, 0}, {4, 0}, {4, 3}}); // knots at uneven distances
    const float length = bend.Length();
    EXPECT_EQ(bend.PointAt(0), (Vec3{0, 0}));
    EXPECT_EQ(bend.PointAt(2), (Vec3{4, 3}));
    for (float place = 0.05f; place < 1; place += 0.05f) {
        // Equal steps in place must cover equal distances, although the knots are 1, 3 and 3 units
        // apart. The tolerance leaves room for the chord being shorter than the curve in the bend.
        EXPECT_NEAR(Distance(bend.PointAt(place), bend.PointAt(place - 0.05f)), 0.05f * length, 0.01f * length);
        EXPECT_NEAR(bend.NearestTo(bend.PointAt(place)), place, 2e-3f);
    }
    EXPECT_GT(bend.DirectionAt(0.2f).x, 0.95f);
    // A spline without knots, or with a length of zero, has no fractions to measure, yet must
    // still give a finite point.
    EXPECT_EQ(Spline().PointAt(0.5f), Vec3());
    EXPECT_EQ(Spline({{1, 1}, {1, 1}}).PointAt(0.5f), (Vec3{1, 1}));
}

TEST_F(PathTest, FollowersLoopAndRotateAlongThePath)
{
    // The path runs from (10, 0) to (10, 4) in the world. A start of 0.25 puts the car at height
    // 1, half a second into its pass of two seconds.
    Object& road = Make(R"({"position": [10, 0], "components": {"SplineContainer": {
        "splines": [{"knots": [[0, 0], [0, 4]]}]}}, "children": [
            {"name": "Car", "components": {"SplineFollower": {"container": "..", "seconds": 2, "start": 0.25,
                                                              "loop": "PingPong", "alignment": "LeftEnd"}}}]})");
    constexpr float kSamplingError = 5e-3f; // the arc length is sampled
    auto& car = *road.GetInChildren<SplineFollower>();
    // The point is given in world space: the nearest place is (10, 1), one of four units along.
    EXPECT_EQ(road.Get<SplineContainer>()->NearestTo({12, 1}), 0.25f);
    const auto seconds = [](float time) {
        for (int i = 0; i < std::lround(time * 10); ++i)
            Frame::Step(0.1);
    };
    seconds(1);
    // Start 0.25 plus half a pass is 0.75, which is height 3.
    EXPECT_NEAR(Distance(car.GetTransform().Position(), {10, 3}), 0, kSamplingError);
    // The path leads up, and a turn by -90 degrees points the car's left end that way.
    EXPECT_NEAR(car.GetTransform().Angles().z, -90, 1e-3f);
    seconds(1);
    EXPECT_NEAR(Distance(car.GetTransform().Position(), {10, 3}), 0, kSamplingError); // on its way back
    seconds(1);
    EXPECT_NEAR(car.Time(), 1.5f, 1e-4f);
    // With false the car goes back to its start but does not set off: it is still at height 1 a
    // second later.
    car.Restart(false);
    seconds(1);
    EXPECT_NEAR(Distance(car.GetTransform().Position(), {10, 1}), 0, kSamplingError);
}

TEST_F(PathTest, ATimelineCanBeSetAndPlayed)
{
    Object& title = Make(R"({"components": {"Timeline": {"speed": 2, "tracks": [
        {"object": "Sun", "value": "Y", "keys": [[0, 1], [2, 5, "Hold"], [4, 7]]},
        {"object": "Sun", "value": "Scale", "keys": [[0, 1, "Straight"], [2, 3]]}]}}, "children": [{"name": "Sun"}]})");
    auto& timeline = *title.Get<Timeline>();
    Transform& sun = title.FindChild("Sun")->GetTransform();
    EXPECT_EQ(timeline.Duration(), 4);
    timeline.SetTime(1);
    timeline.Evaluate();
    // Halfway between the keys 1 and 5. The scale goes straight from 1 to 3 and is 2 here.
    EXPECT_NEAR(sun.LocalPosition().y, 3, 1e-5f);
    EXPECT_NEAR(sun.LocalScale().x, 2, 1e-5f);

    // Playing goes on from time 1: 14 steps of 0.1 at speed 2 lead to 3.8, where the key at 2
    // still holds its 5. The next step passes the end at 4, which applies the last key and stops.
    timeline.Play();
    for (int i = 0; i < 14; ++i)
        Frame::Step(0.1);
    EXPECT_TRUE(timeline.IsPlaying());
    EXPECT_EQ(sun.LocalPosition().y, 5);
    Frame::Step(0.2);
    EXPECT_FALSE(timeline.IsPlaying());
    EXPECT_EQ(sun.LocalPosition().y, 7);
}
