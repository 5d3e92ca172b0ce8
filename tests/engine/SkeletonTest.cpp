/*
 * Checks skeleton animation by numbers that can be worked out by hand from a three-bone arm. A
 * test plays clips on numbered tracks, advances the skeleton by a chosen time, and then reads
 * signals, bone places, shown attachments or what reaches a painter. Playing a clip does not pose
 * the bones by itself, so tests advance by 0 seconds to apply a change without letting time pass.
 * Followers and handles are components of their own and need a whole frame step instead. Further
 * tests read small skeletons and faulty content to check the reader.
 */
#include "engine/skeleton/Skeleton.h"
#include "engine/assets/Assets.h"
#include "engine/core/PerRun.h"
#include "engine/frame/Frame.h"
#include "engine/reflection/Document.h"
#include "engine/render/Image.h"
#include "engine/render/Painter.h"
#include "engine/render/Sprite.h"
#include "engine/render/Texture.h"
#include "engine/scene/Object.h"
#include "engine/scene/Template.h"
#include "engine/scene/Types.h"
#include "engine/skeleton/BoneFollower.h"
#include "engine/skeleton/BoneHandle.h"
#include "engine/skeleton/Register.h"
#include "engine/skeleton/SkeletonParts.h"
#include "engine/skeleton/SkeletonReader.h"
#include "engine/skeleton/TrackEntry.h"
#include "tests/support/TestContent.h"

#include <fmt/format.h>
#include <gmock/gmock.h>

using namespace engine;
using testing::ElementsAre;
using testing::FloatNear;

namespace {

/// An arm on a body, and a hand on the arm. Half a second of "wave" lifts the arm to the side.
constexpr std::string_view kArm = R"({
    "bones": {"body": {"position": [0, 1]},
              "arm": {"parent": "body", "position": [1, 0]},
              "hand": {"parent": "arm", "position": [2, 0]}},
    "slots": {"hand": {"shows": "open"}, "body": {}},
    "skins": {"Plain": {"hand/open": {"color": "#FF0000"}, "hand/fist": {"color": "#00FF00"}, "body": {}}},
    "clips": {"wave": {"seconds": 0.5, "bones": {"arm": {"rotation": [[0, 0], [0.5, 90]]}},
                       "events": [[0, "up"], [0.25, "hello"]]},
              "point": {"bones": {"arm": {"rotation": [[0, 40]]}}, "slots": {"hand": {"shows": [[0, "fist"]]}}},
              "lean": {"bones": {"body": {"rotation": [[0, 10]]}}},
              "spin": {"seconds": 1, "bones": {"arm": {"rotation": [[0, 0, "Straight"], [1, 360]]}}}},
    "mix": {"usual": 0, "between": [["point", "lean", 0.2]]}})";

// Gives each test a fresh run with one skeleton that shows kArm. In that content clips without
// "seconds" have length 0, and slots without a "bone" hang on the bone of the same name.
class SkeletonTest : public testing::Test {
protected:
    SkeletonTest()
    {
        // The skeleton types must be known before content of that kind is opened and found.
        RegisterSkeletons(Types::Known());
        OpenContent("Arm", "skeleton", kArm);
        data = Assets::Find<SkeletonData>("Arm");
        skeleton = &NewObject("Arm").Add<Skeleton>();
        skeleton->SetData(data);
    }
    ~SkeletonTest() override { Frame::Quit(); }

    Tracks& GetTracks() { return skeleton->GetTracks(); }
    // The angle includes that of the parent bones: with the body turned by 10 and the arm at rest
    // it is 10.
    float ArmAngle() { return skeleton->BonePlace(data->FindBone("arm")).Angle(); }

