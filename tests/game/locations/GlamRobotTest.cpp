/*
 * Drives a hairdressing robot through its screen, its hands, its head and its chair, and judges it
 * by the clips it plays, the items it holds and the hair the client ends up with. The member name
 * chooses the robot, and the helpers build their object paths from it, so a test can turn to the
 * second robot by assigning it. Entering the salon again is how the tests check what is kept. Much
 * of the timing is exact: a check may need one particular clip to be playing at that moment.
 */
#include "engine/render/SortingGroup.h"
#include "engine/skeleton/Skeleton.h"
#include "game/locations/glam/DiziVediruRobotController.h"
#include "game/locations/glam/GlamRobotDisplayController.h"
#include "game/locations/glam/GlamRobotHairstyleEntry.h"
#include "game/locations/glam/GlamRobotHand.h"
#include "game/people/SavableAvatar.h"
#include "game/people/outfits/AttachmentsHandler.h"
#include "tests/support/ErrorLog.h"
#include "tests/support/SetPieces.h"
#include "tests/support/Taps.h"

#include <gmock/gmock.h>

using namespace VidorudIvode;
using testing::Contains;
using testing::ElementsAre;
using testing::HasSubstr;

namespace {

constexpr const char* kSalon = "GlamMainArea";
constexpr const char* kPinkSpray = "I_5510_0_HairSpray";
constexpr const char* kBlondSpray = "I_5510_1_HairSpray";
constexpr const char* kAfroCard = "I_5500_0_StyleCard";
constexpr const char* kBeardCard = "I_5500_6_StyleCard";

/// Suki sits in the hair robot's chair; the beard robot's is empty.
class GlamRobotTest : public SetPieces {
protected:
    GlamRobotTest() { Visit(); }

    // Used for the first entry and for later ones within a test. The look at the screen brings the
    // robot into view, which the taps need.
    void Visit()
    {
        Enter(kSalon);
        LookAt(Part("Head/Screen"));
    }

    std::string Part(const std::string& path) const { return name + "/Robot/Figure/" + path; }
    Vec2 Where(const std::string& part) const { return At(Part(part)).GetTransform().Position().XY(); }
    DiziVediruRobotController& Robot() const { return The<DiziVediruRobotController>(name); }
    GlamRobotDisplayController& Screen() const { return The<GlamRobotDisplayController>(Part("Head/Screen")); }
    std::string Shown() const { return Screen().CurrentHairstyle()->HairstyleName(); }
    ItemBase* HeldBy(const std::string& hand) const { return The<GlamRobotHand>(Part(hand)).GetCurrentItem(); }
    std::string Clip() const
    {
        return The<engine::Skeleton>(name + "/Robot/Figure").GetTracks().Current(0)->ClipName();
    }
    static ItemDraggable& Suki() { return ItemById("Avatar_Suki"); }

    /// "id:palette" of each piece.
    static std::vector<std::string> Hair()
    {
        std::vector<std::string> pieces;
        // Collects worn hair pieces and leaves other clothing out. Only the first palette is
        // noted, and the list is sorted, so comparisons do not depend on the order in which pieces
        // were attached.
        for (const DressUpItemData& worn : Suki().Get<AttachmentsHandler>()->GetItems())
            if (CategoryExtensions::IsHairCategory(worn.category))
                pieces.push_back(worn.itemID + ":" + std::string(worn.GetPaletteID(0)));
        std::ranges::sort(pieces);
        return pieces;
    }

    /// The clips that play in that time, each once for each turn.
    std::vector<std::string> Watch(double seconds)
    {
        // Begins with the clip already playing, then samples every third frame, 60 samples for 3
        // seconds. A clip is added when it differs from the last one noted, so one that comes back
        // later is listed again, while one shorter than three frames could slip through.
        std::vector<std::string> clips{Clip()};
        for (int frame = 0; frame < seconds * 60; frame += 3) {
            Frames(3);
            if (Clip() != clips.back())
                clips.push_back(Clip());
        }
        return clips;
    }

    void TapScreen() { Tap(Where("Head/Screen")); }

    void TurnTo(const std::string& style)
    {
        // Twenty steps bound the search, so an unknown style ends in the assertion and not in an
        // endless loop. The wait lets the carousel finish one step before the next tap.
        for (int step = 0; step < 20 && Shown() != style; ++step) {
            Tap(Where("Head/RightArrow"));
            Wait(0.6);
        }
        ASSERT_EQ(Shown(), style);
    }

