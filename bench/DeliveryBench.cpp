/*
 * Measures the worst frame around deliveries when ten other places are full of saved items. Fill
 * writes the items of each place to saved data, the delivery controller is given one list for each
 * place, and LongestFrameMs times the frames after throwing an apple into the bin or ordering
 * anew. The room is settled and drawn beforehand, so that this work does not end up in the
 * counters.
 */
#include "app/Game.h"
#include "engine/reflection/Records.h"
#include "engine/render/Camera.h"
#include "engine/render/Image.h"
#include "engine/render/Texture.h"
#include "engine/scene/Scenes.h"
#include "game/core/records/RecordFiles.h"
#include "game/items/ItemDraggable.h"
#include "game/saving/SavableItem.h"
#include "game/saving/SceneSavableItemsData.h"
#include "game/shops/delivery/DeliveryController.h"
#include "tools/support/NewPlayer.h"

#include <benchmark/benchmark.h>
#include <fmt/format.h>

#include <algorithm>
#include <chrono>

using namespace Delivery;
using namespace engine;
using namespace VidorudIvode;

namespace {

constexpr const char* kPlaces[] = {"VerurEvezMain",   "VerurEvezBakery",   "VerurEvezStaffRoom", "GlamMainArea",
                                   "GlimmosGifts",    "ParkAreaMain",      "ParkPicnicArea",     "ParkSkateArea",
                                   "HospitalRooftop", "ZinnabelFirstFloor"};
constexpr const char* kGoods[] = {"I_130_0_Apple", "I_131_0_Banana", "I_200_0_Teddy", "I_204_0_Rocket",
                                  "I_107_0_Cookie"};
constexpr int kItemsInEachPlace = 500;

// Saves 500 records and then the index that lists their ids, such as "GlimmosGifts_0". The ids
// contain the place, so those of different places do not collide.
void Fill(const std::string& place)
{
    SceneSavableItemsData index;
    for (size_t i = 0; i < kItemsInEachPlace; ++i) {
        SavableItemData record;
        record.id = fmt::format("{}_{}", place, i);
        // Cycles through the goods, so the record with index 7 gets the third one and each kind
        // appears 100 times.
        record.prefabName = kGoods[i % std::size(kGoods)];
        SavableItem::SaveData(record);
        index.savableItems.list.push_back(record.id);
    }
    index.Save(place);
}

/// The longest of 30 frames, the first of which includes `action`.
template <class F>
double LongestFrameMs(town::Game& game, F action)
{
    double longest = 0;
    for (int frame = 0; frame < 30; ++frame) {
        // The clock starts before the action, so its cost is part of the first frame. Taking the
        // maximum keeps a single stutter visible that an average over 30 frames would hide.
        const auto start = std::chrono::steady_clock::now();
        if (frame == 0)
            action();
        game.Step(1 / 60.0);
        longest = std::max(longest,
                           std::chrono::duration<double, std::milli>(std::chrono::steady_clock::now() - start).count());
    }
    return longest;
}

/// Only the arrival may read the places' files; the other two counters must stay below 16.
void DeliveriesFromTenFullPlaces(benchmark::State& state)
{
    for (auto _ : state) {
        const town::GameOptions options = NewPlayerOptions("ZudUveRavazoMain");
        town::Game game(options);
        LongestFrameMs(game, [] {});            // the room is restored
        // Five pictures are drawn, at x = -60, -30, 0, 30 and 60.
        for (float x = -60; x <= 60; x += 30) { // as on a screen, whose drawing loads the room's textures
            Camera::Main()->GetTransform().SetPosition(Camera::Main()->GetTransform().Position().WithX(x));
            Camera::Main()->Render(320, 180)->Read();
        }
        Object& station = *Scenes::Active().Roots().front()->FindChild("/Furniture/DeliveryStation");
        auto& controller = *station.Get<DeliveryController>();

        std::vector<DeliveryItemsSO> lists(std::size(kPlaces));
        controller.SetDeliveryItems({lists.begin(), lists.end()});
        for (size_t i = 0; i < lists.size(); ++i) {
            Fill(kPlaces[i]);
            // Doubled braces stand for single ones in the format string. The separator closes one
            // quoted name and opens the next, giving "I_130_0_Apple","I_131_0_Banana" and so on
            // inside the outer quotes.
            FromJson(fmt::format(R"({{"itemsScene":"{}","allowedItemPrefabNames":["{}"]}})", kPlaces[i],
                                 fmt::join(kGoods, R"(",")")),
                     lists[i]);
        }
        RecordFiles::SetValue("delivery_orders_completed_count", "3");

        const Vec2 bin = station.FindChild("../DeliveryBin/Mouth")->GetTransform().Position().XY();
        const auto throwAway = [bin] {
            ItemDraggable::InstantiateItemAtTargetPos(*FindItemTemplate(kGoods[0]), bin, bin);
        };
        // The first throw is timed apart from the later ones, since by the rule above it alone may
        // read the places' files.
        state.counters["arrival_ms"] = LongestFrameMs(game, throwAway);
        double throwing = 0, ordering = 0;
        // Throwing and ordering take turns for ten rounds of 60 frames, and each keeps its own
        // worst frame.
        for (int round = 0; round < 10; ++round) {
            throwing = std::max(throwing, LongestFrameMs(game, throwAway));
            ordering = std::max(ordering, LongestFrameMs(game, [&] { controller.PrepareNewDeliveryOrder(); }));
        }
        state.counters["throw_away_ms"] = throwing;
        state.counters["new_order_ms"] = ordering;
        // Quits while the lists still exist: they were declared after the game and so are
        // destroyed before it.
        game.Quit();
    }
}
// One iteration is enough because the counters carry the result. The benchmark's own time also
// includes the preparation.
BENCHMARK(DeliveriesFromTenFullPlaces)->Iterations(1)->Unit(benchmark::kMillisecond);

} // namespace