    /// Records every signal of the entry as "name signal".
    Tracks::Entry Listen(Tracks::Entry entry, std::string name)
    {
        // Holds its own copy of the name, and the handlers below hold copies of note, so they keep
        // working after Listen has returned.
        const auto note = [this, name](std::string_view signal) {
            heard.push_back(fmt::format("{} {}", name, signal));
        };
        entry->OnStarted.Add(skeleton, [=](TrackEntry&) { note("started"); });
        entry->OnInterrupted.Add(skeleton, [=](TrackEntry&) { note("interrupted"); });
        entry->OnCompleted.Add(skeleton, [=](TrackEntry&) { note("completed"); });
        entry->OnEnded.Add(skeleton, [=](TrackEntry&) { note("ended"); });
        entry->OnEvent.Add(skeleton, [=](TrackEntry&, const std::string& event) { note(event); });
        return entry;
    }
    // Empties the list as it returns it, so an expectation sees what has happened since the
    // previous call.
    std::vector<std::string> Heard() { return std::exchange(heard, {}); }

    engine::Run run;
    SkeletonData* data;
    Skeleton* skeleton;
    std::vector<std::string> heard;
};

} // namespace

TEST_F(SkeletonTest, SignalsComeInTheOrderOfTheTimeline)
{
    // Play itself signals nothing for the new clip. Started comes with the first advance, together
    // with events keyed at time 0.
    const auto wave = Listen(GetTracks().Play(3, "wave", true), "wave");
    skeleton->Advance(0);
    EXPECT_THAT(Heard(), ElementsAre("wave started", "wave up"));
    // From 0 to 1.1 with a clip of 0.5 seconds: hello at 0.25, the end at 0.5, up again at once,
    // hello at 0.75, the end at 1.0 and up once more.
    skeleton->Advance(1.1f); // two passes and a bit in one step
    EXPECT_THAT(Heard(),
                ElementsAre("wave hello", "wave completed", "wave up", "wave hello", "wave completed", "wave up"));
    // The time of a looping entry runs on across passes instead of returning to 0.
    EXPECT_NEAR(wave->Time(), 1.1f, 1e-5f);

    // A queued clip starts at the end of the pass and gets the rest of the step.
    const auto spin = Listen(GetTracks().Queue(3, "spin"), "spin");
    wave->OnEnded.Add(skeleton, [&](TrackEntry& ended) {
        // When an entry ends through the queue, its successor is already current, and the ended
        // entry still knows it.
        EXPECT_EQ(GetTracks().Current(3), spin);
        EXPECT_EQ(ended.Next(), spin);
    });
    // Goes to 1.4, past the hello at 1.25 but not yet to the end of the pass.
    skeleton->Advance(0.3f);
    EXPECT_THAT(Heard(), ElementsAre("wave hello"));
    skeleton->Advance(0.2f);
    EXPECT_THAT(Heard(), ElementsAre("wave completed", "wave ended", "spin started"));
    // The step leads to 1.6, and the 0.1 beyond 1.5 goes to spin. Wave raises no further up at
    // 1.5, as it does not begin another pass.
    EXPECT_NEAR(spin->Time(), 0.1f, 1e-5f);

    // Replacing signals synchronously, and drops the old entry and all queued ones.
    Listen(GetTracks().Queue(3, "wave"), "never");
    Listen(GetTracks().Play(3, "lean"), "lean");
    EXPECT_THAT(Heard(), ElementsAre("spin interrupted", "spin ended"));
    // Lean has no length and does not loop: it completes once in a step of 5 seconds and stays on
    // the track until it is cleared.
    skeleton->Advance(5);
    EXPECT_THAT(Heard(), ElementsAre("lean started", "lean completed"));
    GetTracks().Clear(3);
    EXPECT_THAT(Heard(), ElementsAre("lean interrupted", "lean ended"));
    EXPECT_EQ(GetTracks().Current(3), nullptr);
}

