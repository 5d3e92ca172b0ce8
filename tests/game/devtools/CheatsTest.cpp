/*
 * Drives the cheat tab the way a tester would: a test starts a run with the tab open, finds
 * controls by a "group/label" path, presses them and then checks the game's own managers, scenes
 * and avatars. Several tests call StartWithTab a second time to prove that a setting or an avatar
 * outlives the run. Objects found before such a restart or a scene change must be looked up again
 * afterwards, which is why the helpers search on each call.
 */
#include "tests/support/Cheats.h"
#include "game/core/log/Log.h"
#include "game/core/log/LogWrapperManager.h"
#include "game/devtools/CheatsManager.h"
#include "game/devtools/avatars/AvatarDebugManager.h"
#include "game/devtools/avatars/HeightSliderCanvas.h"
#include "game/devtools/cheats/CheatABTesting.h"
#include "game/devtools/cheats/CheatSeasonalEvent.h"
#include "game/devtools/cheats/RewardCheats.h"
#include "game/devtools/cheats/SceneCheats.h"
#include "game/hints/rating/ABTestingManager.h"
#include "game/people/AvatarRoster.h"
#include "game/people/SavableAvatar.h"
#include "game/people/outfits/AttachmentsHandler.h"
#include "game/people/outfits/records/DressUpItemData.h"
#include "game/people/poses/InfluencerModeController.h"
#include "game/rewards/RewardsDataManager.h"
#include "game/rewards/RewardsGiftboxController.h"
#include "game/rewards/RewardsListHolder.h"
#include "game/widgets/panels/SceneUIManager.h"
#include "services/devtools/console/MultiSelectDropDown.h"

#include <algorithm>

using namespace VidorudIvode;
using namespace testing;

namespace {

class CheatsTest : public Cheats {
protected:
    // Picks the option by its text and then presses the button, since selecting alone does not
    // load. A missing option ends just this helper, not the calling test, because ASSERT_NE
    // returns from the function it stands in.
    void Load(const std::string& option)
    {
        auto& list = Control<CheatLoadSelectedScene>("Go to/Load");
        const auto found = std::ranges::find(list.Options(), option);
        ASSERT_NE(found, list.Options().end());
        list.Select(static_cast<size_t>(found - list.Options().begin()));
        Press("Go to/Load", 3);
    }
    // Dereferences the result of the lookup unchecked, so the id must belong to an avatar in the
    // current scene.
    static SavableAvatar& Avatar(const std::string& id) { return *ItemById(id).Get<SavableAvatar>(); }
    // Returns copies of the ids, which stay usable after the avatar is gone with its run.
    static std::vector<std::string> Outfit(const std::string& id)
    {
        std::vector<std::string> worn;
        for (const DressUpItemData& item : Avatar(id).GetAttachmentsHandler()->GetItems())
            worn.push_back(item.itemID);
        return worn;
    }
};

} // namespace

TEST_F(CheatsTest, ScenesAreLoadedFromTheTabAndBringTheirOwnControls)
{
    StartWithTab("MainMap");
    EXPECT_TRUE(CheatsManager::IsCheatManagerActive());
    EXPECT_TRUE(Control("View/Sway").IsOn());
    EXPECT_FALSE(Control("Gifts/Skip the timer").IsOn());
    EXPECT_THAT(Control<CheatLoadSelectedScene>("Go to/Load").Options(),
                Not(Contains(AnyOf(HasSubstr("AvatarSelection"), HasSubstr("_Start")))));

    Load("* GlimmosGifts");
    EXPECT_EQ(engine::Scenes::Active().Name(), "GlimmosGifts");
    // The tab swaps scene-bound controls on a load: the sway belongs to the map, the timer to the
    // gift scene.
    EXPECT_FALSE(Control("View/Sway").IsOn());
    EXPECT_TRUE(Control("Gifts/Skip the timer").IsOn());
    Window().HideAllTabs();
    EXPECT_FALSE(CheatsManager::IsCheatManagerActive());
}

