/*
 * Checks what is left of the saved data when the game is killed. Some tests let KeepEachStep copy
 * the data at successive steps of a save into folders named killed1, killed2 and so on, then start
 * the game from each copy and compare it with the state before. Others copy the files at a chosen
 * moment, or run the real game as a child process and kill it. Census, the list of things in the
 * records, is the usual measure: nothing may be missing from it or appear twice.
 */
#include "engine/platform/FolderLock.h"
#include "game/core/records/DataManager.h"
#include "game/core/records/RecordFiles.h"
#include "game/people/AvatarRoster.h"
#include "game/people/AvatarsSceneData.h"
#include "game/people/creation/CustomizationController.h"
#include "game/people/outfits/AttachmentsHandler.h"
#include "tests/support/Town.h"

#include <fmt/format.h>
#include <gmock/gmock.h>

#include <sys/wait.h>
#include <unistd.h>

#include <algorithm>
#include <csignal>
#include <cstdio>
#include <filesystem>
#include <iterator>
#include <random>
#include <thread>

using namespace VidorudIvode;
namespace fs = std::filesystem;

namespace {

class KillTest : public Town {
protected:
    // `at` names the subfolder that the next Start opens, here one of the kept copies.
    void StartFrom(const std::string& state)
    {
        at = state;
        Start();
    }
};

/// A random script of drags, scene changes and pauses.
std::string RandomPlay(std::mt19937& random)
{
    // Both ends are included, so number(0, 3) reaches each of the four scenes.
    const auto number = [&](int from, int to) { return std::uniform_int_distribution(from, to)(random); };
    static constexpr const char* scenes[] = {"VerurEvezMain", "VerurEvezBakery", "HomeAreaMain", "ParkAreaMain"};
    std::string commands = R"({"do":"step","frames":5})";
    // Long on purpose: PlayAndKill expects the child to be still busy with its script when the
    // time is up.
    for (int i = 0; i < 400; ++i) {
        commands += fmt::format("\n{{\"do\":\"drag\",\"from\":[{},{}],\"to\":[{},{}],\"hold\":0.1,\"seconds\":0.3}}",
                                number(0, 1280), number(100, 700), number(0, 1280), number(100, 700));
        // True for one value in five; the scene change below comes after one drag in six on
        // average.
        if (number(0, 4) == 0)
            commands += "\n{\"do\":\"pause\"}\n{\"do\":\"resume\"}";
        if (number(0, 5) == 0)
            commands += fmt::format("\n{{\"do\":\"scene\",\"name\":\"{}\"}}\n{{\"do\":\"step\",\"seconds\":1.5}}",
                                    scenes[number(0, 3)]);
    }
    return commands + "\n";
}

/// Runs the game as a child process and kills it after the given time.
void PlayAndKill(const std::string& folder, const std::string& commands, std::chrono::milliseconds after)
{
    // The script becomes the standard input of the child.
    const std::string input = folder + "/commands";
    std::FILE* file = std::fopen(input.c_str(), "w");
    std::fputs(commands.c_str(), file);
    std::fclose(file);
    // Two levels up from the running test: for build/tests/all this gives build/town.
    const std::string town = fs::read_symlink("/proc/self/exe").parent_path().parent_path() / "town";
    const std::string data = folder + "/data", preferences = folder + "/preferences";
    const pid_t child = fork();
    if (child == 0) {
        std::freopen(input.c_str(), "r", stdin);
        std::freopen("/dev/null", "w", stdout);
        std::freopen("/dev/null", "w", stderr);
        execl(town.c_str(), town.c_str(), "--remote", "--offline", "--scene", "VerurEvezMain", "--data", data.c_str(),
              "--prefs", preferences.c_str(), nullptr);
        // Reached if execl fails. _exit leaves without running the exit handlers that the child
        // has inherited from the test.
        _exit(1);
    }
    std::this_thread::sleep_for(after);
    int status = 0;
    // With WNOHANG the result is 0 while the child runs. Otherwise the kill would hit a finished
    // game and prove nothing.
    EXPECT_EQ(waitpid(child, &status, WNOHANG), 0) << "the game exited before it was killed, with status " << status;
    // SIGKILL cannot be caught, so the game has no chance to finish a save. The wait after it
    // makes sure that the process is gone before its folder is opened again.
    kill(child, SIGKILL);
    waitpid(child, &status, 0);
}

} // namespace

