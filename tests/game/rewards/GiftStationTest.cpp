/*
 * Checks the gift station: the shots that use up gifts, the twenty-hour wait, the choice of gift
 * and platform, and what becomes of boxes and toys later. Two stores have to agree: the key-value
 * store holds the gift count and the timer, while the saved rooms hold the boxes. StartOn begins
 * the game at a chosen moment and keeps what the test has stored so far, so it also serves as a
 * reload; ResumeOn moves the clock under a running game. Tests carry ids across a restart and look
 * the items up again.
 */
#include "engine/platform/Background.h"
#include "engine/render/Camera.h"
#include "engine/text/Text.h"
#include "engine/time/SplineFollower.h"
#include "engine/ui/UiImage.h"
#include "game/items/clicks/ClickHandler.h"
#include "game/items/colliders/BoundsCollider.h"
#include "game/placement/containers/ItemsContainer.h"
#include "game/rewards/RewardsDataManager.h"
#include "game/rewards/RewardsGiftboxController.h"
#include "game/rewards/RewardsListHolder.h"
#include "game/rewards/RewardsMeter.h"
#include "game/rewards/RewardsPlatforms.h"
#include "game/saving/PersistentItemsData.h"
#include "game/saving/shipped/AreaReset.h"
#include "game/shops/packing/PackingBoxController.h"
#include "game/shops/storage/StorageClosetController.h"
#include "services/base/SavedData.h"
#include "tests/support/Calendar.h"
#include "tests/support/ErrorLog.h"

using Kivorra::SavedData;
using namespace RewardsStation;
using namespace VidorudIvode;
using namespace std::chrono_literals;

namespace {

class GiftStationTest : public Calendar {
protected:
    // The moment is ten in the morning, as the stored start of 10:00:00 below shows. No seasonal
    // gift falls on this day, so a new game has one shot.
    static constexpr Moment kJune = Day(2026, 6, 1);
    static constexpr const char* kShop = "GlimmosGifts";

    static RewardsDataManager& Station() { return *RewardsDataManager::Instance(); }
    static RewardsSaveData Stored() { return RewardsDataManager::LoadDataStatic(); }
    static const std::string& Bar() { return The<engine::Text>("GiftStation/Cannon/Timer/Canvas/Words").GetText(); }
    static std::string GiftIn(const ItemDraggable& box)
    {
        return box.Get<RewardsGiftboxController>()->RewardContainerId();
    }

