/*
 * Grows flowers in a bed by planting seeds, holding a watering can or seed pack over a spot, and
 * reading back the item that stands there. The fixture works on a single spot, and its helpers
 * look up the spot's contents on each call because the item changes as it grows. Planted()
 * therefore needs a filled spot.
 */
#include "engine/render/SpriteRenderer.h"
#include "engine/skeleton/Skeleton.h"
#include "engine/skeleton/Skin.h"
#include "game/locations/garden/FirstFloorGardenController.h"
#include "game/locations/garden/WateringActions.h"
#include "tests/support/ErrorLog.h"
#include "tests/support/SetPieces.h"

using namespace VidorudIvode;
using testing::Contains;
using testing::HasSubstr;
using testing::IsEmpty;
using testing::IsSupersetOf;
using testing::SizeIs;

namespace {

class GardenTest : public SetPieces {
protected:
    static constexpr const char* kCottage = "RiversideCottageFirstFloor";
    static inline const std::string kSpot = "FlowerBed/Second";

    static ItemDraggable& Planted() { return *Contents(kSpot).at(0)->As<ItemDraggable>(); }
    static std::string Skin() { return Planted().GetInChildren<engine::Skeleton>()->GetSkin()->Name(); }
    static bool ShowsHole() { return The<engine::SpriteRenderer>(kSpot + "/Hole").IsEnabled(); }

    /// Holds the item over the spot, and then puts it away.
    void HoldOverSpot(const ItemDraggable& item, double seconds)
    {
        // The item's home is noted before it is lifted. It then comes down on the spot from 8
        // units above and leaves the same way, so it does not sweep sideways over the bed, and it
        // is released at home instead of into the spot.
        const Vec2 spot = LookAt(kSpot), home = Middle(item);
        PickUp(item);
        CarryTo(spot + Vec2{0, 8}, 0.5);
        CarryTo(spot, seconds);
        CarryTo(spot + Vec2{0, 8}, 0.5);
        CarryTo(home + Vec2{0, 8}, 0.5);
        CarryTo(home, 0.5);
        Release(home);
        Wait(1);
    }
};

} // namespace

TEST_F(GardenTest, ASeedGrowsOneStageForEachWateringIntoTheFlowerOfItsKind)
{
    // Seed type 0 marks the first spot as unplanted, and the second holds kind 2, from
    // I_4920_2_Seed.
    const std::string record = R"({"<Data>k__BackingField":{"list":[)"
                               R"({"<ID>k__BackingField":1,"<FlowerSeedType>k__BackingField":0},)"
                               R"({"<ID>k__BackingField":2,"<FlowerSeedType>k__BackingField":2}]}})";
    Enter(kCottage);
    Put("I_4920_2_Seed", kSpot);
    EXPECT_EQ(The<FirstFloorGardenController>("FlowerBed").GetComponentDataJSON(), record);
    EXPECT_FALSE(ShowsHole());
    EXPECT_TRUE(Planted().ClicksDisabled());

    HoldOverSpot(*Items("WateringCan").at(0), 1); // shorter than the sprout's growing clip
    EXPECT_THAT(Planted().Name(), HasSubstr("_Sprout"));
    EXPECT_EQ(Skin(), "A_5402_red");

    Enter(kCottage);
    // The sprout must come back at the same stage after entering again; only more water takes it
    // further.
    EXPECT_EQ(Skin(), "A_5402_red");
    HoldOverSpot(*Items("WateringCan").at(0), 5);
    ASSERT_THAT(Contents(kSpot), SizeIs(1));
    EXPECT_THAT(Planted().Name(), HasSubstr("I_4924_2_Flower"));

    Carry(Planted(), {-33, -7});
    EXPECT_TRUE(ShowsHole());
    // Picking the flower uncovers the hole but leaves the saved record as it was.
    EXPECT_EQ(The<FirstFloorGardenController>("FlowerBed").GetComponentDataJSON(), record);
    EXPECT_THAT(events, IsSupersetOf({"1st_floor_planted_any_flower_once", "1st_floor_grown_any_flower_once",
                                      "1st_floor_picked_any_flower_once"}));
}

TEST_F(GardenTest, APackPlantsOnlyWhileItIsCarriedAndOnlyIntoAnEmptySpot)
{
    Enter("ParkAreaMain");
    // Put alone does not plant from a pack; the pack has to be carried over the spot.
    Put("I_4921_1_SeedPack", kSpot);
    EXPECT_THAT(Contents(kSpot), IsEmpty());

    HoldOverSpot(*Items("I_4921_6_SeedPack").at(0), 1);
    // The second pack finds the spot filled by the first, so there is still one plant, and it is
    // of kind 6.
    HoldOverSpot(*Items("I_4921_9_SeedPack").at(0), 1);
    ASSERT_THAT(Contents(kSpot), SizeIs(1));
    EXPECT_THAT(Planted().Name(), HasSubstr("I_4920_6_Seed"));
    EXPECT_THAT(events, Contains("planted_any_flower_once"));
}

TEST_F(GardenTest, EveryKindOfSeedHasItsSproutsAndItsFlower)
{
    Enter("ParkAreaMain");
    const ErrorLog errors;
    // Starts at 1 because 0 stands for no seed, and runs up to and including FlowerMandrake. A
    // kind added after that one needs a new upper end here.
    for (int kind = 1; kind <= static_cast<int>(FlowerSeedType::FlowerMandrake); ++kind) {
        Put(fmt::format("I_4920_{}_Seed", kind), kSpot);
        for (int watering = 0; watering < 3; ++watering) {
            // Waters without the can, and looks the plant up afresh so the loop does not depend on
            // one item lasting from seed to flower.
            Planted().GetActionOfType<ActionWateringPotReceive>()->StartAction(Planted());
            Wait(1.3);
        }
        ASSERT_THAT(Planted().Name(), HasSubstr(fmt::format("I_4924_{}_Flower", kind)));
        // Clears the spot for the next kind.
        Planted().DestroyItem(true, true);
    }
    EXPECT_EQ(errors.Text(), "");
}
