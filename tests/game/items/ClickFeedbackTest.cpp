/*
 * Tests what a tap or a pick-up sets off in an item: sounds, music, particles, animation clips and
 * child objects that appear for a while. Each test spawns an item in an empty room, touches it,
 * lets time pass and then looks at the item's children by path or counts the clips being played.
 * After a restart the items are looked up again by their saved id, because earlier references
 * belong to the scene that was left.
 */
#include "engine/particles/ParticleSystem.h"
#include "game/animation/AnimationsController.h"
#include "game/core/names/AudioClipName.h"
#include "game/items/clicks/feedback/ClickActionPlayParticles.h"
#include "game/items/clicks/feedback/ClickAnimations.h"
#include "tests/support/Playroom.h"
#include "tests/support/Stage.h"

using namespace VidorudIvode;

namespace {

class ClickFeedbackTest : public Playroom {
protected:
    void SetUp() override { StartAt(kEmptyRoom, -8); }
    ItemDraggable& Toy(const char* name) { return Spawn(name, {-8, -8}); }
    // The path leads from the item down to a child, as in "Show/Waves", and has to exist because
    // the result is dereferenced.
    static engine::Object& Part(const ItemDraggable& item, const char* path)
    {
        return *item.GetObject().FindChild(path);
    }
    bool IsRoomMusicHeard() { return Playing("Soundtrack_") > 0; }
};

TEST_F(ClickFeedbackTest, AMusicBoxLeftOnIsFoundRunning)
{
    const ItemDraggable& box = Toy("I_2060_0_MusicBox");
    const std::string id = box.InstanceID();
    Tap(Middle(box));
    StartAt(kEmptyRoom, -8);
    Wait(1);
    // The wheel has to be turning again without a tap: one second after the restart it stands
    // between 87 and 103 degrees. The room's music gives way meanwhile.
    EXPECT_NEAR(Part(ItemById(id), "Wheel").GetTransform().LocalAngles().z, 95, 8);
    EXPECT_TRUE(Part(ItemById(id), "Notes").Get<engine::ParticleSystem>()->IsPlaying());
    EXPECT_FALSE(IsRoomMusicHeard());

    Tap(Middle(ItemById(id)));
    // Read right after the tap and compared exactly a second later, so the wheel must stop at once
    // and not run down.
    const float angle = Part(ItemById(id), "Wheel").GetTransform().LocalAngles().z;
    Wait(1);
    EXPECT_EQ(Part(ItemById(id), "Wheel").GetTransform().LocalAngles().z, angle);
    EXPECT_FALSE(Part(ItemById(id), "Notes").Get<engine::ParticleSystem>()->IsPlaying());
    EXPECT_TRUE(IsRoomMusicHeard());
    // Switched on again, so that the box is running when it is deactivated; the room's music must
    // return although nobody switched the box off.
    Tap(Middle(ItemById(id)));
    Wait(1);
    ItemById(id).GetObject().SetActive(false); // as in a shut box
    Wait(1);
    EXPECT_TRUE(IsRoomMusicHeard());
}

TEST_F(ClickFeedbackTest, ATappedThingSoundsAsWhenItIsLifted)
{
    for (const auto& [name, sound] :
         {std::pair{"I_200_0_Teddy", "SFX_ToySqueak"}, {"I_15_0_Spoon", "SFX_ObjectPickUpMetal"}}) {
        const ItemDraggable& thing = Toy(name);
        Tap(Middle(thing));
        EXPECT_EQ(Playing(sound), 1) << name;
        Wait(1);
        // The next toy is spawned at the same spot, so this one must be out of the way of its tap.
        thing.GetObject().SetActive(false);
    }
}

TEST_F(ClickFeedbackTest, ParticleCopiesRemoveThemselvesAndShareOneLoopThatTheTimeLimitEnds)
{
    const ItemDraggable& popper = Toy("I_223_0_PartyPopper");
    auto& action = *popper.GetClickActionOfType<ClickActionPlayParticles>();
    // Gives the spawned item a looping sound and a limit of 3 s. The fields are reached by their
    // names as text, so renaming them in the class has to be followed here.
    Stage::Field<SoundSystem::AudioClipName>(action, "particlesAudioClip") =
        SoundSystem::AudioClipName::SFX_BubblesLoop;
    Stage::Field<float>(action, "duration") = 3;
    Part(popper, "Confetti").Get<engine::ParticleSystem>()->SetWhenOver(engine::ParticlesOver::Stay);
    for (int i = 0; i < 3; ++i)
        Tap(Middle(popper));
    Wait(1);
    // The original and one copy for each of the three taps make 4, yet they share a single loop.
    EXPECT_EQ(popper.GetAllInChildren<engine::ParticleSystem>().size(), 4u);
    EXPECT_EQ(Playing("SFX_BubblesLoop"), 1);
    // With the second already waited this makes 4 s, past the limit of 3 s: only the original is
    // left and the loop is silent.
    Wait(3);
    EXPECT_EQ(popper.GetAllInChildren<engine::ParticleSystem>().size(), 1u);
    EXPECT_EQ(Playing("SFX_BubblesLoop"), 0);
}

TEST_F(ClickFeedbackTest, ClipsPlayInTurnAndAPickUpTakesOver)
{
    const ItemDraggable& frog = Toy("I_2061_0_ToyFrog");
    const auto clip = [&] { return frog.GetInChildren<AnimationsController>()->GetAnimationName(0); };
    // The third tap comes round to the first clip again.
    for (const char* expected : {"00_hop", "00_flip", "00_hop"}) {
        Tap(Middle(frog));
        EXPECT_EQ(clip(), expected);
    }
    frog.GetClickActionOfType<ClickPlaySpineAnim>()->PlayCustomAnimation(3);
    EXPECT_EQ(clip(), "00_flip");
    PickUp(frog);
    EXPECT_EQ(clip(), "00_dangle");
}

TEST_F(ClickFeedbackTest, ASecondTapRestartsTheTimeOfAShownObject)
{
    const ItemDraggable& urn = Toy("I_2064_0_SpookyUrn");
    // The taps come at 0 and 1.5 s. At 3 s the ghost is still there, 1.5 s after the second tap,
    // and 0.6 s later it is gone, so its time lies between 1.5 and 2.1 s and counts from the
    // latest tap.
    for (int i = 0; i < 2; ++i) {
        Tap(Middle(urn));
        Wait(1.5);
    }
    EXPECT_TRUE(Part(urn, "Ghost").IsActive());
    Wait(0.6);
    EXPECT_FALSE(Part(urn, "Ghost").IsActive());
}

TEST_F(ClickFeedbackTest, HoldActionsLastAsLongAsThePress)
{
    const ItemDraggable& horn = Toy("I_2057_0_FanHorn");
    PickUp(horn);
    EXPECT_TRUE(Part(horn, "Show/Waves").IsActive());
    EXPECT_EQ(Playing("SFX_MusicTrumpet"), 1);
    Release(Middle(horn));
    Wait(0.6);
    EXPECT_FALSE(Part(horn, "Show/Waves").IsActive());
    EXPECT_EQ(Playing("SFX_MusicTrumpet"), 0);
}

TEST_F(ClickFeedbackTest, APartyBalloonComesBackAndAWaterBalloonDoesNot)
{
    engine::Object& balloon = Part(Toy("I_2063_0_PartyBalloon"), "Balloon");
    Tap(balloon.Get<engine::Collider>()->Bounds().Center());
    EXPECT_FALSE(balloon.IsActive());
    Wait(3.1);
    EXPECT_TRUE(balloon.IsActive());

    // The restart follows the tap at once, so the burst balloon must already be missing from what
    // is saved.
    Tap(Middle(Spawn("I_2042_0_WaterBalloon", {-14, -8})));
    StartAt(kEmptyRoom, -8);
    EXPECT_TRUE(Items("WaterBalloon").empty());
}

TEST_F(ClickFeedbackTest, APictureOpensAtFullSizeEachTimeAndClosesOnATap)
{
    const ItemDraggable& card = Toy("I_2065_0_Postcard");
    // The second round would show a picture that opens only once, and the scale read afterwards
    // one that did not return to full size.
    for (int time = 0; time < 2; ++time) {
        Tap(Middle(card));
        Wait(0.5);
        EXPECT_TRUE(Part(card, "View").IsActive());
        // A point away from the card: any tap closes the view, and without a delay.
        Tap({-24, 0});
        EXPECT_FALSE(Part(card, "View").IsActive());
    }
    EXPECT_EQ(Part(card, "View/Picture").GetTransform().LocalScale(), engine::Vec3(1, 1, 1));
}

} // namespace
