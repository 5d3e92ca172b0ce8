// Conditions and settings of animations.

#include "engine/reflection/Records.h"
#include "game/people/animation/data/AvatarConditions.h"
#include "game/people/animation/data/HeldItemConditions.h"
#include "game/people/outfits/AttachmentsHandler.h"
#include "game/people/outfits/catalogue/ItemBaseSO.h"
#include "game/people/poses/AnimationChoice.h"
#include "tests/support/Hands.h"

using testing::EndsWith;
using namespace VidorudIvode;

namespace {

// Builds conditions from JSON and hangs settings on animations, then checks their effect on the
// person of the base fixture.
class AnimationRulesTest : public Hands {
protected:
    // Returns the base type so that different conditions can stand in one table. A value-returning
    // function cannot use ASSERT, so unreadable JSON is reported with EXPECT and the condition is
    // returned as far as it was filled.
    template <class Condition>
    static std::shared_ptr<AnimationConditionBase> Read(const std::string& json = "{}")
    {
        auto condition = std::make_shared<Condition>();
        EXPECT_TRUE(engine::FromJson(json, *condition)) << json;
        return condition;
    }
};

TEST_F(AnimationRulesTest, ConditionsCheckWhatTheHandsHold)
{
    const auto cutting = Read<AnimationConditionCuttingPaper>();
    const auto drawing = Read<AnimationConditionDrawingPaper>();
    const auto toothbrush = Read<AnimationConditionHasToothbrush>();
    const auto pouring =
        Read<AnimationConditionPouringFlask>(R"({"animationData": "Scriptable Objects/Animations/PouringFlask"})");
    const auto filled = Read<AnimationConditionHasItemsInside>();
    // The same condition as above with its answer turned round: the spool, which holds nothing,
    // fails the first and meets this one.
    const auto empty = Read<AnimationConditionHasItemsInside>(R"({"invertCondition": true})");
    const auto withFood = Read<AnimationConditionHoldingItem>(R"({"isWhitelist": true, "itemTypes": ["Food"]})");
    // Without isWhitelist the list names what must not be held, so the same strawberry that meets
    // the condition above breaks this one.
    const auto withoutFood = Read<AnimationConditionHoldingItem>(R"({"itemTypes": ["Food"]})");
    const auto unused = Read<AnimationConditionTrackIsEmpty>(R"({"trackName": "Item"})");
    const auto notFanning = Read<AnimationConditionIncompatibleWithAnimations>(
        R"({"incompatibleWithAnimations": ["Scriptable Objects/Animations/HandHeldFan"]})");

    const char *paper = "I_3133_0_CraftPaper", *spool = "I_1057_0_Thread", *berry = "I_132_0_Strawberry";
    // The condition is asked about the item in the right hand, but it may judge the left one. With
    // withFood, a spool on the right and a strawberry on the left hold, while the same two swapped
    // do not: food counts only in the other hand. The table refers to the conditions above, which
    // live until the test ends.
    const struct {
        const AnimationConditionBase& condition;
        const char* current; // in the right hand
        const char* other;
        bool holds;
    } cases[] = {
        {*cutting, "I_363_0_Scissors", paper, true},
        {*cutting, paper, paper, false},
        {*cutting, "I_360_0_Pencil", paper, false},
        {*drawing, "I_360_0_Pencil", paper, true},
        {*drawing, paper, nullptr, false},
        {*toothbrush, spool, "I_342_0_Toothbrush", true},
        {*toothbrush, spool, berry, false},
        {*pouring, "I_3110_0_Flask", "I_3111_0_Beaker", true},
        {*pouring, "I_3110_0_Flask", spool, false},
        {*filled, "I_3096_0_PaperTray", nullptr, true},
        {*filled, spool, nullptr, false},
        {*empty, spool, nullptr, true},
        {*withFood, spool, berry, true},
        {*withFood, berry, spool, false},
        {*withoutFood, spool, berry, false},
        {*unused, spool, nullptr, true},
        {*unused, "I_1056_0_Fan", nullptr, false},
        {*notFanning, spool, nullptr, true},
        {*notFanning, "I_1056_0_Fan", nullptr, false},
    };
    for (int row = 0; const auto& [condition, current, other, holds] : cases) {
        Item& item = Give(current, Part::RightArm);
        if (other)
            Give(other, Part::LeftArm);
        EXPECT_EQ(condition.IsAvailable(&item, person), holds) << "row " << row;
        // Rows share one person, so the track is stopped and the hands are emptied after each.
        // Otherwise the fan of one row would still be active in the next, where a spool must meet
        // notFanning.
        person.StopAnimation(TrackName::Item, false);
        for (ItemBase* held : person.Hands().GetHeldItems())
            held->DestroyItem(false, false);
        Step(0.1);
        ++row;
    }
}

TEST_F(AnimationRulesTest, PuttingOnAHatEndsWhatIsIncompatibleWithHatsAndAllowsWhatNeedsOne)
{
    const auto bareHeaded =
        Read<AnimationConditionIncompatibleWithSpecificStylingItem>(R"({"incompatibleCategory": "Hat"})");
    const auto inSunHat =
        Read<AnimationConditionSpecificStylingItem>(R"({"specificStylingItems": ["Wardrobe/Items/SunHat"]})");
    using Conditions = std::vector<engine::Ref<AnimationConditionBase>>;
    // The condition is put on Wave before it is played. It holds while the head is bare, so the
    // animation can start and is ended only by the hat.
    Stage::Field<Conditions>(Animation("Wave"), "animationConditions") = {*bareHeaded};
    person.PlayAnimation(Animation("Wave"));
    Step(0.5);
    EXPECT_FALSE(inSunHat->IsAvailable(nullptr, person));

    person.Outfit().SetItem(engine::Assets::Find<ItemBaseSO>("Wardrobe/Items/SunHat"));
    EXPECT_TRUE(inSunHat->IsAvailable(nullptr, person));
    // No time passes after the hat is put on, so the check shows that the wave goes straight to
    // its ending clip and is not cut off.
    EXPECT_THAT(Clip(person, TrackName::PoseUpper), EndsWith("wave_end"));
}

TEST_F(AnimationRulesTest, SettingsDecideWhichClipsPlayAtTheStartAndAtAStop)
{
    AnimationSettingSkipStartEnd skip;
    AnimationSettingForcePlayEndAnimation force;
    AnimationSettingCompleteLoopAnimationBeforeEndAnimation complete;
    // Each row asks for the stop that its setting should overrule or delay. Skip gets a stop with
    // an ending and must empty the track at once; force gets one without and must still play _end;
    // complete gets one with an ending and must stay in _loop until that loop is over.
    const struct {
        AnimationSettingBase& setting;
        const char* key;
        const char* first;
        bool stopsWithEnding;
        testing::Matcher<std::string> afterStop;
    } cases[] = {
        {skip, "Wave", "_loop", true, testing::IsEmpty()},
        {force, "Shrug", "_start", false, EndsWith("_end")},
        {complete, "Flexing", "_start", true, EndsWith("_loop")},
    };
    for (const auto& [setting, key, first, stopsWithEnding, afterStop] : cases) {
        SCOPED_TRACE(key);
        AddSetting(key, setting);
        person.PlayAnimation(Animation(key));
        EXPECT_THAT(Clip(person, TrackName::PoseUpper), EndsWith(first));
        Step(0.5);
        person.StopAnimation(Animation(key), stopsWithEnding);
        EXPECT_THAT(Clip(person, TrackName::PoseUpper), afterStop);
        // Three seconds cover what is left of a loop and the ending after it, so all three
        // settings arrive at an empty track.
        Step(3);
        EXPECT_FALSE(Plays(key));
        EXPECT_EQ(Clip(person, TrackName::PoseUpper), "");
    }
}

TEST_F(AnimationRulesTest, AnAnimationRestartsForEachItemReceivedUntilItIsStopped)
{
    AnimationSettingRestartOnItemReceived restart;
    AddSetting("Wave", restart);
    person.PlayAnimation(Animation("Wave"));
    for (const Part hand : {Part::LeftArm, Part::RightArm}) {
        // By now the wave has left its start clip, so finding wave_start again 0.1 s after the
        // item arrives can only come from a restart.
        Step(0.6);
        Give("I_1057_0_Thread", hand);
        Step(0.1);
        EXPECT_THAT(Clip(person, TrackName::PoseUpper), EndsWith("wave_start"));
    }
    // Stops without an ending, so the track is empty before the next item comes. The hands are
    // cleared too, which frees the left arm for it. An item received now must not start the wave
    // again.
    person.StopAnimation(TrackName::PoseUpper, false);
    person.Hands().RemoveAllHeldItems();
    Give("I_1057_0_Thread", Part::LeftArm);
    EXPECT_FALSE(Plays("Wave"));
}

TEST_F(AnimationRulesTest, AChosenAnimationWaitsForItsIncompatibleOnesToEnd)
{
    AnimationSettingStopIncompatibleAnimations waits;
    AddSetting("Kneel", waits);
    // Only Kneel lists Flexing as incompatible, and this is set before either is played, so
    // Flexing has to give way when Kneel is chosen.
    Stage::Field<AnimationData::List>(Animation("Kneel"), "incompatibleAnimations") = {Animation("Flexing")};
    person.PlayAnimation(Animation("Flexing"));
    Step(0.5);
    InfluencerMode::AnimationChoice::Toggle(person.Avatar(), Animation("Kneel"));
    Step(0.8); // of an ending of 1 s
    EXPECT_FALSE(Plays("Kneel"));
    // Now 1.4 s have passed since the choice, more than the ending of 1 s, so Kneel must have
    // started by itself without being chosen again.
    Step(0.6);
    EXPECT_TRUE(Plays("Kneel"));
    EXPECT_FALSE(Plays("Flexing"));

    person.StopAnimation(TrackName::PoseLower, false);
    Step(0.1);
    // No step follows this choice: with nothing left to wait for, Kneel has to play at once.
    InfluencerMode::AnimationChoice::Toggle(person.Avatar(), Animation("Kneel"));
    EXPECT_TRUE(Plays("Kneel")) << "a track that has been emptied is not ending";
}

} // namespace
