/*
 * Drives reset mode on the map through real taps and checks which rooms go back to their shipped
 * state and which stay. Item ids carry the evidence: after one reset the ids in a room end in
 * "_1", and the cakes_baked key shows whether the old game still exists. The later tests keep
 * copies of the data folder from the middle of an erasure, start the game from them and demand a
 * state that is wholly old or wholly new.
 */
#include "game/map/MainMapLocation.h"
#include "game/map/reset/ClearAllDataButton.h"
#include "game/map/reset/ResetDataController.h"
#include "game/saving/RevertibleData.h"
#include "game/saving/SceneSavableItemsData.h"
#include "game/saving/shipped/AreaReset.h"
#include "game/scenes/SceneNamesExtensions.h"
#include "services/base/SavedData.h"
#include "tests/support/DiskSteps.h"
#include "tests/support/FullDisk.h"
#include "tests/support/Town.h"

#include <fmt/format.h>
#include <gmock/gmock.h>

#include <filesystem>
#include <optional>

using namespace VidorudIvode;
namespace fs = std::filesystem;
using Kivorra::SavedData;
using testing::Each;
using testing::EndsWith;
using testing::Not;

namespace {

/// On the map, after a visit to the café.
class ResetModeTest : public Town {
protected:
    // Leaves each test on the map with the café visited, cakes_baked set and reset mode on. The
    // waits let the title and the buttons finish their transitions before the next tap.
    ResetModeTest()
    {
        Start("VerurEvezMain");
        RevertibleData::SetInt("cakes_baked", 3);
        GoTo("MainMap");
        Tap("/TitleInterface/StartButton");
        Seconds(3);
        Tap("/MapInterface/ResetButton");
        Seconds(1);
    }

    void Seconds(double seconds) { (*play)("step", "seconds", seconds); }
    // Asks the running game where the object is on the screen and presses there. The length of the
    // press matters, as the confirming buttons need about three seconds.
    void Tap(const std::string& path, double seconds = 0.1)
    {
        const auto answer = (*play)("find", "path", path);
        const engine::Node at = answer["objects"][0]["screen"];
        (*play)("touch", "phase", "down", "x", at[0].Number(), "y", at[1].Number());
        Seconds(seconds);
        (*play)("touch", "phase", "up", "x", at[0].Number(), "y", at[1].Number());
        Seconds(0.1);
    }
    static std::vector<std::string> Loose(const std::string& scene)
    {
        return SceneSavableItemsData::Load(scene)->savableItems.list;
    }
};

constexpr const char* kCafeReset = "/Town/Hub/Houses/CafeHouse/HouseReset";

} // namespace

TEST_F(ResetModeTest, ResettingAHouseResetsAllItsRooms)
{
    Tap(kCafeReset);
    Seconds(0.5);
    // Answering No must leave the ids as they were.
    Tap("/Resets/Questions/OnePlace/No");
    Seconds(1);
    EXPECT_THAT(Loose("VerurEvezMain"), Each(Not(EndsWith("_1"))));

    Tap(kCafeReset);
    Seconds(0.5);
    EXPECT_FALSE(ResetDataController::Instance()->OpenConfirmationPopup({})); // only one popup at a time
    Tap("/Resets/Questions/OnePlace/Yes");                                    // a short tap is not enough
    Seconds(2);
    EXPECT_THAT(Loose("VerurEvezMain"), Each(Not(EndsWith("_1"))));
    Tap("/Resets/Questions/OnePlace/Yes", 3.1);
    Seconds(2);
    // The reset was asked for at the house, so both of its rooms must change, while the park,
    // which belongs elsewhere, must not.
    for (const char* room : {"VerurEvezMain", "VerurEvezBakery"})
        EXPECT_THAT(Loose(room), Each(EndsWith("_1")));
    EXPECT_THAT(Loose("ParkAreaMain"), Each(Not(EndsWith("_1"))));
    EXPECT_FALSE(SavedData::HasKey("cakes_baked"));

    Tap("/MapInterface/ResetButton"); // reset mode off: houses open again
    Seconds(1);
    Tap("/Town/Hub/Houses/CafeHouse");
    Seconds(4);
    EXPECT_EQ(engine::Scenes::Active().Name(), "VerurEvezMain");
}

