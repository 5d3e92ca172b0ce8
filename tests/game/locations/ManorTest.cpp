/*
 * Drives the set pieces of two manor rooms through simulated touches and judges them by clip
 * names, container contents, item counts, sounds and logged events. A test enters a room, acts on
 * its figures and often enters again, so that what it checks next has to come from the saved
 * state. Helpers feed the cauldron and the chest with newly spawned items, which is why many
 * checks compare with counts taken beforehand. Order and waits are part of the scenarios: some
 * steps come on purpose while an effect is still running.
 */
#include "engine/skeleton/Skeleton.h"
#include "engine/sound/Sound.h"
#include "game/animation/AnimationsController.h"
#include "game/saving/shipped/AreaReset.h"
#include "game/sound/SoundManager.h"
#include "tests/support/SetPieces.h"

using namespace VidorudIvode;
using testing::Contains;
using testing::IsEmpty;
using testing::SizeIs;

namespace {

constexpr const char* kHall = "MoonlitManorFirstFloor";
constexpr const char* kAttic = "MoonlitManorSecondFloor";

class ManorTest : public SetPieces {
protected:
    // Looks the controller up anew on each call, so the result stays right after a room is entered
    // again. The cauldron's liquid is read from track 1, the other figures from track 0.
    static std::string Clip(const std::string& figure, int track = 0)
    {
        return The<AnimationsController>(figure).GetAnimationName(track);
    }

    /// Holds a new bottle over the receiver until it has poured, and puts it down.
    void Pour(const std::string& bottle, const std::string& receiver, float height = 0)
    {
        // The receiver is looked up first, as both the pouring point and the spawn spot, three
        // units to its right on the floor, derive from it.
        const Vec2 over = LookAt(receiver) + Vec2{0, height};
        const Vec2 floor{over.x + 3, -10};
        ItemDraggable& item = Spawn(bottle, floor);
        PickUp(item);
        CarryTo(over, 1.2);
        // The bottle is destroyed while still held, so letting go cannot drop it into the
        // receiver. A dropped flask is a different case with its own test.
        item.DestroyItem(true, true);
        Release(over);
    }

    // The camera is moved to the chest before the chest's middle is used as the target. The wait
    // lets the chest finish with the food, so callers can count items straight afterwards.
    void Feed(const std::string& food)
    {
        const ItemDraggable& chest = *Items("MimicChest").front();
        ScrollController::Instance()->SetCameraXPos(Place(chest).x);
        Carry(Spawn(food, {58, -10.4f}), Middle(chest));
        Wait(3.5);
    }

    // Matches by prefix, so "switched_piano" also counts "switched_piano_soundtrack_once". The
    // checks with Contains need the whole label instead.
    int CountEvents(std::string_view stat) const
    {
        return static_cast<int>(
            std::ranges::count_if(events, [&](const auto& label) { return label.starts_with(stat); }));
    }
};

} // namespace

TEST_F(ManorTest, TheCauldronRemembersWhatLiesInItAndBrewsACat)
{
    Enter(kHall);
    // The room may have cats and spiders of its own, so later checks are relative to these counts.
    const size_t cats = Items("_Cat").size(), spiders = Items("Spider").size();
    Put("I_543_0_Spider", "Cauldron/Mouth");
    // Leaves with just the spider in the brew; the purple liquid must be rebuilt from the save, as
    // nothing is dropped after the return.
    Enter(kHall);
    EXPECT_EQ(Clip("Cauldron/Figure", 1), "liquid_purple");

    Put("I_540_0_Pumpkin", "Cauldron/Mouth");
    // The cat is not there as soon as the pumpkin lands, but comes during the two seconds that
    // follow.
    EXPECT_THAT(Items("_Cat"), SizeIs(cats));
    Wait(2);
    EXPECT_THAT(Items("_Cat"), SizeIs(cats + 1));
    EXPECT_THAT(Items("Spider"), SizeIs(spiders));
    EXPECT_THAT(Contents("Cauldron/Mouth"), IsEmpty());

    Put("I_540_0_Pumpkin", "Cauldron/Mouth"); // the brew still holds the spider
    // There is no wait after the pumpkin, so the mushroom arrives while the second cat is still
    // due. That cat must not be lost: one from before and this one make cats + 2.
    Put("I_139_0_Mushroom", "Cauldron/Mouth");
    EXPECT_THAT(Items("_Cat"), SizeIs(cats + 2)) << "the mushroom cut the clip short";
    EXPECT_EQ(Clip("Cauldron/Figure", 1), "liquid_red");

    Enter(kHall); // the mushroom has dissolved, but still counts
    EXPECT_EQ(Clip("Cauldron/Figure", 1), "liquid_red");
    Put("I_1503_0_Bone", "Cauldron/Mouth");
    EXPECT_EQ(Clip("Cauldron/Figure", 1), "slime");
    // Gives the slime time to end before the room is left; otherwise the return would test an
    // interrupted clip.
    Wait(5);
    Enter(kHall);
    EXPECT_EQ(Clip("Cauldron/Figure", 1), "") << "the slime is done, and the brew as at first";
}

