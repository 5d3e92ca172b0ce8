#include "app/Game.h"
#include "engine/physics/CircleCollider.h"
#include "engine/platform/Background.h"
#include "engine/scene/Scenes.h"
#include "game/puzzles/painting/DrawingCanvasController.h"
#include "game/puzzles/painting/SmartboardDrawingController.h"
#include "tools/support/NewPlayer.h"

#include <benchmark/benchmark.h>

#include <algorithm>
#include <chrono>

using namespace engine;
using namespace VidorudIvode;

namespace {

constexpr Vec2 kHalfStroke{5, 0}; // 201 stamps from end to end

class DrawingRoom {
public:
    explicit DrawingRoom(const std::string& scene) : options(NewPlayerOptions(scene))
    {
        for (int i = 0; i < 10; ++i)
            Step();
    }
    ~DrawingRoom() { game.Quit(); }

    template <class T>
    T& Find() const
    {
        return *Scenes::Active().Roots().front()->FindChild("/Furniture")->GetInChildren<T>();
    }

    /// The real milliseconds that the frame took.
    double Step()
    {
        const auto start = std::chrono::steady_clock::now();
        game.Step(1 / 60.0);
        return std::chrono::duration<double, std::milli>(std::chrono::steady_clock::now() - start).count();
    }

private:
    town::GameOptions options;
    town::Game game{options};
};

/// One frame with a stroke of the brush. The counter is the worst frame afterwards, among them the one that saves.
void DrawingStrokeOnACanvas(benchmark::State& state)
{
    DrawingRoom room("DizerovEzavArtsClass");
    auto& canvas = room.Find<DrawingCanvasController>();
    auto& tip = NewObject("Tip").Add<CircleCollider>();
    tip.SetRadius(0.2f);
    float side = 1;
    for (auto _ : state) {
        side = -side;
        tip.GetTransform().SetPosition(canvas.GetTransform().Position().XY() + kHalfStroke * side);
        canvas.TryPaintShapeMoving(tip, kBlack);
        room.Step();
    }
    double worst = 0;
    for (int i = 0; i < 90; ++i)
        worst = std::max(worst, room.Step());
    state.counters["worst_ms_until_saved"] = worst;
}
BENCHMARK(DrawingStrokeOnACanvas)->Iterations(50)->Unit(benchmark::kMillisecond);

/// The largest picture and the widest tool: one frame with a stroke of the sponge, and the file as well.
void DrawingStrokeAndSaveOnTheBoard(benchmark::State& state)
{
    DrawingRoom room("DizerovEzavScienceClassroom");
    auto& board = room.Find<SmartboardDrawingController>();
    const Vec2 middle = board.GetTransform().Position().XY();
    for (auto _ : state) {
        board.PaintWithItem(middle - kHalfStroke, 0.8f, kBlack);
        board.PaintWithItem(middle + kHalfStroke, 0.8f, kBlack);
        board.ResetItemPaintState();
        room.Step();
        state.PauseTiming();
        Background::Finish();
        state.ResumeTiming();
    }
}
BENCHMARK(DrawingStrokeAndSaveOnTheBoard)->Iterations(20)->Unit(benchmark::kMillisecond);

} // namespace
