/*
 * Works the juicer, the coffee machine, the water dispenser and the orangeade machine as a player
 * would. Food or cups go into named places of a room, a button is tapped, game time passes, and
 * the outlet's contents, the animation or the shown level are then compared. A test has to enter
 * its room first, because places are looked up by path in the scene. Entering the same room again
 * inside a test acts as a reload, after which levels and drinks must still be right. Waits are set
 * just before and just after a machine's delay, so changing a delay breaks these tests.
 */
#include "game/animation/AnimationsController.h"
#include "game/food/ItemIngredients.h"
#include "game/food/machines/CoffeeMachineController.h"
#include "game/food/toppings/ActionCocktailToppingReceive.h"
#include "tests/support/SetPieces.h"

using namespace VidorudIvode;
using testing::ElementsAre;
using testing::HasSubstr;
using testing::IsEmpty;
using testing::SizeIs;

namespace {

constexpr const char* kApple = "I_130_0_Apple";
constexpr const char* kOrange = "I_134_0_Orange";
constexpr const char* kStar = "I_4900_0_StarFruit";
constexpr const char* kPretzel = "I_102_0_Pretzel"; // has no flavour

class DrinkMachinesTest : public SetPieces {
protected:
    static inline const std::string kJuicer = "JuiceBar/JuiceMachine/";
    static inline const std::string kCoffee = "Counter/CoffeeMachine/";

    /// The id of what the cup at that place holds; empty for nothing.
    static std::string DrinkAt(const std::string& place)
    {
        // A cup must stand at the place: an empty string means a cup without a drink, while a
        // place without a cup already fails at this lookup.
        const ItemIngredientSO* drink = Contents(place).at(0)->Get<ItemIngredients>()->Ingredient();
        return drink ? drink->Id() : "";
    }
    // Gives the sibling indices of the active children of the tank. The tests expect {3} for a
    // full machine, {0} when one brew is left and an empty list when nothing is left.
    static std::vector<int> ShownLevels()
    {
        std::vector<int> shown;
        for (const engine::Object* level : At(kCoffee + "Tank").Children())
            if (level->IsActive())
                shown.push_back(level->SiblingIndex());
        return shown;
    }
    void Brew()
    {
        // The wait outlasts the brew, so callers can read the level and the cup as soon as this
        // returns.
        Tap(LookAt(kCoffee + "Spout/Button") + Vec2{1.3f, 0}); // beside the cup
        Wait(1.2);
    }
};

} // namespace

TEST_F(DrinkMachinesTest, TheJuicerServesTheMostFrequentFlavourThreeSecondsAfterThePress)
{
    struct Case {
        std::vector<const char*> fed;
        const char* flavour;
    };
    // Food without flavour counts too: two pretzels outvote one apple and give ckslud. Four stars
    // give ckdust, even with an apple added, and it takes the fifth to get ckmagi.
    const Case cases[] = {
        {{kApple, kApple, kOrange, kOrange}, "ckoran"},
        {{kApple, kOrange, kOrange, kApple}, "ckoran"}, // the first to appear wins a tie
        {{kOrange, kApple, kApple}, "ckappl"},
        {{kPretzel, kApple, kPretzel}, "ckslud"},
        {{kStar, kStar, kStar, kStar}, "ckdust"},
        {{kStar, kStar, kStar, kStar, kApple}, "ckdust"},
        {{kStar, kStar, kStar, kStar, kStar}, "ckmagi"},
    };
    Enter("VerurEvezMain");
    for (const auto& [fed, flavour] : cases) {
        SCOPED_TRACE(flavour);
        for (const char* item : fed)
            Put(item, kJuicer + "Hopper");
        TapOn(kJuicer + "Touch");
        // Nothing may be there at 2.85 s and one cup must be there at 3.35 s, which brackets the
        // three seconds from both sides.
        Wait(2.85);
        EXPECT_THAT(Contents(kJuicer + "Outlet"), IsEmpty());
        Wait(0.5);
        ASSERT_THAT(Contents(kJuicer + "Outlet"), SizeIs(1));
        EXPECT_THAT(
            Contents(kJuicer + "Outlet")[0]->GetActionOfType<ActionCocktailToppingReceive>()->GetComponentDataJSON(),
            HasSubstr(flavour));
        // The cases share one room, and a cup left in the outlet would make the juicer ignore the
        // next press.
        TakeOutOf(kJuicer + "Outlet");
    }
}

