/*
 * Checks a rotation of three clothes collections, Beach, Snow and Party, seven days each, by
 * starting the game on chosen dates and looking at the stage. In many tests a visit adds a coat
 * and a bag with AddOwnThings, the date moves on, and ExpectOwnThingsReturned looks for both in
 * the drop area. Later visits build on what earlier ones stored, so their order matters.
 */
#include "engine/text/Text.h"
#include "engine/time/Time.h"
#include "game/rotations/clothes/ClothesCollectionSettings.h"
#include "services/servertime/ServerTime.h"
#include "tests/support/Boutique.h"
#include "tests/support/ErrorLog.h"

#include <gmock/gmock.h>

using namespace VidorudIvode;
using namespace std::chrono_literals;
using Kivorra::ServerTimePackage::ServerTime;
using testing::Contains;
using testing::ElementsAre;
using testing::IsEmpty;
using testing::Not;
using testing::SizeIs;

namespace {

constexpr const char* kShop = "ZinnabelFirstFloor";
constexpr const char* kBeachMannequin = "CollectionStage/Beach/RightMannequin";
constexpr const char* kBeachPedestal = "CollectionStage/Beach/LeftPedestal/Top";

class ClothesCollectionTest : public Boutique {
protected:
    // The collections change on June 12, 19 and 26, so each date lies one day into its stay; 21
    // days more, three stays of seven, lead back to the same collection.
    static constexpr Moment kBeachWeek = Day(2025, 6, 13), kSnowWeek = Day(2025, 6, 20), kPartyWeek = Day(2025, 6, 27);

    void Visit(Moment when)
    {
        StartOn(when, kShop);
        Wait(0.5);
    }

    static std::vector<std::string> Shown()
    {
        std::vector<std::string> shown;
        for (const char* name : {"Beach", "Snow", "Party"})
            if (At(std::string("CollectionStage/") + name).IsActive())
                shown.push_back(name);
        return shown;
    }
    static size_t ItemsIn(const std::string& collection)
    {
        return At("CollectionStage/" + collection).GetAllInChildren<ItemDraggable>().size();
    }
    static std::string Sign() { return The<engine::Text>("CollectionStage/Sign/Time").GetText(); }
    static bool IsInDropArea(const ItemDraggable& item)
    {
        // Position alone is not enough: an item that is still in a container or is inactive does
        // not count as handed back.
        return !item.IsInsideContainer() && item.GetObject().IsActive() &&
               engine::Rect{{-77.5f, -10.3f}, {-58.5f, -6.5f}}.Contains(Place(item));
    }
    static std::vector<ItemDraggable*> ReturnedItems()
    {
        std::vector<ItemDraggable*> items = Items("");
        std::erase_if(items, [](const ItemDraggable* item) { return !IsInDropArea(*item); });
        return items;
    }