    /// Enters the shop with these values in the key-value store.
    void EnterWith(const std::string& record, double goldenZone = -1, int zoneMinutes = 0)
    {
        // Starting in another room lets both values be stored before the shop is entered and the
        // station reads them. A golden zone of -1 stands for none.
        StartOn(kJune, "GlamStorageRoom", zoneMinutes);
        SavedData::SetJSON(RewardsDataManager::SAVE_DATA_KEY, record);
        SavedData::SetDouble(RewardsMeter::GOLDEN_SHOT_SAVE_KEY, goldenZone);
        GoTo(kShop);
        Wait(1);
    }
    void PressAt(float arrow)
    {
        auto& follower = The<engine::SplineFollower>("GiftStation/Meter/Arrow");
        // The arrow has to stand still first, or it could move on before the tap arrives.
        follower.Pause();
        follower.SetTime(arrow);
        TapOn("GiftStation/Meter/Button");
    }
    /// A toy out of an earlier gift.
    ItemDraggable& Toy(Vec2 where)
    {
        ItemDraggable& toy = Spawn("I_6010_0_ToyMonkey", where);
        PersistentItemsData::SaveToList(toy);
        return toy;
    }
    /// Returns the box, at rest. An arrow at 0 never meets the golden zone.
    ItemDraggable& Shoot(float arrow = 0)
    {
        PressAt(arrow);
        Wait(3.2);
        // back() needs a box in the room, so use PressAt where the shot may be refused. The wait
        // lets the box land before its place is read.
        return *Items("RewardBox").back();
    }
};

TEST_F(GiftStationTest, FromTheTownTheShopOpensAtTheShootButton)
{
    StartOn(kJune, "MainMap");
    GoTo(kShop);
    const float button = The<RewardsMeter>("GiftStation/Meter").GetTransform().Position().x;
    EXPECT_NEAR(engine::Camera::Main()->GetTransform().Position().x, button, 12); // in view at 4:3 too
}

TEST_F(GiftStationTest, TheLastGiftStartsTwentyHoursAndOnlyOneEverWaits)
{
    StartOn(kJune, kShop);
    EXPECT_EQ(Bar(), "Shots Left: 1");
    Shoot();
    EXPECT_EQ(Bar(), "19:59:56");
    PressAt(0);
    Wait(1);
    EXPECT_EQ(Items("RewardBox").size(), 1u);
    GoTo("MainMap");
    EXPECT_EQ(SavedData::GetJSON("rewards_station_save_data"),
              R"({"<GoldenShotAvailable>k__BackingField":true,"<GiftsLeft>k__BackingField":0,)"
              R"("<RepeatedGiftIndex>k__BackingField":1,"<TimerFullDuration>k__BackingField":72000.0,)"
              R"("<TimerStartTime>k__BackingField":"06/01/2026 10:00:00",)"
              R"("<ClaimedRewardsIds>k__BackingField":["gift1"]})");

    StartOn(kJune + 1h, "MainMap");
    // Twenty hours are 72000 seconds, and one hour has passed: 72000 - 3600. The question is asked
    // on the map, so it must not depend on being in the shop.
    EXPECT_EQ(RewardsDataManager::TimeUntilNextGift(), 68'400);
    StartOn(kJune + 10h, kShop);
    EXPECT_NEAR(The<engine::UiImage>("GiftStation/Cannon/Timer/Canvas/Bar").Amount(), 0.5, 0.001);
    StartOn(kJune + 20h - 2s, kShop);
    EXPECT_EQ(Station().GiftsLeft(), 0);
    Wait(2.5);
    EXPECT_EQ(Station().GiftsLeft(), 1);
    Shoot();
    // Three more days would be long enough for three gifts, but the count stops at one.
    StartOn(kJune + 20h + 72h, kShop);
    EXPECT_EQ(Station().GiftsLeft(), 1);
}

TEST_F(GiftStationTest, AShopThatStaysOpenOvernightHasTheNextGift)
{
    StartOn(kJune, kShop);
    Shoot();
    // The clock jumps while the shop stays open, so the bar and the gift have to follow without a
    // reload.
    ResumeOn(kJune + 19h);
    EXPECT_EQ(Bar().substr(0, 5), "00:59");
    ResumeOn(kJune + 21h);
    EXPECT_EQ(Bar(), "Shots Left: 1");
}

TEST_F(GiftStationTest, UnusualTimerStartsGiveASensibleWait)
{
    // A start is read as UTC first. It is 10:00 UTC now, so 11:00 would lie an hour ahead, too
    // much for drift; read as local time it is 09:00 UTC, an hour ago. 10:20 lies twenty minutes
    // ahead and is kept as it stands, which lengthens the wait by 1200 seconds. An impossible
    // date, or one that is ahead under both readings, gives the full wait from now.
    const std::pair<const char*, float> cases[] = {
        {"06/01/2026 11:00:00", 72'000 - 3600}, // local time, two hours ahead of UTC
        {"06/01/2026 10:20:00", 72'000 + 1200}, // only drift
        {"02/30/2026 10:00:00", 72'000},
        {"06/01/2090 10:00:00", 72'000}, // shot while the clock was ahead
    };
    for (const auto& [start, secondsLeft] : cases) {
        StartOn(kJune, "MainMap", 120);
        SavedData::SetJSON(RewardsDataManager::SAVE_DATA_KEY,
                           engine::ToJson(RewardsSaveData{.GiftsLeft = 0, .TimerStartTime = start}));
        EXPECT_NEAR(RewardsDataManager::TimeUntilNextGift(), secondsLeft, 1) << start;
        // After 21 hours the replaced starts have run out too. The new start must therefore have
        // been stored, not made up afresh whenever the game begins.
        StartOn(kJune + 21h, "MainMap", 120);
        EXPECT_EQ(RewardsDataManager::TimeUntilNextGift(), 0) << start;
    }
}

TEST_F(GiftStationTest, ADamagedRecordDoesNotStopTheGifts)
{
    EnterWith(R"({"<GiftsLeft>k__Back)");
    EXPECT_EQ(Station().GiftsLeft(), 1);

    // The count of 0 is valid and stays, although the start is unreadable. The wait begins anew,
    // so the gift is there 21 hours later.
    EnterWith(engine::ToJson(RewardsSaveData{.GiftsLeft = 0, .TimerStartTime = "yesterday"}));
    EXPECT_EQ(Station().GiftsLeft(), 0);
    StartOn(kJune + 21h, kShop);
    EXPECT_EQ(Station().GiftsLeft(), 1);
}

TEST_F(GiftStationTest, AGoldenHitKeepsTheGiftAndAMissUsesIt)
{
    EnterWith("", 0.5);
    // The zone is stored as 0.5: an arrow at 0.55 still hits it, while one at 0.57 further down no
    // longer does.
    const ItemDraggable& golden = Shoot(0.55f);
    EXPECT_EQ(Station().GiftsLeft(), 1);
    EXPECT_FALSE(Stored().GoldenShotAvailable);
    const Vec2 pinkMiddle = At("GiftStation/Platforms/Pink").GetTransform().ToWorld({0, -0.1f}).XY();
    EXPECT_LT(Distance(Place(golden), pinkMiddle), 0.01f);
    EXPECT_EQ(SavedData::GetDouble("rewards_golden_shot_cof"), -1);
    Wait(3);
    EXPECT_TRUE(At("GiftStation/Screen/Amount").IsActive());
    // The hit has removed the stored zone, so an arrow at its old place is an ordinary shot and
    // costs the gift.
    Shoot(0.5f);
    EXPECT_EQ(Station().GiftsLeft(), 0) << "one golden shot for each gift";

    EnterWith("", 0.5);
    Shoot(0.57f);
    EXPECT_EQ(Station().GiftsLeft(), 0);
    EXPECT_TRUE(Stored().GoldenShotAvailable);
    EXPECT_FALSE(ScrollController::Instance()->BlockScrolling());
}

TEST_F(GiftStationTest, TheArrowChoosesThePlatformAndTheSpotOnIt)
{
    StartOn(kJune, kShop);
    *RewardsDataManager::UnlimitedShots = true;
    Station().AddGifts(1); // no golden shot
    // The arrow's range is divided among the platforms, and within a division it moves the landing
    // spot from left to right: 0.3 is still the right side of Green, and 0.31 already the left
    // side of Pink. The field side holds the expected sign of the x offset.
    const struct {
        float arrow;
        const char* platform;
        float side;
    } cases[] = {{0.3f, "Green", 1}, {0.31f, "Pink", -1}, {1, "Violet", 1}};
    for (const auto& [arrow, platform, side] : cases) {
        const Vec2 landing = Place(Shoot(arrow));
        const Vec2 offset =
            landing - At(std::string("GiftStation/Platforms/") + platform).GetTransform().Position().XY();
        EXPECT_GT(offset.x * side, 1.5f) << platform;
        EXPECT_LT(offset.Length(), 2.7f) << platform;
    }
    EXPECT_EQ(Station().GiftsLeft(), 2);
}

TEST_F(GiftStationTest, ThePlatformsLightUpAsFarAsTheTarget)
{
    StartOn(kJune, kShop);
    The<RewardsPlatforms>("GiftStation/Platforms").PlayShootAnimation(PlatformType::Pink);
    Wait(2);
    const auto light = [](const std::string& platform) {
        return The<engine::Renderer>("GiftStation/Platforms/" + platform + "/Light").GetColor().a;
    };
    EXPECT_EQ((std::vector{light("Green"), light("Pink"), light("Violet")}), (std::vector<float>{1, 1, 0}));
}

TEST_F(GiftStationTest, SeasonalGiftsComeFirstAndOnlyOnce)
{
    StartOn(Day(2026, 10, 28), kShop);
    EXPECT_EQ(Bar(), "Shots Left: 3");
    EXPECT_EQ(GiftIn(Shoot()), "gift101");
    StartOn(Day(2026, 10, 29), kShop);
    // The three shots of the day before were two seasonal gifts and the ordinary one. gift101 is
    // spent, so two remain.
    EXPECT_EQ(Bar(), "Shots Left: 2");
    EXPECT_EQ(GiftIn(Shoot()), "gift102");
    EXPECT_EQ(GiftIn(Shoot()), "gift1");
    EXPECT_EQ(Station().GiftsLeft(), 0);
}

TEST_F(GiftStationTest, EveryGiftOpensAndThenTheListRepeatsWithoutItsFirst)
{
    StartOn(Day(2026, 12, 24), kShop);
    const ErrorLog errors;
    std::string order;
    // Two seasonal gifts come first, then gift 1, then two rounds from gift 2 to the end of the
    // list, so gift 1 appears in the first pass only.
    std::string expected = "201 202 1 ";
    const size_t gifts = RewardsListHolder::Instance()->DefaultRewards().size();
    for (int round = 0; round < 2; ++round)
        for (size_t gift = 2; gift <= gifts; ++gift)
            expected += std::to_string(gift) + " ";
    // Gifts are taken straight from the station, without shots or waiting. Each round adds at
    // least a space to the text, so the loop ends even if the ids are wrong.
    while (order.size() < expected.size()) {
        ItemDraggable& box = *Station().GetAvailableRewardsGift();
        order += GiftIn(box).substr(4) + " ";
        box.GetInChildren<ClickHandler>()->OnClick();
    }
    EXPECT_GE(gifts, 40u);
    EXPECT_EQ(order, expected);
    EXPECT_EQ(errors.Text(), "");
}

TEST_F(GiftStationTest, AShotThatIsCutShortCostsNoGift)
{
    StartOn(kJune, kShop);
    PressAt(0);
    GoTo("MainMap");
    GoTo(kShop);
    Wait(1);
    EXPECT_EQ(Station().GiftsLeft(), 1) << "leaving the room must not cost the gift";

    PressAt(0);
    StartOn(kJune, kShop);
    EXPECT_EQ(Station().GiftsLeft(), 1) << "quitting the game must not cost the gift";
    EXPECT_TRUE(Items("RewardBox").empty());

    PressAt(0);
    // By now the box exists, so the shot counts, and after the restart the box must be found lying
    // below instead of hanging in its flight.
    Wait(0.6);
    StartOn(kJune, kShop);
    EXPECT_EQ(Station().GiftsLeft(), 0) << "a box that was already in the air uses up the gift";
    ASSERT_EQ(Items("RewardBox").size(), 1u);
    EXPECT_LT(Place(*Items("RewardBox")[0]).y, -5);
}

TEST_F(GiftStationTest, AKilledGameKeepsTheGiftWhoseBoxWasNotSaved)
{
    StartOn(kJune, kShop);
    Shoot();
    // The store now says that the gift is used, but the room with the box has not been left and is
    // not saved. The copy holds this half-way state, as a killed game would leave it. Starting
    // from the copy, the game has to notice that the box is missing and give the gift back.
    ASSERT_TRUE(SavedData::SaveNow());
    engine::Background::Finish(); // no file may change during the copy
    CopyFiles("killed");
    at = "killed";
    StartOn(kJune, kShop);
    EXPECT_TRUE(Items("RewardBox").empty());
    EXPECT_EQ(Station().GiftsLeft(), 1);
}

TEST_F(GiftStationTest, ABoxKeepsItsGiftAndUnpacksOnceWithTheTallestToyAtTheBack)
{
    StartOn(kJune, kShop);
    const std::string boxId = Shoot().InstanceID();
    StartOn(kJune, kShop);
    ItemDraggable& box = ItemById(boxId);
    ASSERT_TRUE(PersistentItemsData::IsItemPersistent(boxId));
    Drop(box, {60, -7.6f});
    ScrollController::Instance()->SetCameraXPos(60);
    const Vec2 middle = Middle(box);
    Tap(middle);
    Tap(middle);
    StartOn(kJune, kShop); // while the box still shrinks

    EXPECT_TRUE(Items("RewardBox").empty());
    EXPECT_FALSE(PersistentItemsData::IsItemPersistent(boxId));
    // The toys are named from front to back, and a larger y is farther back. std::exchange keeps
    // this toy's height for the next round and hands back the previous one, which this toy must
    // exceed by 0.5.
    for (float inFront = -11; const char* toy : {"ToyLeopard", "ToyMonkey", "ToyGorilla"}) {
        ASSERT_EQ(Items(toy).size(), 1u) << toy;
        EXPECT_GT(Place(*Items(toy)[0]).y, std::exchange(inFront, Place(*Items(toy)[0]).y) + 0.5f) << toy;
        EXPECT_TRUE(PersistentItemsData::IsItemPersistent(Items(toy)[0]->InstanceID())) << toy;
    }
}

TEST_F(GiftStationTest, ABoxOpensInAnyRoomAndOneWithAnUnknownGiftComesBack)
{
    StartAt(kEmptyRoom, -10);
    const ErrorLog errors;
    // gift4 has a container and unpacks here. The other id has none, so its box leaves the room
    // with an error, but it waits in the shop afterwards with its id unchanged.
    for (const std::string gift : {"gift4", "lost"}) {
        ItemDraggable& box = Spawn("I_6000_0_RewardBox", {gift == "lost" ? -18.0f : -6.0f, -8});
        box.Get<RewardsGiftboxController>()->LoadComponentDataFromJSON(R"({"<RewardContainerId>k__BackingField":")" +
                                                                       gift + "\"}");
        PersistentItemsData::SaveToList(box);
        Tap(Middle(box));
        Wait(1.5);
    }
    EXPECT_EQ(errors.Text(), "RewardsContainer with id lost not found!\n");
    EXPECT_TRUE(Items("RewardBox").empty());
    ASSERT_EQ(Items("ToyMoped").size(), 1u);
    EXPECT_FALSE(Items("ToyMoped")[0]->ClicksDisabled());
    EXPECT_EQ(Items("ToyMoped")[0]->GetTransform().LocalScale().y, 1);

    GoTo(kShop);
    ASSERT_EQ(Items("RewardBox").size(), 1u);
    EXPECT_EQ(GiftIn(*Items("RewardBox")[0]), "lost");
}

TEST_F(GiftStationTest, AGiftOutlivesTheResetOfItsRoomAndOpensInTheCloset)
{
    StartOn(kJune, kShop);
    Shoot();
    const size_t itemsBefore = Items("").size();
    const ErrorLog errors;
    for (const bool resetsAll : {false, true}) {
        GoTo("MainMap");
        resetsAll ? AreaReset::DeleteAllData() : AreaReset::DeleteAreaData(kShop);
        GoTo(kShop);
        Wait(1);
        // The same count as before means that the box came back once and that nothing else was
        // doubled or lost.
        EXPECT_EQ(Items("").size(), itemsBefore) << resetsAll;
        EXPECT_EQ(PersistentItemsData::GetDeletedIds(), std::vector<std::string>()) << resetsAll;
    }
    ASSERT_EQ(Items("RewardBox").size(), 1u);
    const ItemDraggable& box = *Items("RewardBox")[0];
    EXPECT_TRUE(box.IsInsideContainer());
    ScrollController::Instance()->SetCameraXPos(Place(box).x);
    Tap(Middle(box) + Vec2{0, 1});
    Wait(1.5);
    EXPECT_EQ(Items("ToyGorilla").size(), 1u);
    EXPECT_EQ(errors.Text(), "");
}

TEST_F(GiftStationTest, AShotFirstMovesEarlierGiftsFromThePlatformsIntoTheClosets)
{
    StartOn(kJune, kShop);
    const Vec2 disc = At("GiftStation/Platforms/Pink").GetTransform().Position().XY();
    std::vector<std::string> toys;
    for (int i = 0; i < 12; ++i) // more than one shelf holds
        toys.push_back(Toy(disc).InstanceID());
    const std::string elsewhere = Toy({20, -8}).InstanceID();
    // The restart turns the toys into things of an earlier visit, the kind that a shot clears
    // away.
    StartOn(kJune, kShop);
    for (const char* closet : {"LowerCloset", "UpperCloset"}) // a hidden first page accepts nothing itself
        The<StorageClosetController>(closet).JumpToNextPage();
    Wait(1);
    ItemDraggable& box = Shoot();
    EXPECT_FALSE(box.IsInsideContainer());
    StartOn(kJune, kShop);
    for (const std::string& toy : toys)
        EXPECT_TRUE(ItemById(toy).IsInsideContainer());
    EXPECT_FALSE(ItemById(elsewhere).IsInsideContainer());
}

TEST_F(GiftStationTest, OtherThingsStayOnThePlatformsAndStepAsideForTheGift)
{
    // The golden zone puts the gift exactly on the spot around which the things stand. They did
    // not come out of gifts, so they are not sent to the closets. They have to move more than half
    // the gift's width from its middle, yet stay within 6 of it.
    EnterWith("", 0.5);
    const Vec2 spot = At("GiftStation/Platforms/Pink").GetTransform().ToWorld({0, -0.1f}).XY();
    std::vector<std::string> things;
    for (const auto& [name, from] : {std::pair{"I_400_0_Cat", Vec2{-1, 0}},
                                     {"I_319_0_Coin", Vec2{0.5f, -0.3f}},
                                     {"I_2008_0_Carton", Vec2{0, -1.2f}}}) // into which the gift would fit
        things.push_back(Spawn(name, spot + from).InstanceID());
    StartOn(kJune, kShop);
    const ItemDraggable& gift = Shoot(0.5f);
    EXPECT_LT(Distance(Place(gift), spot), 0.01f);
    for (const std::string& id : things) {
        const ItemDraggable& thing = ItemById(id);
        EXPECT_FALSE(thing.IsInsideContainer()) << thing.Name();
        const float apart = std::abs(Middle(thing).x - Middle(gift).x);
        EXPECT_GT(apart, gift.GetBoundsCollider()->GetHalfWidth(true)) << thing.Name();
        EXPECT_LT(apart, 6) << thing.Name();
    }
}

TEST_F(GiftStationTest, WhatWasShotUnpackedOrPutThereInThisVisitStaysOnThePlatforms)
{
    StartOn(kJune, kShop);
    const Vec2 disc = At("GiftStation/Platforms/Pink").GetTransform().Position().XY();
    const Vec2 other = At("GiftStation/Platforms/Green").GetTransform().Position().XY();
    const std::string left = Toy(other).InstanceID(), moved = Toy(disc).InstanceID();
    StartOn(kJune, kShop);
    *RewardsDataManager::UnlimitedShots = true;
    // Dropping this toy by hand exempts it from the clearing, although it dates from an earlier
    // visit. The one on Green is not touched and goes into a closet.
    Drop(ItemById(moved), disc + Vec2{1, 0});
    Tap(Middle(Shoot()));
    Wait(1.5);
    const std::string box = Shoot().InstanceID();
    Shoot();
    EXPECT_TRUE(ItemById(left).IsInsideContainer());
    for (const ItemDraggable* loose : {&ItemById(moved), &ItemById(box), Items("ToyGorilla").front()})
        EXPECT_FALSE(loose->IsInsideContainer()) << loose->Name();
}

TEST_F(GiftStationTest, InFullClosetsANewToyTakesThePlaceOfAnOlderOneThatNobodyPutThere)
{
    StartOn(kJune, kShop);
    const Vec2 disc = At("GiftStation/Platforms/Pink").GetTransform().Position().XY();
    const Vec2 shelf = At("LowerCloset/Page1").GetTransform().Position().XY() + Vec2{0, 0.5f};
    const auto comeBack = [this] {
        StartOn(kJune, kShop);
        *RewardsDataManager::UnlimitedShots = true;
    };
    const std::string chosen = Toy(disc).InstanceID();
    std::string older = Toy(disc).InstanceID();
    comeBack();
    Shoot();
    // Taking the toy out and putting it back by hand marks it as the player's choice, while the
    // older one stays where the shot stored it.
    Drop(ItemById(chosen), {20, -8});
    Drop(ItemById(chosen), shelf);
    ASSERT_TRUE(ItemById(chosen).IsInsideContainer());
    const auto& liner = *SavableItemLoader::FindPrefabObject("I_6025_0_ToyLiner")->Get<ItemDraggable>();
    // Copies are stored until MostRoom reports 1 or less in both closets, so a newcomer has to
    // displace something.
    for (const char* name : {"LowerCloset", "UpperCloset"})
        for (auto& closet = The<StorageClosetController>(name); closet.MostRoom() > 1;)
            closet.Store(engine::Copy(liner));
    Wait(1);

    // The first round brings the new toy in through a shot, the second through the return of a
    // destroyed one. Both times the toy stored before it has to give way, and the one placed by
    // hand stays.
    for (int visit = 0; visit < 2; ++visit) {
        const std::string newer = Toy(disc).InstanceID();
        if (visit == 0) {
            comeBack();
            Shoot();
        } else {
            ItemById(newer).DestroyItem(false, true); // it comes back at the next visit
        }
        comeBack();
        EXPECT_TRUE(ItemById(newer).IsInsideContainer());
        EXPECT_EQ(SavableItemLoader::GetItemByID(older), nullptr);
        EXPECT_NE(SavableItemLoader::GetItemByID(chosen), nullptr);
        older = newer;
    }
}

TEST_F(GiftStationTest, AGiftPackedInAStoredBoxReturnsOnceAndStillPacked)
{
    StartAt(kEmptyRoom, -10);
    ItemDraggable& gift = Spawn("I_6000_0_RewardBox", {-18, -8});
    ItemDraggable& box = Spawn("I_4608_1_GiftBox", {-6, -8});
    PersistentItemsData::SaveToList(gift);
    PersistentItemsData::SaveToList(box);
    // Both things are listed as persistent, but one is now inside the other. The gift has to come
    // back within its box, so no loose one may appear, and both ids must leave the deleted list.
    box.GetInChildren<PackingBoxController>()->AddGiftItem(gift);
    const std::string boxId = box.InstanceID();
    GoTo("MainMap");
    AreaReset::DeleteAllData();

    GoTo(kShop);
    Wait(1);
    EXPECT_NE(SavableItemLoader::GetItemByID(boxId), nullptr);
    EXPECT_TRUE(Items("RewardBox").empty());
    EXPECT_EQ(PersistentItemsData::GetDeletedIds(), std::vector<std::string>());
}

TEST_F(GiftStationTest, DestroyedGiftsFillTheClosetsPageByPage)
{
    constexpr size_t kGifts = 12; // more than the first pages of both closets take
    StartAt(kEmptyRoom, -10);
    const auto& prefab = *SavableItemLoader::FindPrefabObject("I_6000_0_RewardBox")->Get<ItemDraggable>();
    for (size_t i = 0; i < kGifts; ++i) {
        ItemDraggable& gift = engine::Copy(prefab);
        PersistentItemsData::SaveToList(gift);
        gift.DestroyItem(false, true);
    }
    // There is no saved item behind this id. It stays on the list and must not stop the others
    // from coming back.
    PersistentItemsData::AddItemToDeletedList("NoRecord");
    GoTo(kShop);
    Wait(1);
    EXPECT_EQ(PersistentItemsData::GetDeletedIds(), std::vector<std::string>{"NoRecord"});
    // Gifts go onto later pages without turning the page that the player sees.
    EXPECT_EQ(The<StorageClosetController>("LowerCloset").CurrentPage(), 0);

    StartOn(kJune, kShop);
    const auto gifts = Items("RewardBox");
    EXPECT_EQ(gifts.size(), kGifts);
    for (const ItemDraggable* gift : gifts) {
        ASSERT_TRUE(gift->IsInsideContainer());
        ASSERT_NEAR(Place(*gift).x, At("LowerCloset").GetTransform().Position().x, 4.2f);
    }
    // Three gifts fill a page, and the first pages of both closets are filled before a second one.
    // That accounts for nine here; the other three of the twelve lie further on.
    for (const char* page : {"LowerCloset/Page1", "UpperCloset/Page1", "LowerCloset/Page2"})
        EXPECT_EQ(Contents(page).size(), 3u) << page; // side by side
}

} // namespace
