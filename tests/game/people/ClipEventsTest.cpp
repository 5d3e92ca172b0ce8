/*
 * Raises the events that animation clips carry and checks what they do to a person's layers,
 * sounds, hands, held things and face. Raise() passes an event name together with the animation it
 * belongs to, straight to the person's event controller, so the clip itself need not reach that
 * moment. Several tests first write their own layer or sound data into the animation, or invent an
 * item with just the components an event looks for. Many then stop the animation, because what an
 * event has changed must be undone when its animation ends.
 */
#include "engine/render/SortingGroup.h"
#include "engine/skeleton/Skeleton.h"
#include "game/animation/AnimationsController.h"
#include "game/core/names/AudioClipName.h"
#include "game/items/ItemID.h"
#include "game/items/clicks/ClickActionStateChanger.h"
#include "game/items/clicks/ClickClosableContainerBase.h"
#include "game/items/looks/OrderController.h"
#include "game/people/animation/data/AnimationsData.h"
#include "game/people/creation/AvatarHeightController.h"
#include "game/people/hands/HandPlacementSortingOrderController.h"
#include "game/people/outfits/AttachmentsHandler.h"
#include "tests/support/Hands.h"

using testing::ElementsAre;
using namespace VidorudIvode;

namespace {

// Adds the raising of events and the reading of sorting orders to a fixture that already has a
// person with hands.
class ClipEventsTest : public Hands {
protected:
    using enum SkeletonPartName;
    using enum SkeletonPartAction;

    void Raise(const std::string& event, const std::string& key)
    {
        person.Events().OnEventCalled(event, Animation(key));
    }

