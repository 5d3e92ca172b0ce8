/*
 * Plays rooms by touch and by direct calls, and compares the stats that come out with the expected
 * labels. Stats gather in `events`, which Visit empties once a room is entered and Take empties
 * after a second of play, so an expectation covers what happened since the last of these. Stats on
 * the disabled list are picked out of the log by its text. Most checks ask for the exact list,
 * which also catches doubled or stray reports; those with Contains allow for company.
 */
#include "engine/core/Log.h"
#include "game/core/log/LogWrapperManager.h"
#include "game/food/ItemIngredientSO.h"
#include "game/food/ItemIngredients.h"
#include "game/people/SavableAvatar.h"
#include "game/people/poses/InfluencerModeController.h"
#include "game/puzzles/locks/LockController.h"
#include "services/base/SavedData.h"
#include "tests/support/NoPrompts.h"
#include "tests/support/SetPieces.h"

#include <regex>

using namespace VidorudIvode;
using testing::Contains;
using testing::ElementsAre;
using testing::IsEmpty;
using testing::Not;

namespace {

/// Plays the real rooms. `events` also gets the stats that are on the disabled list, as "disabled: <stat>".
class TrackersTest : public SetPieces {
protected:
    // The log is shared and outlives the fixture, so a listener left behind would be called on a
    // destroyed object.
    ~TrackersTest() override { engine::Log::OnLine().RemoveAll(this); }

    void Visit(const std::string& scene)
    {
        Enter(scene);
        SuppressPrompts();
        LogWrapperManager::UpdateLoggerState(false, {LogArea::RuvuDiverEvents});
        engine::Log::OnLine().Add(this, &TrackersTest::NoteDisabled);
        // Cleared last, so that stats raised while the room is being entered do not count as the
        // test's own.
        events.clear();
    }
    // Lets a second of play pass so that stats sent a little after an action are included, then
    // hands over the list and leaves an empty one for the next step.
    std::vector<std::string> Take()
    {
        Wait(1);
        return std::exchange(events, {});
    }

    /// Lifts the first item of that name with a finger, and drops it on the floor.
    ItemDraggable& TakeOut(std::string_view name)
    {
        // at() throws if the room holds no such item, so a missing one ends the test here instead
        // of giving a bad reference.
        ItemDraggable& item = *Items(name).at(0);
        // The camera moves to the item first, with one frame to take effect, because a finger
        // needs the item on screen.
        ScrollController::Instance()->SetCameraXPos(Place(item).x);
        Frames(1);
        Carry(item, {Place(item).x, -9});
        return item;
    }
    void CarryInto(const ItemDraggable& item, const std::string& place) { Carry(item, LookAt(place)); }

private:
    // Turns a log line about a disabled stat into an event. The pattern takes the text between the
    // first tag and the next one: "Tried sending event stat: <b>used_trash_bin</b>" becomes
    // "disabled: used_trash_bin". Lines that do not begin this way are ignored.
    void NoteDisabled(const engine::LogLine& line)
    {
        static const std::regex pattern("^Tried sending event stat: <[^>]*>([^<]*)<");
        if (std::smatch match; std::regex_search(line.text, match, pattern))
            events.push_back("disabled: " + match[1].str());
    }
};

} // namespace