// Handlers here replace the very clip that is signalling, in the middle of a step or of another
// Play.
TEST_F(SkeletonTest, HandlersMayChangeTheirTrack)
{
    const auto wave = Listen(GetTracks().Play(0, "wave"), "wave");
    wave->OnEvent.Add(skeleton, [&](TrackEntry&, const std::string& event) {
        if (event == "hello") // the rest of the clip raises no events
            Listen(GetTracks().Play(0, "spin"), "spin");
    });
    skeleton->Advance(0.6f);
    EXPECT_THAT(Heard(),
                ElementsAre("wave started", "wave up", "wave hello", "wave interrupted", "wave ended", "spin started"));
    // Hello comes at 0.25 of the 0.6 seconds, and the clip put in its place receives the remaining
    // 0.35.
    EXPECT_NEAR(GetTracks().Current(0)->Time(), 0.35f, 1e-5f);

    // A clip that restarts itself completes once in a step that is one pass long.
    const std::function<void(TrackEntry&)> again = [&](TrackEntry&) {
        Listen(GetTracks().Play(0, "lean"), "lean")->OnCompleted.Add(skeleton, again);
    };
    again(*wave);
    // Throws away the signals of the spin that was just replaced.
    Heard();
    skeleton->Advance(0.1f);
    // The restarted clip has length 0 too. It starts in this step but does not complete, otherwise
    // the handler would restart it without end.
    EXPECT_THAT(Heard(),
                ElementsAre("lean started", "lean completed", "lean interrupted", "lean ended", "lean started"));

    const auto point = Listen(GetTracks().Play(1, "point"), "point");
    // Plays another clip on the track while the outer Play is still replacing point.
    point->OnInterrupted.Add(skeleton, [&](TrackEntry&) { Listen(GetTracks().Play(1, "spin"), "spin"); });
    Listen(GetTracks().Play(1, "lean"), "lean");
    // The outer call wins: spin is interrupted before it has started, and lean is left on the
    // track.
    EXPECT_THAT(Heard(), ElementsAre("point interrupted", "point ended", "spin interrupted", "spin ended"));
}

// An unknown clip yields a null entry, so callers have to check the result before using it.
// Neither Play nor Queue may disturb what is already there.
TEST_F(SkeletonTest, AMissingClipLeavesTheTrackAsItWas)
{
    const auto wave = GetTracks().Play(0, "wave");
    EXPECT_EQ(GetTracks().Play(0, "wvae"), nullptr);
    EXPECT_EQ(GetTracks().Queue(0, "wvae"), nullptr);
    EXPECT_EQ(GetTracks().Current(0), wave);
    EXPECT_EQ(wave->Next(), nullptr);
}

TEST_F(SkeletonTest, ClipsCrossfadeOnATrackAndOverrideLowerTracks)
{
    GetTracks().Play(0, "point");
    skeleton->Advance(0);
    EXPECT_NEAR(ArmAngle(), 40, 1e-3f);

    // The content sets 0.2 seconds for the change from point to lean, in place of the usual 0.
    const auto lean = GetTracks().Play(0, "lean"); // keys only the body: the arm mixes back to rest
    skeleton->Advance(0.05f);
    // After 0.05 of 0.2 seconds the mix is at a quarter: the arm keeps 30 of its 40 degrees, and
    // the body adds 2.5 of its 10.
    EXPECT_NEAR(ArmAngle(), 0.75f * 40 + 0.25f * 10, 1e-3f);
    // A mix time changed while the mix is running applies from the next advance, and 0 finishes
    // it.
    lean->mixSeconds = 0;
    skeleton->Advance(0);
    EXPECT_NEAR(ArmAngle(), 10, 1e-3f);

    // Track numbers need not be adjacent. A higher track is laid over the result of the lower
    // ones.
    const auto height = GetTracks().Play(103, "point");
    height->weight = 0.25f;
    skeleton->Advance(0);
    // The weight works on the arm's own rotation, which rests at 0 under lean, so a quarter of 40
    // comes on top of the body's 10.
    EXPECT_NEAR(ArmAngle(), 10 + 0.25f * 40, 1e-3f);
    height->weight = 1;
    skeleton->Advance(0);
    GetTracks().FadeOut(103, 0.4f);
    skeleton->Advance(0.1f);
    // A quarter of the fade has passed, so three quarters of the weight remain. The other 0.3
    // seconds take it to 0.
    EXPECT_NEAR(ArmAngle(), 10 + 0.75f * 40, 1e-3f);
    skeleton->Advance(0.3f);
    EXPECT_NEAR(ArmAngle(), 10, 1e-3f);
}

