#include "engine/platform/Background.h"
#include "engine/platform/Files.h"
#include "engine/scene/FindAll.h"
#include "engine/scene/Scenes.h"
#include "game/items/ItemDraggable.h"
#include "game/people/AvatarRoster.h"
#include "game/saving/SavableItem.h"
#include "game/saving/SavableItemsManager.h"
#include "tests/support/DiskSteps.h"
#include "tests/support/Finger.h"
#include "tests/support/Soak.h"
#include "tests/support/WildPlayer.h"

#include <fmt/format.h>

#include <sys/wait.h>
#include <unistd.h>

#include <algorithm>
#include <csignal>
#include <cstdint>
#include <cstdio>
#include <fstream>
#include <optional>
#include <set>
#include <string>
#include <thread>
#include <utility>
#include <vector>

using VidorudIvode::AvatarRoster;
using VidorudIvode::ItemDraggable;

namespace {

/// What writes records besides the room's, and takes more patience than wild play has.
struct Errand {
    std::string scene;
    const char* counter = nullptr; // a random item is put there
    const char* button = nullptr;  // and then this is tapped
};
const Errand kErrands[] = {{"GlimmosGifts", "PackingRobot/Spot"},
                           {"GlimmosGifts", "PackingRobot/Spot", "SendingStation/Send"},
                           {"GlimmosGifts", nullptr, "GiftStation/Meter/Button"},
                           {"ZinnabelFirstFloor", "BoutiqueCounter/Waiting"},
                           {"ZudUveRavazoMain", "Checkout/Incoming"},
                           {"HomeAreaMain", nullptr, "Decorate"},
                           {"RiversideCottageFirstFloor", nullptr, "Decorate"},
                           {"AvatarCustomization"}};

/// The test starts its own program once more for each kill, with VICTIM_FILES naming the player's files. That process
/// plays, and reports to a ledger file one fact a line: "owned ID", "usedUp ID" or "scene NAME".
class WildKillTest : public Soak {
protected:
    /// Runs no frame yet.
    void Launch(const std::string& files, const std::string& scene, uint64_t seed)
    {
        play.emplace(town::GameOptions{
            .folders = {.data = files + "/data", .preferences = files + "/preferences"}, .scene = scene, .seed = seed});
    }

    void PlayUntilKilled(const std::string& files)
    {
        ledger.open(files + "/ledger");

        // Few moments fall into a save, so two of three kills wait for one of the next renames or deletions.
        const int lastFrame = static_cast<int>(random() % 400), stepsToLive = static_cast<int>(random() % 40);
        std::optional<DiskSteps> killer;
        const auto armKiller = [&] {
            killer.emplace([this, left = stepsToLive, gameThread = std::this_thread::get_id()]() mutable {
                if (std::this_thread::get_id() == gameThread && std::exchange(isPausing, false))
                    ReportUsedUpByPause();
                if (left-- == 0)
                    std::raise(SIGKILL);
            });
        };
        if (random() % 20 == 0)
            armKiller(); // during the start

        const Errand errand = random() % 2 == 0 ? AnyOf(kErrands) : Errand{AnyOf(WildPlayer::Playgrounds())};
        Launch(files, errand.scene, random());
        Frames(4);
        WildPlayer player(*play, random());
        player.OnSeen.Add(this, [this](const std::string& id) { unsaved.insert(id); });
        player.OnUsedUp.Add(this, [this](const std::string& id) { Report("usedUp", id); });
        engine::Scenes::OnLoaded().Add(this, [this](engine::Scene&) { ReportSave(); });
        VidorudIvode::SavableItemsManager::OnSaving().Add(this, [this] { saved = unsaved; });
        ReportSave();
        Begin(errand);
        for (int left = lastFrame; left > 0; left -= 60) {
            player.PlayFor(std::min(left, 60));
            if (random() % 2 == 0)
                LoseFocus(files);
        }
        if (random() % 3 == 0)
            std::raise(SIGKILL);
        armKiller();
        for (;; player.PlayFor(30)) {
            isPausing = true;
            (*play)("pause");
            if (std::exchange(isPausing, false)) // nothing had to be written
                ReportUsedUpByPause();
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
    void Begin(const Errand& errand)
    {
        const auto part = [this](std::string_view path) -> engine::Object& {
            const size_t slash = path.find('/');
            engine::Object& station = Find(std::string(path.substr(0, slash)));
            return slash == path.npos ? station : *station.FindChild(path.substr(slash + 1));
        };
        if (errand.counter) {
            std::vector<ItemDraggable*> items = engine::FindAll<ItemDraggable>();
            std::erase_if(items, [](const ItemDraggable* item) { return item->IsAvatar(); });
            const engine::Vec2 spot = Finger::PointOf(part(errand.counter));
            AnyOf(items)->FindPlacementAtTargetPos(spot, spot);
        }
        if (errand.button) {
            Frames(errand.counter ? 300 : 60);
            Finger(*play).Tap(part(errand.button));
        }
    }

    void Report(std::string_view fact, std::string_view text) { ledger << fact << ' ' << text << std::endl; }

    /// What the game made since its last save is not owned yet: a kill may undo it.
    void ReportSave()
    {
        for (const std::string& id : std::exchange(unsaved, {}))
            Report("owned", id);
        Report("scene", engine::Scenes::Active().Name());
    }

    /// Long enough for the room to be saved in passing. Its journal is written in the background, and what it holds is
    /// owned after that.
    void LoseFocus(const std::string& files)
    {
        saved.clear();
        (*play)("focus", "on", false);
        Frames(3);
        (*play)("focus", "on", true);
        engine::Background::Do(
            files + "/data/UnfinishedSave", [] {},
            [this, ids = saved] {
                for (const std::string& id : ids)
                    Report("owned", id);
            });
    }

    /// A pause drops what the fingers hold and saves at once, before the frame's end tells what that has used up.
    /// An opened gift box has also left the records, although it is still shrinking.
    void ReportUsedUpByPause()
    {
        for (const ItemDraggable* item : engine::FindAll<ItemDraggable>(true))
            if ((item->DestroyCallbackAdded() || item->IsBeingDestroyed()) && item->GetSavableItem())
                Report("usedUp", item->GetSavableItem()->OriginalID());
    }

    bool isPausing = false;
    std::ofstream ledger;
    std::set<std::string> unsaved, saved; // ids; the latter as the last save began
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
        Launch(folder / at, scene, 1);
        for (int number = 0; number < AvatarRoster::Count(); ++number)
            owned.insert(AvatarRoster::IdOf(number));
        ExpectNothingLostOrDoubled(owned, usedUp);

        Frames(4); // a restored machine may finish its work, and use something up
        (*play)("pause");
        owned = ExpectNothingLostOrDoubled({}, {});
        ExpectNoErrorIn(testing::internal::GetCapturedStderr());
    }
}
