#include "game/core/records/RecordFiles.h"
#include "game/hints/GiftHints.h"
#include "game/hints/NewStylingItemNotification.h"
#include "game/home/HomeAreaManager.h"
#include "game/people/outfits/catalogue/ItemBaseSO.h"
#include "game/people/outfits/records/AvatarStylingDataManager.h"
#include "game/rewards/RewardsDataManager.h"
#include "tests/support/Playroom.h"
#include "tests/support/TownPlay.h"

using namespace engine;
using namespace VidorudIvode;
using Kivorra::SavedData;
using RewardsStation::RewardsDataManager;

namespace {

constexpr const char* kSmallRoom = "ZudUveRavazoFreezer";

bool Shows(const std::string& path) { return TownPlay::Find(path).Get<HintDisplayBase>()->IsVisible(); }

class MarkersTest : public Playroom {
protected:
    static constexpr const char* kBarHint = "Room/Interface/People/BarButton/OpenHint";

    void TapUi(const std::string& path)
    {
        Tap(Camera::Main()->ScreenToWorld(TownPlay::Find(path).GetTransform().Position().XY()).XY());
    }
};

TEST_F(MarkersTest, TheBarsMarkerComesAfter29SecondsUntilTheBarWasOpened)
{
    Start(kSmallRoom);
    Wait(28);
    EXPECT_FALSE(Shows(kBarHint));
    Wait(1.5);
    EXPECT_TRUE(Shows(kBarHint));

    TapUi(kBarHint); // the marker is part of its button
    Wait(0.7);
    EXPECT_FALSE(Shows(kBarHint));
    EXPECT_TRUE(TownPlay::Find("Room/Interface/People/BarButton/CloseHint").IsActive());
    EXPECT_EQ(SavedData::GetInt("SELECTION_BAR_OPENED"), 1);

    Start(kSmallRoom);
    ReadJson(ValueOf(*TownPlay::Find(kBarHint).Get<HintDisplayBase>()), R"({"timerDuration": 1})");
    Wait(2);
    EXPECT_FALSE(Shows(kBarHint));
}

TEST_F(MarkersTest, TheHomesMarkerKeepsTheBarsAwayUntilSomethingWasPlaced)
{
    constexpr const char* kHomeHint = "Room/Interface/Decorate/Hint";
    Start("RiversideCottageSecondFloor");
    ReadJson(ValueOf(*TownPlay::Find(kBarHint).Get<HintDisplayBase>()), R"({"timerDuration": 1})");
    Wait(1.5);
    EXPECT_TRUE(Shows(kHomeHint));
    EXPECT_FALSE(Shows(kBarHint));

    auto& home = *HomeCustomization::HomeAreaManager::Instance();
    TapUi(kHomeHint);
    EXPECT_TRUE(home.IsDecorating()) << "it is part of the button that it points at";
    SavedData::SetInt("placed_any_home_item_once", 1);
    Wait(0.5);
    home.ConfirmAndExitCustomization();
    Wait(1.5);
    EXPECT_FALSE(Shows(kHomeHint));
    EXPECT_TRUE(Shows(kBarHint));
}

TEST_F(MarkersTest, OfTwoFoundGarmentsTheSecondShowsUntilThreeSecondsOrATouch)
{
    Start(kSmallRoom);
    const Object& panel = TownPlay::Find("Room/Interface/FoundItemNotice/Panel");
    const auto find = [](const char* name) {
        auto* item = Assets::Find<ItemBaseSO>(std::string("Wardrobe/Items/") + name);
        AvatarStylingDataManager::OnItemFound()(*item, "Avatar_Tom");
        return item->GetStylingItemIcon("Avatar_Tom", nullptr);
    };
    find("Cap");
    const auto second = find("PirateHat");
    Wait(2.9);
    EXPECT_EQ(panel.FindChild("Icon")->Get<UiImage>()->GetSprite(), second.get());
    EXPECT_EQ(panel.Get<UiRect>()->Position(), Vec2());

    Wait(0.3); // half way out: the slide must not take the next notice along
    EXPECT_GT(panel.Get<UiRect>()->Position().y, 0);
    find("Cap");
    Wait(1);
    EXPECT_TRUE(panel.IsActive());
    Tap({0, 9});
    Wait(0.5);
    EXPECT_FALSE(panel.IsActive());
}

TEST(MapMarkersTest, CreateMarkersShareOneDelayAndTheHigherPriorityShows)
{
    TownPlay town;
    Object& first = TownPlay::Find("MapInterface/PeopleButton/CreateMarkers/FirstAvatar");
    town.Step(1.5);
    Object& second = Copy(first, first.Parent());
    ReadJson(ValueOf(*second.Get<HintDisplayBase>()), R"({"priority": 1})");
    const auto shows = [](const Object& marker) { return marker.Get<HintDisplayBase>()->IsVisible(); };
    EXPECT_FALSE(shows(first));
    town.Step(0.8);
    EXPECT_FALSE(shows(first));
    EXPECT_TRUE(shows(second));
    second.SetActive(false);
    EXPECT_TRUE(shows(first));
}

TEST(MapMarkersTest, OnlyPlayersFromBeforeTheBabiesGetTheBabyMarker)
{
    TownPlay town({{"SceneVisited_AvatarSelection", "1"}, {"existing_avatars_count", "1"}});
    town.Step(3);
    EXPECT_FALSE(Shows("MapInterface/PeopleButton/CreateMarkers/FirstAvatar"));
    EXPECT_TRUE(Shows("MapInterface/PeopleButton/CreateMarkers/FirstBaby"));
}

TEST(MapMarkersTest, TheCountdownEndsInTheGiftIconAndTheShopsTag)
{
    TownPlay town;
    RewardsStation::RewardsSaveData record{.GiftsLeft = 0, .TimerFullDuration = 5};
    record.MarkTimerStartTime();
    RecordFiles::SetValue(RewardsDataManager::SAVE_DATA_KEY, ToJson(record));
    town.Open();
    const Text& time = *TownPlay::Find("MapInterface/GiftCountdown/Time").Get<Text>();
    const Object& icon = TownPlay::Find("MapInterface/GiftCountdown/Gift");
    town.Step(0.7);
    EXPECT_EQ(time.GetText(), "00:00:04");
    EXPECT_FALSE(icon.IsActive());
    EXPECT_FALSE(Shows("Town/Hub/Houses/GiftHouse/GiftTag"));

    town.Step(4.2);
    EXPECT_EQ(time.GetText(), "NEW GIFTS");
    EXPECT_EQ(icon.GetTransform().LocalScale().x, 1);
    EXPECT_TRUE(Shows("Town/Hub/Houses/GiftHouse/GiftTag"));
    EXPECT_TRUE(Shows("Town/Hub/Houses/HomeHouse/HomeTag"));

    IntroManager::Instance()->StartSequenceToIntro();
    town.Step(1.5);
    EXPECT_FALSE(icon.IsActive());
    EXPECT_FALSE(Shows("Town/Hub/Houses/GiftHouse/GiftTag"));
    EXPECT_FALSE(Shows("Town/Hub/Houses/HomeHouse/HomeTag"));

    EXPECT_EQ(RewardTimerTextDisplay::FormatTimeLeft(25 * 3600 + 180.5f), "01:03:00");
}

TEST(MapMarkersTest, WithoutServerTimeNoGiftShows)
{
    Play play({.scene = "MainMap", .offline = true});
    play.Frames(1);
    IntroManager::Instance()->StartSequenceToMap();
    play("step", "seconds", 1.5);
    EXPECT_EQ(TownPlay::Find("MapInterface/GiftCountdown/Time").Get<Text>()->GetText(), "NO INTERNET");
    EXPECT_FALSE(TownPlay::Find("MapInterface/GiftCountdown/Gift").IsActive());
}

} // namespace
