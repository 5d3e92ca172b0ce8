/*
 * Measures what 500 saved items cost a room: reading their records, creating the items, entering
 * the room, leaving it, and saving it while it stays open. Town prepares the same state for each
 * benchmark: it starts a game in a temporary folder, writes the items as copies of shipped
 * records, visits the café once and ends at home. Benchmarks that need the café open go there
 * themselves. Steps that only restore the starting state run with the timer paused, so that each
 * iteration finds the same situation.
 */
#include "app/Game.h"
#include "engine/input/Touches.h"
#include "engine/scene/Scenes.h"
#include "game/core/names/SceneNames.h"
#include "game/core/records/DataManager.h"
#include "game/saving/SavableItem.h"
#include "game/saving/SavableItemLoader.h"
#include "game/saving/SceneSavableItemsData.h"
#include "game/scenes/ScenesManagement.h"
#include "tools/support/TempFolder.h"

#include <benchmark/benchmark.h>

#include <filesystem>

using namespace VidorudIvode;

namespace {

constexpr const char* kSavedRoom = "VerurEvezMain";
constexpr size_t kSavedThings = 500;

/// A game started at home, with many loose items saved in the café.
class Town {
public:
    // The content folder is found from the executable, two levels up: build/bench/program leads to
    // build/content.
    Town()
        : game({.folders = {.data = folder / "data",
                            .preferences = folder / "preferences",
                            .content = std::filesystem::read_symlink("/proc/self/exe").parent_path().parent_path() /
                                       "content"},
                .scene = kSavedRoom,
                .offline = true,
                .remote = true})
    {
        // The game starts in the café, so it has to leave before the café's records are replaced;
        // they are then edited while the room is closed.
        GoTo(SceneNames::HomeAreaMain);
        const std::vector<std::string> shipped = SceneSavableItemsData::Load(kSavedRoom)->savableItems.list;
        // The length of ids is also the running number. It picks the shipped record to copy and
        // becomes the suffix that keeps repeated copies of one record apart.
        while (ids.size() < kSavedThings) {
            SavableItemData thing = Load(shipped[ids.size() % shipped.size()]);
            thing.id += "_" + std::to_string(ids.size());
            // Spreads the things over fifty columns from -25 to 24; the fifty-first starts at -25
            // again.
            thing.position.x = static_cast<float>(ids.size() % 50) - 25;
            // The contents are ids of the shipped items, which the new list does not include, so
            // the containers stay but are emptied.
            for (auto& container : thing.containersData.list)
                container.list.clear();
            SavableItem::SaveData(thing);
            ids.push_back(thing.id);
        }
        SceneSavableItemsData{{ids}}.Save(kSavedRoom);
        GoTo(SceneNames::VerurEvezMain); // the first visit writes the static records
        GoTo(SceneNames::HomeAreaMain);
    }

    // Returns once the scene is active and three more frames have passed, and those frames are
    // part of what a timed call measures. If the scene is already active, only the three frames
    // run.
    void GoTo(SceneNames scene)
    {
        ScenesManagement::Instance()->LoadScene(scene, false);
        while (engine::Scenes::Active().Name() != engine::NameOf(scene))
            game.Step(1 / 60.0);
        for (int i = 0; i < 3; ++i) // let everything start and settle
            game.Step(1 / 60.0);
    }
    // The record must exist, since the result is dereferenced unchecked.
    static SavableItemData Load(const std::string& id)
    {
        return *DataManager::LoadData<SavableItemData>(id, SaveFolders::DRAGGABLE_ITEMS);
    }
    // Two of these maps are equal only if they hold the same files with the same times, so a file
    // that was added, removed or rewritten shows up.
    auto WriteTimes() const
    {
        std::map<std::string, std::filesystem::file_time_type> times;
        for (const auto& file : std::filesystem::recursive_directory_iterator(folder / "data/Data"))
            if (file.is_regular_file())
                times[file.path()] = file.last_write_time();
        return times;
    }

    // Declared before the game, whose options use its path; for the same reason it is destroyed
    // after the game.
    TempFolder folder;
    town::Game game;
    std::vector<std::string> ids;
};

void RecordsRead(benchmark::State& state)
{
    const Town town;
    for (auto _ : state)
        for (const std::string& id : town.ids)
            benchmark::DoNotOptimize(Town::Load(id));
}
BENCHMARK(RecordsRead)->Unit(benchmark::kMillisecond);

/// Like RecordsRead, plus creating the items.
void ThingsRestored(benchmark::State& state)
{
    Town town;
    for (auto _ : state) {
        std::vector<SavableItem*> things;
        for (const std::string& id : town.ids)
            things.push_back(SavableItemLoader::LoadItemNow(Town::Load(id), nullptr, false));
        state.PauseTiming();
        for (SavableItem* thing : things) {
            // Taken off the loader's list before it is destroyed, so that the list keeps no dead
            // item and the next iteration can restore the same id.
            SavableItemLoader::RemoveItemFromList(*thing);
            engine::DestroyNow(thing->GetObject());
        }
        town.game.Step(0); // frees their memory
        state.ResumeTiming();
    }
}
BENCHMARK(ThingsRestored)->Unit(benchmark::kMillisecond);

void FullRoomEntered(benchmark::State& state)
{
    Town town;
    for (auto _ : state) {
        town.GoTo(SceneNames::VerurEvezMain);
        state.PauseTiming();
        town.GoTo(SceneNames::HomeAreaMain);
        state.ResumeTiming();
    }
}
BENCHMARK(FullRoomEntered)->Unit(benchmark::kMillisecond);

void FullRoomLeftAsItWas(benchmark::State& state)
{
    Town town;
    int64_t written = 0;
    for (auto _ : state) {
        state.PauseTiming();
        town.GoTo(SceneNames::VerurEvezMain);
        const auto before = town.WriteTimes();
        state.ResumeTiming();
        town.GoTo(SceneNames::HomeAreaMain);
        state.PauseTiming();
        // Adds 1 for a departure that touched any file, however many it touched. A room left as it
        // was should give 0.
        written += town.WriteTimes() != before;
        state.ResumeTiming();
    }
    state.counters["written"] = static_cast<double>(written);
}
BENCHMARK(FullRoomLeftAsItWas)->Unit(benchmark::kMillisecond);

/// The one frame in which a full room is saved in passing, after some things have been moved.
void FullRoomSavedInPassing(benchmark::State& state)
{
    Town town;
    town.GoTo(SceneNames::VerurEvezMain);
    for (auto _ : state) {
        state.PauseTiming();
        engine::Touches::Down(0, {});
        town.game.Step(1 / 60.0);
        engine::Touches::Up(0, {});
        // The argument is the number of things to move, and cannot exceed the 500 ids.
        for (int64_t moved = 0; moved < state.range(0); ++moved) {
            engine::Transform& thing =
                SavableItemLoader::GetItemByID(town.ids[static_cast<size_t>(moved)])->GetTransform();
            thing.SetPosition(thing.Position() + engine::Vec3{state.iterations() % 2 == 0 ? 1.0f : -1.0f, 0, 0});
        }
        for (int i = 0; i < 3; ++i)
            town.game.Step(1 / 60.0);
        // Losing the focus is what asks for the save; the work falls into the next frame, the one
        // that is timed.
        town.game.SetFocus(false);
        town.game.SetFocus(true);
        state.ResumeTiming();
        town.game.Step(1 / 60.0);
    }
}
BENCHMARK(FullRoomSavedInPassing)->Arg(1)->Arg(50)->Unit(benchmark::kMillisecond);

} // namespace