// Builds a skin from another one, and then checks what decides on the shown attachment: a playing
// clip, SetAttachment or the skeleton's own setting.
TEST_F(SkeletonTest, SkinsArePutTogetherAtRunTime)
{
    const int hand = data->FindSlot("hand");
    EXPECT_EQ(skeleton->ShownBy(hand).attachment->color, (Color{1, 0, 0, 1}));

    auto glove = std::make_shared<Attachment>(Attachment{.color = kBlack});
    const auto worn = std::make_shared<Skin>("worn");
    // Takes over the entries of Plain without tying the two skins together, so the changes to worn
    // below must not show up in Plain.
    worn->Merge(*data->FindSkin("Plain"));
    worn->Set(hand, "open", glove);
    EXPECT_TRUE(worn->Remove(data->FindSlot("body"), "body"));
    EXPECT_EQ(worn->FindFirst("open")->attachment, glove);
    // Plain has three entries. Replacing "open" keeps the number, and removing the body leaves
    // two.
    EXPECT_EQ(worn->Entries().size(), 2u);
    EXPECT_NE(data->FindSkin("Plain")->Find(hand, "open"), glove);
    skeleton->SetSkin(worn);
    skeleton->Advance(0);
    EXPECT_EQ(skeleton->ShownBy(hand).attachment, glove);
    EXPECT_EQ(skeleton->ShownBy(data->FindSlot("body")).attachment, nullptr);

    GetTracks().Play(1, "point"); // a playing clip overrides SetAttachment
    skeleton->SetAttachment(hand, nullptr);
    skeleton->Advance(0);
    // The clip asks for an attachment by name, and the name is looked up in the skin worn now.
    EXPECT_EQ(skeleton->ShownBy(hand).attachment, worn->Find(hand, "fist"));
    GetTracks().Clear(1);
    skeleton->Advance(0);
    // Without the clip the slot returns to what SetAttachment left there, here nothing.
    EXPECT_EQ(skeleton->ShownBy(hand).attachment, nullptr);
    // Undoes SetAttachment, so the slot shows "open" again, which is the glove in this skin.
    skeleton->ResetSlots();
    skeleton->Advance(0);
    EXPECT_EQ(skeleton->ShownBy(hand).attachment, glove);
}

// WithSprite returns a new attachment and leaves worn as it is. The old size or that of the new
// picture may be kept.
TEST_F(SkeletonTest, AnAttachmentTakesAnotherPictureInTheOldSizeOrItsOwn)
{
    Sprite shirt(std::make_shared<Texture>(Image(100, 200))), coat(std::make_shared<Texture>(Image(300, 300)));
    const Attachment worn{.sprite = shirt, .position = {1, 0}, .color = kBlack};
    const auto fitted = worn.WithSprite(coat, Attachment::SizeFrom::This);
    EXPECT_EQ(fitted->sprite, &coat);
    EXPECT_EQ(fitted->color, kBlack);
    // The shirt of 100 by 200 pixels measures 1 by 2 units. Half of that from the position (1, 0)
    // is (1.5, 1), although the coat is larger.
    EXPECT_EQ(fitted->Corners()[2], (Vec2{1.5f, 1}));
    // In its own size the coat measures 3 by 3 units, which puts the same corner at (2.5, 1.5).
    EXPECT_EQ(worn.WithSprite(coat, Attachment::SizeFrom::Sprite)->Corners()[2], (Vec2{2.5f, 1.5f}));
}

