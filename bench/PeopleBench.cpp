#include "app/Game.h"
#include "bench/NewPlayer.h"
#include "engine/assets/Assets.h"
#include "engine/scene/Template.h"
#include "game/people/hands/AvatarItemsController.h"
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

/// A hundred things given to a person and taken away, after `before` others. The time must not grow with those.
void GivingAndTaking(benchmark::State& state)
{
    town::Game game(NewPlayerOptions("VerurEvezMain"));
    game.Step(1 / 60.0);
    auto& hands =
        *Copy(Assets::Find<Template>("Avatar")->Root(), Vec2{6, -9}).Get<VidorudIvode::AvatarItemsController>();
    const Object& towel = Assets::Find<Template>("I_3401_0_Towel")->Root();
    const auto giveAndTake = [&](int64_t count) {
        for (int64_t i = 0; i < count; ++i) {
            auto& thing = *Copy(towel).Get<VidorudIvode::ItemDraggable>();
            hands.AddItemToHand(thing, VidorudIvode::AnimatedBodyPart::LeftArm);
            game.Step(1 / 60.0);
            thing.DestroyItem(false, false);
        }
    };
    giveAndTake(state.range(0));
    for (auto _ : state)
        giveAndTake(100);
    game.Quit();
}
BENCHMARK(GivingAndTaking)->ArgName("before")->Arg(10)->Arg(900)->Iterations(1)->Unit(benchmark::kMillisecond);

} // namespace