TEST_F(DrinkMachinesTest, TheJuicerIgnoresAPressWhileItIsEmptyOrACupWaits)
{
    Enter("VerurEvezMain");
    const Vec2 button = LookAt(kJuicer + "Touch") + Vec2{1.4f, -1};
    Tap(button);
    Wait(4);
    EXPECT_THAT(Contents(kJuicer + "Outlet"), IsEmpty());

    // The first round makes a cup. The second feeds another apple and presses while that cup still
    // waits, so the count has to stay at one.
    for (int round = 0; round < 2; ++round) {
        Put(kApple, kJuicer + "Hopper");
        Tap(button);
        Wait(4);
        EXPECT_THAT(Contents(kJuicer + "Outlet"), SizeIs(1));
    }
    TakeOutOf(kJuicer + "Outlet");
    // With the cup gone the figure must look active, as the apple of the ignored second press has
    // not been used.
    EXPECT_EQ(The<AnimationsController>(kJuicer + "Figure").GetAnimationName(0), "01_idle_active");
}

TEST_F(DrinkMachinesTest, TheJuicerSwallowsTheFoodOnAPlateButNeitherPlateNorAvatar)
{
    Enter("VerurEvezMain");
    // Held as Refs because the juicer destroys the apple: the handle then tests false, where a
    // plain reference would dangle.
    const engine::Ref plate = Spawn("I_13_0_Plate", {44, -9});
    const engine::Ref apple = Spawn(kApple, Place(*plate) + Vec2{0, 0.8f});
    ASSERT_TRUE(apple->IsInsideContainer());
    const engine::Ref rider = ItemById("Avatar_Mia");
    // The avatar is put straight into the plate's container, so that it travels to the hopper
    // together with the apple.
    plate->GetContainers()[0]->AddItem(*rider);

    Drop(*plate, At(kJuicer + "Hopper").GetTransform().Position().XY());
    Wait(1);
    EXPECT_FALSE(apple);
    ASSERT_TRUE(plate && rider);
    EXPECT_FALSE(plate->GetParentContainer() == &The<ItemsContainer>(kJuicer + "Hopper/Items"));
    // Surviving is not enough for the avatar. It must also take clicks again, have its normal size
    // and be down below y = -3.
    EXPECT_FALSE(rider->ClicksDisabled());
    EXPECT_NEAR(rider->GetTransform().WorldScale().y, 1, 0.01);
    EXPECT_LT(Place(*rider).y, -3);
}

TEST_F(DrinkMachinesTest, TheJuicerRefusesWhatIsNoFoodAndAPlateThatHoldsSuchAThing)
{
    Enter("VerurEvezMain");
    const Vec2 hopper = At(kJuicer + "Hopper").GetTransform().Position().XY();
    const engine::Ref plate = Spawn("I_13_0_Plate", {44, -9});
    const engine::Ref apple = Spawn(kApple, Place(*plate) + Vec2{0, 0.8f});
    const engine::Ref key = Spawn("I_545_0_Key", Place(*plate) + Vec2{-0.5f, 0.8f});
    ASSERT_TRUE(apple->IsInsideContainer() && key->IsInsideContainer());
    // The key makes the hopper refuse the whole plate, so the apple beside it has to survive as
    // well, though alone it would be accepted.
    Drop(*plate, hopper);
    Wait(1);
    ASSERT_TRUE(plate && apple && key);
    Drop(*key, hopper);
    Wait(1);
    EXPECT_TRUE(key);
}

