/*
 * Makes dishes by carrying one item onto another in a bakery and checks that exactly one result
 * appears, lies in view and survives a restart. A table of pairs drives the largest test, and
 * smaller ones cover partners in containers, two partners at once and ingredients that are left
 * over. The fixture starts the room and empties its work table, and the pair test empties it again
 * after each run, because results are found by name among whatever lies there.
 */
#include "tests/support/Playroom.h"

#include <algorithm>
#include <vector>

using namespace VidorudIvode;

namespace {

// Which of the two items is carried must not matter. The result is matched as the beginning of an
// item's name.
struct Dish {
    const char* one;
    const char* other;
    const char* result;
};

// Each row is run four times, carried either way round and either dropped or held, so 27 rows make
// 108 runs. The same item occurs with several partners, which means the pair as a whole decides
// the dish.
constexpr Dish kDishes[] = {
    {"I_3010_0_BreadSlice", "I_3050_0_JamJar", "I_3011_0_JamToast"},
    {"I_3010_0_BreadSlice", "I_113_0_Honey", "I_3012_0_HoneyToast"},
    {"I_3010_0_BreadSlice", "I_3051_0_ChocolateSpread", "I_3013_0_ChocolateToast"},
    {"I_3010_0_BreadSlice", "I_3032_0_TomatoSlice", "I_109_0_Sandwich"},
    {"I_3001_0_LongRoll", "I_2301_0_Sausage", "I_3014_0_HotDog"},
    {"I_3002_0_PizzaBase", "I_123_0_Cheese", "I_3015_0_HomePizza"},
    {"I_3002_0_PizzaBase", "I_3030_0_Patty", "I_3016_0_Taco"},
    {"I_3002_0_PizzaBase", "I_2301_0_Sausage", "I_3017_0_Burrito"},
    {"I_120_0_FlourBag", "I_121_0_Egg", "I_119_0_Dough"},
    {"I_120_0_FlourBag", "I_151_0_Milk", "I_108_0_Pancakes"},
    {"I_120_0_FlourBag", "I_122_0_Butter", "I_3004_0_SpongeCake"},
    {"I_119_0_Dough", "I_142_0_Tomato", "I_125_0_Spaghetti"},
    {"I_119_0_Dough", "I_122_0_Butter", "I_100_0_Croissant"},
    {"I_119_0_Dough", "I_124_0_Chocolate", "I_107_0_Cookie"},
    {"I_119_0_Dough", "I_3086_0_SugarLump", "I_106_0_Doughnut"},
    {"I_119_0_Dough", "I_113_0_Honey", "I_1013_0_Waffle"},
    {"I_119_0_Dough", "I_130_0_Apple", "I_117_0_Pie"},
    {"I_121_0_Egg", "I_24_0_Salt", "I_3035_0_FriedEgg"},
    {"I_121_0_Egg", "I_123_0_Cheese", "I_3018_0_Omelette"},
    {"I_143_0_Corn", "I_122_0_Butter", "I_114_0_Popcorn"},
    {"I_132_0_Strawberry", "I_124_0_Chocolate", "I_3021_0_ChocolateStrawberry"},
    {"I_131_0_Banana", "I_124_0_Chocolate", "I_3020_0_Fondue"},
    {"I_131_0_Banana", "I_151_0_Milk", "I_153_0_Milkshake"},
    {"I_131_0_Banana", "I_20_0_MixingBowl", "I_3022_0_FruitSalad"},
    {"I_140_0_Carrot", "I_20_0_MixingBowl", "I_126_0_Salad"},
    {"I_140_0_Carrot", "I_24_0_Salt", "I_147_0_Soup"},
    {"I_119_0_Dough", "I_1008_0_Shrimp", "I_1011_0_Dumpling"},
};

class RecipesTest : public Playroom {
protected:
    static constexpr const char* kRoom = "VerurEvezBakery";
    static constexpr float kCamera = -8;
    static constexpr Vec2 kLeft{-11, -4.9f}, kRight{-6, -4.9f}; // on the work table

