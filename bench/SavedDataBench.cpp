/*
 * Times reads, writes and saves of SavedData while it holds 5000 keys. Each benchmark builds its
 * own FullStore, which sets the folders before Init and then fills the store. The keys stay
 * available as ready strings, so the timed loops don't pay for formatting them.
 */
#include "engine/core/PerRun.h"
#include "engine/platform/Background.h"
#include "engine/platform/Folders.h"
#include "services/base/SavedData.h"

#include <benchmark/benchmark.h>
#include <fmt/format.h>

#include <cstdlib>
#include <filesystem>

using Kivorra::SavedData;

namespace {

constexpr size_t kKeys = 5000;

/// A store the size of years of play, with realistic keys and values.
class FullStore {
public:
    FullStore()
    {
        char name[] = "/tmp/town-bench-XXXXXX";
        folder = mkdtemp(name);
        engine::Folders::Set({folder, folder, folder});
        SavedData::Init();
        for (size_t i = 0; i < kKeys; ++i) {
            // 7919 shares no factor with 5000, so each key comes up exactly once but out of order:
            // 0, 2919, 838 and so on.
            keys.push_back(fmt::format("any_item_placed_inside_storage_{}_once", i * 7919 % kKeys));
            SavedData::SetInt(keys.back(), static_cast<int>(i));
        }
    }
    ~FullStore()
    {
        // A save may still be writing in the background, and must end before its folder is
        // deleted.
        engine::Background::Finish();
        std::filesystem::remove_all(folder);
    }

    std::vector<std::string> keys;

private:
    engine::Run run;
    std::string folder;
};

void HundredThousandReads(benchmark::State& state)
{
    const FullStore store;
    int sum = 0;
    for (auto _ : state)
        for (size_t i = 0; i < 100'000; ++i)
            sum += SavedData::GetInt(store.keys[i % kKeys]);
    benchmark::DoNotOptimize(sum);
}
BENCHMARK(HundredThousandReads)->Unit(benchmark::kMillisecond);

void TenThousandWrites(benchmark::State& state)
{
    const FullStore store;
    int value = 0;
    // Goes through the keys twice; the rising value makes each write a real change.
    for (auto _ : state)
        for (size_t i = 0; i < 10'000; ++i)
            SavedData::SetInt(store.keys[i % kKeys], ++value);
}
BENCHMARK(TenThousandWrites)->Unit(benchmark::kMillisecond);

/// The main-thread cost of a save; the write runs on a background thread.
void SaveOnTheGamesThread(benchmark::State& state)
{
    const FullStore store;
    for (auto _ : state) {
        SavedData::Save();
        state.PauseTiming();
        // Waits untimed, so that the next save does not meet this one still at work.
        engine::Background::Finish();
        state.ResumeTiming();
    }
}
BENCHMARK(SaveOnTheGamesThread)->Unit(benchmark::kMillisecond);

} // namespace
