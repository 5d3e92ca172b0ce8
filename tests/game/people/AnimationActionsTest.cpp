/*
 * Executes avatar animation actions directly and checks what they change in the hands, on an item,
 * on the animation tracks, or in the figure and its seat. Most are read from JSON and run by one
 * helper, with the waving animation as their context; two tests build the action themselves
 * because they set a field or reuse the object. The tests share the person provided by the base
 * fixture and step the clock where an effect needs time to show.
 */
#include "engine/particles/ParticleSystem.h"
#include "engine/reflection/Records.h"
#include "engine/render/SortingGroup.h"
#include "engine/render/Sprite.h"
#include "engine/skeleton/Skeleton.h"
#include "game/animation/AnimationsController.h"
#include "game/items/clicks/ClickActionStateChanger.h"
#include "game/people/animation/actions/DropActions.h"
#include "game/people/animation/actions/ItemActions.h"
#include "game/people/animation/actions/LookActions.h"
#include "game/people/animation/actions/SeatActions.h"
#include "game/people/animation/actions/TrackActions.h"
#include "game/people/creation/AvatarHeightController.h"
#include "game/people/hands/HandPlacementSortingOrderController.h"
#include "game/people/outfits/AttachmentsHandler.h"
#include "tests/support/Hands.h"

using engine::Ref;
using testing::ElementsAre;
using testing::IsEmpty;
using namespace VidorudIvode;