TEST_F(CheatsTest, AnAppliedDateDecoratesThePark)
{
    StartWithTab("GlamStorageRoom", Day(2028, 6, 1));
    // The month list runs backwards from December at 0, so the index is 12 minus the month: 12 - 2
    // = 10 for February and 12 - 10 = 2 for October. The last day is selected without a further
    // pick.
    auto& season = Control<CheatSeasonalEvent>("Season/Apply date");
    season.SelectMonth(10); // February of a leap year
    EXPECT_THAT(season.Days(), SizeIs(29));
    season.SelectMonth(2); // 31 October
    Press("Season/Apply date");
    Load("* ParkAreaMain");
    // The decoration is created from a template, hence the copy suffix in its name.
    EXPECT_TRUE(InScene("/HalloweenPark" + std::string(engine::kCopySuffix)));
}

TEST_F(CheatsTest, TheGiftOrderIsForcedUntilTheFieldHoldsNoNumber)
{
    using namespace RewardsStation;
    StartWithTab("GlimmosGifts");
    const auto& gifts = engine::FindAll<RewardsListHolder>().front()->DefaultRewards();
    const auto nextGift = [] {
        return RewardsDataManager::Instance()
            ->GetAvailableRewardsGift()
            ->Get<RewardsGiftboxController>()
            ->RewardContainerId();
    };
    // The field counts from 1, so "2" forces the gift at index 1. Text that is no number lifts the
    // force, and the first default gift is next again.
    Control<CheatSpawnGiftOrder>("Gifts/Order").OnEndEdit("2");
    EXPECT_EQ(nextGift(), gifts[1]->Id());
    Control<CheatSpawnGiftOrder>("Gifts/Order").OnEndEdit("two");
    EXPECT_EQ(nextGift(), gifts[0]->Id());
}

TEST_F(CheatsTest, NewAvatarsStayInTheRoomAsTheyWereDressed)
{
    StartWithTab(kEmptyRoom);
    const std::pair<const char*, AvatarAgeCategory> cases[] = {{"Create/Grown-up", AvatarAgeCategory::Adult},
                                                               {"Create/Toddler", AvatarAgeCategory::Toddler},
                                                               {"Create/Baby", AvatarAgeCategory::Baby}};
    std::vector<std::vector<std::string>> outfits;
    for (const auto& [button, age] : cases) {
        Press(button, 1);
        outfits.push_back(Outfit(AvatarRoster::SelectedID()));
    }
    // The second run has to rebuild the avatars from what the first one stored. The roster keeps
    // the order of creation, so index i matches both cases[i] and outfits[i].
    StartWithTab(kEmptyRoom);
    for (int i = 0; i < 3; ++i) {
        const std::string id = AvatarRoster::IdOf(i);
        // Must come before the calls to Avatar, which would dereference a null result.
        ASSERT_TRUE(SavableItemLoader::GetItemByID(id)) << id;
        EXPECT_EQ(Avatar(id).GetAvatarAgeCategory(), cases[i].second);
        EXPECT_THAT(Outfit(id), UnorderedElementsAreArray(outfits[size_t(i)]));
        EXPECT_GT(Place(ItemById(id)).y, -10.8f) << "the avatar must not land in the avatar bar";
    }

    // Outside a room the button adds nobody, so the count stays at the three from before.
    GoTo("MainMap");
    Press("Create/Grown-up");
    EXPECT_EQ(AvatarRoster::Count(), 3);
}

