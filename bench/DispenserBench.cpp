/*
 * Taps a hen a thousand times and checks that neither the time for a tap nor the items, memory,
 * tweens and files keep growing. DispenserRoom owns the game and offers two steps: Tap plays and
 * measures, Settle lets everything come to rest and takes a count. The benchmark compares such
 * counts from different moments, so each one has to be taken in the same settled state.
 */
#include "app/Game.h"
#include "engine/input/Touches.h"
#include "engine/platform/Background.h"
#include "engine/render/Camera.h"
#include "engine/time/Tween.h"
#include "game/items/ItemDraggable.h"
#include "game/items/colliders/BoundsCollider.h"
#include "game/saving/SavableItem.h"
#include "game/saving/SavableItemLoader.h"
#include "tools/support/NewPlayer.h"

#include <benchmark/benchmark.h>

#include <algorithm>
#include <chrono>
#include <filesystem>
#include <malloc.h>

using namespace engine;
using namespace VidorudIvode;
namespace fs = std::filesystem;

namespace {

/// A hen, whose limit is seven eggs, in a real room.
class DispenserRoom {
public:
    struct Census {
        double items, heapBytes, tweens, files;
    };

    DispenserRoom()
    {
        // The first frames run before the camera is read, and the hen is placed at the camera's x
        // so that taps on it fall within the view.
        Step(10);
        const Vec2 at{Camera::Main()->GetTransform().Position().x, -9};
        hen = ItemDraggable::InstantiateItemAtTargetPos(
            *SavableItemLoader::FindPrefabObject("I_2028_0_Hen")->Get<ItemDraggable>(), at, at);
        Step(60);
    }
    ~DispenserRoom() { game.Quit(); }

    /// Six taps a second. Returns the real seconds that they took.
    double Tap(int times)
    {
        const auto start = std::chrono::steady_clock::now();
        for (int i = 0; i < times; ++i) {
            // Worked out anew for each tap, as the hen or the camera may have moved. Both touch
            // events are sent before a frame runs.
            const Vec2 pixel = Camera::Main()->WorldToScreen(hen->GetBoundsCollider()->GetCenterPos());
            Touches::Down(0, pixel);
            Touches::Up(0, pixel);
            Step(10);
        }
        return std::chrono::duration<double>(std::chrono::steady_clock::now() - start).count();
    }

    /// Once everything lies still and is saved. Leaked subscriptions show in the heap.
    Census Settle()
    {
        // Three seconds of game time, then a pause and a resume. Background work is finished last,
        // so that the files are counted after it.
        Step(180);
        game.SetPaused(true);
        game.SetPaused(false);
        Step(10);
        Background::Finish();
        // An entry may be null, so it is tested before its name is read.
        const auto isEgg = [](const auto& item) { return item && item->PrefabName().ends_with("Egg"); };
        const auto isRecord = [](const fs::directory_entry& file) { return file.path().extension() == ".data"; };
        return {.items = static_cast<double>(std::ranges::count_if(SavableItemLoader::LoadedItems(), isEgg)),
                .heapBytes = static_cast<double>(mallinfo2().uordblks),
                .tweens = static_cast<double>(Tween::Count()),
                .files = static_cast<double>(
                    std::ranges::count_if(fs::recursive_directory_iterator(options.folders.data), isRecord))};
    }

private:
    void Step(int frames)
    {
        for (int i = 0; i < frames; ++i)
            game.Step(1 / 60.0);
    }

    // Must stay above the game, which is constructed from it: members are initialised in the order
    // of declaration.
    town::GameOptions options = NewPlayerOptions("ParkSkateArea");
    town::Game game{options};
    Ref<ItemDraggable> hen;
};

/// Nothing may pile up: the "more" counters compare with the state after the seventh tap.
void ThousandTapsOnADispenser(benchmark::State& state)
{
    for (auto _ : state) {
        DispenserRoom room;
        double firstHundred = room.Tap(7);
        const DispenserRoom::Census full = room.Settle();
        // Together with the first seven taps this makes a hundred. The settling in between is not
        // part of the measured time.
        firstHundred += room.Tap(93);
        room.Tap(100);
        const DispenserRoom::Census warm = room.Settle(); // pools and caches are full by now
        // Brings the total from 200 to 900 taps, so the hundred timed below ends at exactly 1000.
        // Settling after each round gives that last hundred a start at rest.
        for (int i = 0; i < 7; ++i) {
            room.Tap(100);
            room.Settle();
        }
        const double lastHundred = room.Tap(100);
        const DispenserRoom::Census end = room.Settle();

        state.counters["items"] = end.items;
        // Near 1 if taps stay equally fast; 2 seconds at first and 3 at the end would give 1.5.
        state.counters["last_to_first_hundred"] = lastHundred / firstHundred;
        state.counters["more_heap_bytes"] = end.heapBytes - full.heapBytes;
        state.counters["more_heap_bytes_since_tap_200"] = end.heapBytes - warm.heapBytes;
        state.counters["more_tweens"] = end.tweens - full.tweens;
        state.counters["more_files"] = end.files - full.files;
    }
}
BENCHMARK(ThousandTapsOnADispenser)->Iterations(1)->Unit(benchmark::kMillisecond);

} // namespace
