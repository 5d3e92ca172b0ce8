#include "app/Game.h"
#include "engine/assets/Assets.h"
#include "engine/render/Camera.h"
#include "engine/render/Texture.h"
#include "game/photos/CapturePhotoSettingsSO.h"
#include "game/photos/LiveView.h"
#include "tools/support/NewPlayer.h"

#include <benchmark/benchmark.h>

using namespace engine;
using namespace VidorudIvode;

namespace {

/// Times `draw` in the café. Reading the result back makes the device finish its work.
template <class Draw>
void InTheCafe(benchmark::State& state, Draw draw)
{
    town::Game game(NewPlayerOptions("VerurEvezMain"));
    for (int frame = 0; frame < 30; ++frame)
        game.Step(1 / 60.0);
    const auto& settings = *Assets::Find<CapturePhotoSettingsSO>("Photos/MonitorCapture");
    Camera::Main()->Render(settings.Width, settings.Height)->Read(); // uploads the room's textures
    for (auto _ : state)
        benchmark::DoNotOptimize(draw(*Camera::Main(), settings));
    game.Quit();
}

/// One refresh of a baby monitor. It should cost at most 1.5 times LiveViewBaseline.
void LiveViewRefreshed(benchmark::State& state)
{
    InTheCafe(state, [view = LiveView()](const Camera& camera, const CapturePhotoSettingsSO& settings) mutable {
        return view.Capture(camera, settings).GetTexture().Read();
    });
}
BENCHMARK(LiveViewRefreshed)->Iterations(200)->UseRealTime()->Unit(benchmark::kMicrosecond);

/// The same room drawn once at that size.
void LiveViewBaseline(benchmark::State& state)
{
    InTheCafe(state, [](const Camera& camera, const CapturePhotoSettingsSO& settings) {
        return camera.Render(settings.Width, settings.Height)->Read();
    });
}
BENCHMARK(LiveViewBaseline)->Iterations(200)->UseRealTime()->Unit(benchmark::kMicrosecond);

} // namespace