    // The room has to be loaded before clearing, since its own items may lie on the table.
    RecipesTest()
    {
        StartAt(kRoom, kCamera);
        ClearTable();
    }

    static std::vector<ItemDraggable*> OnTable()
    {
        std::vector<ItemDraggable*> all = Items("");
        std::erase_if(all, [](const ItemDraggable* item) {
            const Vec2 at = Place(*item);
            // The table spans x from -17.4 to 0.6 and y from -6.3 to -4.3. Items already on their
            // way to destruction are skipped, or a used ingredient could still be counted or be
            // destroyed again.
            return item->DestroyCallbackAdded() || std::abs(at.x + 8.4f) > 9 || std::abs(at.y + 5.3f) > 1;
        });
        return all;
    }
    void ClearTable()
    {
        // OnTable returns its own list, so destroying items does not disturb the loop. The two
        // frames let the removal happen before the next items are spawned.
        for (ItemDraggable* item : OnTable())
            item->DestroyItem(false, true);
        Frames(2);
    }
    static engine::Rect Box(const ItemDraggable& item)
    {
        return item.GetBoundsCollider()->Get<engine::Collider>()->Bounds();
    }
    /// The item of that kind on the table if nothing there hides half of it, or null.
    static ItemDraggable* Seen(const std::string& name)
    {
        const std::vector<ItemDraggable*> all = OnTable();
        for (ItemDraggable* item : all)
            if (item->Name().starts_with(name) && std::ranges::none_of(all, [&](const ItemDraggable* other) {
                    // Only the horizontal overlap with one other item at a time is measured,
                    // without regard to height or drawing order. For a box from 0 to 2, a cover
                    // starting at 0.8 overlaps by 1.2, more than half, and hides it; one starting
                    // at 1.2 overlaps by 0.8 and does not. Without overlap the difference is
                    // negative.
                    const engine::Rect box = Box(*item), cover = Box(*other);
                    return other != item &&
                           std::min(box.max.x, cover.max.x) - std::max(box.min.x, cover.min.x) > box.Width() / 2;
                }))
                return item;
        return nullptr;
    }
};

TEST_F(RecipesTest, FoodThatIsPutAwayIsNotCombined)
{
    const Vec2 basket = Place(Spawn("I_308_0_Basket", kRight));
    ItemDraggable& egg = Spawn("I_121_0_Egg", kLeft);
    Drop(egg, basket + Vec2{0, 1});
    ASSERT_TRUE(egg.IsInsideContainer());
    // Cheese and egg would make an omelette on the table. Holding it there for two seconds and
    // then letting go tries both ways of combining.
    ItemDraggable& cheese = Spawn("I_123_0_Cheese", {24, -9.5f});
    PickUp(cheese);
    CarryTo(Middle(egg), 2);
    Release(Middle(egg));
    Wait(1);
    EXPECT_TRUE(Items("Omelette").empty());
}

TEST_F(RecipesTest, LetGoOnTwoPartnersItIsCombinedWithOne)
{
    const Vec2 left = Middle(Spawn("I_151_0_Milk", kRight)), right = Middle(Spawn("I_151_0_Milk", kRight + Vec2{1, 0}));
    // The midpoint is half a unit from either bottle, so both are within reach of the flour.
    Carry(Spawn("I_120_0_FlourBag", kLeft), (left + right) / 2);
    EXPECT_EQ(Items("Pancakes").size(), 1u);
}

TEST_F(RecipesTest, WhatStepsAsideOntoTheNextPartnerIsNotHeldOverIt)
{
    StartAt(kRoom, 28);
    Tap({28.6f, -1}); // opens the fridge, with two bottles of milk
    Wait(1);
    std::vector<ItemDraggable*> bottles = Items("Milk");
    std::erase_if(bottles, [](const ItemDraggable* item) { return HolderOf(*item) != "MilkFridge"; });
    ASSERT_EQ(bottles.size(), 2u);
    Carry(Spawn("I_120_0_FlourBag", {24, -9}), Middle(*bottles.front()));
    // Flour outlasts the recipe and moves aside, here towards the second bottle. Two seconds are
    // as long as the hold in the pair test, so a second dish would show up if lying there counted
    // as being held.
    Wait(2);
    EXPECT_EQ(Items("Pancakes").size(), 1u);
}

TEST_F(RecipesTest, WhatIsNotUsedUpStepsAsideButNotIntoAMachine)
{
    const auto find = [](const char* name, const char* holder) -> ItemDraggable& {
        const std::vector<ItemDraggable*> all = Items(name);
        // The result of the search is not checked, so the room must start with such an item in
        // that holder.
        return **std::ranges::find_if(all, [&](const ItemDraggable* item) { return HolderOf(*item) == holder; });
    };
    ItemDraggable &flour = find("FlourBag", "BakeryWindow"), &egg = find("Egg", "MarbleCounter");
    // With the egg here, flour that makes room could end up in the mixer. It must stay on the
    // counter instead.
    Drop(egg, {-12.8f, -0.4f}); // beside the mixer
    Carry(flour, Middle(egg));
    EXPECT_EQ(HolderOf(flour), "MarbleCounter");
}

/// Let go on each other, either way round, and held for a while.
TEST_F(RecipesTest, EveryPairOfTheBookMakesItsDishInView)
{
    std::vector<std::pair<std::string, Vec2>> made;
    float floor = 24; // away from the people, who would take what falls into their hands
    for (const Dish& dish : kDishes)
        for (const bool isTurned : {false, true})
            for (const bool isHeld : {false, true}) {
                SCOPED_TRACE(fmt::format("{} and {}{}{}", dish.one, dish.other, isTurned ? ", turned round" : "",
                                         isHeld ? ", held" : ""));
                ItemDraggable& carried = Spawn(isTurned ? dish.other : dish.one, kLeft);
                // The target is taken before anything moves, so that the release hits the same
                // point even if the partner is already used up.
                const Vec2 target = Middle(Spawn(isTurned ? dish.one : dish.other, kRight));
                PickUp(carried);
                // After two seconds the dish must exist while the item is still in hand. The short
                // carry leaves the combining to the release.
                CarryTo(target, isHeld ? 2 : 0.4);
                if (isHeld)
                    EXPECT_TRUE(std::ranges::any_of(
                        OnTable(), [&](const ItemDraggable* item) { return item->Name().starts_with(dish.result); }));
                Release(target);
                Wait(1);
                // Counting exactly one also catches a release that makes a second dish after
                // holding has made the first.
                EXPECT_EQ(
                    std::ranges::count_if(
                        OnTable(), [&](const ItemDraggable* item) { return item->Name().starts_with(dish.result); }),
                    1);
                ItemDraggable* result = Seen(dish.result);
                EXPECT_NE(result, nullptr);
                if (result && !isTurned && !isHeld) {
                    // One dish per row is kept for the restart check. It has to leave the table,
                    // or ClearTable would destroy it. The spots are 1.3 apart, from x = 25.3 to
                    // 59.1, which keeps neighbouring dishes from being dropped on each other.
                    Drop(*result, {floor += 1.3f, -9.5f});
                    made.emplace_back(dish.result, Place(*result));
                }
                ClearTable();
            }

    // The restart loads the room again, so dishes are matched by name and saved place, not by the
    // earlier pointers.
    StartAt(kRoom, kCamera);
    for (const auto& [name, place] : made)
        EXPECT_TRUE(std::ranges::any_of(Items(name), [&](const ItemDraggable* item) {
            return Distance(Place(*item), place) < 0.01f;
        })) << name;
}

} // namespace