namespace {

class AnimationActionsTest : public Hands {
protected:
    /// Reads an action from JSON, as content gives it, and runs it for the waving animation.
    template <class Action>
    void Run(ItemBase* item = nullptr, const std::string& json = "{}")
    {
        Action action;
        // A failed ASSERT leaves only this helper: the action is then not executed, but the
        // calling test goes on and its later checks fail too.
        ASSERT_TRUE(engine::FromJson(json, action)) << json;
        action.ExecuteAction(item, person.Avatar(), Animation("Wave"));
    }
    std::vector<ItemBase*> Held() const { return person.Hands().GetHeldItems(); }
};

// The first half uses one small item in each arm, the second a tray that takes both arms, because
// the actions tell these cases apart. After each action the complete list of held items is
// compared, so dropping too much fails as well as dropping too little.
TEST_F(AnimationActionsTest, EachDropActionEmptiesOnlyWhatItNames)
{
    Item& left = Give("I_1057_0_Thread", Part::LeftArm);
    Item& right = Give("I_1530_0_Rope", Part::RightArm);
    // Neither of these two may drop anything: the items take one arm each, so none is big, and
    // without an item the second action cannot tell which hand is the other one.
    Run<AnimationActionDropBigItems>();
    Run<AnimationActionDropItemsFromOtherHand>();
    EXPECT_THAT(Held(), ElementsAre(&left, &right));
    // Given the left item, the action keeps it and empties the right hand.
    Run<AnimationActionDropItemsFromOtherHand>(&left);
    EXPECT_THAT(Held(), ElementsAre(&left));
    Item& next = Give("I_1530_0_Rope", Part::RightArm);
    Run<AnimationActionDropItemsFromLeftHand>();
    EXPECT_THAT(Held(), ElementsAre(&next));

    Item& tray = Thing("I_14_0_Tray");
    Item& load = Thing("I_1057_0_Thread");
    // The thread goes into the tray before the tray is taken, so that the stacked items action has
    // something to drop while the tray itself stays in both arms.
    tray.GetContainers().front()->AddItem(load);
    DropOn(tray, "Arms");
    Step(1);
    Run<AnimationActionDropStackedItems>(&tray);
    Step(1);
    EXPECT_FALSE(tray.HasItemsInsideContainer());
    EXPECT_EQ(HandOf(tray), Part::BothArms);
    Run<AnimationActionDropBigItems>();
    Step(1);
    EXPECT_THAT(Held(), IsEmpty());
    EXPECT_FALSE(person.IsAnimationActive(TrackName::Item));

    DropOn(tray, "Arms");
    Step(1);
    person.PlayAnimation(Animation("JumpingOnTrampoline"), {.skipEnding = true}); // drops it as it starts
    Step(1);
    EXPECT_THAT(Held(), IsEmpty());
    // Empty hands alone would not show that the jump began. The looping clip on the Item track
    // does, and that is the track which had to be free after the tray was dropped.
    EXPECT_THAT(Clip(person, TrackName::Item), testing::EndsWith("bounce_loop"));
}

TEST_F(AnimationActionsTest, ItemActionsChangeTheItemAndIgnoreAMissingOne)
{
    Item& item = Invent("Wave", R"(
        {"name": "Figure", "components": {"Skeleton": {"data": "Items/Pets/PetMotion"}, "AnimationsController": {}}},
        {"name": "Clips", "components": {"ActionPlayItemAnimation": {"animController": "../Figure", "endAnimation": "00_idle"}}},
        {"name": "Switch", "components": {"ClickActionStateChanger": {}}},
        {"name": "Sparks", "components": {"ParticleSystem": {"playsAtOnce": false}, "ActionPlayParticles": {"particles": "."}}})");
    play.Frames(1);
    // The particle system is made with playsAtOnce false, so it is idle until the action starts
    // it. Otherwise the pass without an item would find it playing.
    const auto& sparks = *item.GetInChildren<engine::ParticleSystem>();
    // The pass with null comes first, while the item is still untouched, so each action must leave
    // the initial state as it is. The same checks then run with the item and expect the opposite,
    // except after the stop action, where the particles are idle in both passes.
    for (ItemBase* target : std::initializer_list<ItemBase*>{nullptr, &item}) {
        const bool changes = target != nullptr;
        Run<AnimationActionChangeState>(target, R"({"state": 1})");
        EXPECT_EQ(item.GetClickActionOfType<ClickActionStateChanger>()->CurrentState() == 1, changes);
        Run<AnimationActionPlayParticles>(target);
        EXPECT_EQ(sparks.IsPlaying(), changes);
        Run<AnimationActionStopParticles>(target);
        EXPECT_FALSE(sparks.IsPlaying());
        Run<AnimationActionInvertDirection>(target);
        EXPECT_EQ(item.GetTransform().LocalScale().x < 0, changes);
        Run<AnimationActionSetItemActive>(target, R"({"setActive": false})");
        EXPECT_EQ(!item.GetObject().IsActive(), changes);
    }
    // The last pass left the item inactive, so it is switched on again before its ending animation
    // is asked for. The clip expected below is the endAnimation given in the JSON above.
    Run<AnimationActionSetItemActive>(&item, R"({"setActive": true})");
    Run<AnimationActionPlayItemEndingAnimation>(&item);
    EXPECT_EQ(item.GetInChildren<AnimationsController>()->GetAnimationName(0), "00_idle");
}

TEST_F(AnimationActionsTest, TrackActionsPauseResumeSlowAndStopOtherAnimations)
{
    // The height is set first because the time scale action reads it: for a height of 1 the upper
    // pose is expected to run at 0.5.
    AvatarHeightController::SetHeight(&person.GetSkeleton(), 1, nullptr, 1);
    person.PlayAnimation(Animation("Wave"));
    Step(0.5);
    Run<AnimationActionSetTimeScaleByAvatarAlpha>();
    EXPECT_EQ(person.GetTrackEntry(TrackName::PoseUpper)->timeScale, 0.5f);

    Run<AnimationActionPauseAnimationTrack>(nullptr, R"({"trackName": "PoseUpper", "pause": true})");
    // Resuming a different track must not wake the paused one, so Wave still counts as not playing
    // after this line.
    Run<AnimationActionPauseAnimationTrack>(nullptr, R"({"trackName": "PoseLower", "pause": false})");
    EXPECT_FALSE(Plays("Wave"));
    Run<AnimationActionPauseAnimationTrack>(nullptr, R"({"trackName": "PoseUpper", "pause": false})");
    Step(0.5);

    // Three ways to stop are told apart by the clip that is left. Naming Shrug, which is not
    // playing, leaves wave_loop; naming Wave moves on to wave_end; stopping the track empties it
    // at once, without waiting for that ending.
    Run<AnimationActionStopAnimation>(nullptr, R"({"animationData": "Scriptable Objects/Animations/Shrug"})");
    EXPECT_EQ(Clip(person, TrackName::PoseUpper), "03pose_upper/wave/wave_loop");
    Run<AnimationActionStopAnimation>(nullptr, R"({"animationData": "Scriptable Objects/Animations/Wave"})");
    EXPECT_EQ(Clip(person, TrackName::PoseUpper), "03pose_upper/wave/wave_end");
    Run<AnimationActionStopAnimationTrack>(nullptr, R"({"animationTrack": "PoseUpper"})");
    EXPECT_EQ(Clip(person, TrackName::PoseUpper), "");
}

TEST_F(AnimationActionsTest, AnOffsetClipPlaysOnlyWhileItsConditionHolds)
{
    // The clip to play is the animation's own clip name plus the suffix, so Kneel with _loop
    // becomes kneel_loop. It goes on the offset track and leaves the upper pose alone.
    const std::string offset = R"({"isAnyAnimationActive": ["Scriptable Objects/Animations/Wave"], "offsets": [
        {"Animation": "Scriptable Objects/Animations/Kneel", "TrackName": "OverrideLowerOffset", "suffix": "_loop"}]})";
    person.PlayAnimation(Animation("Wave"));
    Run<OverrideOffset>(nullptr, offset);
    EXPECT_EQ(Clip(person, TrackName::OverrideLowerOffset), "02pose_lower/kneel/kneel_loop");
    // Passing false skips the ending clip, so Wave is no longer active when the same action runs
    // again. That second run finds the condition unmet and empties the offset track.
    person.StopAnimation(TrackName::PoseUpper, false);
    Run<OverrideOffset>(nullptr, offset);
    EXPECT_EQ(Clip(person, TrackName::OverrideLowerOffset), "");
}

