/*
 * Drives skeleton clips through AnimationsController and has SoftBonesFollower objects follow a
 * bone, all on a small fan defined in JSON. The tests advance time by fixed frames, so clip times
 * and positions can be worked out exactly. Chained setters act on the clip set last, and callbacks
 * write to a shared list that shows their order.
 */
#include "engine/skeleton/Skeleton.h"
#include "engine/skeleton/TrackEntry.h"
#include "game/animation/AnimationStarters.h"
#include "game/animation/AnimationsController.h"
#include "game/animation/SoftBonesFollower.h"
#include "tests/support/Stage.h"
#include "tests/support/TestContent.h"

using namespace VidorudIvode;
using engine::TrackEntry;
using testing::ElementsAre;
using testing::IsEmpty;

namespace {

/// A fan whose blade turns: "start" in half a second, "loop" in one.
constexpr std::string_view kFan = R"({
    "bones": {"blade": {"position": [3, 0]}}, "slots": {"blade": {}}, "skins": {"Plain": {"blade": {}}, "Red": {"blade": {}}},
    "clips": {"start": {"seconds": 0.5}, "loop": {"seconds": 1}, "end": {"seconds": 0.5}}, "mix": {"usual": 0}})";

class AnimationsTest : public Stage {
protected:
    AnimationsTest()
    {
        // The content must be there before Make, whose Skeleton component refers to it by name.
        OpenContent("Fan", "skeleton", kFan);
        fan = Make(R"({"name": "Fan", "components": {"Skeleton": {"data": "Fan"}, "AnimationsController": {}}})")
                  .Get<AnimationsController>();
    }
    /// Returns a callback that records its call.
    auto Note(std::string what)
    {
        // Copies the text, since the callback runs long after the caller's string is gone.
        return [this, what](TrackEntry& entry) { heard.push_back(entry.ClipName() + " " + what); };
    }

    AnimationsController* fan;
    std::vector<std::string> heard;
};

} // namespace

TEST_F(AnimationsTest, OnlyTheCurrentClipReportsItsCompletion)
{
    // No frame passes before the next clip replaces this one, so it is interrupted and never
    // completes.
    fan->SetAnimation("start", 0).SetOnComplete(fan, Note("done")).SetOnInterrupt(fan, Note("cut short"));
    // The second SetOnComplete replaces the first, so "never" must not be heard. In 1.25 seconds
    // the one-second loop completes once.
    fan->SetAnimation("loop", 0).SetLoop(true).SetOnComplete(fan, Note("never")).SetOnComplete(fan, Note("done"));
    Frames(5, 0.25);
    EXPECT_THAT(heard, ElementsAre("start cut short", "loop done"));
    fan->SetOnInterrupt(fan, Note("cut short"));
    Frames(4, 0.25); // one more loop
    // The loop has completed passes behind it, so replacing it adds no "loop cut short", and it
    // must not report further passes while "end" plays.
    fan->SetAnimation("end", 0);
    Frames(8, 0.25);
    EXPECT_THAT(heard, ElementsAre("start cut short", "loop done", "loop done"));
}

TEST_F(AnimationsTest, SettingTheSameClipDoesNotRestartItsFirstPass)
{
    const auto first = fan->SetAnimation("loop", 0).SetLoop(true).GetCurrentAnimation();
    Frames(3, 0.25);
    // At 0.75 of 1 second the first pass is still running, so the same entry comes back with its
    // time untouched.
    EXPECT_EQ(fan->SetAnimation("loop", 0, true).GetCurrentAnimation(), first);
    EXPECT_FLOAT_EQ(first->Time(), 0.75f);
    Frames(2, 0.25);
    // At 1.25 seconds the first pass is over, so the clip gets a new entry that starts from 0.
    EXPECT_NE(fan->SetAnimation("loop", 0).GetCurrentAnimation(), first);
    EXPECT_EQ(fan->GetCurrentAnimation()->Time(), 0);
}