TEST_F(TrackersTest, EachCombinationLockReportsItsOwnStatWhenItOpens)
{
    const struct {
        const char *scene, *cabinet, *label;
    } locks[] = {
        {"DizerovEzavFirstFloor", "HeartLocker", "1st_floor_unlocked_locker_2_once"},
        {"DizerovEzavSecondFloor", "MoonLocker", "2nd_floor_unlocked_locker_1_once"},
        {"DizerovEzavScienceClassroom", "RocketLocker", "science_class_unlocked_locker_once"},
        {"DizerovEzavStadium", "BallLocker", "unlocked_locker_once"},
        {"VerurEvezStaffRoom", "CloverLocker", "staff_room_unlocked_locker_2_once"},
        {"GlamStorageRoom", "RibbonLocker", "storage_room_unlocked_locker_1_once"},
        {"HospitalFirstFloor", "HospitalSafe", "unlocked_safe_once"},
        {"HospitalSecondFloor", "RainbowLocker", "unlocked_2nd_floor_code_locker_once"},
        {"MoonlitManorFirstFloor", "ManorSafe", "solved_safe_secret_once"},
        {"MoonlitManorFirstFloor", "SymbolCloset", "solved_locked_door_puzzle_once"},
        {"ParkSkateArea", "SkateDrawer", "unlocked_drawer_with_code_once"},
    };
    for (const auto& [scene, cabinet, label] : locks) {
        Visit(scene);
        auto& lock = The<LockController>(std::string(cabinet) + "/Lock");
        // Locking first gives a known start, so that the unlocking below is a real change. It must
        // not report anything itself.
        lock.SetLockState(true);
        EXPECT_THAT(events, IsEmpty()) << cabinet;
        lock.SetLockState(false);
        // `events` is read directly, without the wait in Take, so the stat has to be sent within
        // SetLockState. The exact match also rules out the stat of another lock.
        EXPECT_THAT(events, ElementsAre(label));
    }
}

TEST_F(TrackersTest, ThingsPutInTheirPlaceAreReported)
{
    // Labels that begin with "disabled: " are expected through the log, the others as stats that
    // were really sent.
    const struct {
        const char *scene, *item, *place, *label;
    } drops[] = {
        {"ZudUveRavazoMain", "I_3600_2_KeyCard", "DoorToSecurity/Reader", "unlocked_security_doors_once"},
        {"ZudUveRavazoMain", "I_6700_0_CashSafeKey", "CashSafe/Door/Keyhole", "unlocked_below_ATM_locker_once"},
        {"ZudUveRavazoMain", "I_4600_0_Banknote", "CashMachine/CashDesk/Deposit", "added_money_to_ATM_once"},
        {"ZudUveRavazoMain", "I_107_0_Cookie", "DeliveryBin/Mouth", "disabled: used_trash_bin"},
        {"ZudUveRavazoSecurity", "I_2315_0_Print", "Pinboard", "disabled: placed_photo_on_security_room_board"},
        {"GlamMainArea", "I_3600_1_KeyCard", "DoorToStorage/Reader", "main_area_unlocked_storage_doors_once"},
        {"GlamMainArea", "I_2315_0_Print", "Pinboard", "disabled: placed_photo_to_photo_booth_stand"},
        {"GlimmosGifts", "I_2340_1_WrappingRoll", "PaperRack/Spindle", "disabled: changed_packing_paper"},
        {"DizerovEzavArtsClass", "I_6701_0_PaintLockerKey", "PaintLocker/Door/Keyhole",
         "arts_class_unlocked_locker_once"},
        {"ParkSkateArea", "I_5751_0_LockerKey", "RampLocker/Door/Keyhole", "unlocked_skateboard_drawer_once"},
        {"HospitalFirstFloor", "I_3600_4_KeyCard", "RabbitLocker/Reader", "unlocked_2nd_clothes_locker_once"},
        {"HospitalRooftop", "I_5608_0_LockerKey", "PilotLocker/Keyhole", "unlocked_pilot_locker_once"},
    };
    for (const auto& [scene, item, place, label] : drops) {
        Visit(scene);
        Put(item, place);
        // Contains, because the same move may bring other stats too, such as the find stat of a
        // key card that is lifted for the first time.
        EXPECT_THAT(Take(), Contains(label));
    }
}