TEST_F(AnimationActionsTest, WithTheWalkControllerOffADraggedAvatarTakesNoSteps)
{
    // The controller is switched off first and on second, so the second pass also shows that the
    // action can undo itself.
    for (const bool enable : {false, true}) {
        // The doubled braces are how fmt writes a literal brace: with false the text becomes
        // {"enable": false}.
        Run<AnimationActionToggleCharacterWalkController>(nullptr, fmt::format(R"({{"enable": {}}})", enable));
        Grab(ItemOf(person));
        Move({4, 0}, 0.8);
        // A dragged avatar that takes steps has something other than an idle clip on the Idle
        // track, so a missing "idle" in the name must match the switch.
        EXPECT_EQ(Clip(person, TrackName::Idle).find("idle") == std::string::npos, enable);
        LetGo();
        Step(1);
    }
}

TEST_F(AnimationActionsTest, AHeldItemComesToTheFrontAndStopsFollowingTheHand)
{
    const Item& flag = Give("I_3400_0_Flag", Part::RightArm);
    Run<AnimationActionSetCustomLayer>(nullptr, R"({"skeletonPartData": {"PartName": "ItemRight"}})");
    EXPECT_EQ(person.Hands().RightHandSortingGroup()->Get<engine::SortingGroup>()->Order(), 61);

    Step(0.3); // the start clip
    // Each call also moves time on by 0.45 s. Half a wave puts the hand at the far end of its
    // swing; over a whole wave it would be back where it began, and a flag that follows it would
    // seem to stand still.
    const auto travel = [&] {
        const Vec2 from = Place(flag);
        Step(0.45); // half a wave
        return (Place(flag) - from).Length();
    };
    EXPECT_GT(travel(), 0.1f);
    Run<AnimationActionDisableBoneFollowers>();
    EXPECT_LT(travel(), 0.02f);
}