TEST_F(ResetModeTest, AHouseResetThatIsCutOffIsDoneWholeOrNotAtAll)
{
    const std::vector<std::string> old = Census();
    Tap(kCafeReset);
    Seconds(0.5);
    const auto confirm = [this] {
        Tap("/Resets/Questions/OnePlace/Yes", 3.1);
        Seconds(2);
    };
    const int steps = KeepEachStep(confirm, 100);
    const std::vector<std::string> reset = Census();
    // If the reset changed nothing, old and new would be equal and the loop below would prove
    // nothing.
    ASSERT_NE(reset, old);
    // Starts the game from the folder kept at each step. The key decides which census is expected:
    // present means nothing was reset yet, absent means everything was. A mixture matches neither.
    for (int step = 0; step < steps; ++step) {
        at = fmt::format("killed{}", step);
        Start();
        EXPECT_EQ(Census(), SavedData::HasKey("cakes_baked") ? old : reset) << at;
    }
}

TEST_F(ResetModeTest, EveryRoomBelongsToAHouse)
{
    std::vector<SceneNames> rooms;
    for (const engine::Object* root : engine::Scenes::Active().Roots())
        for (const auto* house : root->GetAllInChildren<MainMapLocation>())
            std::ranges::copy(house->Rooms(), std::back_inserter(rooms));
    // The comparison counts repeats, so it fails for a room without a house and also for a room
    // listed by two houses.
    EXPECT_THAT(rooms, testing::UnorderedElementsAreArray(SceneNamesExtensions::GetAllAreasList()));
}

TEST_F(ResetModeTest, ReturningToTheTitleEndsResetMode)
{
    Tap("/MapInterface/BackButton");
    Seconds(2);
    EXPECT_FALSE((*play)("find", "path", kCafeReset)["objects"][0]["active"].Bool());
}

TEST_F(ResetModeTest, ResetAllNeedsALongPressAndSparesTheHomes)
{
    Tap("/MapInterface/ResetAllButton");
    Seconds(0.5);
    Tap("/Resets/Questions/AllPlaces/Yes"); // a short tap is not enough
    Seconds(1);
    EXPECT_THAT(Loose("ParkAreaMain"), Each(Not(EndsWith("_1"))));
    Tap("/Resets/Questions/AllPlaces/Yes", 3.1);
    Seconds(2);
    EXPECT_THAT(Loose("ParkAreaMain"), Each(EndsWith("_1")));
    EXPECT_THAT(Loose("HomeAreaMain"), Each(Not(EndsWith("_1"))));
    // Resetting everything also switches reset mode off, so the house's reset button is gone.
    EXPECT_FALSE((*play)("find", "path", kCafeReset)["objects"][0]["active"].Bool());
}

TEST_F(ResetModeTest, NothingOfAnErasedGameComesBack)
{
    // Without this the old game could have the same ids as a new one, and an item that came back
    // would go unnoticed.
    AreaReset::DeleteAreaData("VerurEvezMain"); // gives all items new ids
    const std::vector<std::string> old = Census();
    const int steps = KeepEachStep(&ClearAllDataButton::ClearAllData, 250);
    Start();
    EXPECT_FALSE(SavedData::HasKey("cakes_baked"));
    const std::vector<std::string> things = Census();
    // An empty folder gives a game that was never played. It must hold the same things as the
    // erased one.
    at = "a new player";
    Start();
    EXPECT_EQ(Census(), things);
    for (int step = 0; step < steps; ++step) { // nor does a kill leave half of it
        at = fmt::format("killed{}", step);
        Start();
        EXPECT_EQ(Census(), SavedData::HasKey("cakes_baked") ? old : things) << at;
    }
}

TEST_F(ResetModeTest, OnAFullDiskAKillDoesNotLeaveHalfOfAnErasedGameEither)
{
    AreaReset::DeleteAreaData("VerurEvezMain");
    // Optional, so that the disk can stop being full in the middle of the erasure.
    std::optional<FullDisk> full(std::in_place);
    {
        int steps = 0;
        const DiskSteps each([&] {
            if (!fs::exists(DataFolder() + "/saved_data_backup.json")) // there is room for something small
                full.reset();
            // Freezes the folder as it is at the thousandth disk step. Hard links copy no
            // contents, and they keep files that the erasure deletes afterwards.
            if (++steps == 1000)
                fs::copy(folder / "now", folder / "killed",
                         fs::copy_options::recursive | fs::copy_options::create_hard_links);
        });
        ClearAllDataButton::ClearAllData();
    }
    full.reset();
    // An erasure of fewer than 1000 steps would leave no copy to test.
    ASSERT_TRUE(fs::exists(folder / "killed")) << "nothing was killed";
    Start();
    const std::vector<std::string> things = Census();
    at = "killed";
    Start();
    EXPECT_FALSE(SavedData::HasKey("cakes_baked"));
    EXPECT_EQ(Census(), things);
}
