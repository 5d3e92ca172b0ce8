#include "bench/RealRoom.h"
#include "game/core/names/SceneNames.h"
#include "tests/support/Rooms.h"

#include <benchmark/benchmark.h>

#include <fstream>
#include <unistd.h>

using namespace VidorudIvode;

namespace {

void CountMemory(benchmark::State& state)
{
    long size = 0, resident = 0, files = 0;
    std::ifstream("/proc/self/statm") >> size >> resident >> files;
    const auto megabytes = [](long pages) { return static_cast<double>(pages * sysconf(_SC_PAGESIZE)) / (1 << 20); };
    state.counters["own MB"] = megabytes(resident - files);
    state.counters["resident MB"] = megabytes(resident);
}

/// A frame of the café, without drawing, with that many more things at rest on its floor.
void RestingItems(benchmark::State& state)
{
    RealRoom cafe(SceneNames::VerurEvezMain, RealRoom::Drawing::Off);
    cafe.AddThings(static_cast<int>(state.range(0)), -70, 70);
    for (auto _ : state)
        cafe.Frames(1);
}
BENCHMARK(RestingItems)->Arg(0)->Arg(2000)->Iterations(3000)->Unit(benchmark::kMicrosecond);

/// Visits and draws every room. The memory is that of the whole process: run this one alone. What is not the game's own
/// are mapped libraries and content packs, as far as the system's file cache provides them: after a build, when the
/// packs are in that cache, some 20 MB more than otherwise. So compare the game's own.
void AllRoomsVisited(benchmark::State& state)
{
    RealRoom game(SceneNames::MainMap, RealRoom::Drawing::Off);
    for (auto _ : state)
        for (const std::string& room : AllRooms()) {
            game.Enter(ScenesManagement::GetSceneNameEnum(room));
            for (int look = 0; look < 2; ++look) {
                benchmark::DoNotOptimize(engine::Screen::Read());
                game.Frames(30);
            }
        }
    CountMemory(state);
}
BENCHMARK(AllRoomsVisited)->Iterations(1)->Unit(benchmark::kMillisecond);

} // namespace
