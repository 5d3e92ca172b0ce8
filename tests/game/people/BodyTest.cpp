/*
 * Drives people with a simulated finger and checks which clips, poses, collider shapes and lights
 * result. Most tests place a person, grab or lift it, move for a set time and then read the clip
 * name on a track. Others call the drag and placement handlers directly, to set a fall distance or
 * to slip an animation in between. The time steps matter, since many checks sample a state that
 * holds for a moment only.
 */
#include "engine/physics/PolygonCollider.h"
#include "game/items/drag/ScrollController.h"
#include "game/lights/LightSource.h"
#include "game/people/body/CustomHeadBounds.h"
#include "game/people/body/FlipOnDragController.h"
#include "game/people/outfits/AttachmentsHandler.h"
#include "game/people/outfits/catalogue/ItemBaseSO.h"
#include "game/placement/PlacementReactionData.h"
#include "game/saving/SavableItemLoader.h"
#include "tests/support/People.h"

#include <set>

using engine::Vec2;
using testing::HasSubstr;
using namespace VidorudIvode;

namespace {

class BodyTest : public People {
protected:
    using enum TrackName;

    /// Puts it on, or takes it off again.
    static void Toggle(Person& person, const std::string& item)
    {
        person.Outfit().SetItem(engine::Assets::Find<ItemBaseSO>("Wardrobe/Items/" + item));
    }
};

TEST_F(BodyTest, StepsFollowTheSpeedOfTheFinger)
{
    // The finger's speed is in units per second, so the two cases cover 8 * 2 = 16 and 20 * 0.95 =
    // 19 units.
    struct Case {
        float speed, seconds;
        const char* clip;
        float timeScale;
    };
    for (const Case& c : {Case{8, 2, "walk/step", 1.2f}, Case{20, 0.95f, "run/stride", 2}}) {
        Person& person = Add("Avatar", {-10, -10.2f});
        Grab(ItemOf(person));
        Move({c.speed, 0}, c.seconds);
        EXPECT_THAT(Clip(person, Idle), HasSubstr(c.clip));
        EXPECT_NEAR(person.GetTrackEntry(Idle)->timeScale, c.timeScale, 0.03);
        EXPECT_THAT(play("sounds").text, HasSubstr("Footsteps"));
        // The finger is still down but no longer moves, which has to be enough to end the steps.
        Step(1.5);
        EXPECT_THAT(Clip(person, Idle), HasSubstr("idle/idle")) << "the finger rests";
        LetGo();
    }
}

TEST_F(BodyTest, APersonHopsOverATableAndWalksOnBeyondIt)
{
    Person& person = Add("Avatar", {-7.8f, -10.2f}); // in front of it
    Grab(ItemOf(person));
    // The path rises 4.2 units, goes 0.9 to the right and is sampled there in the air. The last
    // move covers 10.8 units to the right and 3.6 down, which brings the person back to the floor
    // beyond the table.
    Move({0, 4.2f}, 1);
    Move({3, 0}, 0.3);
    EXPECT_THAT(Clip(person, Idle), HasSubstr("drag/"));
    Move({6, -2}, 1.8);
    EXPECT_THAT(Clip(person, Idle), HasSubstr("walk/step"));
}

TEST_F(BodyTest, InTheAirTheBodySwingsWithTheFinger)
{
    Person& person = Add("Avatar", {-4, -10.2f});
    // With automatic turning on, a move to the left could turn the person round, and -119 would no
    // longer be against the facing.
    person.Get<FlipOnDragController>()->EnableFlipController(false);
    Lift(person);
    // The sideways limit for a flick lies between 119 and 121 pixels. A move of 2 is too small to
    // swing the body, and at (10, 30) the vertical part decides.
    const std::pair<Vec2, const char*> cases[] = {
        {{121, 0}, "flick"}, {{119, 0}, "with_facing"}, {{-119, 0}, "against_facing"},
        {{2, 0}, "middle"},  {{10, 30}, "up"},          {{10, -30}, "down"}};
    for (const auto& [pixels, wanted] : cases) {
        // The pause lets the body swing back to the middle, so that a clip from the case before is
        // not collected again.
        Step(2);
        MovePixels(pixels);
        std::set<std::string> seen;
        // Both the resting clip and the wanted one must turn up within the 15 frames, and no third
        // one. For the case of 2 pixels the set shrinks to "middle" alone.
        for (int frame = 0; frame < 15; ++frame, play.Frames(1))
            seen.insert(Clip(person, Idle).substr(std::string_view("05miscellaneous/drag/").size()));
        EXPECT_EQ(seen, (std::set<std::string>{"middle", wanted}));
    }
}

TEST_F(BodyTest, AGrownUpWavesOnInTheAirAndAToddlerAfterLanding)
{
    for (const bool isToddler : {false, true}) {
        Person& person = Add(isToddler ? "Avatar_Toddler" : "Avatar", {isToddler ? -14.0f : 9.0f, -10.2f});
        person.PlayAnimation(Animation("Wave"));
        // Lifting pauses the toddler's wave but leaves the grown-up's running, hence the opposite
        // expectations. After the landing both are back in the loop.
        Lift(person);
        EXPECT_EQ(person.IsAnimationActive(PoseUpper), !isToddler);
        EXPECT_EQ(person.IsAnimationPaused(PoseUpper), isToddler);
        LetGo();
        Step(2.5);
        EXPECT_EQ(Clip(person, PoseUpper), "03pose_upper/wave/wave_loop");
    }
}

TEST_F(BodyTest, WhatHasEndedDoesNotComeBackOnLanding)
{
    for (const char* ended : {"Wave", "EmotionTerrified"}) {
        Person& toddler = Add("Avatar_Toddler");
        toddler.PlayAnimation(Animation(ended));
        Step(1);
        ASSERT_TRUE(toddler.IsAnimationActive(PoseUpper));
        // This ends the pose in the first pass. In the second no wave is playing, so the sleeping
        // emotion, started during the drag, has to keep the terrified pose from coming back.
        toddler.StopAnimation(Animation("Wave"), true);
        toddler.OnDragStart();
        toddler.PlayAnimation(Animation("EmotionSleeping")); // as in a bed
        PlacementReactionData floor;
        ItemOf(toddler).OnItemPlaced(floor);
        Step(1);
        EXPECT_FALSE(toddler.IsAnimationActive(PoseUpper)) << ended;
    }
}

TEST_F(BodyTest, OnlyALongFallEndsInTheDropClip)
{
    // The two distances lie on either side of the limit for the drop clip, and 1.1 merely tells
    // them apart in the checks.
    for (const float distance : {1.0f, 1.2f}) {
        Person& toddler = Add("Avatar_Toddler");
        toddler.PlayAnimation(Animation("Wave"));
        toddler.OnDragStart();
        PlacementReactionData floor;
        floor.FallDistance = distance;
        ItemOf(toddler).OnItemPlaced(floor);
        EXPECT_THAT(Clip(toddler, Idle), HasSubstr(distance > 1.1f ? "drag/drop" : "idle/idle"));
        // The wave is still held back after 0.15 seconds in both cases. By 0.25 it is back after
        // the short fall, while the long one delays it until the drop clip has made way for idle.
        Step(0.15);
        EXPECT_FALSE(toddler.IsAnimationActive(PoseUpper));
        Step(0.1);
        EXPECT_EQ(toddler.IsAnimationActive(PoseUpper), distance < 1.1f);
        Step(1);
        EXPECT_TRUE(toddler.IsAnimationActive(PoseUpper));
        EXPECT_THAT(Clip(toddler, Idle), HasSubstr("idle/idle"));
    }
}

TEST_F(BodyTest, TheHeadStaysWideUntilTheLastPieceIsOff)
{
    Person& person = Add();
    const auto& head = *person.GetInChildren<CustomHeadBounds>()->Get<engine::PolygonCollider>();
    const std::vector<Vec2> bare = head.Points();
    // The second SunHat takes the hat off again, with the mask still on, so the outline must not
    // yet return to the bare one.
    for (const char* piece : {"SunHat", "Mask_Hero", "SunHat"}) {
        Toggle(person, piece);
        EXPECT_NE(head.Points(), bare) << piece;
    }
    Toggle(person, "Mask_Hero");
    EXPECT_EQ(head.Points(), bare);
}

TEST_F(BodyTest, AGlowingGarmentCarriesALight)
{
    Person& person = Add();
    const engine::Object& chest = *person.GetObject().FindChild("Figure/ChestLight");
    Toggle(person, "LongTee_Moon");
    EXPECT_TRUE(chest.GetInChildren<LightsSystem::LightSource>());
    // Another top is put on instead of taking the glowing one off, so the light has to go when its
    // garment is replaced.
    Toggle(person, "Tee");
    EXPECT_FALSE(chest.GetInChildren<LightsSystem::LightSource>());
}

TEST_F(BodyTest, TheTrolleysStepsWinOverThoseOfRollerblades)
{
    auto& trolley =
        *engine::Copy(
             engine::Assets::Find<engine::Template>(SavableItemLoader::GetPrefabPath("I_2053_0_Trolley"))->Root(),
             Vec2{0, -10.2f})
             .Get<ItemDraggable>();
    Person& person = Add("Avatar", {-8, -10.2f});
    // The clip is read before the pause, because a resting finger would already have brought the
    // idle clip back. The last second lets the person settle before the next drag.
    const auto stepsWhenDragging = [&](const ItemDraggable& dragged, float speed) {
        Grab(dragged);
        Move({speed, 0}, 1.2);
        const std::string steps = Clip(person, Idle);
        Step(0.5);
        LetGo();
        Step(1);
        return steps;
    };
    Toggle(person, "Rollerblade");
    EXPECT_THAT(Clip(person, Idle), HasSubstr("skate/balance"));
    EXPECT_THAT(stepsWhenDragging(ItemOf(person), 4), HasSubstr("skate/glide"));

    // Placed here, the person takes hold of the trolley, and dragging the trolley then moves both.
    // The skates stay on, so the push clips must win over the glide.
    Put(person, Place(trolley) + Vec2{-4, 1});
    EXPECT_THAT(Clip(person, RampAnimations), HasSubstr("trolley/push"));
    EXPECT_THAT(stepsWhenDragging(trolley, 4), HasSubstr("push/forward"));
    EXPECT_THAT(stepsWhenDragging(trolley, -4), HasSubstr("push/backward"));

    // Dragging the person instead of the trolley breaks the hold: the track with the push pose is
    // empty and the skates set the steps again.
    EXPECT_THAT(stepsWhenDragging(ItemOf(person), -3), HasSubstr("skate/glide"));
    EXPECT_EQ(Clip(person, RampAnimations), "");
    Toggle(person, "Rollerblade");
    EXPECT_THAT(Clip(person, Idle), HasSubstr("idle/idle"));
    EXPECT_THAT(stepsWhenDragging(ItemOf(person), 2), HasSubstr("walk/step"));
    EXPECT_EQ(log.Text(), "");
}

// Loads another scene than the tests above, one that contains the runway.
class RunwayTest : public People {
protected:
    RunwayTest() : People("ZinnabelSecondFloor") {}
};

TEST_F(RunwayTest, ATapStartsTheRunwayDanceAndAnotherStopsIt)
{
    const auto runway = play("find", "name", "Runway");
    const auto axis = [&](size_t i) { return static_cast<float>(runway["objects"][0]["world"][i].Number()); };
    // The camera moves first, since the pixel computed below depends on where it stands.
    ScrollController::Instance()->SetCameraXPos(axis(0));
    Step(1);
    const Vec2 pixel = engine::Camera::Main()->WorldToScreen(Vec2{axis(0), axis(1) + 0.5f});
    const auto tap = [&] {
        // The vertical axis is flipped, as the tap counts pixels from the opposite edge to the
        // camera's.
        play("tap", "x", pixel.x, "y", engine::Screen::Size().y - pixel.y);
        Step(1.5);
    };
    // Counts over the whole scene, so a tap that made a second person dance would be noticed too.
    const auto dancers = [] {
        int count = 0;
        for (const engine::Object* root : engine::Scenes::Active().Roots())
            for (const Person* person : root->GetAllInChildren<Person>())
                count += person->IsAnimationActive(Animation("Dance02"));
        return count;
    };
    tap();
    EXPECT_EQ(dancers(), 1);
    tap();
    EXPECT_EQ(dancers(), 0);
}

} // namespace
