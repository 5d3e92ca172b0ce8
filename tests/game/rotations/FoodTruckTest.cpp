/*
 * Checks the park's food truck, which follows the day of the year: corn dog, soda and boba truck
 * in turn. Visit starts the game on a date, directly in the park or by way of the town; the tests
 * then look into the standing truck through Truck and In, and read the reported changes through
 * Changes. Much rests on what is kept between visits: seated avatars go home, a new truck is
 * stocked once, and things left behind stay in the park.
 */
#include "game/hints/HintNewFoodTruck.h"
#include "game/people/animation/AnimationController.h"
#include "game/people/bar/AvatarsDataController.h"
#include "game/people/outfits/records/AvatarStylingDataManager.h"
#include "services/base/SavedData.h"
#include "services/servertime/ServerTime.h"
#include "tests/support/Boutique.h"

#include <gmock/gmock.h>

using namespace VidorudIvode;
using namespace std::chrono_literals;
using Kivorra::ServerTimePackage::ServerTime;
using testing::ElementsAre;
using testing::HasSubstr;
using testing::IsEmpty;
using testing::SizeIs;

namespace {

constexpr const char* kPark = "ParkAreaMain";

class FoodTruckTest : public Boutique {
protected:
    /// By way of the town, server time is known before the park loads; in a direct start it comes afterwards.
    void Visit(Moment when, bool byWayOfTown = true, int zoneMinutes = 0)
    {
        StartOn(when, byWayOfTown ? "MainMap" : kPark, zoneMinutes);
        if (byWayOfTown)
            GoTo(kPark);
        Frames(2);
    }

    static std::vector<std::string> ActiveChildren(const engine::Object& parent)
    {
        std::vector<std::string> names;
        for (const engine::Object* child : parent.Children())
            if (child->IsActive())
                names.push_back(child->Name());
        return names;
    }
    // The stand also holds the sign, so this relies on the truck coming first among the active
    // children. In() asks again on each call, so the same place name means another truck after a
    // change.
    static std::string Truck() { return ActiveChildren(At("FoodTruckStand")).front(); }
    static std::string In(const std::string& place) { return "FoodTruckStand/" + Truck() + "/" + place; }
    void Seat(const std::string& avatarID, const std::string& place)
    {
        Drop(ItemById(avatarID), At(In(place)).GetTransform().Position().XY());
        ASSERT_THAT(Contents(In(place)), SizeIs(1));
    }