TEST_F(AnimationsTest, ChainedCallsApplyToTheClipJustSet)
{
    fan->SetLoop(true).SetStartTime(1).SetOnComplete(fan, Note("never")); // no clip is set yet
    // A negative start time is raised to 0.
    const auto clip = fan->SetAnimation("loop", 2).SetStartTime(-1).GetCurrentAnimation();
    EXPECT_EQ(clip->Time(), 0);
    // An unknown clip changes nothing, so the chained calls land on the loop set before.
    // Stretching its 1 second to 4 gives a time scale of 0.25.
    fan->SetAnimation("missing", 2).SetLoop(true).SetDuration(4);
    EXPECT_EQ(fan->GetCurrentAnimation(), clip);
    EXPECT_TRUE(clip->loop);
    EXPECT_FLOAT_EQ(clip->timeScale, 0.25f);
    EXPECT_EQ(fan->GetAnimationName(2), "loop");
    EXPECT_EQ(fan->GetAnimationName(0), "");
    EXPECT_EQ(fan->GetAnimationDuration("end"), 0.5f);
    EXPECT_EQ(fan->GetAnimationDuration("missing"), 0);

    // A controller without a Skeleton has to take these calls without effect.
    auto& bare = Make(R"({"components": {"AnimationsController": {}}})").Get<AnimationsController>()[0];
    bare.SetAnimation("loop", 0).SetLoop(true).SetEmptyAnimation(0);
    bare.SetSkin("Red");
    EXPECT_EQ(bare.GetCurrentAnimation(), nullptr);
}

TEST_F(AnimationsTest, AutoplayComponentsStartTheirClipsAtOnceOrAfterADelay)
{
    const auto make = [](const std::string& component) {
        return Make(R"({"components": {"Skeleton": {"data": "Fan"}, "AnimationsController": {}, )" + component + "}}")
            .Get<AnimationsController>();
    };
    auto* atOnce = make(R"("AnimationsControllerSetAnimation": {"anim": "loop", "trackIndex": 1})");
    EXPECT_EQ(atOnce->GetAnimationName(1), "loop");
    // The bounds are given in reverse on purpose. Nothing is set yet at 0.75 seconds, and the clip
    // is there by 1.5.
    auto* later = make(R"("SpineAnimationPlayWithRandomDelay": {"timeBounds": [1, 0.5], "randomAnimations": ["end"]})");
    // With no clips to choose from, the track has to stay empty.
    auto* never = make(R"("SpineAnimationPlayWithRandomDelay": {"randomAnimations": []})");
    Frames(3, 0.25);
    EXPECT_EQ(later->GetAnimationName(0), "");
    Frames(3, 0.25);
    EXPECT_EQ(later->GetAnimationName(0), "end");
    EXPECT_EQ(never->GetAnimationName(0), "");
}

TEST_F(AnimationsTest, ASoftFollowerGlidesAfterItsBone)
{
    auto& follower = *Make(R"({"components": {"SoftBonesFollower": {"softFollow": true}}})").Get<SoftBonesFollower>();
    follower.skeleton = fan->Get<engine::Skeleton>();
    EXPECT_FALSE(follower.SetBone("wheel"));
    EXPECT_TRUE(follower.SetBone("blade"));
    // The bone is at x = 3 and the follower starts at 0, so a fifth of the way is 0.6.
    Frames(1, 0.25); // a fifth of the way
    EXPECT_NEAR(follower.GetTransform().Position().x, 0.6f, 1e-4f);
    follower.SetSoftFollow(false);
    Frames(1);
    EXPECT_FLOAT_EQ(follower.GetTransform().Position().x, 3);
}

TEST_F(AnimationsTest, AFollowerTakesOnlyWhatItIsToldTo)
{
    // The negative x scale mirrors the fan. The blade at (3, 0) is scaled to (-6, 0) and turned by
    // 30 degrees to about (-5.2, -3).
    fan->GetTransform().SetLocal({0, 0, 5}, {0, 0, 30}, {-2, 2, 1});
    const auto follow = [&](const std::string& choices) {
        auto& follower =
            *Make(R"({"position": [7, 8, 9], "components": {"SoftBonesFollower": {"bone": "blade", )" + choices + "}}}")
                 .Get<SoftBonesFollower>();
        follower.skeleton = fan->Get<engine::Skeleton>();
        Frames(1);
        return &follower.GetTransform();
    };
    // Keeps its own x and y but takes z = 5 from the fan.
    EXPECT_EQ(follow(R"("followXYPosition": false)")->Position(), (engine::Vec3{7, 8, 5}));
    EXPECT_EQ(follow(R"("followZPosition": false)")->Position().z, 9);
    EXPECT_EQ(follow(R"("initializeOnAwake": false)")->Position(), (engine::Vec3{7, 8, 9}));
    // The blade points to the left and down.
    EXPECT_NEAR(std::abs(follow(R"("followsFlip": false)")->Angles().z), 150, 1e-3f);
    // The y scale is positive, so the y axis isn't mirrored and shows the plain turn of 30
    // degrees, not 150.
    EXPECT_NEAR(follow(R"("followsFlip": false, "maintainedAxisOrientation": "YAxis")")->Angles().z, 30, 1e-3f);
}