TEST_F(ManorTest, AWrongMixtureEjectsWhatDidNotDissolveAndTheOrderOfLiquidsCounts)
{
    Enter(kHall);
    Put("I_1536_0_Skull", "Cauldron/Mouth");
    Put("I_543_0_Spider", "Cauldron/Mouth");
    // The tap resets the liquid, so the spider's part in the mixture is gone and the next step
    // adds another one.
    TapOn("Cauldron/Tap");
    EXPECT_EQ(Clip("Cauldron/Figure", 1), "liquid_default");

    Put("I_543_0_Spider", "Cauldron/Mouth");
    // The item put in last is at the back. The reference is kept across the pouring to show that
    // this same spider is thrown out, not destroyed and replaced.
    const ItemBase& spider = *Contents("Cauldron/Mouth").back();
    Pour("I_1537_2_Elixir", "Cauldron/Mouth");
    EXPECT_TRUE(spider.GetObject().IsActive() && !spider.IsInsideContainer());
    EXPECT_THAT(Contents("Cauldron/Mouth"), SizeIs(1)) << "the skull is not an ingredient";
    EXPECT_EQ(Clip("Cauldron/Figure", 1), "liquid_blue");

    // The first elixir has left liquid_blue; this one on top of it gives love_blue. The extra
    // height of 6 checks that the pour still reaches the cauldron.
    Pour("I_1537_1_Elixir", "Cauldron/Mouth", 6); // from high above
    EXPECT_EQ(Clip("Cauldron/Figure", 1), "love_blue");
    (*play)("focus", "on", false); // saves in passing
    // Saving must not disturb a running mixture, so the clip is compared while the focus is still
    // away.
    Wait(0.1);
    EXPECT_EQ(Clip("Cauldron/Figure", 1), "love_blue");
    (*play)("focus", "on", true);
    Put("I_139_0_Mushroom", "Cauldron/Mouth");
    // The reward is still due when the room is left. On return there must be exactly one: neither
    // lost nor given twice.
    GoTo(kAttic); // before the lollipop is out
    GoTo(kHall);
    EXPECT_THAT(Items("GlowPop"), SizeIs(1));
}

// Unlike Pour, this lets go of the flask over the cauldron. The candy is used up for the lollipop,
// while the flask comes back, hence flasks + 1 and an empty cauldron.
TEST_F(ManorTest, AFlaskThatIsDroppedIntoTheCauldronPoursAndComesOutAgain)
{
    Enter(kHall);
    const size_t flasks = Items("I_1537_1_Elixir").size();
    Put("I_112_1_Candy", "Cauldron/Mouth");
    Put("I_1537_1_Elixir", "Cauldron/Mouth");
    Wait(3);
    EXPECT_THAT(Items("GlowPop"), SizeIs(1));
    EXPECT_THAT(Items("I_1537_1_Elixir"), SizeIs(flasks + 1));
    EXPECT_THAT(Contents("Cauldron/Mouth"), IsEmpty());
}

TEST_F(ManorTest, TheOrganPlaysTheOpenSheetAlsoAfterAReturn)
{
    Enter(kHall);
    TapOn("Organ/Book");
    // Neither count can be negative, so a sum of 0 proves both: turning the sheet of a silent
    // organ plays nothing and logs nothing.
    EXPECT_EQ(Playing("HalloweenOrgan") + CountEvents("switched_piano"), 0);
    Tap(At("Organ").GetTransform().Position().XY() + Vec2{0, 8});
    EXPECT_EQ(Playing("HalloweenOrgan02"), 1);
    TapOn("Organ/Book");
    // Here the sheet is turned while the organ plays, so the music has to change with it; the wait
    // covers the change.
    Wait(0.7);
    EXPECT_EQ(Playing("HalloweenOrgan"), 1);
    EXPECT_EQ(Clip("Organ/Pipes"), "march");
    EXPECT_THAT(events, Contains("switched_piano_soundtrack_once"));

    Enter(kHall);
    Wait(1);
    EXPECT_EQ(Playing("HalloweenOrgan03"), 1);
    EXPECT_EQ(Clip("Organ/Ghost"), "playing");

    auto& sounds = *SoundSystem::SoundManager::Instance();
    for (int i = 0; i < 2; ++i) { // the soundtrack starts anew
        // Two toggles bring the sound setting back to where it was. The organ must then play in
        // step with the soundtrack, which the loop below checks by comparing positions.
        sounds.OnToggleSound();
        Wait(1.5);
    }
    // Has to stop the test on failure: with no such sound playing, the loop below would compare
    // nothing and pass.
    ASSERT_EQ(Playing("HalloweenOrgan03"), 1);
    for (const auto& sound : engine::Sound::AllPlaying())
        if (sound.clip.ends_with("HalloweenOrgan03"))
            EXPECT_FLOAT_EQ(sound.position, sounds.GetSoundtrackTime());
    The<ClickActionStateChanger>("Organ/Switch").HandleClick();
    Wait(0.7);
    EXPECT_EQ(Playing("HalloweenOrgan"), 0);
}