// One follower is a child of the mirrored skeleton and the other stands apart from it, so the
// result must not depend on the parent.
TEST_F(SkeletonTest, FollowersTrackTheirBoneAndItsFlips)
{
    BoneFollower& follower = NewObject("Cup", &skeleton->GetObject()).Add<BoneFollower>();
    BoneFollower& stranger = NewObject("Bird").Add<BoneFollower>();
    for (BoneFollower* each : {&follower, &stranger}) {
        each->skeleton = skeleton;
        each->bone = "hand";
    }
    follower.followsFlip = false;
    stranger.followsRotation = false;
    GetTracks().Play(0, "point");
    // The negative x mirrors the skeleton, and the factor 2 shows whether followers take over size
    // along with the flip.
    skeleton->GetTransform().SetLocal({10, 0}, {}, {-2, 2, 1});
    // Runs a frame of no length, so that the skeleton is posed and the followers then read their
    // bone.
    Frame::Step(0);

    const float sine = std::sin(40 * kRadians), cosine = std::cos(40 * kRadians);
    // In the skeleton the hand is at (1 + 2 cos 40°, 1 + 2 sin 40°), about (2.53, 2.29). Scaled by
    // (-2, 2) and moved by 10 this gives about (4.94, 4.57).
    const Vec3 hand{10 - 2 * (1 + 2 * cosine), 2 * (1 + 2 * sine)};
    EXPECT_EQ(skeleton->BonePosition(data->FindBone("hand")), hand);
    for (BoneFollower* each : {&follower, &stranger})
        EXPECT_EQ(each->GetTransform().Position(), hand);
    EXPECT_GT(follower.GetTransform().WorldScale().x, 0); // not mirrored, so text stays readable
    // Mirroring reverses the sense of a turn, so the 40 degrees of the arm appear as -40 on an
    // object that is not mirrored itself.
    EXPECT_NEAR(follower.GetTransform().Angles().z, -40, 1e-3f);
    // The flip arrives as a sign alone: the skeleton's size of 2 is not taken over.
    EXPECT_EQ(stranger.GetTransform().LocalScale(), (Vec3{-1, 1, 1}));
    EXPECT_EQ(stranger.GetTransform().LocalAngles(), Vec3());
}

// Uses its own skeleton, read from a template in which the handle is a child, instead of the one
// in the fixture.
TEST_F(SkeletonTest, AHandReachesForItsHandle)
{
    constexpr std::string_view json = R"({"components": {"Skeleton": {"data": "Arm"}}, "children": [
        {"name": "Handle", "components": {"BoneHandle": {"bone": "hand"}}}]})";
    Template asset;
    asset.Read(std::get<Document>(Document::Parse(json)).Root(), {});
    Skeleton& arm = Copy(*asset.Get<Skeleton>());
    BoneHandle& handle = *arm.GetInChildren<BoneHandle>();
    const int hand = data->FindBone("hand");
    Frame::Step(0);
    // The handle has been moved to the hand: 1 for the arm and 2 for the hand along x, at the
    // body's height of 1.
    EXPECT_EQ(handle.GetTransform().Position(), (Vec3{3, 1}));

    // Reverses the direction: from now on the handle moves the bone.
    handle.mode = BoneHandleMode::Override;
    // Turning bones can bring the hand between 1 and 3 units from the body at (0, 1). The targets
    // are about 1.41, 0.71, 5.66 and 0 away, and the hand has to land on each of them all the
    // same.
    for (const Vec3 target : {Vec3{1, 2}, Vec3{-0.5f, 0.5f}, Vec3{4, 5}, Vec3{0, 1}}) { // the third is too far away
        handle.GetTransform().SetPosition(target);
        Frame::Step(0);
        EXPECT_NEAR(Distance(arm.BonePosition(hand), target), 0, 1e-4f);
    }
    handle.weight = 0.5f;
    handle.GetTransform().SetPosition({3, 2});
    Frame::Step(0);
    // Half the weight leads halfway from the hand's own place (3, 1) to the handle at (3, 2).
    EXPECT_NEAR(Distance(arm.BonePosition(hand), {3, 1.5f}), 0, 1e-4f);
    handle.mode = BoneHandleMode::Follow;
    Frame::Step(0);
    // Back in Follow mode the handle no longer pulls, so the hand returns to its pose and takes
    // the handle along.
    EXPECT_EQ(handle.GetTransform().Position(), (Vec3{3, 1}));
}

