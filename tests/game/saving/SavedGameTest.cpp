/*
 * Plays in the town, takes a snapshot of it or resets it, and checks how much of the later play is
 * left afterwards. PlayOn moves the ball and stores one number both in SavedStats and in
 * RecordFiles, so each moment of play has its own pair, such as 2 and 1 or 4 and 2. ExpectInCafe
 * tells from that pair which moment came back.
 */
#include "engine/platform/Background.h"
#include "game/core/names/SceneNames.h"
#include "game/core/records/RecordFiles.h"
#include "game/core/records/SavedStats.h"
#include "game/items/ItemBase.h"
#include "game/lights/GlobalLightsData.h"
#include "game/people/SavableAvatar.h"
#include "game/placement/placements/PlacementSpecificSpot.h"
#include "game/saving/SavableItem.h"
#include "game/saving/SavableItemLoader.h"
#include "game/scenes/ScenesManagement.h"
#include "game/sound/SoundManager.h"
#include "services/base/SavedData.h"
#include "services/base/ServiceSettings.h"
#include "services/snapshots/GameSnapshotController.h"
#include "tests/support/ErrorLog.h"
#include "tests/support/FileTree.h"
#include "tests/support/TestServer.h"
#include "tests/support/Town.h"

#include <gmock/gmock.h>

using namespace LightsSystem;
using namespace VidorudIvode;
using namespace Kivorra::SavedDataManager;

namespace {

class SavedGameTest : public Town {
protected:
    engine::Transform& Ball() const { return Find("I_201_0_Ball").GetTransform(); }
    void PlayOn(float ballX, int score)
    {
        Ball().SetPosition({ballX, -7, Ball().Position().z});
        SavedStats::SetInt("score", score);
        GlobalLightsData::ChangeDayCycle();
        const SaveWithNext waiting;
        RecordFiles::SetValue("reward", std::to_string(score));
    }
    /// In this run, and in the next.
    void ExpectInCafe(float ballX, int score)
    {
        // The first pass checks the game as it stands. Start then begins a new run, so the second
        // pass sees only what had been stored.
        for (int run = 0; run < 2; ++run) {
            GoTo("VerurEvezMain");
            EXPECT_NEAR(Ball().Position().x, ballX, 0.01f) << run;
            EXPECT_EQ(SavedStats::GetInt("score"), score) << run;
            EXPECT_EQ(RecordFiles::WholeValue("reward"), score) << run;
            Start("MainMap");
        }
    }
};

} // namespace

TEST_F(SavedGameTest, ASnapshotHoldsTheOpenRoomAndALoadBringsItBackOverLaterPlay)
{
    Start();
    const ErrorLog errors;
    PlayOn(2, 1);
    GameSnapshotController::CreateSnapshot("town", SnapshotStorageType::Local);
    const auto things = Census();

    PlayOn(4, 2);
    GoTo("VerurEvezMain");
    EXPECT_NEAR(Ball().Position().x, 4, 0.01f); // the snapshot has not used up the visit's save
    PlayOn(6, 3);
    // Day is set by hand so that the Night expected below can come only from the snapshot.
    GlobalLightsData::SetDayCycle(DayCycle::Day);
    engine::Destroy(Find("I_201_0_Ball"));
    ScenesManagement::Instance()->LoadScene(SceneNames::ParkAreaMain);
    Frames(10);

    // The pause comes before any frame has run after the load. If it saved the abandoned play,
    // ExpectInCafe would find 6 and 3 instead of 2 and 1.
    GameSnapshotController::Load(*GameSnapshotController::GetLocalSnapshot("town"));
    (*play)("pause");
    (*play)("resume");
    Frames(90);
    EXPECT_EQ(engine::Scenes::Active().Name(), "MainMap");
    EXPECT_EQ(GlobalLightsData::GetDayCycle(), DayCycle::Night);
    EXPECT_EQ(Census(), things);
    EXPECT_EQ(errors.Text(), "");
    ExpectInCafe(2, 1);
}

TEST_F(SavedGameTest, AResetGivesTheShippedTown)
{
    Start();
    const ErrorLog errors;
    // Read before any play, so the test does not depend on where the content puts the ball.
    const float shippedX = Ball().Position().x;
    PlayOn(2, 1);
    GoTo("VerurEvezMain");
    PlayOn(4, 2);
    GameSnapshotController::ResetSavedData();
    Frames(5);
    EXPECT_EQ(engine::Scenes::Active().Name(), "MainMap");
    EXPECT_EQ(errors.Text(), "");
    ExpectInCafe(shippedX, 0);
}