TEST_F(ManorTest, OnlyALitFireTakesPowder)
{
    Enter(kHall);
    const auto& flames = The<engine::Skeleton>("Fireplace/Flames");
    const auto color = [&] { return flames.GetColor().Packed(); };
    ItemDraggable& pouch = *Items("PowderPouch").front();
    // The fire is still out, so the pouch just lies in the hearth and colours nothing yet.
    Carry(pouch, LookAt("Fireplace/Hearth"));
    ASSERT_THAT(Contents("Fireplace/Hearth"), SizeIs(1));
    EXPECT_FALSE(flames.IsEnabled());

    const Vec2 stone = At("Fireplace").GetTransform().Position().XY() + Vec2{3.4f, 4};
    // Lighting the fire uses up the pouch that was waiting in the hearth and gives the flames its
    // colour.
    Tap(stone);
    EXPECT_THAT(Items("PowderPouch"), IsEmpty());
    EXPECT_EQ(color(), 0xFFC07FFFu);
    Pour("I_5182_1_FirePowder", "Fireplace/Fire/Reach");
    EXPECT_EQ(color(), 0xFFB0F05Fu);

    Tap(stone);
    Wait(0.7);
    EXPECT_EQ(Playing("SFX_FurnaceFire"), 0);
    Tap(stone);
    // The relit fire shows neither of the two powder colours, so putting it out also ends the
    // effect of the powder.
    EXPECT_EQ(color(), 0xFF3DB0FFu);
    EXPECT_EQ(Playing("SFX_FurnaceFire"), 1);
}

TEST_F(ManorTest, TheFountainStandsRaisedWhileACoinLiesInIt)
{
    Enter(kHall);
    // The apple goes in first to show that not just anything raises the figure.
    Put("I_130_0_Apple", "Fountain/Basin");
    EXPECT_EQ(Clip("Fountain/Figure"), "lowered");
    Put("I_319_0_Coin", "Fountain/Basin");
    EXPECT_THAT(events, Contains("solved_fountain_secret_once"));
    // No coin is dropped after the return, so the raised figure must follow from the one saved in
    // the basin.
    Enter(kHall);
    EXPECT_EQ(Clip("Fountain/Figure"), "raised");
    TakeOutOf("Fountain/Basin");
    Wait(0.5);
    EXPECT_EQ(Clip("Fountain/Figure"), "lowered");
}

TEST_F(ManorTest, GraveAndWindowKeepTheirKeyAndGiveTheirRewardEvenIfLeftInMidFlight)
{
    struct Secret {
        std::string room, key, keySpot, hidingPlace, event;
    };
    // Two secrets, each once with the key's flight finished and once cut short, make four runs.
    for (const auto& [room, key, keySpot, hidingPlace, event] :
         {Secret{kHall, "I_514_0_Gem", "Gravestone/Socket", "Gravestone/Buried", "solved_grave_secret_once"},
          Secret{kAttic, "I_5180_0_GlassMoon", "MoonWindow/Gap", "MoonWindow/Sill", "solved_mirror_puzzle_once"}})
        for (const bool leavesEarly : {false, true}) {
            // Takes the values GravLate, GravEarly, MoonLate and MoonEarly in the four runs, so no
            // two share one.
            at = keySpot.substr(0, 4) + (leavesEarly ? "Early" : "Late");
            Enter(room);
            // The reward is remembered by its id, because the room is entered again below and the
            // item has to be looked up afresh. An empty hiding place makes at(0) throw, which
            // fails the test.
            const std::string reward = Contents(hidingPlace).at(0)->InstanceID();
            Put("I_130_0_Apple", keySpot);
            EXPECT_FALSE(ItemById(reward).GetObject().IsActive());

            const Vec2 spot = At(keySpot).GetTransform().Position().XY();
            // Starts the placement directly from the floor below the spot. With leavesEarly the
            // room is then entered again before the key has arrived.
            Spawn(key, {spot.x, -10}).FindPlacementAtTargetPos({spot.x, -10}, spot);
            if (!leavesEarly) {
                Wait(2);
                // The event is expected just when the flight could finish; after leaving early,
                // the locked key and the freed reward are what counts.
                EXPECT_THAT(events, Contains(event));
            }
            Enter(room);
            Wait(2);
            EXPECT_TRUE(Contents(keySpot).at(0)->ClicksDisabled());
            EXPECT_TRUE(ItemById(reward).GetObject().IsActive() && !ItemById(reward).IsInsideContainer()) << keySpot;
        }
}

