#include "bench/RealRoom.h"
#include "game/core/names/SceneNames.h"
#include "tests/support/Rooms.h"

#include <benchmark/benchmark.h>

#include <fstream>
#include <unistd.h>

using namespace VidorudIvode;

namespace {

double ResidentMegabytes()
{
    long size = 0, resident = 0;
    std::ifstream("/proc/self/statm") >> size >> resident;
    return static_cast<double>(resident * sysconf(_SC_PAGESIZE)) / (1 << 20);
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

/// Visits and draws every room. The memory is that of the whole process: run this one alone.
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
    state.counters["resident MB"] = ResidentMegabytes();
}
BENCHMARK(AllRoomsVisited)->Iterations(1)->Unit(benchmark::kMillisecond);

} // namespace
