#include "app/Game.h"
#include "bench/NewPlayer.h"
#include "engine/assets/Assets.h"
#include "engine/scene/Template.h"
#include "game/people/outfits/AttachmentsHandler.h"

#include <benchmark/benchmark.h>

using namespace engine;

namespace {

/// A frame of the café, without drawing, with dressed people added who stand, breathe and blink in
/// view. What they cost is the difference from the run with none.
void StandingPeople(benchmark::State& state)
{
    town::Game game(NewPlayerOptions("VerurEvezMain"));
    game.Step(1 / 60.0);
    for (int i = 0; i < state.range(0); ++i) {
        Object& person = Copy(Assets::Find<Template>("Avatar")->Root(), Vec2{-17 + 0.85f * i, -10 + 0.5f * (i % 4)});
        person.Get<VidorudIvode::AttachmentsHandler>()->LoadAvatar(i % 2 ? "Avatar_Ana" : "Avatar_Max");
    }
    for (int frame = 0; frame < 60; ++frame)
        game.Step(1 / 60.0);
    for (auto _ : state)
        game.Step(1 / 60.0);
    game.Quit();
}
BENCHMARK(StandingPeople)->ArgName("people")->Arg(0)->Arg(20)->Arg(40)->Unit(benchmark::kMicrosecond);

} // namespace