// The first reset, made in the town, gives the list of names that may exist. Each room is then
// visited and reset in turn, and a name beyond that list means that something in the room wrote
// its old state back. Missing names are no failure.
TEST_F(SavedGameTest, NoRoomWritesWhatItKnewBeforeAReset)
{
    // The names of the files and of the stored keys after a reset and a short stay in the town.
    const auto leftAfterReset = [&] {
        GameSnapshotController::ResetSavedData();
        Frames(90); // play time is stored by whole seconds
        (*play)("pause");
        (*play)("resume");
        // Both calls come before the folder is read, or a write still waiting could be missed.
        Kivorra::SavedData::SaveNow();
        engine::Background::Finish();
        std::vector<std::string> names;
        for (const auto& [name, content] : ReadTree(DataFolder()))
            names.push_back(name);
        // A key written back into saved_data.json adds no file, so the keys are compared as well.
        for (const auto& [key, value] :
             Kivorra::SavedData::ReadSavedData(DataFolder() + "/saved_data.json")->ToDictionary())
            names.push_back(key);
        return names;
    };
    Start("MainMap");
    const auto untouched = leftAfterReset();
    // Guards the list itself: a key that was already in it would be accepted in every room below.
    EXPECT_THAT(untouched, testing::Not(testing::Contains("AdsPerMinute")));
    for (const char* room : {"GlimmosGifts", "ZinnabelFirstFloor", "ParkAreaMain", "MoonlitManorFirstFloor",
                             "ZudUveRavazoSecurity", "DizerovEzavArtsClass", "HomeAreaMain"}) {
        GoTo(room);
        Frames(30);
        for (const std::string& name : leftAfterReset())
            EXPECT_TRUE(std::ranges::count(untouched, name) > 0) << name << " outlives a reset in " << room;
    }
}

TEST_F(SavedGameTest, ALoadRestoresTheSoundSwitchAndCancelsAPendingSeatPlacement)
{
    Start();
    auto& sounds = *SoundSystem::SoundManager::Instance();
    GameSnapshotController::CreateSnapshot("town", SnapshotStorageType::Local);
    sounds.OnToggleSound();
    ASSERT_FALSE(sounds.IsSFXEnabled());
    Find("Furniture")
        .GetInChildren<PlacementSpecificSpot>()
        ->StartAction(*SavableItemLoader::LoadedAvatars().at(0)->GetItemBase());
    // Like the assertion on the sound, this proves that there is something to undo; otherwise the
    // checks after the load would pass without it.
    ASSERT_TRUE(PlacementSpecificSpot::IsAnyAvatarBeingPlacedOnSpot());

    GameSnapshotController::Load(*GameSnapshotController::GetLocalSnapshot("town"));
    EXPECT_TRUE(sounds.IsSFXEnabled());
    EXPECT_FALSE(PlacementSpecificSpot::IsAnyAvatarBeingPlacedOnSpot()) << "a pending placement would block every door";
}

TEST_F(SavedGameTest, AnUploadedTownLoadsOnAnotherMachineInTheMiddleOfPlay)
{
    TestServer server;
    server.Answer("/", R"({"status": "success", "SID": "token"})");
    const auto logIn = [&] {
        Kivorra::ServiceSettings::Override(R"({"snapshotService": ")" + server.Url("") + R"("})");
        GameSnapshotController::Authenticate("dev", "password", [](const auto&) {});
        Frames(2);
    };
    Start();
    logIn();
    PlayOn(2, 1);
    GameSnapshotController::CreateSnapshot("town", SnapshotStorageType::Online);
    Frames(2);
    // The archive is taken from the upload and served again unchanged, so the second machine loads
    // exactly what the first one sent.
    const std::string archive = server.Requests("/saved_data_manager/upload").at(0).form.at(0).content;
    server.Answer("/town.zip", {.body = archive, .headers = {{"Content-Type", "application/zip"}}});

    // Names another folder for the player's files, so the next Start finds nothing of the first
    // game.
    at = "other";
    Start("MainMap"); // brings the play-time trackers, which outlive a load
    GoTo("VerurEvezMain");
    logIn();
    PlayOn(4, 2);
    GlobalLightsData::SetDayCycle(DayCycle::Night);
    Frames(180);
    const auto playedByNight = [] { return Kivorra::SavedData::GetInt("current_total_play_time_inNight"); };
    ASSERT_GE(playedByNight(), 2);
    GameSnapshotController::Load({SnapshotStorageType::Online, 0, "town", server.Url("/town.zip")});
    engine::StartRoutine([]() -> engine::Routine { co_await engine::Seconds(9); }()); // queued behind the download
    Frames(60);
    EXPECT_EQ(engine::Scenes::Active().Name(), "MainMap");
    // The abandoned play had counted at least 2 seconds of night. The 60 frames since the load add
    // about one, so a larger number would mean that the old count was carried over.
    EXPECT_LE(playedByNight(), 1);
    ExpectInCafe(2, 1);
}