    /// Of the twelve parts, then of the left and the right hand.
    std::vector<int> Orders()
    {
        std::vector<int> orders;
        for (const auto& group : person.Events().SkeletonPartsSortingGroups())
            orders.push_back(group->Order());
        for (const auto* hand : {person.Hands().LeftHandSortingGroup(), person.Hands().RightHandSortingGroup()})
            orders.push_back(hand->Get<engine::SortingGroup>()->Order());
        return orders;
    }
    // The list gets a single entry, so "layer_change_0" is the one layer event that has data
    // behind it.
    static void SetLayers(const std::string& key, SkeletonPartDataList list)
    {
        Stage::Field<std::vector<SkeletonPartDataList>>(Animation(key), "skeletonPartData") = {std::move(list)};
    }
};

TEST_F(ClipEventsTest, LayersChangeByTheirPlaceInTheListUntilTheAnimationEnds)
{
    const std::vector<int> rest = Orders();
    EXPECT_THAT(rest, ElementsAre(0, 5, 10, 15, 20, 25, 30, 35, 40, 45, 50, 55, 61, 11));

    // The left palm stands third, at index 2, and that place is added to the base of its action:
    // 60 + 2 = 62 in front, -60 + 2 = -58 at the back, and 2 for the plain index.
    for (const auto& [action, order] : {std::pair{BringToFront, 62}, {SendToBack, -58}, {SetCurrentIndex, 2}}) {
        SetLayers("Wave", {{ItemRight, Reset}, {ItemBoth, BringToFront}, {PalmLeft, action}});
        person.PlayAnimation(Animation("Wave"));
        // The first event points past the end of the list and the second is spelt with capitals.
        // Neither may change a layer.
        Raise("layer_change_1", "Wave");
        Raise("Layer_Change_0", "Wave");
        EXPECT_EQ(Orders(), rest);
        Raise("layer_change_0", "Wave");
        EXPECT_EQ(Orders()[10], order);
        // Stopping the animation has to restore the orders, or the next action would start from
        // changed ones.
        person.StopAnimation(TrackName::PoseUpper, false);
        EXPECT_EQ(Orders(), rest);
    }
}

TEST_F(ClipEventsTest, APartAtTheRootFollowsTheSeatOnlyUntilTheLayersAreReset)
{
    OrderController& bench = *SitOnABench().Get<OrderController>();
    // The third value puts the part at the root, where its order is counted from the seat's. The
    // palm is at index 0 here, so a bench at 500 gives 500 + 60 + 0 = 560.
    SetLayers("Wave", {{PalmLeft, BringToFront, true}});
    Raise("layer_change_0", "Wave");
    // Raised a second time, as happens when a clip loops, the event must not add the seat's order
    // twice.
    Raise("layer_change_0", "Wave");
    bench.SetSortingOrder(500);
    play.Frames(2);
    EXPECT_EQ(Orders()[10], 560);

    Raise("reset_layers", "Wave");
    // After the reset the palm is back at its own 50, and moving the bench to 700 must no longer
    // reach it.
    bench.SetSortingOrder(700);
    play.Frames(2);
    EXPECT_EQ(Orders()[10], 50);
}

TEST_F(ClipEventsTest, AnInterruptedDunkGivesTheBallItsOrderBack)
{
    OrderController& order = *Give("I_253_0_Trophy", Part::RightArm).GetOrderController();
    const int before = order.GetSortingOrder();
    Raise("dunk", "TrophyDisplay");
    EXPECT_EQ(order.GetSortingOrder(), -1);
    // The clip never gets to an event that would end the dunk, so stopping the track alone has to
    // bring the old order back.
    person.StopAnimation(TrackName::Item, false);
    EXPECT_EQ(order.GetSortingOrder(), before);
}

TEST_F(ClipEventsTest, EachPersonStopsOnlyTheirOwnSoundAlsoWhenAnotherAnimationTakesOver)
{
    auto& sound =
        Stage::Field<std::vector<SoundSystem::AudioClipNameDataList>>(Animation("HandHeldFan"), "audioClipData");
    // One list with one looping clip, which "start_sound_0" picks by its index. A loop does not
    // run out by itself, so its disappearance shows that it was stopped.
    sound = {{{.audioClipName = SoundSystem::AudioClipName::SFX_HairdryerLoop, .loop = true}}};
    // Waits first, so that a stopped sound has time to go, and then counts how often the name
    // occurs among the playing sounds.
    const auto loops = [this] {
        Step(1.5);
        int count = 0;
        const std::string playing = play("sounds").text;
        for (size_t at = 0; (at = playing.find("HairdryerLoop", at)) != std::string::npos; ++at)
            ++count;
        return count;
    };
    Person& other = Add("Avatar", Middle() + Vec2{8, 0});
    for (Person* each : {&person, &other}) {
        Give("I_1056_0_Fan", Part::RightArm, each);
        // Both people use the same animation object, so a sound remembered there instead of per
        // person would be lost or stopped for both.
        each->Events().OnEventCalled("start_sound_0", Animation("HandHeldFan"));
    }
    EXPECT_EQ(loops(), 2);
    person.StopAnimation(TrackName::Item, false);
    EXPECT_EQ(loops(), 1);
    // Here nothing is stopped explicitly: the towel's animation replaces the fan's on the same
    // person, and the loop must end all the same.
    other.PlayAnimation(Animation("ItemTowel"));
    EXPECT_EQ(loops(), 0);
}

TEST_F(ClipEventsTest, AFaceThatStaysIsHeardOnce)
{
    const auto isHeard = [this] { return play("sounds").text.find("SFX_Giggle") != std::string::npos; };
    person.PlayAnimation(Animation("EmotionGiggle"));
    Step(0.1);
    EXPECT_TRUE(isHeard());
    // The emotion stays on, and the samples at 1.0, 1.9 and 2.8 seconds would catch a giggle that
    // started again with the clip.
    for (int pass = 0; pass < 3; ++pass) {
        Step(0.9);
        EXPECT_FALSE(isHeard());
    }
}

TEST_F(ClipEventsTest, AnAnimationMovesItsThingToTheHandThatItUses)
{
    // Both hands are full and the flag is in the wrong one, so the animation has to swap the two
    // things instead of moving one. The swap is announced once, not once per thing.
    Item& flag = Give("I_3400_0_Flag", Part::LeftArm);
    Item& spool = Give("I_1057_0_Thread", Part::RightArm);
    int switches = 0;
    person.Hands().OnHandsSwitch.Add(&person, [&](AnimationData&) { ++switches; });
    person.PlayAnimation(Animation("WavingFlag"));
    EXPECT_EQ(HandOf(flag), Part::RightArm);
    EXPECT_EQ(HandOf(spool), Part::LeftArm);
    EXPECT_EQ(switches, 1);
}

TEST_F(ClipEventsTest, WhatIsTakenFromATrayGoesIntoTheLeftHand)
{
    Item& tray = Thing("I_14_0_Tray");
    Item& ball = Thing("I_201_4_Ball");
    tray.GetContainers().front()->AddItem(ball);
    DropOn(tray, "Arms");
    Step(1);
    // The event is raised with the animation that holds the tray, which is how the controller
    // knows which container to take from.
    Raise("take_item_from_container", "ItemBigHold");
    EXPECT_EQ(HandOf(ball), Part::LeftArm);
    EXPECT_FALSE(tray.HasItemsInsideContainer());
}

TEST_F(ClipEventsTest, AThingSpinsAThousandDegreesInTenSecondsUntilTheAnimationEnds)
{
    Item& top =
        Invent("HandHeldFan",
               R"({"name": "Rotor", "components": {"ClickActionRotateStateChanger": {"objectToRotate": "."}}})");
    person.Hands().AddItemToHand(top, Part::RightArm);
    const engine::Transform& rotor = top.GetObject().FindChild("Rotor")->GetTransform();
    Raise("rotate_item", "HandHeldFan");
    // 1000 degrees in 10 seconds are 100 per second, so 1.5 seconds give 150. That is less than
    // half a turn, so the angle reads the same however it is wrapped.
    Step(1.5);
    EXPECT_NEAR(rotor.LocalAngles().z, 150, 3);
    person.StopAnimation(TrackName::Item, false);
    Step(0.5);
    EXPECT_EQ(rotor.LocalAngles().z, 0);
}

TEST_F(ClipEventsTest, TheHeightValueSlowsAClipDown)
{
    // The height has to be set before the event, which derives the clip's speed from it. The reset
    // event returns to 1 whatever the height is.
    AvatarHeightController::SetHeight(&person.GetSkeleton(), 1, nullptr, 1);
    Give("I_1056_0_Fan", Part::RightArm);
    Raise("set_time_scale", "HandHeldFan");
    EXPECT_FLOAT_EQ(person.GetTrackEntry(TrackName::Item)->timeScale, 0.7f);
    Raise("reset_time_scale", "HandHeldFan");
    EXPECT_EQ(person.GetTrackEntry(TrackName::Item)->timeScale, 1);
}

TEST_F(ClipEventsTest, AThingIsCutAndThenReplacedAndTheAnimationGoesOnWithWhatCameOut)
{
    // Cutting and replacing on one item is reported as a contradiction. The message is expected
    // here, since the test needs both actions.
    expectedErrors = testing::HasSubstr("These click actions contradict each other");
    Item& whole = Invent("HandHeldFan", R"(
        {"name": "Cut", "components": {"ActionCut": {"cutItemsInfo": [["@I_132_0_Strawberry", 1]]}}},
        {"name": "Knife", "components": {"ClickActionCut": {}}},
        {"name": "Peel", "components": {"ClickActionReplace": {"replacePrefab": "@I_137_0_Cherries"}}})");
    person.Hands().AddItemToHand(whole, Part::RightArm);
    // Both hands are watched, as either may receive a new item. The IDs show the order: the
    // strawberry from the cut comes first, then the cherries that replace it.
    std::vector<int> arrived;
    for (auto* hand : {&person.Hands().RightHandContainer(), &person.Hands().LeftHandContainer()})
        hand->OnItemPlacementStart.Add(&person,
                                       [&](ItemBase& item, bool) { arrived.push_back(item.GetItemID().MainID()); });

    Raise("replace_item", "HandHeldFan");
    Step(1);
    EXPECT_THAT(arrived, ElementsAre(132, 137));
    EXPECT_TRUE(Plays("HandHeldFan"));
    // The animation must now refer to the item that came out, and not to the one that was used up.
    const ItemBase* used = person.Events().GetItemBase(Animation("HandHeldFan"));
    ASSERT_TRUE(used);
    EXPECT_EQ(HandOf(*used), Part::RightArm);
}

TEST_F(ClipEventsTest, TheRightHandsItemMovesBetweenLayersAndHands)
{
    Item& flag = Give("I_3400_0_Flag", Part::RightArm);
    // The bottom layer, 11, is also the order of the right hand at rest, and the top one equals
    // that of the left hand at rest.
    for (const auto& [event, order] : {std::pair{"item_top", 61}, {"item_mid", 40}, {"item_bottom", 11}}) {
        Raise(event, "WavingFlag");
        EXPECT_EQ(Orders().back(), order) << event;
    }
    Raise("switch_hand", "WavingFlag");
    EXPECT_EQ(HandOf(flag), Part::LeftArm);
}

TEST_F(ClipEventsTest, AHeldDispenserFillsTheLeftHandAndWhatItSpawnedCanBeDestroyed)
{
    Item& tray = Give("I_3096_0_PaperTray", Part::RightArm);
    // Ties the tray to the animation for this avatar, so that the events raised below know which
    // item they act on.
    Animation("HandHeldFan").SetItemBase(&tray, person.Avatar());
    // Two pairs of events do the same job: one puts a sheet into the left hand, the other gets rid
    // of it.
    for (const auto& [spawn, destroy] :
         {std::pair{"spawn_item_left", "destroy_spawned_item"}, {"take_item_from_container", "apply_dressup_item"}}) {
        SCOPED_TRACE(spawn);
        Raise(spawn, "HandHeldFan");
        // The reference turns empty once the sheet is destroyed, which a plain pointer could not
        // show.
        const engine::Ref<Item> sheet = person.Events().SpawnedDestroyableItem();
        ASSERT_TRUE(sheet);
        EXPECT_EQ(HandOf(*sheet), Part::LeftArm);
        Raise(destroy, "HandHeldFan");
        Step(1);
        EXPECT_FALSE(sheet);
        EXPECT_THAT(person.Hands().GetHeldItems(), ElementsAre(&tray));
    }
}

TEST_F(ClipEventsTest, AHeldBoxOpensAndCloses)
{
    Item& box = Give("I_4605_0_ShoeBox", Part::RightArm);
    // As with the tray, the event finds the box through the item set for the animation.
    Animation("HandHeldFan").SetItemBase(&box, person.Avatar());
    const auto& lid = *box.GetClickActionOfType<ClickClosableContainerBase>();
    Raise("open_box", "HandHeldFan");
    EXPECT_TRUE(lid.IsOpen());
    Raise("close_box", "HandHeldFan");
    EXPECT_FALSE(lid.IsOpen());
}

TEST_F(ClipEventsTest, ItemsPlayTheirOwnClipsInTheHandAndAtTheEvent)
{
    // Builds an item with a figure that can play clips, a switch with looping states, a clip for
    // being held, and one more action that differs between the two hands.
    const auto puppet = [this](const std::string& action) -> Item& {
        return Invent("HandHeldFan", R"(
            {"name": "Figure", "components": {"Skeleton": {"data": "Items/Pets/PetMotion"}, "AnimationsController": {}}},
            {"name": "Switch", "components": {"ClickActionStateChanger": {"loopStates": true}}},
            {"name": "Held", "components": {"ActionHandPlacementSpineAnimation":
                {"animationController": "../Figure", "handAnimation": "01_hold_idle"}}},
            {"name": "Event", "components": {)" +
                                         action + "}}");
    };
    const auto clipOf = [](Item& item) { return item.GetInChildren<AnimationsController>()->GetAnimationName(0); };
    const auto stateOf = [](Item& item) {
        return item.GetClickActionOfType<ClickActionStateChanger>()->CurrentState();
    };
    Item& left =
        puppet(R"("ActionPlayItemSpineAnimation": {"animController": "../Figure", "itemAnimation": "00_idle"})");
    Item& right = puppet(
        R"("ActionPlaySpineAnimationFromEvent": {"animController": "../Figure", "animations": ["01_getting_petted"]})");
    person.Hands().AddItemToHand(left, Part::LeftArm);
    person.Hands().AddItemToHand(right, Part::RightArm);
    EXPECT_EQ(clipOf(left), "01_hold_idle");

    // One event reaches both hands. The left item also has its switch turned on, and
    // "stop_item_anim" turns it off again.
    Raise("play_item_anim", "HandHeldFan");
    EXPECT_EQ(clipOf(left), "00_idle");
    EXPECT_EQ(clipOf(right), "01_getting_petted");
    EXPECT_EQ(stateOf(left), 1);
    Raise("stop_item_anim", "HandHeldFan");
    EXPECT_EQ(stateOf(left), 0);
    // This event is checked on the item in the right hand, whereas the two before it were checked
    // on the left one.
    Raise("switch_click_state", "HandHeldFan");
    EXPECT_EQ(stateOf(right), 1);
}

TEST_F(ClipEventsTest, BlinkingStopsUntilTheAnimationEndsAndAnEmotionStays)
{
    AnimationSettingEnableEmotion smile;
    Stage::Field<engine::Ref<AnimationData>>(smile, "animationData") = Animation("EmotionHappy");
    // The setting tells "enable_emotion" which face to start, so it must be in place before the
    // event is raised.
    AddSetting("Wave", smile);
    person.PlayAnimation(Animation("Wave"));
    Step(0.5);
    Raise("blink_disable", "Wave");
    Raise("enable_emotion", "Wave");
    Step(0.5);
    EXPECT_EQ(Clip(person, TrackName::Blink), "");
    // Ending the wave has to bring the blinking back but leave the happy face, which outlasts the
    // animation that started it.
    person.StopAnimation(TrackName::PoseUpper, true);
    Step(1);
    EXPECT_EQ(Clip(person, TrackName::Blink), AnimationsData::BLINK_ANIMATION_NAME);
    EXPECT_TRUE(Plays("EmotionHappy"));
}

} // namespace