TEST_F(KillTest, ANewAvatarAndItsOutfitAreThereWholeOrNotAtAll)
{
    // Names of the outfit files of the new avatar; a missing folder counts as no clothes.
    const auto clothes = [] {
        return DataManager::GetAllFiles<DressUpItemData>("Avatar_0").value_or(std::vector<std::string>());
    };
    Start("AvatarSelection");
    std::vector<std::string> first, second;
    const int steps = KeepEachStep(
        [&] {
            GoTo("AvatarCustomization"); // with nobody selected it makes an avatar
            CustomizationController::Instance()->SaveAvatar(false);
            first = clothes();
            CustomizationController::Instance()->GetAttachmentsHandler().RandomizeAvatar(false, -1);
            CustomizationController::Instance()->SaveAvatar(false);
            second = clothes();
            Quit();
        },
        3);

    // The copies are visited in the order they were made. Until an outfit has appeared, an empty
    // list is fine; from then on each copy must have the first or the second outfit complete,
    // never a mixture or nothing.
    bool wasDressed = false;
    for (int step = 1; step <= steps; ++step) {
        at = fmt::format("killed{}", step);
        if (!fs::exists(folder / at))
            continue;
        Start("AvatarSelection");
        // The roster, the location list and the avatar's own record have to agree: all three know
        // the avatar, or none does.
        const bool exists = AvatarRoster::Count() == 1;
        EXPECT_EQ(AvatarsSceneDataManager::LoadData().IsAvatarExist("Avatar_0"), exists) << step;
        EXPECT_EQ(DataManager::HasData<SavableItemData>("Avatar_0", SaveFolders::AVATARS_SLOTS_DATA), exists) << step;
        wasDressed = wasDressed || !clothes().empty();
        EXPECT_TRUE(!wasDressed || clothes() == first || clothes() == second) << step;
    }
    // Fails if no copy had an outfit, in which case the loop would have compared nothing.
    EXPECT_TRUE(wasDressed);
}

TEST_F(KillTest, ASaveThatIsCutOffAnywhereIsFinishedOrUndone)
{
    Start();
    const std::vector<std::string> all = Census();
    // Makes sure that the later comparisons are not between nearly empty lists.
    ASSERT_GT(all.size(), 200u);
    // Two unrelated changes go into one save. A copy with just one of them would show a save that
    // was split.
    Drag("I_12_0_Cup", Find("RightHand").GetTransform().Position().XY() - engine::Vec2{0, 0.3f});
    Drag("I_18_0_Teapot", {-8, -4.5f});
    Frames(60);
    // A thing in a hand has the hand in its path.
    const auto isHeld = [this] { return Find("I_12_0_Cup").Path().find("Hand/") != std::string::npos; };
    ASSERT_TRUE(isHeld());
    const int steps = KeepEachStep([this] { (*play)("pause"); });
    EXPECT_EQ(Census(), all);

    int finished = 0;
    for (int step = 1; step <= steps; ++step) {
        SCOPED_TRACE(step);
        StartFrom(fmt::format("killed{}", step));
        EXPECT_EQ(Census(), all);
        // The teapot was dropped at a height of -4.5, so below -3 means that its move was saved.
        EXPECT_EQ(isHeld(), Find("I_18_0_Teapot").GetTransform().Position().y < -3); // the save is atomic
        finished += isHeld();
    }
    // Both outcomes have to occur among the copies: more than four with the save finished, and at
    // least one with it undone.
    EXPECT_GT(finished, 4);
    EXPECT_LT(finished, steps);
}

TEST_F(KillTest, ARoomThatIsPlayedInComesBackAsItWasAMinuteAgo)
{
    Start();
    const std::vector<std::string> all = Census();
    const auto isHeld = [this] { return Find("I_12_0_Cup").Path().find("Hand/") != std::string::npos; };
    Drag("I_12_0_Cup", Find("RightHand").GetTransform().Position().XY() - engine::Vec2{0, 0.3f});
    ASSERT_TRUE(isHeld());
    // 3660 frames, which at 60 a second is just over the minute after which the room must have
    // been saved.
    Frames(61 * 60);
    Drag("I_18_0_Teapot", {-8, -4.5f}); // not saved yet
    const auto isMoved = [this] { return Find("I_18_0_Teapot").GetTransform().Position().y < -3; };
    ASSERT_TRUE(isMoved());
    CopyFiles("killed");
    (*play)("focus", "on", false);
    Frames(2);
    CopyFiles("killedUnfocused");
    const int steps = KeepEachStep([this] { (*play)("pause"); }, 5); // replaces what was saved in passing

    StartFrom("killed");
    EXPECT_EQ(Census(), all);
    EXPECT_TRUE(isHeld() && !isMoved());
    // Step -1 stands for the copy made after the focus was lost, the others for the numbered
    // copies.
    for (int step = -1; step < steps; ++step) {
        SCOPED_TRACE(step);
        StartFrom(step < 0 ? "killedUnfocused" : fmt::format("killed{}", step));
        EXPECT_EQ(Census(), all);
        EXPECT_TRUE(isHeld() && isMoved());
    }
}