    /// Carries a new item to a part of the robot, and lets go.
    ItemDraggable& Give(const std::string& prefab, const std::string& part)
    {
        // The returned reference is good only while the item exists. Tests whose card gets used up
        // keep it in a Ref instead.
        ItemDraggable& item = Spawn(prefab, {-26, -10.4f});
        PickUp(item);
        CarryTo(Where(part), 0.6);
        Release(Where(part));
        return item;
    }

    std::string name = "HairRobot";
};

TEST_F(GlamRobotTest, ATappedStyleIsCutInTheClientsColorAndKept)
{
    const std::vector<std::string> before = Hair();
    // Keeps the colon, so for a piece such as "X:Brown" this is ":Brown" and can be appended to
    // the expected names below. It needs a client who has hair to begin with.
    const std::string color = before.front().substr(before.front().find(':'));
    TapScreen();
    TurnTo("Bob");
    // The tap before the arrows opens the choice, and this one picks the style shown.
    TapScreen();
    Wait(1);
    // One second in, the robot is at work but the hair has not changed yet. The client must not be
    // lifted during that time, even by a press long enough to pick her up.
    EXPECT_EQ(Hair(), before);
    engine::Touches::Down(0, engine::Camera::Main()->WorldToScreen(Middle(Suki())));
    Wait(LiftSeconds());
    EXPECT_FALSE(Suki().IsDragging());
    Release(Middle(Suki()));

    EXPECT_THAT(Watch(3), ElementsAre("00_working", "00_work_done", "00_idle"));
    EXPECT_THAT(Hair(), ElementsAre("HairBack_Bob" + color, "HairMain_Swept" + color));
    EXPECT_THAT(events, Contains(HasSubstr("changed_hair_to_Bob_with_robot")));
    Carry(Suki(), {-8, -6});
    EXPECT_FALSE(Robot().SittingAvatar());

    Visit();
    // The new cut belongs to the client and is still there after the salon is entered again,
    // although she has left the chair.
    EXPECT_THAT(Hair(), ElementsAre("HairBack_Bob" + color, "HairMain_Swept" + color));
}

TEST_F(GlamRobotTest, TheWayBackRestoresTheFirstHairAndTheCarouselFollowsWhenItLeaves)
{
    const std::vector<std::string> before = Hair();
    for (const char* style : {"Bald", "ResetOriginal"}) {
        TapScreen();
        TurnTo(style);
        TapScreen();
        Wait(4);
        // Compares text, since style is a bare pointer. Bald must leave no hair pieces, and the
        // way back must leave some.
        EXPECT_EQ(Hair().empty(), style == std::string("Bald"));
    }
    EXPECT_EQ(Hair(), before);

    Drop(Suki(), {-8, -9});
    TapScreen();
    // With the client gone there is no first hair to return to, so the carousel may not stay on
    // that entry.
    EXPECT_NE(Shown(), "ResetOriginal");
    Screen().ScrollToHairstyle("Curls");
    Wait(2);
    EXPECT_EQ(Shown(), "Curls");
}

TEST_F(GlamRobotTest, WithoutAnAdultInTheChairItRefuses)
{
    name = "BeardRobot";
    ItemDraggable& toddler = ItemById("Avatar_Pia");
    Drop(toddler, At("BeardRobot/Seat").GetTransform().Position().XY());
    ASSERT_TRUE(toddler.IsInsideContainer());
    // The toddler may sit down, but does not count as a client, so the robot stays idle and
    // answers taps with its thinking clip.
    EXPECT_EQ(Robot().CurrentGlamRobotState(), GlamRobotState::Idle);

    TapScreen();
    TapScreen();
    EXPECT_THAT(Watch(2), ElementsAre("00_idle_thinking", "00_idle"));
    EXPECT_EQ(Robot().CurrentGlamRobotState(), GlamRobotState::Idle);

    Drop(Suki(), At("BeardRobot/Seat").GetTransform().Position().XY());
    // An adult takes the seat over from the toddler and brings the robot into its working state at
    // once.
    EXPECT_EQ(Robot().CurrentGlamRobotState(), GlamRobotState::Interfacing);
    EXPECT_FALSE(toddler.IsInsideContainer()); // hidden behind her
}

TEST_F(GlamRobotTest, ASecondSprayThrowsTheFirstOutAndColorsTheHair)
{
    const ItemDraggable& blond = Give(kBlondSpray, "LeftHand");
    Wait(2);
    const ItemDraggable& pink = Give(kPinkSpray, "RightHand");
    Wait(2);
    EXPECT_EQ(HeldBy("LeftHand"), nullptr);
    EXPECT_EQ(HeldBy("RightHand"), &pink);
    // The spray that was thrown out must be usable again, not left locked as it was in the hand.
    EXPECT_FALSE(blond.InteractionsDisabled());

    Visit(); // it still holds the spray
    TapScreen();
    TurnTo("Curls");
    TapScreen();
    // The clip names the hand that holds the spray. The colour then comes from the spray, so the
    // result is Candy whatever palette the client had before.
    EXPECT_EQ(Clip(), "00_working_spray_right");
    Wait(4);
    EXPECT_THAT(Hair(), ElementsAre("HairMain_Curls:Candy"));
}

TEST_F(GlamRobotTest, ACardTeachesAStyleForGood)
{
    const ErrorLog log;
    const engine::Ref<ItemDraggable> card = Give(kAfroCard, "Head");
    // The card was given to the head, yet it is the left hand that feeds it in. It is used up in
    // the process.
    EXPECT_THAT(Watch(5), ElementsAre("00_idle", "00_learning_left", "00_idle"));
    EXPECT_FALSE(card);
    EXPECT_EQ(Shown(), "Afro");
    EXPECT_EQ(Screen().GetComponentDataJSON(), R"({"<UnlockedHairstyles>k__BackingField":{"list":["Afro"]}})");
    EXPECT_EQ(log.Text(), "");

    Visit();
    // This list lacks Afro, which must still be reachable afterwards, so loading adds to the
    // learned styles instead of replacing them. The first name is one the test does not turn to.
    Screen().LoadComponentDataFromJSON(R"({"<UnlockedHairstyles>k__BackingField":{"list":["Gone","Quiff"]}})");
    TapScreen();
    TurnTo("Afro");
    TurnTo("Quiff");
}

TEST_F(GlamRobotTest, WithBothHandsFullItDropsTheLeftOnesToolForACard)
{
    const ItemDraggable& spray = Give(kPinkSpray, "LeftHand");
    Wait(2);
    const ItemDraggable& comb = Give("I_512_0_Comb", "RightHand");
    Wait(2);
    // Reading a card takes the left hand, so the spray there has to go while the comb on the right
    // stays.
    Give(kAfroCard, "Head");
    Wait(5);
    EXPECT_EQ(Shown(), "Afro");
    EXPECT_EQ(HeldBy("RightHand"), &comb);
    // A height below -4 shows that the spray has come down and is not hanging where the hand was.
    EXPECT_LT(Place(spray).y, -4);
    EXPECT_FALSE(spray.InteractionsDisabled());
}

TEST_F(GlamRobotTest, ACardIsNotLostWhenThePlayerLeavesWhileItIsRead)
{
    for (const double seconds : {0.8, 2.0}) { // in the hand, and in the slot
        // The id is copied because entering the salon again loads the items anew, and the card
        // must then be found by id.
        const std::string id = Give(kAfroCard, "LeftHand").InstanceID();
        Wait(seconds);
        ASSERT_EQ(Clip(), "00_learning_left");
        Visit();
        Wait(1.5);
        EXPECT_LT(Place(ItemById(id)).y, -4);
        EXPECT_FALSE(ItemById(id).ClicksDisabled());
    }
}

TEST_F(GlamRobotTest, ACardThatLeavesTheHandBeforeItIsReadCanBePickedUp)
{
    const ItemDraggable& card = Give(kAfroCard, "LeftHand");
    Wait(0.4);
    ASSERT_EQ(Clip(), "00_learning_left");
    // Takes the card away in the middle of the learning clip. The robot has to get through that
    // and accept input again.
    The<GlamRobotHand>(Part("LeftHand")).RemoveCurrentItem(0);
    Wait(5);
    EXPECT_FALSE(Robot().IsInputLocked());
    PickUp(card);
}

TEST_F(GlamRobotTest, TheOtherRobotsCardIsThrownBackAndCanBePickedUp)
{
    const ItemDraggable& card = Give(kBeardCard, "RightHand");
    // A card meant for the other robot is not kept: the throwing clip must appear, and the hand
    // must end up empty.
    EXPECT_THAT(Watch(4), Contains("00_thinking_wrong_item_right_throw"));
    EXPECT_EQ(HeldBy("RightHand"), nullptr);
    EXPECT_FALSE(card.InteractionsDisabled());
    PickUp(card);
}

TEST_F(GlamRobotTest, ThingsThatLandTogetherAreAnsweredInTurn)
{
    ItemDraggable& card = Spawn(kAfroCard, {-26, -10.4f});
    ItemDraggable& plate = Spawn("I_13_0_Plate", {-28, -10.4f});
    // Both placements are requested within one frame, without a finger. The plate starts 8 units
    // above its hand and the card 1 unit above, and the expected clips deal with the card first
    // and then with the plate, so neither is forgotten while the other is answered.
    plate.FindPlacementAtTargetPos(Where("RightHand") + Vec2(0, 8), Where("RightHand"));
    card.FindPlacementAtTargetPos(Where("LeftHand") + Vec2(0, 1), Where("LeftHand"));
    EXPECT_THAT(Watch(6), ElementsAre("00_idle", "00_learning_left", "00_thinking_wrong_item_right", "00_idle"));
    // A wrong item that is no card is pondered over but stays in the hand.
    EXPECT_EQ(HeldBy("RightHand"), &plate);
    EXPECT_EQ(Shown(), "Afro");
}

TEST_F(GlamRobotTest, WhatItHoldsStaysInFrontOfItWhileItPonders)
{
    const auto orderOf = [this](const char* part) { return The<engine::SortingGroup>(Part(part)).Order(); };
    Robot().PlayRefusalAnimation();
    Wait(0.5);
    ASSERT_EQ(Clip(), "00_idle_thinking");
    // Both hands must be drawn in front of the figure, the left one foremost, even in the middle
    // of the thinking clip.
    EXPECT_GT(orderOf("LeftHand"), orderOf("RightHand"));
    EXPECT_GT(orderOf("RightHand"), The<engine::Skeleton>(name + "/Robot/Figure").Order());
}

TEST_F(GlamRobotTest, AHandTakesAnItemWithoutItsLoadAndNothingWhileTheRobotIsBusy)
{
    ItemDraggable& plate = Spawn("I_13_0_Plate", {-26, -10.4f});
    ItemDraggable& load = Spawn(kPinkSpray, {-30, -10.4f});
    ASSERT_TRUE(plate.IsContainer());
    // Loads the plate directly, so that a container with something in it arrives at the hand.
    plate.GetContainers().front()->AddItem(load);

    Robot().PlayRefusalAnimation();
    // The same drop is tried twice: refused during the thinking clip, accepted a second later, and
    // then without the load.
    Drop(plate, Where("RightHand"));
    EXPECT_EQ(HeldBy("RightHand"), nullptr);
    Wait(1);
    Drop(plate, Where("RightHand"));
    EXPECT_EQ(HeldBy("RightHand"), &plate);
    EXPECT_FALSE(plate.HasItemsInsideContainer());
}

TEST_F(GlamRobotTest, TheCarouselScrollsTheShorterWayAndForwardOnATie)
{
    name = "BeardRobot"; // Stubble, FullBeard, Goatee, Moustache
    TapScreen();
    const auto route = [&](const std::string& goal) {
        std::vector<std::string> styles{Shown()};
        Screen().ScrollToHairstyle(goal);
        // The style is checked before the first frame passes and then after each one, so no stop
        // on the way is skipped.
        for (int frame = 0; frame < 90; ++frame, Frames(1))
            if (Shown() != styles.back())
                styles.push_back(Shown());
        return styles;
    };
    // From FullBeard to Moustache it is two steps either way round the four styles, so the tie
    // goes forward through Goatee. From there back to Goatee is one step against three, so it goes
    // backwards.
    EXPECT_THAT(route("Moustache"), ElementsAre("FullBeard", "Goatee", "Moustache"));
    EXPECT_THAT(route("Goatee"), ElementsAre("Moustache", "Goatee"));
}

TEST_F(GlamRobotTest, LeftAloneItStirsAndDozesAndAlwaysComesBack)
{
    // Nothing may happen for 4.5 seconds, and something must within the next 3.7, so the first
    // stirring falls roughly between 4.5 and 8.2 seconds.
    EXPECT_THAT(Watch(4.5), ElementsAre("00_idle"));
    EXPECT_GT(Watch(3.7).size(), 1u);
    // Waits up to 300 seconds of game time for the doze. If it does not come, the next check fails
    // on its first clip.
    for (int tenths = 0; tenths < 3000 && Clip() != "00_idle_tired_loop"; ++tenths)
        Wait(0.1);
    EXPECT_THAT(Watch(7), ElementsAre("00_idle_tired_loop", "00_idle_tired_end", "00_idle"));
    EXPECT_GT(Watch(7).size(), 1u); // after a doze the short delay applies again
}

} // namespace