TEST_F(CheatsTest, TheHeightSliderChangesThePosedAvatarForGood)
{
    StartWithTab(kEmptyRoom);
    Press("Create/Grown-up", 1);
    Press("People/Height slider");
    // The slider acts on the avatar that is being posed, so one has to be opened here before its
    // value changes.
    InfluencerMode::InfluencerModeController::Instance()->OpenAnimationSelection(Avatar(AvatarRoster::IdOf(0)), true);
    engine::FindAll<HeightSliderCanvas>().at(0)->OnSliderValueChanged(0.875f);
    Press("People/Height slider");
    EXPECT_THAT(engine::FindAll<HeightSliderCanvas>(), IsEmpty());
    StartWithTab(kEmptyRoom);
    EXPECT_EQ(Avatar(AvatarRoster::IdOf(0)).AlphaValue(), 0.875f);
}

TEST_F(CheatsTest, AvatarsListTheirAnimationsAndSkinsAlsoInTheNextRun)
{
    // Looks the avatar up anew on each call because the restart below replaces it. The result is
    // null while neither list is switched on.
    const auto overlay = [] { return Avatar("Avatar_Ana").Get<AvatarDebugManager>()->ShownOverlay(); };
    StartWithTab("VerurEvezMain");
    EXPECT_FALSE(overlay());
    Press("People/Show animations");
    Press("People/Show skins");
    EXPECT_THAT(overlay()->ShownSkins(), SizeIs(Ge(Outfit("Avatar_Ana").size())));
    Press("People/Show skins");
    // The overlay itself stays, as the animations are still switched on; just its skin list
    // empties.
    EXPECT_THAT(overlay()->ShownSkins(), IsEmpty());

    StartWithTab("VerurEvezMain");
    Wait(1);
    EXPECT_THAT(overlay()->ShownAnimations(), Not(IsEmpty()));
    Press("People/Show animations");
    EXPECT_FALSE(overlay());
}

TEST_F(CheatsTest, TheInvisibleButtonHidesTheInterfaceUntilTheCheatIsSwitchedOff)
{
    StartWithTab("GlamStorageRoom");
    // Switched on in one scene and tapped in another, which shows that the invisible button
    // survives the change.
    Press("View/Right edge hides the interface");
    GoTo(kEmptyRoom);
    Wait(1);
    (*play)("tap", "x", 1240, "y", 360);
    EXPECT_FALSE(SceneUIManager::Instance()->IsUIVisible());
    Press("View/Right edge hides the interface");
    EXPECT_TRUE(SceneUIManager::Instance()->IsUIVisible());
}

TEST_F(CheatsTest, LogAreasAreChosenByTheToggleOrTheList)
{
    StartWithTab("MainMap");
    Press("Logs/Main areas");
    EXPECT_TRUE(Log::IsWatched(LogArea::Item));
    Press("Logs/Main areas");
    EXPECT_FALSE(Log::IsWatched(LogArea::Item));
    // Switching the main areas off stops watching them but does not silence the log as a whole.
    EXPECT_FALSE(LogWrapperManager::GetIgnoreLogs());

    auto& list = Control<Kivorra::MultiSelectDropDown>("Logs/Areas");
    // The areas are ticked while the panel is open and read after it has closed. The exact match
    // also shows that nothing is left over from the toggle above.
    list.TogglePanel();
    list.SetTicked("LightSystem", true);
    list.SetTicked("Sounds", true);
    list.TogglePanel();
    EXPECT_THAT(LogWrapperManager::GetLogAreas(), ElementsAre(LogArea::LightSystem, LogArea::Sounds));
}

TEST_F(CheatsTest, AnAppliedVariantIsShownAgainInTheNextRun)
{
    // Option 0 means no variant. It comes second so that it has to clear the stored variant 2
    // rather than start from a blank state.
    for (const size_t option : {2, 0}) {
        StartWithTab("MainMap");
        Control<CheatABTesting>("Rating/Apply variant").Select(option);
        Press("Rating/Apply variant");
        StartWithTab("MainMap");
        EXPECT_EQ(Control<CheatABTesting>("Rating/Apply variant").Selected(), option);
        int variant = 0;
        EXPECT_EQ(ABTestingManager::TryGetABTestData(variant), option != 0);
    }
}
