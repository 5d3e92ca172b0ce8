/*
 * Measures dressing twenty people from saved outfits, next to the bare cost of reading those
 * records. SavedOutfits starts the café and writes the records that both benchmarks load. The
 * dressing run can first enlarge the catalogue with made-up items, which shows whether its time
 * depends on the catalogue's size. People are copied once and reset before each load, so creating
 * them is not timed.
 */
#include "app/Game.h"
#include "engine/assets/Assets.h"
#include "engine/scene/Template.h"
#include "engine/skeleton/SkeletonData.h"
#include "game/core/records/DataManager.h"
#include "game/people/outfits/AttachmentsHandler.h"
#include "game/people/outfits/catalogue/CategoriesSO.h"
#include "game/people/outfits/records/AvatarStylingDataManager.h"
#include "tools/support/NewPlayer.h"

#include <benchmark/benchmark.h>

using namespace engine;
using namespace VidorudIvode;

namespace {

constexpr int kPeople = 20;
// Fifteen pieces each for twenty people make 300 records to read per round.
constexpr const char* kPieces[] = {"Body_Adult_Sand", "Eyes_Lashes", "Lashes_Long",    "Iris_Ocean",   "Brows_Soft",
                                   "Mouth_Smile",     "Nose_Button", "HairMain_Swept", "HairBack_Bob", "Tee_Rocket",
                                   "Jeans",           "Socks",       "Sneaker",        "Cap",          "Glasses_Round"};

std::string IdOf(int person) { return fmt::format("Avatar_{}", person); }

/// The café, and the saved outfits of twenty people.
class SavedOutfits {
public:
    SavedOutfits()
    {
        for (int frame = 0; frame < 4; ++frame)
            game.Step(1 / 60.0);
        for (int person = 0; person < kPeople; ++person)
            for (const std::string id : kPieces)
                DataManager::SaveData(id, DressUpItemData::Of(*Assets::Find<ItemBaseSO>("Wardrobe/Items/" + id)),
                                      IdOf(person));
    }

    // Quits the game while the added items still exist; the members are destroyed only after this
    // body.
    ~SavedOutfits() { game.Quit(); }

    /// Adds items, and template skins for them, until the catalogue has that many.
    void GrowCatalogue(size_t total)
    {
        // Counts what is there and adds only the difference, so a total at or below that adds
        // nothing. The running count also numbers the new items: from 400 to 4500 they are
        // Added_400 to Added_4499, which keeps their ids distinct.
        const auto& categories = AvatarStylingDataManager::CategoriesData()->Categories();
        size_t count = 0;
        for (const auto& category : categories)
            count += category->DressupItems().size();
        for (; count < total; ++count) {
            // Each item has its own allocation, so its address stays the same when `added` grows.
            // The category is handed a reference, so the item must outlive its use there.
            ItemBaseSO& item = *added.emplace_back(std::make_unique<ItemBaseSO>());
            FromJson(fmt::format(R"({{"ItemID": "Added_{}"}})", count), item);
            // New items go to the categories in turn, so all grow by nearly the same number.
            categories[count % categories.size()]->AddItem(item);
            Assets::Find<SkeletonData>("People/Person")->AddSkin(std::make_shared<Skin>(item.GetItemID()));
        }
    }

private:
    // Declared before `added`, so it is running when the constructor saves the outfits, and is
    // destroyed after the added items.
    town::Game game{NewPlayerOptions("VerurEvezMain")};
    std::vector<std::unique_ptr<ItemBaseSO>> added;
};

/// The floor under DressPeople, which reads the same files.
void ReadOutfitRecords(benchmark::State& state)
{
    const SavedOutfits saved;
    for (auto _ : state)
        for (int person = 0; person < kPeople; ++person)
            benchmark::DoNotOptimize(DataManager::LoadAllData<DressUpItemData>(IdOf(person)));
}
BENCHMARK(ReadOutfitRecords)->Unit(benchmark::kMillisecond);

/// By the size of the catalogue; 0 leaves it as it is shipped.
void DressPeople(benchmark::State& state)
{
    SavedOutfits saved;
    saved.GrowCatalogue(static_cast<size_t>(state.range(0)));
    std::vector<Ref<AttachmentsHandler>> people;
    for (int person = 0; person < kPeople; ++person)
        people.emplace_back(Copy(Assets::Find<Template>("Avatar")->Root()).Get<AttachmentsHandler>());
    for (auto _ : state)
        for (int person = 0; person < kPeople; ++person) {
            AttachmentsHandler& outfit = *people[static_cast<size_t>(person)];
            // Every round reuses the same people, so the last outfit is reset before the new one
            // is loaded.
            outfit.ResetAvatar(false);
            benchmark::DoNotOptimize(outfit.LoadAvatar(IdOf(person)));
        }
}
BENCHMARK(DressPeople)->Arg(0)->Arg(4500)->Unit(benchmark::kMillisecond);

} // namespace