TEST_F(ManorTest, TheCrossDropsItsSpiderAndOnlyTheCandleOpensTheMirror)
{
    Enter(kAttic);
    TapOn("SpiderCross/Tap");
    TapOn("SpiderCross/Tap");
    EXPECT_THAT(Contents("SpiderCross/Web"), IsEmpty());

    TapOn("SecretMirror/Door/Touch");
    // The item behind the door serves as the sign: inactive while the mirror is shut, active once
    // it is open.
    EXPECT_FALSE(Contents("SecretMirror/Upper").at(0)->GetObject().IsActive());
    TapOn("SecretMirror/Candle");
    Enter(kAttic);
    EXPECT_TRUE(Contents("SecretMirror/Upper").at(0)->GetObject().IsActive());
    Tap(LookAt("SecretMirror/Door/Touch")); // only the candle shuts it
    EXPECT_EQ(Playing("SFX_DoorSqueakOpen"), 1);
}

TEST_F(ManorTest, TheChestGivesEachRewardOnceAndAgainAfterAResetWithoutReportingIt)
{
    Enter(kHall);
    const size_t apples = Items("I_130_0_Apple").size(), skulls = Items("Skull").size();
    // The chest does not keep a skull, so the spawned one adds to the count; an apple is eaten
    // instead.
    Feed("I_1536_0_Skull");
    EXPECT_THAT(Items("Skull"), SizeIs(skulls + 1));
    // The order of this list matters: each apple brings the next reward, which must not be there
    // before.
    for (const char* reward : {"OilLamp", "StoneHead", "I_5173"}) {
        EXPECT_THAT(Items(reward), IsEmpty());
        Feed("I_130_0_Apple");
        EXPECT_THAT(Items(reward), SizeIs(1));
    }
    Enter(kHall);
    Feed("I_130_0_Apple");
    // With all rewards given, the fourth apple is still eaten but brings nothing new.
    EXPECT_THAT(Items("I_130_0_Apple"), SizeIs(apples));
    EXPECT_THAT(Items("OilLamp"), SizeIs(1));

    // The room is left before its data is deleted, and then entered afresh.
    GoTo("MainMap");
    AreaReset::DeleteAreaData(kHall);
    GoTo(kHall);
    Feed("I_130_0_Apple");
    EXPECT_THAT(Items("OilLamp"), SizeIs(1));
    // Four apples have brought a reward, three before the reset and one after it, but the last one
    // must not be reported.
    EXPECT_EQ(CountEvents("received_items_from_mimic_chest"), 3);
}

TEST_F(ManorTest, TheChestShutsAgainWhenItsFoodIsCaughtInFlight)
{
    Enter(kHall);
    ItemDraggable& chest = *Items("MimicChest").front();
    const auto clip = [&] { return chest.GetInChildren<AnimationsController>()->GetAnimationName(0); };
    ScrollController::Instance()->SetCameraXPos(Place(chest).x);
    ItemDraggable& apple = Spawn("I_130_0_Apple", {58, -10.4f});
    PickUp(apple);
    CarryTo(Middle(chest) + Vec2{0, 2.5f}, 1);
    // The chest reacts to food that is merely held above it, before anything is let go.
    EXPECT_EQ(clip(), "wait");

    Release(Middle(chest) + Vec2{0, 2.5f});
    // The apple counts as inside from the moment of release, though it is still on its way.
    // Stopping the placement then has to close the chest, or it would go on waiting for food that
    // does not come.
    ASSERT_TRUE(apple.IsInsideContainer());
    apple.StopActivePlacementInteraction();
    Drop(apple, {58, -10.4f});
    EXPECT_EQ(clip(), "idle");
}