TEST_F(SkeletonTest, PartsAreDrawnSeparately)
{
    // Counts the quads it is given, which equals the number of visible slots here, as each shows
    // one plain sprite.
    class Counter final : public Painter {
    public:
        void Quad(const Texture&, const Vertex (&)[4]) override { ++quads; }
        void Triangles(const Texture&, std::span<const Vertex>, std::span<const uint16_t>) override {}
        const Texture& White() const override { return white; }
        int quads = 0;

    private:
        Texture white{Image(1, 1)};
    };
    const auto quadsOf = [](const Renderer& renderer) {
        Counter counter;
        renderer.Draw(counter);
        return counter.quads;
    };
    Sprite sprite(std::make_shared<Texture>(Image(1, 1)));
    for (const int slot : {0, 1})
        skeleton->SetAttachment(slot, std::make_shared<Attachment>(Attachment{.sprite = sprite}));
    skeleton->Advance(0);
    EXPECT_EQ(quadsOf(*skeleton), 2);

    SkeletonParts& parts = skeleton->GetObject().Add<SkeletonParts>();
    // One cut makes two parts. They take over the drawing, so the skeleton itself draws nothing
    // while they are enabled.
    parts.SetCuts({"body"});
    ASSERT_EQ(parts.Parts().size(), 2u);
    EXPECT_EQ(quadsOf(*skeleton), 0);
    EXPECT_EQ(quadsOf(*parts.Parts()[0]), 1);
    EXPECT_EQ(quadsOf(*parts.PartOf("body")), 1);
    EXPECT_EQ(parts.PartOf("body")->Order(), 5);
    // Disabling the component hands the drawing back to the skeleton, and the parts fall silent,
    // so nothing is drawn twice.
    parts.SetEnabled(false);
    EXPECT_EQ(quadsOf(*skeleton), 2);
    EXPECT_EQ(quadsOf(*parts.Parts()[0]), 0);
}

TEST_F(SkeletonTest, ASlotIsDrawnWithinTheOutlineThatCutsIt)
{
    // Gathers the bounds of what is drawn. It takes triangles as well as quads, because a slot
    // that has been cut need not be a rectangle any more.
    class Measure final : public Painter {
    public:
        void Quad(const Texture&, const Vertex (&corners)[4]) override { Include(corners); }
        void Triangles(const Texture&, std::span<const Vertex> corners, std::span<const uint16_t>) override
        {
            Include(corners);
        }
        const Texture& White() const override { return white; }
        Rect bounds = Rect::Empty();

    private:
        void Include(std::span<const Vertex> corners)
        {
            for (const Vertex& corner : corners)
                bounds.Include(corner.position);
        }
        Texture white{Image(1, 1)};
    };
    // The outline is a huge triangle whose upper edge lies at 0.25, so it cuts off what is above
    // that height. Only the skin Hat has it.
    OpenContent("Hair", "skeleton", R"({
        "bones": {"head": {}},
        "slots": {"edge": {"bone": "head"}, "hair": {"bone": "head", "cutBy": "edge"}},
        "skins": {"Bare": {}, "Hat": {"edge": {"outline": [[-99, 0.25], [99, 0.25], [0, -99]]}}}})");
    skeleton->SetData(Assets::Find<SkeletonData>("Hair"));
    Sprite sprite(std::make_shared<Texture>(Image(1, 1)));
    const auto topWith = [&](std::string_view skin, float height = 0) {
        skeleton->SetSkin(skin);
        // Slot 1 is "hair", the slot that is cut by "edge".
        skeleton->SetAttachment(
            1, std::make_shared<Attachment>(Attachment{.sprite = sprite, .position = {0, height}, .size = {1, 1}}));
        skeleton->Advance(0);
        Measure measure;
        skeleton->Draw(measure);
        return measure.bounds.max.y;
    };
    // The sprite is 1 unit high and centered on the bone, so uncut it reaches up to 0.5.
    EXPECT_FLOAT_EQ(topWith("Bare"), 0.5f);
    EXPECT_FLOAT_EQ(topWith("Hat"), 0.25f);
    // Raised by 0.3 the sprite spans -0.2 to 0.8, and 0.45 of it would remain below the edge. It
    // is dropped instead, and the bounds stay empty, with a top below 0.
    EXPECT_LT(topWith("Hat", 0.3f), 0) << "hidden, rather than left as a stub";
    // A mirrored skeleton reverses the direction in which the outline's corners run, and the cut
    // must keep the same side.
    skeleton->GetTransform().SetLocalScale({-1, 1, 1});
    EXPECT_FLOAT_EQ(topWith("Hat"), 0.25f);
}