TEST_F(TrackersTest, AFindIsReportedOnceHoweverOftenItIsPickedUp)
{
    const std::pair<const char*, const char*> finds[] = {
        {"I_3065_0_HotSauce", "found_hot_sauce_once"},
        {"I_3600_0_KeyCard", "main_area_dragged_bakery_key_card_once"},
        {"I_3600_1_KeyCard", "main_area_dragged_storage_key_card_once"},
        {"I_3600_2_KeyCard", "main_area_dragged_security_key_card_once"},
        {"I_5606_0_Ferret", "picked_up_ferret_once"},
        {"I_6701_0_PaintLockerKey", "arts_class_found_key_once"},
        {"I_6730_0_HeroBox", "found_glimoman_clothes_once"},
    };
    Visit(kEmptyRoom);
    // The camera stands midway between the three points used below, -14, -8 and -2, so all of them
    // are 6 units or less from its centre.
    ScrollController::Instance()->SetCameraXPos(-8);
    for (const auto& [name, label] : finds) {
        ItemDraggable& item = Spawn(name, {-14, -9});
        // An item that merely appears has not been found by anyone, so spawning must stay silent.
        EXPECT_THAT(Take(), IsEmpty()) << name;
        Carry(item, {-8, -9});
        // The second lift is the point of the test: two carries, and still a single label in the
        // list.
        Carry(item, {-2, -9});
        EXPECT_THAT(Take(), ElementsAre(label));
        // Frees the starting point, since the next item is spawned at the same place.
        item.DestroyItem(false, true);
    }
}

TEST_F(TrackersTest, TapsAreReported)
{
    const struct {
        const char *scene, *touch, *label;
    } taps[] = {
        {"DizerovEzavFirstFloor", "FireAlarm", "pressed_alarm_button_once"},
        {"VerurEvezBakery", "BakeryVent/Door/Touch", "bakery_opened_ventilation_hatch_once"},
        {"HomeAreaMain", "Toilet/Tap", "disabled: drained_toilet_water"},
    };
    for (const auto& [scene, touch, label] : taps) {
        Visit(scene);
        TapOn(touch);
        // Each tap must give its own stat and no other, so a touch that sets off a neighbouring
        // object would show up here.
        EXPECT_THAT(Take(), ElementsAre(label));
    }
}

TEST_F(TrackersTest, WhatARoomRestoresIsNotReported)
{
    Visit("VerurEvezMain"); // with a record on the jukebox
    // A stat that is sent once would be spent if restoring the record had triggered it. The name
    // is asked for without the "_once" that the reported label carries.
    EXPECT_FALSE(RuvuDiverAnalytics::RuvuDiverWrapper::WasOnceEventSent("put_cd_into_music_player"));
    TakeOutOf("Jukebox/Turntable");
    // A record put in by hand does count, which shows that the silence before came from the
    // restoring and not from a dead tracker.
    Put("I_2313_1_Record", "Jukebox/Turntable");
    EXPECT_THAT(Take(), ElementsAre("put_cd_into_music_player_once"));

    GoTo("DizerovEzavStadium");
    Put("I_107_0_Cookie", "ToiletCabin/Mouth");
    GoTo("ZudUveRavazoSecurity"); // with a photo on the board
    // This Take also drains the stat for the cookie dropped above. Without that, the last check
    // would find the player's own drop and blame the restored room.
    EXPECT_THAT(Take(), Not(Contains("disabled: placed_photo_on_security_room_board")));
    GoTo("DizerovEzavStadium");
    // Makes sure that the cookie really came back, as the silence checked next would otherwise
    // prove nothing.
    EXPECT_EQ(Contents("ToiletCabin/Mouth").size(), 1u);
    EXPECT_THAT(Take(), Not(Contains("disabled: used_toilet_as_trash_bin")));
}

TEST_F(TrackersTest, TheToiletTellsATapFromAFlush)
{
    Visit("DizerovEzavStadium");
    Put("I_107_0_Cookie", "ToiletCabin/Mouth");
    EXPECT_THAT(Take(), ElementsAre("disabled: used_toilet_as_trash_bin"));
    // Two cookies are needed: the tap reports the removal of trash, and the flush after it must
    // still find some to report. The stats of this second drop are thrown away.
    Put("I_107_0_Cookie", "ToiletCabin/Mouth");
    Take();

    TapOn("ToiletCabin/Tap");
    EXPECT_THAT(Take(), ElementsAre("disabled: removed_trash_from_toilet_by_clicking"));
    TapOn("ToiletCabin/Flush");
    // The order of the two stats is left open, as both come from the same flush.
    EXPECT_THAT(Take(), testing::UnorderedElementsAre("disabled: drained_toilet_water",
                                                      "disabled: removed_trash_from_toilet_by_flushing"));
}

