/*
 * Compares saving and loading a thousand small records through DataManager with plain writing and
 * reading of as many files. Both benchmarks work in a RecordsFolder, which points the engine's
 * folders at a new temporary directory and deletes it at the end. The difference between the two
 * times is roughly what the record handling costs on top of the files.
 */
#include "engine/core/PerRun.h"
#include "engine/platform/Files.h"
#include "engine/platform/Folders.h"
#include "game/core/records/DataManager.h"

#include <benchmark/benchmark.h>
#include <fmt/format.h>

#include <filesystem>

using namespace VidorudIvode;

namespace {

constexpr int kRecords = 1000;

/// A record the size of a typical loose item's.
struct Thing {
    std::string id;
    float version = 5.1f;
    std::string prefabName = "I_12_0_Cup";
    engine::Vec3 position{1.25f, -3.4f, -34};
    engine::Vec3 rotation;
    bool isInsideOtherObject = false;
    // Two containers: the first holds two item ids, the second is empty.
    SerializableList<SerializableList<std::string>> containersData{{{{"I_12_0_Cup_aB3", "I_103_0_Cupcake_xY9"}}, {}}};
    engine::Dictionary<std::string, std::string> componentsData;

    // Hands out each field by name and reference, so that one list can serve a visitor that reads
    // the fields and one that fills them. A field missing here would not take part.
    void Fields(engine::FieldVisitor& f)
    {
        f("id", id);
        f("version", version);
        f("prefabName", prefabName);
        f("position", position);
        f("rotation", rotation);
        f("isInsideOtherObject", isInsideOtherObject);
        f("containersData", containersData);
        f("componentsData", componentsData);
    }
};

class RecordsFolder {
public:
    RecordsFolder()
    {
        // Has to be a writable array, because mkdtemp replaces the six X in place.
        char name[] = "/tmp/town-bench-XXXXXX";
        folder = mkdtemp(name);
        engine::Folders::Set({.data = folder, .preferences = folder, .content = folder});
    }
    ~RecordsFolder() { std::filesystem::remove_all(folder); }
    std::string folder;

private:
    engine::Run run;
};

void RecordsSavedAndLoaded(benchmark::State& state)
{
    const RecordsFolder device;
    Thing thing;
    thing.componentsData["FoodState"] = R"({"bites":2,"isHot":true})";
    for (auto _ : state) {
        // Quarters are exact in a float, so x really differs in each round: 1.5, 1.75, 2 and so
        // on.
        thing.position.x += 0.25f; // records that have not changed are not written again
        for (int i = 0; i < kRecords; ++i) {
            // One object stands in for all the records; its id alone decides which of them is
            // meant.
            thing.id = fmt::format("I_12_0_Cup_{}", i);
            DataManager::SaveData(thing.id, thing, "DraggableItems");
            benchmark::DoNotOptimize(DataManager::LoadData<Thing>(thing.id, "DraggableItems"));
        }
    }
}
BENCHMARK(RecordsSavedAndLoaded)->Unit(benchmark::kMillisecond);

/// The raw file I/O share of the benchmark above.
void FilesOfThatSizeWrittenAndRead(benchmark::State& state)
{
    const RecordsFolder device;
    const std::string content(520, 'x');
    std::string read;
    for (auto _ : state)
        for (int i = 0; i < kRecords; ++i) {
            const std::string path = fmt::format("{}/I_12_0_Cup_{}.data", device.folder, i);
            engine::Files::Write(path, content);
            engine::Files::Read(path, read);
        }
}
BENCHMARK(FilesOfThatSizeWrittenAndRead)->Unit(benchmark::kMillisecond);

} // namespace
