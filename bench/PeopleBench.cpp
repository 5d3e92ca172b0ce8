/*
 * Measures what people cost per frame in the café when they stand about or use things, and whether
 * handing things over gets slower with time. Each benchmark starts its own game, copies people and
 * items from templates and lets frames pass before the timed part. The frame benchmarks then time
 * single steps, while the last one times a batch of a hundred handovers.
 */
#include "app/Game.h"
#include "engine/assets/Assets.h"
#include "engine/scene/Template.h"
#include "game/people/hands/AvatarItemsController.h"
#include "game/people/outfits/AttachmentsHandler.h"
#include "tools/support/NewPlayer.h"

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
        // Spaced 0.85 apart from x = -17, so the fortieth person stands at 16.15. Four rows, from
        // y = -10 to -8.5, repeat along the way.
        Object& person = Copy(Assets::Find<Template>("Avatar")->Root(), Vec2{-17 + 0.85f * i, -10 + 0.5f * (i % 4)});
        person.Get<VidorudIvode::AttachmentsHandler>()->LoadAvatar(i % 2 ? "Avatar_Ana" : "Avatar_Max");
    }
    // A second passes first, so that the work of adding people does not fall into the timed
    // frames.
    for (int frame = 0; frame < 60; ++frame)
        game.Step(1 / 60.0);
    for (auto _ : state)
        game.Step(1 / 60.0);
    game.Quit();
}
BENCHMARK(StandingPeople)->ArgName("people")->Arg(0)->Arg(20)->Arg(40)->Unit(benchmark::kMicrosecond);

/// Twenty people in view who each use a thing.
void BusyPeople(benchmark::State& state)
{
    town::Game game(NewPlayerOptions("VerurEvezMain"));
    game.Step(1 / 60.0);
    // Thing and hand belong together. With twenty people and five entries, each thing is used by
    // four of them.
    const std::pair<const char*, VidorudIvode::AnimatedBodyPart> uses[] = {
        {"I_324_0_Broom", VidorudIvode::AnimatedBodyPart::RightArm},
        {"I_3401_0_Towel", VidorudIvode::AnimatedBodyPart::LeftArm},
        {"I_3400_0_Flag", VidorudIvode::AnimatedBodyPart::RightArm},
        {"I_1499_0_Magnifier", VidorudIvode::AnimatedBodyPart::LeftArm},
        {"I_232_0_Maracas", VidorudIvode::AnimatedBodyPart::RightArm}};
    for (size_t i = 0; i < 20; ++i) {
        const Vec2 at{-17 + 1.7f * static_cast<float>(i), -10 + 0.5f * static_cast<float>(i % 4)};
        Object& person = Copy(Assets::Find<Template>("Avatar")->Root(), at);
        person.Get<VidorudIvode::AttachmentsHandler>()->LoadAvatar(i % 2 ? "Avatar_Ana" : "Avatar_Max");
        const auto& [thing, hand] = uses[i % std::size(uses)];
        auto& item = *Copy(Assets::Find<Template>(thing)->Root()).Get<VidorudIvode::ItemDraggable>();
        // Gives the new person and item a frame in the scene before the item goes to the hand.
        game.Step(1 / 60.0);
        person.Get<VidorudIvode::AvatarItemsController>()->AddItemToHand(item, hand);
    }
    for (int frame = 0; frame < 60; ++frame)
        game.Step(1 / 60.0);
    for (auto _ : state)
        game.Step(1 / 60.0);
    game.Quit();
}
BENCHMARK(BusyPeople)->Unit(benchmark::kMicrosecond);

/// A hundred things given to a person and taken away, after `before` others. The time must not grow with those.
void GivingAndTaking(benchmark::State& state)
{
    town::Game game(NewPlayerOptions("VerurEvezMain"));
    game.Step(1 / 60.0);
    auto& hands =
        *Copy(Assets::Find<Template>("Avatar")->Root(), Vec2{6, -9}).Get<VidorudIvode::AvatarItemsController>();
    const Object& towel = Assets::Find<Template>("I_3401_0_Towel")->Root();
    // Each thing spends one frame in the hand and is then destroyed, so no more than one is held
    // at a time. What earlier things leave behind is what could make later ones slower.
    const auto giveAndTake = [&](int64_t count) {
        for (int64_t i = 0; i < count; ++i) {
            auto& thing = *Copy(towel).Get<VidorudIvode::ItemDraggable>();
            hands.AddItemToHand(thing, VidorudIvode::AnimatedBodyPart::LeftArm);
            game.Step(1 / 60.0);
            thing.DestroyItem(false, false);
        }
    };
    // Not timed; it only builds up the history that the timed hundred come after.
    giveAndTake(state.range(0));
    for (auto _ : state)
        giveAndTake(100);
    game.Quit();
}
// A single iteration, because each one adds a hundred to the history. A second would start after
// 110 or 1000 things instead of 10 or 900.
BENCHMARK(GivingAndTaking)->ArgName("before")->Arg(10)->Arg(900)->Iterations(1)->Unit(benchmark::kMillisecond);

} // namespace