TEST_F(TrackersTest, TheWisteriaDropsOneKeyWhichOpensItsDoor)
{
    Visit("ParkAreaMain");
    // Aims 4 units above the tap object's position. LookAt also brings the place into view, so it
    // has to come before the taps.
    const Vec2 crown = LookAt("Wisteria/Tap") + Vec2{0, 4};
    Tap(crown);
    Wait(1);
    // The second tap shows that the tree neither reports again nor drops another key: each label
    // appears once and one key exists.
    Tap(crown);
    EXPECT_THAT(Take(), ElementsAre("clicked_on_wisteria_tree_once", "found_wisteria_key_once"));
    // An ASSERT, because the next step takes element 0 of this list and must not run on an empty
    // one.
    ASSERT_EQ(Items("WisteriaKey").size(), 1u);

    CarryInto(*Items("WisteriaKey")[0], "Wisteria/Door/Keyhole");
    EXPECT_THAT(Take(), ElementsAre("secret_door_unlocked_once"));
    EXPECT_EQ(StateOf("Wisteria/Door"), 1);

    Visit("ParkAreaMain"); // the restored key must not work the door again
    // Gives the restored room time to react before the state is read. Had the key worked the door
    // again, the state could differ from the 1 it was left with.
    Wait(1);
    EXPECT_EQ(StateOf("Wisteria/Door"), 1);
}

TEST_F(TrackersTest, TheOtherHidingPlacesGiveUpWhatTheyHold)
{
    Visit("ParkPicnicArea");
    ItemDraggable& key = TakeOut("BoatKey");
    Drop(key, {-12, -9});
    CarryInto(key, "BoatStorage/Door/Keyhole");
    EXPECT_EQ(StateOf("BoatStorage/Door"), 1);
    // The order matters here: the key is reported when it is dragged, before it reaches the
    // keyhole.
    EXPECT_THAT(Take(), ElementsAre("dragged_key_from_boat_storage_once", "unlocked_boat_storage_once"));

    Visit("ZudUveRavazoFreezer");
    TapOn("FreezerVent/Door/Touch");
    // The vent door gets half a second to open before the finger reaches for what lies behind it.
    Wait(0.5);
    TakeOut("RubberChicken");
    EXPECT_THAT(Take(), ElementsAre("opened_AC_in_freezer_area_once", "took_chicken_from_freezer_area_vent_once"));

    Visit("ZudUveRavazoSecurity");
    TapOn("GuardDesk/RightDrawer/Touch");
    Wait(0.5);
    TakeOut("CashSafeKey");
    EXPECT_THAT(Take(), ElementsAre("disabled: opened_drawer_in_security_room", "found_below_ATM_locker_key_once"));
}

TEST_F(TrackersTest, OnlyTheRaccoonAmongTheMendedPrintersPhotosIsASecret)
{
    Visit("VerurEvezStaffRoom");
    const Vec2 printer = LookAt("StaffPrinter/Repair");
    PickUp(Spawn("I_2051_0_Wrench", {-24, -10}));
    CarryTo(printer, 3);
    // The wrench is carried away before it is let go, so that it does not lie on the printer,
    // which is tapped next.
    CarryTo({-24, -9}, 0.5);
    Release({-24, -9});
    EXPECT_THAT(Take(), ElementsAre("fixed_printer_once"));

    // Taps until the raccoon photo appears, six times at most. Each round starts by checking that
    // nothing was reported since the last one, so ordinary photos must be silent. The loop ends
    // before it can take the stats of the raccoon photo, which stay in `events` for the last
    // check.
    for (int taps = 0; taps < 6 && Items("RaccoonPhoto").empty(); ++taps) {
        EXPECT_THAT(Take(), IsEmpty());
        Tap(printer);
    }
    EXPECT_FALSE(Items("I_2315_").empty());
    EXPECT_THAT(Take(), ElementsAre("staff_room_found_printed_raccoon_photo_once"));
}

