#include "app/Game.h"
#include "engine/core/Log.h"
#include "engine/platform/Device.h"
#include "services/analytics/RuvuDiver.h"
#include "services/analytics/client/RuvuDiverWrapper.h"
#include "tests/support/TestServer.h"
#include "tools/support/TempFolder.h"

#include <benchmark/benchmark.h>
#include <fmt/format.h>

#include <algorithm>
#include <chrono>
#include <filesystem>
#include <thread>

using namespace std::chrono_literals;
using Clock = std::chrono::steady_clock;

namespace {

/// As in a window: no frame waits for the network.
town::GameOptions Options(const TempFolder& device, std::string settings = {})
{
    const auto build = std::filesystem::read_symlink("/proc/self/exe").parent_path().parent_path();
    return {.folders = {device / "data", device / "preferences", build / "content"},
            .scene = "MainMap",
            .settings = std::move(settings)};
}

/// Limit: 50 ms.
void AnalyticsTenThousandWaitingEvents(benchmark::State& state)
{
    const TempFolder device;
    const town::Game game(Options(device));
    for (auto _ : state)
        for (int i = 0; i < 10'000; ++i)
            RuvuDiver::TrackEvent("Player Behavior", "Verur Evez", "Interactions", "placed_item_by_dragging", i);
}
BENCHMARK(AnalyticsTenThousandWaitingEvents)->Unit(benchmark::kMillisecond)->Iterations(5);

/// The longest frame while configuration, rules and time arrive after the given number of seconds.
void AnalyticsLongestFrameWithSlowServer(benchmark::State& state)
{
    const std::chrono::seconds delay(state.range(0));
    TestServer server;
    server.Answer(
        "/", {.body = R"({"ts": 1, "trackingEndpoint": "http://localhost:1/", "defaultEvents": []})", .delay = delay});
    const TempFolder device;
    town::Game game(Options(
        device, fmt::format(R"({{"serverTime": "{0}", "appConfig": "{0}", "analyticsConfig": "{0}"}})", server.Url())));
    game.Step(1 / 60.0); // the first frame starts the scene
    for (auto _ : state) {
        Clock::duration longest{};
        for (const auto end = Clock::now() + delay + 2s; Clock::now() < end; std::this_thread::sleep_for(10ms)) {
            const auto start = Clock::now();
            game.Step(1 / 60.0);
            longest = std::max(longest, Clock::now() - start);
        }
        state.SetIterationTime(std::chrono::duration<double>(longest).count());
    }
    if (!Kivorra::RuvuDiverPackage::RuvuDiverWrapper::IsInitialized())
        state.SkipWithError("the rules have not arrived");
}
BENCHMARK(AnalyticsLongestFrameWithSlowServer)
    ->Arg(0)
    ->Arg(5)
    ->Iterations(1)
    ->UseManualTime()
    ->Unit(benchmark::kMillisecond);

/// What the closed console adds to the log (limit: 50 ms), and how much the heap grows once its queue is full.
void ConsoleTenThousandMessagesWhileClosed(benchmark::State& state)
{
    const TempFolder device;
    const town::Game game(Options(device));
    const auto log = [] {
        for (int i = 0; i < 10'000; ++i) // straight to the listeners: standard error is not the console's cost
            engine::Log::OnLine()({engine::LogKind::Info, "A message about as long as most of them are", "/Room/Cup"});
    };
    log();
    const auto heapWhenFull = static_cast<double>(engine::Device::UsedHeapBytes());
    for (auto _ : state)
        log();
    state.counters["heap growth"] = static_cast<double>(engine::Device::UsedHeapBytes()) - heapWhenFull;
}
BENCHMARK(ConsoleTenThousandMessagesWhileClosed)->Unit(benchmark::kMillisecond);

} // namespace
