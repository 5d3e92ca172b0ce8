/*
 * Measures a frame in which a carried jar sweeps over a crowded table, with recipe lists of
 * different lengths. The setup swaps the list in the loaded asset, lays out the table and foods,
 * then picks up the jar with a simulated touch that is held down through the whole measurement. If
 * the search depended on the list's length, the runs with 5 and 500 recipes would differ.
 */
#include "app/Game.h"
#include "engine/assets/Assets.h"
#include "engine/input/Touches.h"
#include "engine/render/Camera.h"
#include "engine/scene/Template.h"
#include "game/food/recipes/RecipeSO.h"
#include "game/items/ItemDraggable.h"
#include "game/items/colliders/BoundsCollider.h"
#include "game/saving/SavableItem.h"
#include "game/saving/SavableItemLoader.h"
#include "tools/support/NewPlayer.h"

#include <benchmark/benchmark.h>

#include <array>
#include <cmath>
#include <utility>
#include <vector>

using namespace engine;
using namespace VidorudIvode;

namespace {

ItemDraggable& Spawn(const char* name, Vec2 at)
{
    return ItemDraggable::InstantiateItemAtTargetPos(*SavableItemLoader::FindPrefabObject(name)->Get<ItemDraggable>(),
                                                     at, at);
}

/// One frame while a jam jar, which looks for a recipe with all that it touches, is swept over a table
/// of 100 foods. None fits, so a search would have to read the whole list. The argument is its length.
void CarryFoodOverAFullTable(benchmark::State& state)
{
    town::Game game{NewPlayerOptions("ParkSkateArea")};
    const auto step = [&](int frames) {
        for (int i = 0; i < frames; ++i)
            game.Step(1 / 60.0);
    };
    step(10);
    std::vector<Ref<RecipeSO>>& recipes =
        Assets::Find<RecipesContainerSO>("Scriptable Objects/Recipes/Recipes")->recipes;
    // Empties the game's own list and keeps its recipes, which are then repeated in turn until the
    // wanted length is reached.
    const std::vector<Ref<RecipeSO>> shipped = std::exchange(recipes, {});
    for (size_t i = 0; i < static_cast<size_t>(state.range(0)); ++i)
        recipes.push_back(shipped[i % shipped.size()]);

    const Vec2 table{Camera::Main()->GetTransform().Position().x, -9}, top = table + Vec2{0, 4};
    Copy(Assets::Find<Template>("WorkTable")->Root(), table);
    step(2);
    constexpr std::array kFoods{"I_142_0_Tomato", "I_131_0_Banana", "I_121_0_Egg", "I_3030_0_Patty", "I_143_0_Corn"};
    // The foods lie 0.09 apart, from 4.5 left of the table's middle to 4.41 right of it.
    for (size_t i = 0; i < 100; ++i)
        Spawn(kFoods[i % kFoods.size()], top + Vec2{static_cast<float>(i) * 0.09f - 4.5f, 0});
    // Starts 9 to the left, clear of the row of foods, so that the touch lands on the jar.
    const ItemDraggable& jar = Spawn("I_3050_0_JamJar", table + Vec2{-9, 0});
    step(120);
    Touches::Down(0, Camera::Main()->WorldToScreen(jar.GetBoundsCollider()->GetCenterPos()));
    step(30);

    float phase = 0;
    for (auto _ : state) {
        phase += 0.03f;
        // The jar swings 4 to either side, within the row of foods; one full swing takes about 209
        // frames (2π / 0.03).
        Touches::Move(0, Camera::Main()->WorldToScreen(top + Vec2{4 * std::sin(phase), 0.5f}));
        step(1);
    }
    // A jar that was dropped or never picked up would make for fast but meaningless frames.
    if (!jar.IsDragging())
        state.SkipWithError("the jar is not being carried");
    game.Quit();
}
BENCHMARK(CarryFoodOverAFullTable)->Arg(5)->Arg(500)->Unit(benchmark::kMicrosecond);

} // namespace
