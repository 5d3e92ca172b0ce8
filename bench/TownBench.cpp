#include "app/Game.h"
#include "bench/FrameTime.h"
#include "engine/input/Touches.h"
#include "engine/platform/Background.h"
#include "engine/platform/Device.h"
#include "engine/render/Camera.h"
#include "engine/render/Screen.h"
#include "engine/render/Texture.h"
#include "engine/scene/Scenes.h"
#include "engine/time/Tween.h"
#include "engine/ui/UiRect.h"
#include "game/core/names/SceneNames.h"
#include "game/map/IntroManager.h"
#include "game/map/MapRotationController.h"
#include "game/scenes/ScenesManagement.h"
#include "tools/support/NewPlayer.h"

#include <benchmark/benchmark.h>

#include <chrono>
#include <cmath>
#include <filesystem>
#include <utility>

using namespace engine;
using namespace VidorudIvode;

namespace {

/// A new player's game from launch.
/// Each frame is drawn and read back, so the timings include the rendering work.
class NewGame {
public:
    explicit NewGame(const town::GameOptions& options) : game(options) {}
    ~NewGame() { game.Quit(); }

    void Step(double seconds)
    {
        game.Step(seconds);
        benchmark::DoNotOptimize(Screen::Read());
    }
    void Tap(Vec2 pixel)
    {
        Touches::Down(0, pixel);
        Touches::Up(0, pixel);
    }
    static Object* Find(std::string_view path)
    {
        for (Object* root : Scenes::Active().Roots())
            if (path.starts_with(root->Name()))
                return path == root->Name() ? root : root->FindChild(path.substr(root->Name().size() + 1));
        return nullptr;
    }
    static bool IsTownOpen()
    {
        const IntroManager* intro = IntroManager::Instance();
        return intro && intro->State() == IntroState::Map;
    }

private:
    town::Game game;
};

using Clock = std::chrono::steady_clock;

double SecondsSince(Clock::time_point then) { return std::chrono::duration<double>(Clock::now() - then).count(); }

/// From launch until a tapped house starts loading, pressing the start button as soon as it appears.
void StartToTown(benchmark::State& state)
{
    for (auto _ : state) {
        const town::GameOptions options = NewPlayerOptions();
        const Clock::time_point start = Clock::now();
        NewGame game(options);
        Clock::time_point last = Clock::now();
        const auto step = [&] { game.Step(SecondsSince(std::exchange(last, Clock::now()))); };
        while (!NewGame::Find("TitleInterface"))
            step();
        game.Tap(NewGame::Find("TitleInterface/StartButton")->GetTransform().Position().XY());
        while (!NewGame::IsTownOpen())
            step();
        game.Tap(Screen::Size() * Vec2(0.5f, 0.55f));
        while (!ScenesManagement::Instance()->IsLoading())
            step();
        state.SetIterationTime(SecondsSince(start));
    }
}
BENCHMARK(StartToTown)->Unit(benchmark::kSecond)->Iterations(3)->UseManualTime();

/// A finger rotates the town back and forth. The frame budget at 60 fps is 16.7 ms.
void TurningTown(benchmark::State& state)
{
    NewGame game(NewPlayerOptions("MainMap"));
    game.Step(kFrame);
    IntroManager::Instance()->StartSequenceToMap();
    while (!NewGame::IsTownOpen())
        game.Step(kFrame);
    game.Step(kFrame);
    while (MapRotationController::Instance()->BlockInput()) // during the first build animation
        game.Step(kFrame);
    const Vec2 lawn = Screen::Size() * Vec2(0.5f, 0.2f);
    Touches::Down(0, lawn);
    double clock = 0;
    float turned = 0;
    for (auto _ : state) {
        clock += kFrame;
        Touches::Move(0, lawn + Vec2{static_cast<float>(std::sin(clock * 3)) * lawn.x * 0.9f, 0});
        game.Step(kFrame);
        turned = std::max(turned, std::abs(MapRotationController::Instance()->GetCurrentAngle()));
    }
    if (turned < 10)
        state.SkipWithError("the town has not turned");
}
BENCHMARK(TurningTown)->Unit(benchmark::kMillisecond)->UseRealTime()->MinTime(3);

/// What the game holds after a visit to the town. Subscriptions count as heap.
struct Holdings {
    double objects = 0;
    double tweens = 0;
    double textures = 0;
    double heapBytes = 0;
};

Holdings VisitTown(town::Game& game)
{
    ScenesManagement::Instance()->LoadScene(SceneNames::MainMap, false);
    for (int frame = 0; frame < 30; ++frame)
        game.Step(0.1);
    Background::Finish(); // pending writes hold copies of their data
    std::vector<Object*> all;
    for (const Scene* scene : Scenes::All())
        all.insert(all.end(), scene->Roots().begin(), scene->Roots().end());
    for (size_t i = 0; i < all.size(); ++i)
        for (Object* child : all[i]->Children())
            all.push_back(child);
    return {static_cast<double>(all.size()), static_cast<double>(Tween::Count()), static_cast<double>(Texture::Count()),
            static_cast<double>(Device::UsedHeapBytes())};
}

/// Fifty visits, each with other people. The counters are the growth since the second.
/// The heap gains about 130 KB: garments enter the asset cache once, outfits differ in size, and analytics
/// events queue up while offline.
void TownRevisited(benchmark::State& state)
{
    town::Game game(NewPlayerOptions("MainMap"));
    game.Step(0.1);
    VisitTown(game);
    const Holdings second = VisitTown(game);
    Holdings last;
    for (auto _ : state)
        last = VisitTown(game);
    state.counters["objects"] = last.objects - second.objects;
    state.counters["tweens"] = last.tweens - second.tweens;
    state.counters["textures"] = last.textures - second.textures;
    state.counters["heap bytes"] = last.heapBytes - second.heapBytes;
    game.Quit();
}
BENCHMARK(TownRevisited)->Unit(benchmark::kMillisecond)->Iterations(48);

} // namespace