TEST_F(SkeletonTest, ASkinExtendsAnotherWithItsOwnColors)
{
    // The color table replaces red by blue in what is inherited, a null takes an attachment out,
    // and other entries are laid over those of Plain.
    const auto more = Document::Parse(R"({"skins": {
        "Mitten": {"extends": "Plain", "colors": {"#FF0000": "#0000FF"}, "hand/fist": null, "body": {"rotation": 9}}}})");
    // Reads into data that is already filled: the new skin is added, and it can extend one that
    // was read before.
    SkeletonReader(*data, {}).Read(std::get<Document>(more).Root());
    const auto plain = data->FindSkin("Plain"), mitten = data->FindSkin("Mitten");
    const int hand = data->FindSlot("hand"), body = data->FindSlot("body");
    EXPECT_EQ(mitten->Find(hand, "open")->color, Color(0, 0, 1));
    // The inherited attachment must have been copied before it was recolored, or Plain would have
    // turned blue too.
    EXPECT_EQ(plain->Find(hand, "open")->color, Color(1, 0, 0));
    EXPECT_FALSE(mitten->Find(hand, "fist"));
    EXPECT_TRUE(plain->Find(hand, "fist"));
    EXPECT_EQ(mitten->Find(body, "body")->rotation, 9);
}

TEST(SkeletonReaderTest, ErrorsNameTheirLine)
{
    struct Case {
        std::string_view json;
        std::string_view problem;
    };
    // Each text has its fault on the second line. The empty slot "a" fails because it looks for a
    // bone of its own name, and the event at 1 lies outside a clip that gives no length.
    for (const Case& c : {Case{"{\n\"bones\": {\"a\": {\"parent\": \"b\"}}}", "no bone \"b\""},
                          Case{"{\n\"slots\": {\"a\": {}}}", "no bone \"a\""},
                          Case{"{\n\"clips\": {\"a\": {\"events\": [[1, \"late\"]]}}}", "within the clip's 0 seconds"},
                          Case{"{\n\"skins\": {\"a\": {\"hat\": \"Hat\"}}}", "no slot \"hat\""},
                          Case{"{\n\"skins\": {\"a\": {\"extends\": \"b\"}}}", "no skin \"b\""},
                          Case{"{\n\"mix\": {\"between\": [[\"a\", \"a\", 1]]}}", "no clip \"a\""},
                          Case{"{\n\"bnoes\": {}}", "unknown key \"bnoes\""}}) {
        const engine::Run run;
        const auto parsed = Document::Parse(c.json);
        std::vector<Problem> problems;
        SkeletonData data;
        SkeletonReader(data, {.problems = &problems, .strict = true}).Read(std::get<Document>(parsed).Root());
        // More than one problem is allowed here, and the first has to name the cause.
        ASSERT_FALSE(problems.empty()) << c.json;
        EXPECT_EQ(problems[0].line, 2) << c.json;
        EXPECT_THAT(problems[0].text, testing::HasSubstr(c.problem));
    }
}

TEST_F(SkeletonTest, PartsAddToASkeletonInAnyOrderAndAStretchedBoneLeavesItsChildUndistorted)
{
    // The key "parts" brings in the content below "Leg/". The thigh has the mark "stretches", and
    // the shin is turned by 90 degrees, where a parent's uneven scale would show most.
    OpenContent("Leg", "skeleton", R"({"parts": "Leg", "bones": {"thigh": {"stretches": true},
        "shin": {"parent": "thigh", "position": [0, -1], "rotation": 90}}})");
    // Part A colors the slot "shin", which is declared in B. It must find the slot even though A
    // was opened first.
    OpenContent("Leg/A", "skeleton-part", R"({"clips": {"grow": {"bones": {"thigh": {"scale": [[0, 1, 2]]}},
                                                         "slots": {"shin": {"color": [[0, "#FF0000"]]}}}}})");
    OpenContent("Leg/B", "skeleton-part", R"({"slots": {"shin": {}}})");
    skeleton->SetData(Assets::Find<SkeletonData>("Leg"));
    GetTracks().Play(0, "grow");
    skeleton->Advance(0);

    EXPECT_EQ(skeleton->ShownBy(0).color, (Color{1, 0, 0, 1}));
    // Stretching the thigh to twice its length moves the shin from -1 to -2, but the shin's own
    // scale stays at 1 by 1.
    EXPECT_EQ(skeleton->BonePlace(1).origin, (Vec2{0, -2}));
    EXPECT_EQ(skeleton->BonePlace(1).Scale(), (Vec2{1, 1}));
}