TEST_F(KillTest, RoomsThatWereBeingFilledAreFullTheNextTime)
{
    // Here the very first start is cut into steps, while the rooms get their shipped contents. The
    // census after the complete start is what each copy must reach.
    const int steps = KeepEachStep([this] { Start(); }, 100);
    const std::vector<std::string> all = Census();
    ASSERT_GT(steps, 3);
    for (int step = 1; step <= steps; ++step) {
        SCOPED_TRACE(step);
        StartFrom(fmt::format("killed{}", step));
        EXPECT_EQ(Census(), all);
    }
}

TEST_F(KillTest, DeferredChangesAreWrittenOnlyWithTheScenesSave)
{
    Start("MainMap");
    fs::create_directory(DataFolder() + "/UnfinishedSave2.data"); // in the way of the next journal
    const auto isOnDisk = [this](const char* name) { return fs::exists(DataFolder() + "/" + name); };
    {
        // The write waits for the next scene save instead of reaching the disk when this scope
        // ends.
        const SaveWithNext waiting;
        RecordFiles::Write("waiting.data", "{}");
    }
    {
        const SaveTogether together;
        RecordFiles::Write("unrelated.data", "{}");
    }
    {
        // The move concerns a record that is itself still waiting, so it has to wait as well,
        // although this scope would otherwise save at its end.
        const SaveTogether together;
        RecordFiles::Move("waiting.data", "moved.data");
    }
    EXPECT_TRUE(isOnDisk("unrelated.data"));
    EXPECT_FALSE(isOnDisk("waiting.data") || isOnDisk("moved.data"));
    (*play)("pause"); // in a scene without an items manager
    EXPECT_TRUE(isOnDisk("moved.data"));
}

TEST_F(KillTest, ASecondGameOnTheSameFolderEndsAtOnce)
{
    fs::create_directories(DataFolder());
    const std::string town = fs::path(ContentFolder()).parent_path() / "town";
    const auto run = [&] {
        return std::system(fmt::format("'{}' --remote --offline --data '{}' --prefs '{}' < /dev/null", town,
                                       DataFolder(), folder / "preferences")
                               .c_str());
    };
    {
        // Holds the folder as a running game does. The second game must fail and leave no file
        // behind.
        const engine::FolderLock first(DataFolder());
        EXPECT_NE(run(), 0);
        EXPECT_TRUE(fs::is_empty(DataFolder()));
    }
    // The lock ended with the scope above, so the same command now succeeds.
    EXPECT_EQ(run(), 0);
}

/// Each run is random: use --gtest_repeat for a long test.
TEST_F(KillTest, NothingIsLostOrDoubledWheneverTheGameIsKilled)
{
    Start();
    const std::vector<std::string> all = Census();
    for (int i = 0; i < 2; ++i) {
        // The game has to let go of the folder before the child opens it.
        Quit();
        const unsigned seed = std::random_device()();
        // Shows the seed with a failure, as the script and the delay both come from it.
        SCOPED_TRACE(seed);
        std::mt19937 random(seed);
        const std::string commands = RandomPlay(random);
        // Kills after 300 to 1499 milliseconds.
        PlayAndKill(folder / at, commands, std::chrono::milliseconds(300 + random() % 1200));
        Start();
        const std::vector<std::string> now = Census(); // may have gained fruit from a tree, or clothes taken off
        std::vector<std::string> lost;
        // This and adjacent_find below need sorted lists, which Census has to return.
        std::ranges::set_difference(all, now, std::back_inserter(lost));
        ASSERT_THAT(lost, testing::IsEmpty());
        const auto doubled = std::ranges::adjacent_find(now);
        ASSERT_EQ(doubled, now.end()) << *doubled;
    }
}
