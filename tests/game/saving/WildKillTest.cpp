#include "engine/platform/Files.h"
#include "engine/scene/Scenes.h"
#include "game/people/AvatarRoster.h"
#include "tests/support/DiskSteps.h"
#include "tests/support/Soak.h"
#include "tests/support/WildPlayer.h"

#include <fmt/format.h>

#include <sys/wait.h>
#include <unistd.h>

#include <csignal>
#include <cstdio>
#include <fstream>
#include <optional>
#include <set>
#include <string>
#include <utility>

using VidorudIvode::AvatarRoster;

namespace {

/// The test starts its own program once more for each kill, with VICTIM_FILES naming the player's files. That process
/// plays, and reports to a ledger file one fact a line: "owned ID", "usedUp ID" or "scene NAME".
class WildKillTest : public Soak {
protected:
    void PlayUntilKilled(const std::string& files)
    {
        ledger.open(files + "/ledger");

        // Few moments fall into a save, so two of three kills wait for one of the next renames or deletions.
        const int lastFrame = static_cast<int>(random() % 400), stepsToLive = static_cast<int>(random() % 40);
        std::optional<DiskSteps> killer;
        const auto armKiller = [&] {
            killer.emplace([left = stepsToLive]() mutable { return left-- > 0 || std::raise(SIGKILL); });
        };
        if (random() % 20 == 0)
            armKiller(); // during the start

        play.emplace(town::GameOptions{.folders = {.data = files + "/data", .preferences = files + "/preferences"},
                                       .scene = AnyScene(),
                                       .seed = random()});
        Frames(4);
        WildPlayer player(*play, random());
        player.OnSeen.Add(this, [this](const std::string& id) { unsaved.insert(id); });
        player.OnUsedUp.Add(this, [this](const std::string& id) { Report("usedUp", id); });
        engine::Scenes::OnLoaded().Add(this, [this](engine::Scene&) { ReportSave(); });
        ReportSave();
        player.PlayFor(lastFrame);
        if (random() % 3 == 0)
            std::raise(SIGKILL);
        armKiller();
        for (;; player.PlayFor(30)) {
            (*play)("pause");
            ReportSave();
            (*play)("resume");
        }
    }

    /// Returns the scene in which it was killed.
    std::string StartAndKillAGame(std::set<std::string>& owned, std::set<std::string>& usedUp)
    {
        const std::string command =
            fmt::format("VICTIM_FILES='{}' SOAK_SEED={} exec /proc/{}/exe --gtest_filter='WildKillTest.*' > '{}' 2>&1",
                        folder / at, random() % 1'000'000, getpid(), folder / "output");
        const int status = std::system(command.c_str());
        std::string output;
        engine::Files::Read(folder / "output", output);
        EXPECT_TRUE(WIFSIGNALED(status) && WTERMSIG(status) == SIGKILL) << "the game exited before it was killed:\n"
                                                                        << output;
        ExpectNoErrorIn(output);

        std::string scene = "MainMap";
        std::ifstream lines(folder / (at + "/ledger"));
        for (std::string fact, text; std::getline(lines, fact, ' ') && std::getline(lines, text);)
            if (fact == "scene")
                scene = text;
            else
                (fact == "owned" ? owned : usedUp).insert(text);
        return scene;
    }

    /// A missing record is only a warning, and a rescue would hide the loss.
    static void ExpectNoErrorIn(const std::string& log)
    {
        EXPECT_THAT(log, testing::Not(testing::ContainsRegex("(^|\n)(error: |warning: (The record of|.* is null))")));
    }

private:
    /// Every second one is a scene that writes records besides its own.
    std::string AnyScene()
    {
        static const std::vector<std::string> busy{"HomeAreaMain",       "AvatarCustomization", "GlimmosGifts",
                                                   "ZinnabelFirstFloor", "ZudUveRavazoMain",    "GlamMainArea"};
        return AnyOf(random() % 2 == 0 ? busy : WildPlayer::Playgrounds());
    }

    void Report(std::string_view fact, std::string_view text) { ledger << fact << ' ' << text << std::endl; }

    /// What the game made since its last save is not owned yet: a kill may undo it.
    void ReportSave()
    {
        for (const std::string& id : std::exchange(unsaved, {}))
            Report("owned", id);
        Report("scene", engine::Scenes::Active().Name());
    }

    std::ofstream ledger;
    std::set<std::string> unsaved;
};

} // namespace

TEST_F(WildKillTest, NothingIsLostOrDoubled)
{
    if (const char* files = std::getenv("VICTIM_FILES"))
        return PlayUntilKilled(files);

    VisitWhatRestocks();
    std::set<std::string> owned = ExpectNothingLostOrDoubled({}, {});
    for (int round = 0; round < Setting("SOAK_ROUNDS", 3) && !HasFailure(); ++round) {
        Quit();
        std::set<std::string> usedUp;
        const std::string scene = StartAndKillAGame(owned, usedUp);
        fmt::print(stderr, "kill {} in {}\n", round + 1, scene);
        testing::internal::CaptureStderr(); // an ErrorLog would miss the start
        Start(scene);
        ExpectNoErrorIn(testing::internal::GetCapturedStderr());
        for (int number = 0; number < AvatarRoster::Count(); ++number)
            owned.insert(AvatarRoster::IdOf(number));
        owned = ExpectNothingLostOrDoubled(owned, usedUp);
    }
}