TEST_F(AnimationActionsTest, SkinsAndSlotsReturnToWhatIsWorn)
{
    engine::Skeleton& skeleton = person.GetSkeleton();
    const int slot = skeleton.Data()->FindSlot("emotion_mouth");
    person.Outfit().UpdateCustomSkins({"emotions/mouth_grin"});
    // The slot is emptied behind the skin's back, while the grin is still worn. The setup pose
    // action must therefore bring a picture back, and removing the skin must leave the slot empty,
    // as the grin was what filled it.
    skeleton.SetAttachment(slot, nullptr);
    Run<AnimationActionSetSlotsToSetupPose>();
    EXPECT_TRUE(skeleton.ShownBy(slot).attachment);
    Run<AnimationActionRemoveSkin>(nullptr, R"({"skinName": "emotions/mouth_grin"})");
    EXPECT_FALSE(skeleton.ShownBy(slot).attachment);
}

TEST_F(AnimationActionsTest, OnlyASeatedAvatarStandsUp)
{
    const Vec2 standing = Place(person);
    // The action first runs on someone who is not seated. The position is compared exactly, so
    // even a small shift fails.
    Run<AnimationActionStandUpFromSitState>();
    Step(1);
    EXPECT_EQ(Place(person), standing);

    SitOnABench();
    // Stops the test if nobody sits, since the checks below would also pass for a person who was
    // standing all along.
    ASSERT_TRUE(Plays("Sit"));
    Run<AnimationActionStandUpFromSitState>(nullptr, R"({"offset": 3})");
    Step(1);
    EXPECT_FALSE(ItemOf(person).IsInsideContainer());
    EXPECT_EQ(person.GetAvatarState(), AvatarState::Idle);
    EXPECT_FALSE(person.IsAnimationActive(TrackName::PoseLower));
}

TEST_F(AnimationActionsTest, APersonMovesToTheSeatWithThePoseOrIsSetDown)
{
    const engine::Object& bench = SitOnABench();
    AnimationActionChangeAvatarPlacement change;
    // The animation looked for and the animation executed are the same here, so the action applies
    // to the pose that is being tried.
    const auto changeTo = [&](const std::string& key) {
        Stage::Field<Ref<AnimationData>>(change, "findAnimation") = Animation(key);
        change.ExecuteAction(nullptr, person.Avatar(), Animation(key));
        Step(1);
    };
    changeTo("Sit");
    EXPECT_EQ(ItemOf(person).GetParentContainer(), bench.FindChild("SeatRight/Items")->Get<ItemsContainer>());
    // Kneel takes the person out of the seat's container, but they must stay within 0.1 of the
    // bench's x and not return to where they came from.
    changeTo("Kneel");
    EXPECT_FALSE(ItemOf(person).IsInsideContainer());
    EXPECT_NEAR(Place(person).x, bench.GetTransform().Position().x, 0.1f);
}

TEST_F(AnimationActionsTest, NewPicturesInASkinShowOnThatPersonAlone)
{
    AnimationActionSetAttachments paint;
    ASSERT_TRUE(engine::FromJson(R"({"skinName": "emotions/mouth_grin", "applyCustomSkin": true,
                                     "attachments": [{"name": "emotion_mouth", "attachment": "Shared/Effects/Pictures/Heart"}]})",
                                 paint));
    const auto heart = engine::Assets::Find<engine::Sprite>("Shared/Effects/Pictures/Heart");
    paint.ExecuteAction(nullptr, person.Avatar(), Animation("Wave"));

    // The second person puts on the same skin after it was painted for the first. Had the action
    // changed the shared skin itself, the heart would show here too.
    Person& other = Add("Avatar", Middle() + Vec2{8, 0});
    other.Outfit().UpdateCustomSkins({"emotions/mouth_grin"});
    // The slot number comes from the first person's skeleton data and is used for both, so both
    // need the same slot order.
    const int slot = person.GetSkeleton().Data()->FindSlot("emotion_mouth");
    EXPECT_EQ(person.GetSkeleton().ShownBy(slot).attachment->sprite, heart);
    EXPECT_NE(other.GetSkeleton().ShownBy(slot).attachment->sprite, heart);
}

} // namespace
