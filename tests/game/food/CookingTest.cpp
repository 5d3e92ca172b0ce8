/*
 * Covers cooking from the player's side: heating, cutting, rolling, combining, spreading and
 * tossing food on a worktop. The tests spawn items, hold a tool against food or drop one item on
 * another for a given time, and then count items by name, since most actions replace the food by a
 * new item. Many also check that what the old item had, such as its cook state or hot sauce,
 * passes to the new one. Contact times are chosen on both sides of the time an action needs, so
 * they depend on the items' settings.
 */
#include "engine/particles/ParticleSystem.h"
#include "game/analytics/RuvuDiverWrapper.h"
#include "game/food/ActionCook.h"
#include "game/food/ActionSeekFood.h"
#include "game/food/cooking/ActionFormDough.h"
#include "game/food/cooking/ActionPanItemsFlipHandler.h"
#include "game/food/recipes/ActionCombine.h"
#include "game/food/recipes/HotSauce.h"
#include "tests/support/ErrorLog.h"
#include "tests/support/Worktop.h"

using namespace VidorudIvode;
using CookState = ActionCook::CookState;

namespace {

class CookingTest : public Worktop {
protected:
    static CookState StateOf(const ItemBase& food) { return Action<ActionCook>(food).CurrentCookState(); }
    // Sets the state directly instead of waiting for heat, and returns the same item so that a
    // call can wrap Spawn().
    static ItemDraggable& Baked(ItemDraggable& food)
    {
        Action<ActionCook>(food).SetCookState(CookState::Baked);
        return food;
    }
};

TEST_F(CookingTest, ABunLiftedEarlyNeedsItsFullTimeAgainAndStaysBaked)
{
    constexpr Vec2 kHob{-8, -0.7f};
    Furnish("KitchenRange", {-8, -5});
    ItemDraggable& bun = Spawn("I_1041_0_Bun", kHob);
    Wait(1.5);
    // Lifts the bun off the heat for a moment and lets it go again. If time on the heat added up,
    // 1.5 + 1.5 = 3 s would have baked it by the next check, as 2.5 s without a break do below.
    Carry(bun, kHob + Vec2{0, 0.6f});
    Wait(1.5);
    EXPECT_EQ(StateOf(bun), CookState::Raw);
    Wait(1);
    // Saved games hold this text, so neither the key nor the number for the state may change.
    EXPECT_EQ(Action<ActionCook>(bun).GetComponentDataJSON(), R"({"<State>k__BackingField":1})");

    Carry(bun, kLeft);
    // Copied before Reload(), after which the bun is looked up again by name. The colour must come
    // back with the state, and without the sound of a new object.
    const engine::Color golden = Picture(bun).GetColor();
    Reload();
    EXPECT_EQ(Picture(Only("_Bun")).GetColor(), golden);
    EXPECT_NE(golden, engine::kWhite);
    EXPECT_EQ(Playing("CreatedObjectAppear"), 0);
}

TEST_F(CookingTest, ATorchCooksOnlyWhileItTouches)
{
    ItemDraggable& patty = Spawn("I_3030_0_Patty", kMiddle);
    ItemDraggable& torch = Spawn("I_3062_0_CooksTorch", kLeft);
    Use(torch, patty, 2.5);
    EXPECT_EQ(StateOf(patty), CookState::Raw);
    Use(torch, patty, 3.4);
    EXPECT_EQ(StateOf(patty), CookState::Baked);
}

TEST_F(CookingTest, ADispenserHandsOutCookedFood)
{
    Tap(Middle(Spawn("I_3097_0_SausagePot", kMiddle)));
    // The sausage is never heated in this test, so its state has to come from the pot.
    EXPECT_EQ(StateOf(Only("I_2301_0_Sausage")), CookState::Baked);
}

TEST_F(CookingTest, ContactsOfAKnifeAddUpAndTheSlicesStayOnThePlate)
{
    ItemDraggable& plate = Spawn("I_13_0_Plate", kMiddle);
    // Lies on the plate and is baked before it is cut, so the slices have both a holder and a cook
    // state to take over.
    ItemDraggable& tomato = Baked(Spawn("I_142_0_Tomato", kMiddle + Vec2{0, 0.8f}));
    ASSERT_EQ(HolderOf(tomato), plate.Name());
    PickUp(Spawn("I_3060_0_Knife", kLeft));
    HoldAgainst(tomato, 0.6);
    HoldAgainst(tomato, 0.6);
    ASSERT_EQ(Count("TomatoSlice"), 0u);
    // 0.6 + 0.6 = 1.2 s cut nothing, so this shorter contact can finish the work only if the
    // earlier ones count: 1.9 s in all.
    HoldAgainst(tomato, 0.7);

    EXPECT_EQ(Count("I_142_0_Tomato"), 0u);
    ASSERT_EQ(Count("TomatoSlice"), 3u);
    for (const ItemDraggable* slice : Items("TomatoSlice")) {
        EXPECT_EQ(StateOf(*slice), CookState::Baked);
        EXPECT_EQ(HolderOf(*slice), plate.Name());
    }
}

TEST_F(CookingTest, CrumbsFallForAsLongAsTheKnifeWorks)
{
    const ItemDraggable& cake = Spawn("I_3004_0_SpongeCake", kMiddle);
    // Counts the particle systems that have particles in the air, not the particles, so 1 stands
    // for a single crumb effect.
    const auto crumbs = [&cake] {
        return std::ranges::count_if(cake.GetObject().GetAllInChildren<engine::ParticleSystem>(),
                                     [](const engine::ParticleSystem* each) { return !each->Particles().empty(); });
    };
    PickUp(Spawn("I_3060_0_Knife", kLeft));
    // Has to be too short to cut the cake up, since its crumbs are counted again after the knife
    // has left.
    CarryTo(Middle(cake), 1.4);
    EXPECT_EQ(crumbs(), 1);
    CarryTo(kAway, 1);
    EXPECT_EQ(crumbs(), 0);
}

TEST_F(CookingTest, ATapBreaksChocolateOnce)
{
    ClickActionBase& snap = *Spawn("I_124_0_Chocolate", kMiddle).GetClickActions().back();
    snap.HandleClick();
    // The second click comes before any time has passed. It must not break the bar again, which
    // would give more than four pieces.
    snap.HandleClick();
    Wait(1);
    EXPECT_EQ(Count("ChocolatePiece"), 4u);
    EXPECT_EQ(Count("I_124_0_Chocolate"), 0u);
}

TEST_F(CookingTest, OnlyRawDoughIsRolledAndNeverIntoItsOwnShape)
{
    ItemDraggable& pin = Spawn("I_19_0_RollingPin", kLeft);
    ItemDraggable& bun = Baked(Spawn("I_1041_0_Bun", kMiddle));
    Use(pin, bun, 2);
    ASSERT_EQ(Count("_Bun"), 1u);
    Action<ActionCook>(bun).SetCookState(CookState::Raw);
    Use(pin, bun, 2);
    EXPECT_EQ(Count("_Bun"), 0u);
    // The dough may become either shape, so the test checks their sum.
    EXPECT_EQ(Count("LongRoll") + Count("PizzaBase"), 1u);

    auto& onlyItself = Action<ActionFormDough>(Spawn("I_119_0_Dough", kRight));
    // Leaves the dough's own kind as the sole choice. Since dough is never formed into itself,
    // nothing is left to spawn: that is reported as an error and the dough stays.
    ASSERT_TRUE(engine::FromJson(R"({"prefabList": ["@I_119_0_Dough"]})", onlyItself));
    const ErrorLog errors;
    onlyItself.SpawnFormedDough(true);
    Frames(2);
    EXPECT_EQ(errors.Text(), "No prefabs left to spawn!\n");
    EXPECT_EQ(Count("I_119_0_Dough"), 1u);
}

TEST_F(CookingTest, TheEarlierOfTwoRecipesWinsWhicheverFoodIsCarried)
{
    // These two foods fit both the chocolate strawberry and the fondue. The pair is dropped both
    // ways round, as the result may not depend on which one is carried.
    DropOn(Spawn("I_132_0_Strawberry", kLeft), Spawn("I_3024_0_ChocolatePiece", kMiddle));
    DropOn(Spawn("I_3024_0_ChocolatePiece", kLeft), Spawn("I_132_0_Strawberry", kRight));
    EXPECT_EQ(Count("ChocolateStrawberry"), 2u);
    EXPECT_EQ(Count("Fondue"), 0u);
    EXPECT_EQ(Count("ChocolatePiece") + Count("I_132_0_Strawberry"), 0u);

    // Shows that chocolate can become fondue at all; without this the count of 0 above would prove
    // little.
    DropOn(Spawn("I_131_0_Banana", kLeft), Spawn("I_3024_0_ChocolatePiece", {-13, -8}));
    EXPECT_EQ(Count("Fondue"), 1u);
}

TEST_F(CookingTest, FoodLetGoOverTwoPartnersCombinesWithOne)
{
    // The room may already contain hot dogs, so the test compares with the number at the start.
    const size_t shipped = Count("HotDog");
    Spawn("I_3001_0_LongRoll", kMiddle);
    // Both rolls lie under the sausage, and one of them has to be left over.
    DropOn(Spawn("I_2301_0_Sausage", kLeft), Spawn("I_3001_0_LongRoll", kMiddle));
    EXPECT_EQ(Count("HotDog"), shipped + 1);
    EXPECT_EQ(Count("LongRoll"), 1u);
}

TEST_F(CookingTest, JamOnBreadKeepsCookStateAndHotSauce)
{
    ItemDraggable& jam = Spawn("I_3050_0_JamJar", kLeft);
    ItemDraggable& slice = Baked(Spawn("I_3010_0_BreadSlice", kMiddle));
    ItemDraggable& sauce = Spawn("I_3065_0_HotSauce", kRight);
    // A touch of 0.05 s is too short for the sauce to stick.
    Use(sauce, slice, 0.05);
    EXPECT_FALSE(Action<ActionHotSauceReceive>(slice).IsHotSauceEnabled());
    Use(sauce, slice, 0.9);
    Use(jam, slice, 0.4);
    ASSERT_EQ(Count("JamToast"), 0u);
    Use(jam, slice, 1);

    // The toast is a new item, yet it must have the slice's cook state and sauce, and keep both
    // through a reload. The jar is not used up.
    Reload();
    EXPECT_EQ(Count("JamJar"), 1u);
    EXPECT_EQ(StateOf(Only("JamToast")), CookState::Baked);
    EXPECT_TRUE(Only("JamToast").GetInChildren<engine::ParticleSystem>()->IsPlaying());
}

TEST_F(CookingTest, ADelayedCombinationTakesPartnersInTurnAndSkipsOneThatIsGone)
{
    std::string sent;
    // Collects the part from "created_" on of the events about jam toast. The listener writes to
    // the local `sent`, so it has to be removed before the test ends.
    RuvuDiverAnalytics::RuvuDiverWrapper::OnEventSend().Add(this, [&](const std::string& label) {
        if (label.find("jam_toast") != label.npos)
            sent += label.substr(label.find("created_")) + " ";
    });
    auto& spread = Action<ActionCombineAfterTime>(Spawn("I_3050_0_JamJar", kLeft));
    for (int i = 0; i < 6; ++i)
        Spawn("I_3010_0_BreadSlice", kMiddle + Vec2{static_cast<float>(i) * 2, 0});
    // Starts on all six slices at once; they have to be worked through one after the other.
    for (ItemDraggable* slice : Items("BreadSlice"))
        spread.StartAction(*slice);
    Wait(0.7);
    EXPECT_EQ(Count("JamToast"), 1u);

    ItemDraggable& next = Only("BreadSlice");
    // Destroys a slice that is still waiting, before its action is stopped. The others must go on:
    // 6 slices less this one make 5 toasts.
    next.DestroyItem(true, true);
    spread.StopAction(next);
    Wait(3);
    EXPECT_EQ(Count("JamToast"), 5u);
    // Creations are reported at the first and the fifth toast, not at those in between.
    EXPECT_EQ(sent, "created_jam_toast_1_time created_jam_toast_5_times ");
    RuvuDiverAnalytics::RuvuDiverWrapper::OnEventSend().RemoveAll(this);
}

TEST_F(CookingTest, APanTossesItsFoodAndDoesNotStopInMidAir)
{
    ItemDraggable& pan = Spawn("I_16_0_FryingPan", kMiddle);
    ItemDraggable& sausage = Spawn("I_2301_0_Sausage", kMiddle + Vec2{-0.7f, 1}); // a little wider than the pan
    const Vec2 rest = Place(sausage);
    auto& flip = Action<ActionPanItemsFlipHandler>(pan);
    flip.PlayAnimation();
    Wait(0.35);
    EXPECT_GT(Place(sausage).y, rest.y + 2);
    // Stops while the sausage is in the air. It must still come down to where it lay, and level;
    // AngleStep counts a full turn as 0.
    flip.StopAnimation();
    Wait(1);
    EXPECT_LT(Distance(Place(sausage), rest), 0.01f);
    EXPECT_NEAR(engine::AngleStep(0, sausage.GetTransform().LocalAngles().z), 0, 0.01f);
}

TEST_F(CookingTest, AFoodSensorNoticesOnlyFoodWhileItIsHeldThere)
{
    ItemDraggable& chest = Spawn("I_3133_0_CraftPaper", kMiddle);
    // The sensor is put on a child of an ordinary item, and its fields are filled before it and
    // the item are validated.
    auto& sensor = engine::NewObject("Sensor", &chest.GetObject()).Add<ActionSeekFood>();
    ASSERT_TRUE(engine::FromJson(R"({"activateTime": "WhileDragging", "overlapBounds": "AnyTouch"})", sensor));
    sensor.Validate();
    chest.Validate();

    for (const auto& [name, isFood] : {std::pair{"I_3060_0_Knife", false}, {"I_131_0_Banana", true}}) {
        PickUp(Spawn(name, kLeft));
        CarryTo(Middle(chest), 0.6);
        EXPECT_EQ(sensor.HasFoodInside(), isFood) << name;
        // Moves away without letting go, so the sensor has to forget the food as soon as the
        // contact ends and not just on release.
        CarryTo(kRight, 0.6);
        EXPECT_FALSE(sensor.HasFoodInside());
        Release(kRight);
    }
}

} // namespace
