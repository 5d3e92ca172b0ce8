/*
 * Times creating a snapshot of a data folder and loading it back, next to a plain recursive copy
 * of the same folder. Each benchmark fills its own temporary device before the loop. What a round
 * leaves behind is deleted while the timer is paused.
 */
#include "engine/core/PerRun.h"
#include "engine/platform/Background.h"
#include "engine/platform/Files.h"
#include "engine/platform/Folders.h"
#include "services/base/SavedData.h"
#include "services/snapshots/GameSnapshotController.h"
#include "tools/support/TempFolder.h"

#include <benchmark/benchmark.h>
#include <fmt/format.h>

#include <filesystem>

namespace fs = std::filesystem;
using namespace Kivorra::SavedDataManager;

namespace {

/// A data folder with 2,000 records. Like a plain copy, it does not wait for the disk.
class FilledDevice {
public:
    FilledDevice()
    {
        engine::Folders::Set({temp / "data", temp / "preferences", temp.Path()});
        engine::Files::SetWaitForDisk(false);
        Kivorra::SavedData::Init();
        for (int i = 0; i < 2000; ++i) {
            // Twenty folders receive 100 records each: record 45 goes to Room5, as do 5 and 25.
            const std::string folder = temp / fmt::format("data/Data/Room{}", i % 20);
            fs::create_directories(folder);
            engine::Files::Write(fmt::format("{}/I_12_0_Cup_{}.data", folder, i), std::string(520, 'x'));
        }
    }
    // The body runs before the members are destroyed, so background work ends while the folder and
    // the run still exist.
    ~FilledDevice() { engine::Background::Finish(); }

    TempFolder temp;

private:
    engine::Run run;
};

/// The yardstick: saving and loading may each take twice as long.
void SnapshotFilesCopiedPlainly(benchmark::State& state)
{
    const FilledDevice device;
    for (auto _ : state) {
        fs::copy(device.temp / "data/Data", device.temp / "copy", fs::copy_options::recursive);
        state.PauseTiming();
        // Without an overwrite option, fs::copy fails on files that already exist, so the copy has
        // to go before the next round.
        fs::remove_all(device.temp / "copy");
        state.ResumeTiming();
    }
}
BENCHMARK(SnapshotFilesCopiedPlainly)->Unit(benchmark::kMillisecond);

void SnapshotSaved(benchmark::State& state)
{
    const FilledDevice device;
    for (auto _ : state) {
        GameSnapshotController::CreateSnapshot("town", SnapshotStorageType::Local);
        state.PauseTiming();
        // Removed so that each round creates "town" anew.
        GameSnapshotController::RemoveSnapshot(GameSnapshotController::GetLocalSnapshot("town").value());
        state.ResumeTiming();
    }
}
BENCHMARK(SnapshotSaved)->Unit(benchmark::kMillisecond);

void SnapshotLoaded(benchmark::State& state)
{
    const FilledDevice device;
    // Created once ahead of the loop, which keeps the cost of saving out of the loading time.
    GameSnapshotController::CreateSnapshot("town", SnapshotStorageType::Local);
    const GameSnapshot snapshot = GameSnapshotController::GetLocalSnapshot("town").value();
    for (auto _ : state)
        GameSnapshotController::Load(snapshot);
}
BENCHMARK(SnapshotLoaded)->Unit(benchmark::kMillisecond);

} // namespace