TEST_F(DrinkMachinesTest, FourBrewsEmptyTheCoffeeMachineAndBeansFillItWithTheirDrink)
{
    Enter("VerurEvezMain");
    EXPECT_THAT(ShownLevels(), ElementsAre(3));
    // Level 0 still holds one brew: three brews take the index from 3 to 0, and the fourth uses
    // the last portion.
    for (const int level : {2, 1, 0}) {
        Brew();
        EXPECT_THAT(ShownLevels(), ElementsAre(level));
    }
    Brew();
    EXPECT_EQ(DrinkAt(kCoffee + "Spout"), "espres");

    Enter("VerurEvezMain");
    TakeOutOf(kCoffee + "Spout");
    // A fresh cup, so that its empty id proves the reloaded machine poured nothing, which a cup
    // filled earlier could not show.
    Put("I_12_1_Cup", kCoffee + "Spout");
    Brew();
    EXPECT_THAT(ShownLevels(), IsEmpty());
    EXPECT_EQ(DrinkAt(kCoffee + "Spout"), "");

    // Beans bring the level back to 3 and also decide the drink: these give cocoa0 where the
    // machine gave espres before.
    Carry(Spawn("I_4903_1_Beans", {4, -10}), At(kCoffee + "Grinder").GetTransform().Position().XY());
    EXPECT_THAT(ShownLevels(), ElementsAre(3));
    Brew();
    EXPECT_EQ(DrinkAt(kCoffee + "Spout"), "cocoa0");
}

TEST_F(DrinkMachinesTest, OnlyABrewUsesUpCoffee)
{
    Enter("VerurEvezMain");
    const Vec2 grinder = LookAt(kCoffee + "Grinder");
    Carry(Spawn("I_4903_0_Beans", {4, -10}), grinder);
    Tap(grinder);
    Enter("VerurEvezMain"); // saved with the button still down
    Wait(1.2);
    // Full is 3 and one brew was started, so 2 shows that the reload neither lost that brew nor
    // counted it twice.
    EXPECT_THAT(ShownLevels(), ElementsAre(2));

    auto& machine = The<CoffeeMachineController>("Counter/CoffeeMachine");
    const auto& beans = The<ItemIngredients>(kCoffee + "Grinder");
    // Setting the level to -1 by loading hides the tank's levels but leaves the beans' ingredient
    // alone. Brewing the last portion, from index 0, is what clears it.
    machine.LoadComponentDataFromJSON(R"({"<FillIndex>k__BackingField":-1})");
    EXPECT_THAT(ShownLevels(), IsEmpty());
    EXPECT_TRUE(beans.HasIngredient());

    machine.LoadComponentDataFromJSON(R"({"<FillIndex>k__BackingField":0})");
    Brew();
    EXPECT_FALSE(beans.HasIngredient());
}

TEST_F(DrinkMachinesTest, TheWaterTankBubblesWhileEitherTapRuns)
{
    Enter("VerurEvezStaffRoom");
    auto& tank = The<AnimationsController>("WaterDispenser/Figure");
    const Vec2 above{0, 1.2f}; // the glass
    Tap(LookAt("WaterDispenser/Cold/Button") + above);
    Wait(0.6);
    Tap(LookAt("WaterDispenser/Hot/Button") + above);
    // Cold starts first and hot about 0.6 s later. At 1.2 s cold has stopped but hot still runs,
    // so the tank must go on bubbling; at 1.8 s both are done.
    Wait(0.6);
    EXPECT_EQ(StateOf("WaterDispenser/Cold/Button"), 0);
    EXPECT_EQ(tank.GetAnimationName(0), "00_pour_water_tank");
    Wait(0.6);
    EXPECT_EQ(tank.GetAnimationName(0), "idle");
    EXPECT_EQ(DrinkAt("WaterDispenser/Cold"), "water0");
}

TEST_F(DrinkMachinesTest, ADispensedGlassIsFullAndDecoratedForItsDrinkUntilItIsEmpty)
{
    Enter("DizerovEzavCafeteria");
    TapOn("OrangeadeMachine/Tap");
    Wait(1);
    EXPECT_EQ(DrinkAt("OrangeadeMachine/Bay"), "jorang");

    const ItemBase& glass = *Contents("OrangeadeMachine/Bay")[0];
    const auto shows = [&](const char* name) { return glass.GetObject().FindChild(name)->IsActive(); };
    EXPECT_TRUE(shows("Ice") && shows("Slice") && !shows("Marshmallows"));
    // Using up the drink must hide the decorations at once, without any wait.
    glass.Get<ItemIngredients>()->ConsumeIngredient();
    EXPECT_FALSE(shows("Ice") || shows("Slice"));

    Tap(LookAt("OrangeadeMachine/Tap") + Vec2{0, 2}); // above the glass
    Wait(1);
    EXPECT_THAT(Contents("OrangeadeMachine/Bay"), ElementsAre(&glass)) << "filled again, not joined by a second one";
    EXPECT_EQ(DrinkAt("OrangeadeMachine/Bay"), "jorang");
}