    /// A jacket on a mannequin and a bag on a pedestal; returns the bag's id.
    std::string AddOwnThings()
    {
        Dress(kBeachMannequin, "LabCoat");
        Put("I_1064_3_Purse", kBeachPedestal);
        // One shipped piece already stands on the pedestal, so the bag makes two and is the last
        // entry.
        EXPECT_THAT(Contents(kBeachPedestal), SizeIs(2));
        return Contents(kBeachPedestal).back()->InstanceID();
    }
    static void ExpectOwnThingsReturned(const std::string& bag)
    {
        ASSERT_THAT(Garments("LabCoat"), SizeIs(1));
        // The match is exact: a shipped piece lying in the area fails it just as a missing coat or
        // bag does.
        EXPECT_THAT(ReturnedItems(), testing::UnorderedElementsAre(Garments("LabCoat").front(), &ItemById(bag)));
    }
};

TEST_F(ClothesCollectionTest, TheCalendarTellsTheCollectionAndTheTimeLeft)
{
    StartOn(kBeachWeek, "MainMap");
    const auto& calendar =
        *engine::Assets::Find<ClothesCollectionSettings>("Scriptable Objects/ClothesCollectionSettings");
    // The time left runs one minute past the real change, and the text rounds up to whole minutes.
    // One second before 23:00 on June 17, 90'001 seconds remain; the extra minute makes 90'061, or
    // 1501.02 minutes, shown as 1502, which is "1:01:02".
    const struct {
        Moment now;
        int index;
        float secondsLeft;
        const char* text;
    } cases[] = {
        {Day(2025, 6, 18, 23) + 59min, 0, 120, "0:00:02"},
        {Day(2025, 6, 19, 0), 1, 604'860, "7:00:01"},
        {Day(2025, 7, 3, 0), 0, 604'860, "7:00:01"},
        {Day(2025, 6, 18, 23) + 61s, 0, 3'599, "0:01:00"},
        {Day(2025, 6, 17, 23) - 1s, 0, 90'061, "1:01:02"},
        {Day(2025, 6, 11, 0), 2, 86'460, "1:00:01"}, // before the start
    };
    for (const auto& [now, index, secondsLeft, text] : cases) {
        const std::chrono::milliseconds sinceEpoch = now.time_since_epoch();
        // Server time is the start stamp plus the time since startup, so the latter is subtracted
        // to make the clock read `now`.
        ServerTime::SetDebugStartTimestamp(sinceEpoch.count() - ServerTime::RealtimeSinceStartup());
        EXPECT_EQ(calendar.CurrentCollectionIndex(), index) << text;
        EXPECT_EQ(calendar.TimeLeftInSeconds(), secondsLeft);
        EXPECT_EQ(calendar.FormattedTimeLeft(), text);
    }

    const ErrorLog errors;
    ClothesCollectionSettings wrong;
    engine::FromJson(R"({"startDay": 31, "stayDuration": 0})", wrong);
    wrong.Validate();
    EXPECT_EQ(errors.Text(), "Invalid day 31 for 2025/6.\nStay duration must be greater than 0.\n");
}

TEST_F(ClothesCollectionTest, OwnThingsComeBackThoughTheStatsFileIsDamaged)
{
    Visit(kBeachWeek);
    const std::string bag = AddOwnThings();
    Quit();
    // The file is cut to zero bytes only after Quit has ended the first run, so it is the next
    // start that meets it empty.
    std::filesystem::resize_file(DataFolder() + "/Data/SavePairs/Saved_Stats.data", 0);
    Visit(kSnowWeek);
    ExpectOwnThingsReturned(bag);
}

TEST_F(ClothesCollectionTest, OwnThingsSurviveARestartAndComeBackTwoPeriodsLater)
{
    Visit(kBeachWeek);
    const size_t shipped = ItemsIn("Beach");
    const std::string bag = AddOwnThings();

    Visit(kBeachWeek + 24h);
    EXPECT_THAT(Worn(kBeachMannequin), Contains("LabCoat"));
    EXPECT_THAT(ReturnedItems(), IsEmpty());

    // The Snow week is skipped, so the return must not depend on a visit during the very next
    // period.
    Visit(kPartyWeek);
    EXPECT_THAT(Shown(), ElementsAre("Party"));
    EXPECT_EQ(ItemsIn("Party"), shipped);
    ExpectOwnThingsReturned(bag);

    Visit(kBeachWeek + 21 * 24h);
    EXPECT_EQ(ItemsIn("Beach"), shipped);
    EXPECT_THAT(Worn(kBeachMannequin), Not(Contains("LabCoat")));
    ExpectOwnThingsReturned(bag); // and nothing of the party
}

TEST_F(ClothesCollectionTest, AKillAfterTheChangeNeitherLosesNorDoublesAnything)
{
    Visit(kBeachWeek);
    const std::string bag = AddOwnThings();
    Visit(kSnowWeek);
    // The run ends right after the change; the next start must still come to one coat and one bag.
    Kill();
    Visit(kSnowWeek + 1h);
    EXPECT_THAT(Shown(), ElementsAre("Snow"));
    ExpectOwnThingsReturned(bag);
}

TEST_F(ClothesCollectionTest, TheCountdownChangesTheCollectionDuringAVisit)
{
    Visit(Day(2025, 6, 19, 0) - 20s);
    EXPECT_EQ(Sign(), "0d:00h:02m");
    const std::string bag = AddOwnThings();
    engine::Time::SetScale(15);
    Wait(3);
    EXPECT_EQ(Sign(), "0d:00h:01m");
    EXPECT_THAT(Shown(), ElementsAre("Beach"));

    // 61 seconds past midnight is beyond the extra minute too. Setting the stamp in each frame
    // holds the clock there while the scaled countdown runs out; 300 frames are the limit if no
    // change comes.
    const std::chrono::milliseconds end = (Day(2025, 6, 19, 0) + 61s).time_since_epoch();
    for (int frame = 0; frame < 300 && Shown().front() == "Beach"; ++frame) {
        ServerTime::SetDebugStartTimestamp(end.count() - ServerTime::RealtimeSinceStartup()); // it ignores the scale
        Frames(1);
    }
    engine::Time::SetScale(1);
    EXPECT_THAT(Shown(), ElementsAre("Snow"));
    // 604'860 seconds less the 61 already gone are 604'799, which round up to exactly seven days.
    EXPECT_EQ(Sign(), "7d:00h:00m");
    EXPECT_FALSE(IsInDropArea(ItemById(bag))) << "the bag must still be in flight";
    Wait(1.5);
    ExpectOwnThingsReturned(bag);
}

TEST_F(ClothesCollectionTest, ABoutiqueThatStaysOpenOvernightShowsTheNewCollection)
{
    Visit(Day(2025, 6, 18));
    const std::string bag = AddOwnThings();
    ResumeOn(Day(2025, 6, 19));
    EXPECT_THAT(Shown(), ElementsAre("Snow"));
    // A Day without an hour is 10:00: 604'860 - 36'000 = 568'860 seconds, or 6 days, 14 hours and
    // 1 minute.
    EXPECT_EQ(Sign(), "6d:14h:01m");
    ExpectOwnThingsReturned(bag);
}

TEST_F(ClothesCollectionTest, WhatWasTakenAwayIsKeptAndReportedOncePerPeriod)
{
    // The number in the label is the collection's index plus one: 1 for Beach, 2 for Snow.
    const auto reports = [&](int number) {
        return std::ranges::count_if(events, [&](const std::string& label) {
            return label.find(fmt::format("removed_any_clothes_from_collection_{}", number)) != label.npos;
        });
    };
    Visit(kBeachWeek);
    Dress(kBeachMannequin, "LabCoat");
    EXPECT_EQ(reports(1), 0);
    const std::string shell = Contents(kBeachPedestal).front()->InstanceID();
    TakeOutOf(kBeachPedestal);
    EXPECT_EQ(reports(1), 1);
    PullOff(kBeachMannequin, "Chest");
    PullOff(kBeachMannequin, "Head/Crown");
    EXPECT_EQ(reports(1) + reports(2), 1);

    Visit(kSnowWeek);
    EXPECT_THAT(Garments("LabCoat"), SizeIs(1)) << "taken off again, so not handed back";
    EXPECT_EQ(reports(2), 0);
    PullOff("CollectionStage/Snow/LeftMannequin", "Head/Crown");
    EXPECT_EQ(reports(2), 1);

    Visit(kBeachWeek + 21 * 24h);
    // The shell taken three weeks earlier still exists, and yet the pedestal holds its one piece
    // again.
    EXPECT_TRUE(SavableItemLoader::GetItemByID(shell));
    EXPECT_THAT(Contents(kBeachPedestal), SizeIs(1));
}

TEST_F(ClothesCollectionTest, WithoutServerTimeTheStoredCollectionStays)
{
    Visit(kBeachWeek);
    const size_t shipped = ItemsIn("Beach");
    offline = true;
    Visit(kSnowWeek);
    EXPECT_THAT(Shown(), ElementsAre("Beach"));
    EXPECT_EQ(ItemsIn("Beach"), shipped);
}

TEST_F(ClothesCollectionTest, AFirstVisitWithoutServerTimeShowsTheFirstCollection)
{
    // With neither a stored collection nor server time, index 0 is shown, although June 20 belongs
    // to Snow.
    offline = true;
    Visit(kSnowWeek);
    ASSERT_THAT(Shown(), ElementsAre("Beach"));
    const std::string bag = AddOwnThings();
    offline = false;
    Visit(kSnowWeek);
    EXPECT_THAT(Shown(), ElementsAre("Snow"));
    ExpectOwnThingsReturned(bag);
}

TEST_F(ClothesCollectionTest, TheTownShowsTheCountdown)
{
    StartOn(Day(2025, 6, 19, 0), "MainMap");
    const engine::Object& time = *InScene("/Town/Hub/Houses/BoutiqueHouse/CollectionCountdown/Time");
    EXPECT_FALSE(time.IsActive());
    // The wait does not alter the text: some 604'857 seconds are left, still rounded up to 7 days
    // and 1 minute.
    Wait(2.5);
    EXPECT_TRUE(time.IsActive());
    EXPECT_EQ(time.Get<engine::Text>()->GetText(), "7:00:01");
    EXPECT_EQ(time.Get<engine::Text>()->GetColor().a, 1);
}

} // namespace