TEST_F(TrackersTest, SalonChairsCountPeopleOnly)
{
    Visit("GlamMainArea");
    // A toy in the seat comes first, while the chair is still empty, so a tracker that counts any
    // item would be caught.
    Put("I_200_0_Teddy", "CarChair/Seat");
    EXPECT_THAT(Take(), IsEmpty());
    // The same avatar goes from one chair to the other, so both stats come from one person and
    // arrive in this order.
    for (const char* seat : {"CarChair/Seat", "WashChair/Seat"})
        Drop(ItemById("Avatar_Kim"), At(seat).GetTransform().Position().XY());
    EXPECT_THAT(Take(), ElementsAre("disabled: placed_character_to_car_chair",
                                    "disabled: placed_character_to_hair_wash_chair"));
}

TEST_F(TrackersTest, ACupReportsCoffeeUnlessItHeldCoffeeBefore)
{
    Visit(kEmptyRoom);
    auto& cup = *Spawn("I_12_1_Cup", {-8, -9}).Get<ItemIngredients>();
    const struct {
        const char* ingredient;
        bool byPlayer;
        size_t reports;
    } pours[] = {{"Espresso148", false, 0}, {"Espresso148", true, 0}, {"Milk", true, 0}, {"Espresso148", true, 1}};
    for (const auto& [name, byPlayer, reports] : pours) {
        cup.AddIngredient(engine::Assets::Find<ItemIngredientSO>(std::string("Scriptable Objects/Ingredients/") + name),
                          byPlayer);
        // Builds a list with the label repeated `reports` times, so 0 stands for an empty list.
        EXPECT_EQ(Take(), std::vector<std::string>(reports, "disabled: made_black_coffee")) << name;
    }
}

TEST_F(TrackersTest, ABunTellsFruitFromCream)
{
    Visit(kEmptyRoom);
    ScrollController::Instance()->SetCameraXPos(-8);
    // The bun is not moved in this test, so its middle is worked out once and serves for both
    // toppings.
    const Vec2 bun = Middle(Spawn("I_1041_0_Bun", {-8, -9}));
    Carry(Spawn("I_132_0_Strawberry", {-14, -9}), bun);
    EXPECT_THAT(Take(), ElementsAre("disabled: decorated_bun_with_fruits"));
    PickUp(Spawn("I_3066_0_Icing", {-14, -9}));
    // The icing is still held when its stat is checked: it works while it is over the bun, whereas
    // the strawberry is dropped there.
    CarryTo(bun, 2);
    EXPECT_THAT(Take(), ElementsAre("disabled: decorated_bun_with_cream"));
}

TEST_F(TrackersTest, ASecretTapWithALimitIsReportedThatOften)
{
    Visit("ParkAreaMain");
    // Takes the first object that has this component and raises its limit to 3. The test relies on
    // this being the object that is clicked below.
    const int64_t report = (*play)("find", "type", "AnalyticsSecretSpawnOnClick")["objects"][0]["id"].Whole();
    (*play)("set", "id", report, "component", "AnalyticsSecretSpawnOnClick", "field", "limit", "value", 3);
    // Five clicks against a limit of 3 must leave exactly three reports. They go straight to the
    // handler, without touches, and `events` is read without a wait. The label has no "_once", as
    // it may come more than once.
    for (int tap = 0; tap < 5; ++tap)
        The<ClickActionBase>("Wisteria/Report").HandleClick();
    EXPECT_EQ(events, std::vector<std::string>(3, "found_wisteria_key"));
}

TEST_F(TrackersTest, TheFirstItemOutOfAWatchedContainerIsReportedWithItsConfiguredStat)
{
    Visit("GlamMainArea");
    TakeOutOf("Vanity/Drawer/Inside");
    // The second item out of the same drawer must not add a report, so the list below has one
    // entry for two removals.
    TakeOutOf("Vanity/Drawer/Inside");
    EXPECT_THAT(Take(), ElementsAre("took_item_from_mirror_drawer_once"));
}