    /// The reported changes since the last call.
    std::vector<std::string> Changes()
    {
        // Reading empties the list, so a call whose result is dropped serves to forget earlier
        // events before the next visit.
        std::vector<std::string> changes = std::exchange(events, {});
        std::erase_if(changes, [](const std::string& label) { return label.find("food_truck") == label.npos; });
        return changes;
    }
};

TEST_F(FoodTruckTest, TheScheduleFollowsTheDayOfTheYear)
{
    StartOn(Day(2026, 1, 1), "MainMap");
    // The first stay covers days 1 to 4, later ones three days each. Day 364 is (364 - 2) / 3 =
    // 120 stays on, and 120 % 3 = 0 gives truck 0. Day 365 has one day left instead of three,
    // because the new year starts over with truck 0.
    const struct {
        int day, truck, daysLeft;
    } cases[] = {{1, 0, 4}, {2, 0, 3},  {4, 0, 1},  {5, 1, 3},   {7, 1, 1},
                 {8, 2, 3}, {10, 2, 1}, {11, 0, 3}, {364, 0, 1}, {365, 1, 1}};
    for (const auto& [day, truck, daysLeft] : cases) {
        const std::chrono::milliseconds now = (Day(2026, 1, 1) + (day - 1) * 24h).time_since_epoch();
        ServerTime::SetDebugStartTimestamp(now.count());
        FoodTrucksRotationData schedule;
        schedule.InitializeTruckIndexByDayArray(3, 3);
        schedule.UpdateTimeFromServer();
        EXPECT_EQ(schedule.CurrentTruckIndex, truck) << day;
        EXPECT_EQ(schedule.GetDaysLeftToNextTruck(), daysLeft) << day;
    }
}

// Each TEST_P of this class runs twice, since the result must not depend on whether the park or
// the server time comes first.
class FoodTruckChangeTest : public FoodTruckTest, public testing::WithParamInterface<bool> {};
INSTANTIATE_TEST_SUITE_P(ByWayOfTown, FoodTruckChangeTest, testing::Bool());

TEST_P(FoodTruckChangeTest, SendsTheSeatedHomeAndStocksTheNewTruckOnce)
{
    Visit(Day(2026, 1, 10), GetParam());
    EXPECT_EQ(Truck(), "BobaTruck");
    EXPECT_THAT(ActiveChildren(At("FoodTruckStand/Sign/Days")), ElementsAre("One"));
    EXPECT_THAT(Changes(), ElementsAre(HasSubstr("food_truck_changed_to_boba_truck_1_times")));
    Seat("Avatar_Lea", "Driver");
    Seat("Avatar_Kai", "Helper");

    Visit(Day(2026, 1, 12), GetParam());
    Kill(); // nothing of the change is kept without the room's save
    // Drops the killed visit's report. The next one must say 1 again and not 2, as that count was
    // not kept either.
    Changes();
    Visit(Day(2026, 1, 12), GetParam());
    EXPECT_EQ(Truck(), "CornDogTruck");
    EXPECT_THAT(Contents(In("Shelf")), SizeIs(4));
    ASSERT_THAT(Contents(In("Vendor")), SizeIs(1));
    EXPECT_EQ(Contents(In("Vendor")).front()->InstanceID(), "Avatar_Otto");
    EXPECT_THAT(Changes(), ElementsAre(HasSubstr("food_truck_changed_to_corn_dog_truck_1_times")));
    // Leaves three of the four pieces. Neither regaining focus nor a restart on January 13, the
    // last day of this stay, may fill the shelf again.
    TakeOutOf(In("Shelf"));
    (*play)("focus", "on", false);
    (*play)("focus", "on", true);

    for (int visit = 0; visit < 2; ++visit) {
        for (const char* id : {"Avatar_Lea", "Avatar_Kai"}) {
            EXPECT_TRUE(AvatarsDataController::IsAvatarInsideAvatarSelection(id)) << id << visit;
            EXPECT_FALSE(SavableItemLoader::GetItemByID(id)) << id << visit;
        }
        EXPECT_FALSE(SavableItemLoader::GetItemByID("Avatar_Yuki")) << "she has left with her truck";
        EXPECT_THAT(Contents(In("Shelf")), SizeIs(3));
        EXPECT_THAT(Changes(), IsEmpty());
        if (visit == 0)
            Visit(Day(2026, 1, 13), GetParam());
    }
}

TEST_P(FoodTruckChangeTest, WhatWasLeftInATruckStaysInThePark)
{
    Visit(Day(2026, 1, 2), GetParam());
    Put("I_1064_3_Purse", In("Counter"));
    ASSERT_THAT(Contents(In("Counter")), SizeIs(3));
    const std::string onCounter = Contents(In("Counter")).back()->InstanceID();
    // Spawned below the counter and then added straight to the vendor's first container, so this
    // purse is in his hand and not on the counter.
    ItemDraggable& given = Spawn("I_1064_3_Purse", At(In("Counter")).GetTransform().Position().XY() - Vec2(0, 8));
    const std::string inHand = given.InstanceID();
    ItemsContainer& hand = *ItemById("Avatar_Otto").GetSavableItem()->Containers().front().container;
    hand.AddItem(given, hand.GetTransform().Position());
    ItemsContainer& counter = The<ItemsContainer>(In("Counter") + "/Items");
    counter.AddItem(ItemById("Avatar_Kai"), counter.GetTransform().Position());
    AvatarStylingDataManager::SaveAddedDressUpItem("Avatar_Otto", *Item("LabCoat").Clone());

    Visit(Day(2026, 1, 5), GetParam());
    Kill();
    // January 5 brings the soda truck, January 11 the corn dog truck with three fresh corn dogs.
    // Both purses must lie loose in the park each time.
    for (const int day : {5, 11}) { // the next truck, and the same one again
        Visit(Day(2026, 1, day), GetParam());
        for (const std::string& id : {onCounter, inHand}) {
            ASSERT_TRUE(SavableItemLoader::GetItemByID(id)) << day;
            EXPECT_FALSE(ItemById(id).IsInsideContainer());
            EXPECT_TRUE((engine::Rect{{-56, -10}, {-41, -6.5f}}.Contains(Place(ItemById(id)))));
        }
        EXPECT_TRUE(AvatarsDataController::IsAvatarInsideAvatarSelection("Avatar_Kai"));
        EXPECT_THAT(Items("CornDog"), SizeIs(day == 5 ? 0 : 3)) << "the stock is not handed back";
    }
    Visit(Day(2026, 1, 12), GetParam());
    EXPECT_THAT(Garments("LabCoat"), SizeIs(1)) << "the vendor has returned it";
}

TEST_P(FoodTruckChangeTest, AClockThatIsSetBackSendsTheSeatedHomeToo)
{
    Visit(Day(2026, 1, 5), GetParam());
    Seat("Avatar_Lea", "Driver");
    // January 4 is earlier than the last visit and belongs to the previous truck, so a step back
    // in time must count as a change.
    Visit(Day(2026, 1, 4), GetParam());
    EXPECT_EQ(Truck(), "CornDogTruck");
    EXPECT_TRUE(AvatarsDataController::IsAvatarInsideAvatarSelection("Avatar_Lea"));
}

TEST_F(FoodTruckTest, AReturningTruckBringsItsVendorBackAndLeavesTakenFoodAlone)
{
    Visit(Day(2026, 1, 2));
    Drop(ItemById("Avatar_Otto"), At("BenchBlossom").GetTransform().Position().XY() + Vec2(0, 2));
    ASSERT_THAT(Contents(In("Vendor")), IsEmpty());
    TakeOutOf(In("Shelf"));
    Changes();

    // Nine days later the truck index is 0 as before, so comparing indexes alone would miss this
    // change.
    Visit(Day(2026, 1, 11)); // the same truck, a round later
    EXPECT_THAT(Changes(), ElementsAre(HasSubstr("corn_dog_truck_2_times")));
    ASSERT_THAT(Contents(In("Vendor")), SizeIs(1));
    const AnimationData* playing =
        ItemById("Avatar_Otto").Get<AnimationController>()->GetActiveAnimationData(TrackName::Item);
    ASSERT_TRUE(playing);
    EXPECT_EQ(playing->GetAnimationName(), AnimationName::FoodTruckIdle);
    // The new stock has three corn dogs; the one taken on January 2 makes four.
    EXPECT_THAT(Items("CornDog"), SizeIs(4));
}

TEST_F(FoodTruckTest, TheDayIsLocalAndAStoredDateIsNotShiftedByTheZone)
{
    constexpr int kZone = 10 * 60;
    Visit(Day(2026, 1, 4, 13), false, kZone); // 23:00 on the corn dog truck's last day
    Changes();
    Visit(Day(2026, 1, 4, 15), false, kZone);
    // The text holds the first visit's local time in spite of its Z. Ten hours added once more
    // would give 09:00 on January 5, already the soda truck's time, and the change would go
    // unreported.
    EXPECT_EQ(Kivorra::SavedData::GetString(FoodTrucksRotationData::LAST_LOGIN_DATE), "2026-01-04T23:00:00Z");
    EXPECT_THAT(Changes(), ElementsAre(HasSubstr("soda_truck_1_times")));
}

TEST_F(FoodTruckTest, AVisitWhileTheClockWasAheadDoesNotStopTheChanges)
{
    Visit(Day(2090, 1, 1));
    ASSERT_EQ(Truck(), "CornDogTruck");
    // The last visit now lies 64 years ahead; waiting for a later date would keep the corn dog
    // truck.
    Visit(Day(2026, 1, 6));
    EXPECT_EQ(Truck(), "SodaTruck");
}

TEST_F(FoodTruckTest, AParkThatStaysOpenOvernightGetsTheNewTruck)
{
    Visit(Day(2026, 1, 4));
    ResumeOn(Day(2026, 1, 5));
    EXPECT_EQ(Truck(), "SodaTruck");
    EXPECT_THAT(Contents(In("Vendor")), SizeIs(1));
}

TEST_F(FoodTruckTest, WithoutServerTimeTheLastTruckStaysAlsoOnRegainingFocus)
{
    Visit(Day(2026, 1, 6), false);
    offline = true;
    // January 9 belongs to the boba truck, but without server time the soda truck stays, and the
    // sign shows the lost connection instead of the days.
    Visit(Day(2026, 1, 9), false);
    (*play)("focus", "on", false);
    (*play)("focus", "on", true);
    EXPECT_EQ(Truck(), "SodaTruck");
    EXPECT_THAT(Contents(In("Vendor")), SizeIs(1));
    EXPECT_TRUE(At("FoodTruckStand/Sign/NoConnection").IsActive());
    EXPECT_FALSE(At("FoodTruckStand/Sign/Days").IsActive());
}

TEST_F(FoodTruckTest, TheTownTagsANewTruckAcrossTheEndOfTheYear)
{
    const auto shownIcons = [this](Moment when) {
        StartOn(when, "MainMap");
        IntroManager::Instance()->StartSequenceToMap();
        Wait(1.5);
        const engine::Object& tag = *InScene("/Town/Hub/Houses/ParkHouse/FoodTruckTag");
        return tag.Get<HintNewFoodTruck>()->IsVisible() ? ActiveChildren(tag) : std::vector<std::string>();
    };
    EXPECT_THAT(shownIcons(Day(2025, 12, 28)), ElementsAre("CornDog"));
    // Entering the park makes this truck known, so December 30, in the same stay (days 362 to
    // 364), shows no tag. January 5 has a smaller day number than 362 and must still count as new.
    GoTo(kPark);
    EXPECT_THAT(shownIcons(Day(2025, 12, 30)), IsEmpty());
    EXPECT_THAT(shownIcons(Day(2026, 1, 5)), ElementsAre("Soda"));
}

} // namespace
