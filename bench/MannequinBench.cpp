/*
 * Measures how long twenty mannequins take to load their outfits from saved records, and how long
 * they stay hidden meanwhile. The records for the pieces are written once, before timing. Each
 * round then copies the mannequins and hands them the same record untimed, steps the game until
 * none is loading, and destroys them untimed. Two counters add the longest single frame and the
 * waiting time in game seconds.
 */
#include "app/Game.h"
#include "bench/FrameTime.h"
#include "engine/assets/Assets.h"
#include "engine/reflection/Records.h"
#include "engine/scene/Template.h"
#include "game/core/records/DataManager.h"
#include "game/mannequins/MannequinController.h"
#include "game/mannequins/MannequinDataController.h"
#include "game/people/outfits/catalogue/ItemBaseSO.h"
#include "game/people/outfits/records/DressUpItemData.h"
#include "tools/support/NewPlayer.h"

#include <benchmark/benchmark.h>

#include <algorithm>
#include <chrono>

using namespace engine;
using namespace VidorudIvode;

namespace {

constexpr int kMannequins = 20;
constexpr const char* kMannequinPieces[] = {"Tee_Rocket", "Jeans", "Blazer",        "Socks",
                                            "Sneaker",    "Cap",   "Glasses_Round", "Scarf"};

/// From their records, with saved colours, until all are visible.
void DressTwentyMannequins(benchmark::State& state)
{
    town::Game game(NewPlayerOptions("VerurEvezMain"));
    for (int frame = 0; frame < 4; ++frame)
        game.Step(kFrame);
    // One record serves all mannequins. It only lists the pieces; their details are saved
    // separately below, under an id that the mannequins share.
    MannequinData record{.HasEverLoadedDefaults = true};
    for (const std::string id : kMannequinPieces) {
        ItemBaseSO& item = *Assets::Find<ItemBaseSO>("Wardrobe/Items/" + id);
        record.Items.push_back({id, item.GetCategory()});
        DataManager::SaveData(id, DressUpItemData::Of(item), "mannequin_default",
                              DataManager::GLAM_CHANGES_ROOT_FOLDER);
    }

    // Kept across all rounds, so it is the worst frame of the whole run, while `frames` restarts
    // each round and reports the last one.
    double slowestFrame = 0;
    int frames = 0;
    for (auto _ : state) {
        state.PauseTiming();
        std::vector<Ref<MannequinController>> mannequins;
        for (int i = 0; i < kMannequins; ++i) {
            Object& mannequin = Copy(Assets::Find<Template>("Mannequin")->Root());
            mannequin.Get<MannequinDataController>()->LoadComponentDataFromJSON(ToJson(record));
            mannequins.emplace_back(mannequin.Get<MannequinController>());
        }
        state.ResumeTiming();
        // Runs until the last mannequin is done, with no upper limit, so one that never finishes
        // loading would keep the benchmark running.
        for (frames = 0; std::ranges::any_of(mannequins, &MannequinController::IsLoading); ++frames) {
            const auto start = std::chrono::steady_clock::now();
            game.Step(kFrame);
            const std::chrono::duration<double, std::milli> spent = std::chrono::steady_clock::now() - start;
            slowestFrame = std::max(slowestFrame, spent.count());
        }
        state.PauseTiming();
        // Removed before the next round, so that each round has just its own twenty in the scene.
        for (const auto& mannequin : mannequins)
            DestroyNow(mannequin->GetObject());
        state.ResumeTiming();
    }
    state.counters["slowest_frame_ms"] = slowestFrame;
    // Game time, not measured time: 45 frames give 0.75 s however long they took to compute.
    state.counters["seconds_hidden"] = frames * kFrame;
    game.Quit();
}
BENCHMARK(DressTwentyMannequins)->Unit(benchmark::kMillisecond);

} // namespace
