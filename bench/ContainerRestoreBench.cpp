/*
 * Measures how long saved items take to come back into a container, for two kinds of holder and
 * two amounts. Each iteration copies the holder, loads the records into it and starts the new
 * objects; checking and clearing up happen with the timer paused.
 */
#include "app/Game.h"
#include "engine/assets/Assets.h"
#include "engine/scene/Lifecycle.h"
#include "engine/scene/Template.h"
#include "game/items/ItemDraggable.h"
#include "game/placement/containers/ItemsContainer.h"
#include "game/saving/SavableItem.h"
#include "game/saving/SavableItemLoader.h"
#include "tools/support/NewPlayer.h"

#include <benchmark/benchmark.h>

using namespace VidorudIvode;

namespace {

/// Restores that many apples into a new holder and starts it, as a scene load does. Compare `per_item`.
void ContainerRestored(benchmark::State& state, const char* holderTemplate)
{
    town::Game game(NewPlayerOptions("VerurEvezMain"));
    const auto settle = [&game] {
        for (int frame = 0; frame < 30; ++frame)
            game.Step(1 / 60.0);
    };
    settle();

    SavableItemData record;
    record.prefabName = "I_130_0_Apple";
    record.isInsideOtherObject = true;
    for (auto _ : state) {
        engine::Object& holder = engine::Copy(engine::Assets::Find<engine::Template>(holderTemplate)->Root());
        ItemsContainer& container = *holder.GetInChildren<ItemsContainer>();
        for (int i = 0; i < state.range(0); ++i) {
            // The record is reused and only its id changes, so the items stay distinct within one
            // holder.
            record.id = "apple" + std::to_string(i);
            SavableItemLoader::LoadItemNow(record, &container, true);
        }
        engine::Lifecycle::StartPending();

        state.PauseTiming();
        if (container.GetItemsCount() != state.range(0))
            state.SkipWithError("Not all items were restored");
        for (const engine::Ref<ItemBase>& item : container.GetItemsCopy())
            item->DestroyItem(false, false);
        // Items and holder go before the next iteration, and the frames that follow let the
        // removal finish off the clock.
        engine::Destroy(holder);
        settle();
        state.ResumeTiming();
    }
    // The inverted rate is the time for one item: 10 iterations of 300 items in 0.3 seconds give
    // 0.0001 seconds. Equal values for 30 and 300 mean that the cost grows linearly.
    state.counters["per_item"] = {static_cast<double>(state.range(0)),
                                  benchmark::Counter::kIsIterationInvariantRate | benchmark::Counter::kInvert};
}
BENCHMARK_CAPTURE(ContainerRestored, bin, "GreenBin")->Arg(30)->Arg(300)->Iterations(10)->Unit(benchmark::kMillisecond);
BENCHMARK_CAPTURE(ContainerRestored, scale, "Scales")->Arg(30)->Arg(300)->Iterations(10)->Unit(benchmark::kMillisecond);

} // namespace