TEST_F(TrackersTest, ThePosePanelReportsItsFirstAndEveryFifthOpening)
{
    Visit("GlamMainArea");
    auto& panel = *InfluencerMode::InfluencerModeController::Instance();
    std::vector<std::string> reports;
    // Twelve openings take in the first, fifth and tenth and also show that those in between, and
    // the two after, stay silent.
    for (int opening = 1; opening <= 12; ++opening) {
        panel.OpenAnimationSelection(*ItemById("Avatar_Kim").Get<SavableAvatar>(), true);
        // The number of the opening goes in front of the label, so the check covers when a report
        // came as well as what it said.
        for (const std::string& label : Take())
            reports.push_back(std::to_string(opening) + ":" + label);
        panel.ToggleInfluencerMode(false, opening % 2 == 0); // with and without its head button
        // The panel gets time to close, so that the next round is a new opening.
        Wait(1.5);
    }
    EXPECT_THAT(reports, ElementsAre("1: animation_interface_opened_1_time", "5: animation_interface_opened_5_times",
                                     "10: animation_interface_opened_10_times"));
}

TEST_F(TrackersTest, MachinesReportTheirUse)
{
    Visit("VerurEvezMain");
    const Vec2 grinder = LookAt("Counter/CoffeeMachine/Grinder");
    Carry(Spawn("I_4903_0_Beans", {4, -10}), grinder);
    EXPECT_THAT(Take(), Contains("disabled: filled_coffee_machine"));
    Tap(grinder);
    // Grinding takes a while, and the coffee is reported some time after the tap.
    Wait(3);
    EXPECT_THAT(Take(), Contains("disabled: made_black_coffee"));

    Visit("ZudUveRavazoMain");
    TapOn("CashMachine/CashDesk/Button");
    EXPECT_THAT(Take(), ElementsAre("took_money_from_ATM_once"));

    Visit("ZudUveRavazoSecurity");
    // The cover has to be tapped first and given a second before the button under it can be
    // pressed.
    TapOn("SecurityAlarm/Cover");
    Wait(1);
    TapOn("SecurityAlarm/Button");
    TapOn("GuardDesk/Printer");
    Wait(2);
    EXPECT_THAT(Take(),
                ElementsAre("disabled: turned_on_alarm_in_security_room", "disabled: printed_photo_in_security_room"));

    Visit("DizerovEzavScienceClassroom");
    const Vec2 board = LookAt("Smartboard/Screen");
    // Drawing is a stroke and not the carrying of an item, so the finger is put down directly on
    // the board. Touches use screen coordinates, hence the conversion. The stroke then runs 3
    // units to the right and ends still on the same line.
    engine::Touches::Down(0, engine::Camera::Main()->WorldToScreen(board));
    Frames(2);
    CarryTo(board + Vec2{3, 0}, 0.1);
    Release(board + Vec2{3, 0});
    EXPECT_THAT(Take(), ElementsAre("painted_on_the_science_class_board_once"));
}

TEST_F(TrackersTest, ButtonsAndScreensAreReported)
{
    // Looks a button up by name and taps the screen position that the game gives for the first
    // match, so the press takes the same way as a player's touch.
    const auto press = [&](const char* button) {
        const Play::Answer found = (*play)("find", "name", button);
        const engine::Node screen = found["objects"][0]["screen"];
        (*play)("tap", "x", screen[0].Number(), "y", screen[1].Number());
    };
    Visit(kEmptyRoom);
    press("DayCycleButton");
    EXPECT_THAT(Take(), ElementsAre("changed_daytime_once"));

    GoTo("AvatarCustomization");
    EXPECT_THAT(Take(), Contains("entered_character_customization_1_time"));

    GoTo("MainMap");
    Wait(2);
    press("StartButton");
    // The start button leads on to the next screen, which needs time before the news button can be
    // found and tapped.
    Wait(3);
    press("NewsButton");
    EXPECT_THAT(Take(), Contains("opened_newspaper_1_time"));
}
