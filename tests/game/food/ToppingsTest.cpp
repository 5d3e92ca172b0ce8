#include "engine/physics/BoxCollider.h"
#include "game/food/ActionLiquidFill.h"
#include "game/food/toppings/ActionCocktailToppingReceive.h"
#include "game/food/toppings/ActionToppingReceiveGeneric.h"
#include "game/food/toppings/BurgerToppings.h"
#include "game/food/toppings/ToppingsManager.h"
#include "game/items/spawning/ItemDestroyController.h"
#include "game/placement/containers/ItemsContainer.h"
#include "tests/support/Worktop.h"

#include <set>
#include <tuple>

using namespace VidorudIvode;
using CookState = ActionCook::CookState;

namespace {

class ToppingsTest : public Worktop {
protected:
    static constexpr const char* kBurger = "I_3003_0_Burger";

    static ToppingSO& Topping(const std::string& id) { return *ToppingsManager::Instance()->GetTopping(id); }
    static std::vector<engine::Ref<engine::SpriteRenderer>> Layers(const ItemDraggable& burger)
    {
        return Action<ActionBurgerToppingReceive>(burger).GetSpriteRenderers();
    }
    static void ExpectThreeLayers(const ItemDraggable& burger)
    {
        ASSERT_EQ(Layers(burger).size(), 3u);
        EXPECT_NEAR(Layers(burger)[2]->GetTransform().LocalPosition().y, 0.2f + 0.4f, 1e-4f);
        EXPECT_NEAR(Picture(burger, "Lid").GetTransform().LocalPosition().y, 0.36f + 0.6f, 1e-4f);
        EXPECT_NEAR(burger.GetBoundsCollider()->GetBoxCollider().Size().y, 1.5f + 0.6f, 1e-4f);
        EXPECT_NEAR(burger.GetBoundsCollider()->GetBoxCollider().Offset().y, 0.75f + 0.3f, 1e-4f);
        EXPECT_EQ(Layers(burger)[0]->GetSprite()->Name(), "PattyGrilled");
    }
};

TEST_F(ToppingsTest, ABurgerGrowsByItsLayersAlsoAfterAReload)
{
    ItemDraggable& burger = Spawn(kBurger, kMiddle);
    ItemDraggable& patty = Spawn("I_3030_0_Patty", kLeft);
    Action<ActionCook>(patty).SetCookState(CookState::Baked);
    DropOn(patty, burger);
    DropOn(Spawn("I_3031_0_CheeseSlice", kLeft), burger);
    Use(Spawn("I_3063_0_Ketchup", kLeft), burger, 2);
    ExpectThreeLayers(burger);
    EXPECT_EQ(Count("Patty") + Count("CheeseSlice"), 0u);
    Reload();
    ExpectThreeLayers(Only(kBurger));

    ItemDraggable& old = Spawn(kBurger, kRight);
    const std::string record =
        R"({"<SavedToppings>k__BackingField":[{"id":"patty0","cookState":1},)"
        R"({"id":"nosuch","cookState":0},{"id":"cheese","cookState":0},{"id":"tomato","cookState":2}]})";
    Action<ActionBurgerToppingReceive>(old).LoadComponentDataFromJSON(record);
    ExpectThreeLayers(old);
    EXPECT_LT(Layers(old)[2]->GetColor().r, 0.5f);
    EXPECT_EQ(Action<ActionBurgerToppingReceive>(old).GetComponentDataJSON(), record);
}

TEST_F(ToppingsTest, ABareBunBecomesALayerButBuiltBurgersNeverMerge)
{
    ItemDraggable& first = Spawn(kBurger, kMiddle);
    DropOn(Spawn(kBurger, kLeft), first);
    ASSERT_EQ(Items(kBurger), std::vector{&first});
    DropOn(first, Spawn(kBurger, kLeft));
    ASSERT_EQ(Items(kBurger), std::vector{&first});
    EXPECT_EQ(Layers(first).size(), 2u);

    ItemDraggable& second = Spawn(kBurger, kRight);
    Action<ActionBurgerToppingReceive>(second).AddTopping(Topping("cheese"), CookState::Raw);
    DropOn(second, first);
    EXPECT_EQ(Count(kBurger), 2u);
    EXPECT_EQ(Layers(first).size(), 2u);
}

TEST_F(ToppingsTest, ASecondToppingReplacesTheFirstOnlyWhereASwapIsAllowed)
{
    ItemDraggable& bun = Spawn("I_1041_0_Bun", kMiddle);
    DropOn(Spawn("I_132_0_Strawberry", kLeft), bun);
    DropOn(Spawn("I_137_0_Cherries", kLeft), bun);
    ASSERT_EQ(Count("Cherries"), 1u);

    ItemDraggable& cake = Spawn("I_3004_0_SpongeCake", kRight);
    DropOn(Spawn("I_132_0_Strawberry", kLeft), cake);
    DropOn(Spawn("I_132_0_Strawberry", kLeft), cake);
    EXPECT_EQ(Count("Strawberry"), 1u) << "a second one of the same kind would change nothing";
    Only("Strawberry").DestroyItem(false, true);
    Drop(Only("Cherries"), kLeft);
    DropOn(Only("Cherries"), cake);
    Use(Spawn("I_3066_0_Icing", kLeft), cake, 1);
    DropOn(Spawn("I_3042_0_CakeCandles", kLeft), cake);
    Use(Spawn("I_3068_0_SprinkleShaker", kLeft), cake, 1);
    EXPECT_EQ(Count("Cherries") + Count("Strawberry"), 0u);
    EXPECT_EQ(Action<ActionToppingReceiveGeneric>(cake).GetSpriteRenderers().size(), 1u);

    Reload();
    EXPECT_TRUE(Only("_Bun").GetObject().FindChild("Topping/ToppingBerries"));
    for (const char* part : {"Dressing/Fruit/ToppingCherry", "Dressing/Candles/ToppingCakeCandles",
                             "Dressing/Sprinkles/ToppingSprinkles", "Glaze/ToppingGlaze"})
        EXPECT_TRUE(Only("SpongeCake").GetObject().FindChild(part)) << part;
}

TEST_F(ToppingsTest, WhatIsPutAwayIsNotUsedUpByWhatIsPutBesideIt)
{
    float x = -16;
    for (const auto& [name, other] :
         {std::pair{"I_132_0_Strawberry", "I_103_0_Cupcake"}, std::pair{"I_3031_0_CheeseSlice", kBurger},
          std::pair{"I_3086_0_SugarLump", "I_2300_0_Glass"}}) {
        const Vec2 basket = Place(Spawn("I_308_0_Basket", {x, -8}));
        const engine::Ref kept = Spawn(name, basket + Vec2{0, 1});
        ASSERT_TRUE(kept->IsInsideContainer()) << name;
        ItemDraggable& added = Spawn(other, {3, -8});
        if (added.Get<ItemIngredients>())
            Fill(added, "milk00");
        Carry(added, Middle(*kept));
        EXPECT_TRUE(kept) << name;
        EXPECT_EQ(HolderOf(added), HolderOf(*kept)) << other;
        x += 6;
    }
}

TEST_F(ToppingsTest, AGlassTakesOnlyTheToppingsOfItsFilterAndSyrupRecoloursItsDrink)
{
    ItemDraggable& glass = Fill(Spawn("I_3081_0_CocktailGlass", kMiddle), "jberry");
    auto& receiver = Action<ActionToppingReceiveGeneric>(glass);
    DropOn(Spawn("I_3042_0_CakeCandles", kLeft), glass);
    EXPECT_EQ(receiver.ToppingId(), "");
    DropOn(Spawn("I_3043_0_PaperParasol", kLeft), glass);
    EXPECT_EQ(receiver.ToppingId(), "paraso");

    Use(Spawn("I_3069_0_MintSyrup", kLeft), glass, 1);
    Reload();
    EXPECT_EQ(Picture(Only("CocktailGlass"), "Liquid").GetColor(),
              dynamic_cast<ToppingCocktailSO&>(Topping("ckmint")).CocktailColor());
}

TEST_F(ToppingsTest, SyrupMakesADrinkThatStaysWhateverTheGlassGetsNext)
{
    const ItemDraggable& syrup = Spawn("I_3069_0_MintSyrup", {3, -8});
    std::vector<std::string> ids;
    for (const float x : {-16.0f, -12.0f, -8.0f}) {
        const ItemDraggable& glass = Spawn("I_3081_0_CocktailGlass", {x, -8});
        Use(syrup, glass, 1);
        EXPECT_TRUE(Action<ActionLiquidFill>(glass).HasLiquid());
        ids.push_back(glass.InstanceID());
    }
    DropOn(Spawn("I_3043_0_PaperParasol", kRight), ItemById(ids[1]));
    Use(Spawn("I_3084_1_JuiceBottle", kRight), ItemById(ids[2]), 1.5);

    const auto looks = [&] {
        std::vector<std::tuple<std::string, std::string, engine::Color>> all;
        for (const std::string& id : ids)
            all.emplace_back(Contents(ItemById(id)), Action<ActionToppingReceiveGeneric>(ItemById(id)).ToppingId(),
                             Picture(ItemById(id), "Liquid").GetColor());
        return all;
    };
    const auto before = looks();
    Reload();
    EXPECT_EQ(looks(), before);
    EXPECT_EQ(Contents(ItemById(ids[1])), "mintdr");
    EXPECT_EQ(Contents(ItemById(ids[2])), "jberry");
}

TEST_F(ToppingsTest, AnInitialToppingIsSavedUntilItIsCleared)
{
    const auto make = [this]() -> ActionToppingReceive& {
        auto& receiver = Action<ActionToppingReceive>(Spawn("I_1041_0_Bun", kMiddle));
        engine::FromJson(R"({"initialToppingSO": "Scriptable Objects/Toppings/Cherry"})", receiver);
        return receiver;
    };
    const std::string none = R"({"<Id>k__BackingField":""})";
    ActionToppingReceive& fresh = make();
    EXPECT_EQ(fresh.GetComponentDataJSON(), R"({"<Id>k__BackingField":"cherry"})");
    fresh.ClearTopping();
    EXPECT_EQ(fresh.GetComponentDataJSON(), none);

    ActionToppingReceive& restored = make();
    restored.LoadComponentDataFromJSON(none);
    EXPECT_EQ(restored.GetComponentDataJSON(), none);

    // A topping that no longer exists shows nothing, and does not block the next.
    restored.LoadComponentDataFromJSON(R"({"<Id>k__BackingField":"nosuch"})");
    EXPECT_EQ(restored.ToppingId(), "nosuch");
    EXPECT_TRUE(restored.GetSpriteRenderers().empty());
    EXPECT_TRUE(restored.AddTopping(Topping("cherry")));
}

TEST_F(ToppingsTest, ASpecificCocktailBeatsTheGenericOnes)
{
    const auto choices = [](const std::string& name, const std::string& kind = "") {
        auto* item = SavableItemLoader::FindPrefabObject(name)->Get<ItemBase>();
        auto* like = kind.empty() ? item : SavableItemLoader::FindPrefabObject(kind)->Get<ItemBase>();
        std::set<std::string> ids;
        for (int i = 0; i < 30; ++i)
            if (const ToppingSO* topping = ToppingsManager::Instance()->GetCocktailTopping(
                    RecipeSO::Ingredient::Describe(like->ResourceCategory(), item)))
                ids.insert(topping->Id());
        return ids;
    };
    EXPECT_EQ(choices("I_132_0_Strawberry"), std::set<std::string>{"ckstra"});
    EXPECT_EQ(choices("I_3060_0_Knife", "I_145_0_Pear"), (std::set<std::string>{"cksuns", "cktrop"}));
    EXPECT_TRUE(choices("I_3060_0_Knife").empty());
}

TEST_F(ToppingsTest, ACocktailFillsAnEmptyCupAndItsDecorationGoesWithTheDrink)
{
    Action<ActionCocktailToppingReceive>(Spawn("I_3100_0_CocktailCup", kMiddle)).AddTopping(Topping("ckblue"));
    Reload();
    ItemDraggable& cup = Only("CocktailCup");
    auto& flavour = Action<ActionCocktailToppingReceive>(cup);
    EXPECT_EQ(Playing("WaterPour"), 0);
    EXPECT_EQ(Picture(cup, "Liquid").GetColor(), dynamic_cast<ToppingCocktailSO&>(Topping("ckblue")).CocktailColor());

    Action<ActionLiquidFill>(cup).ConsumeLiquid();
    EXPECT_TRUE(flavour.GetSpriteRenderers().empty());
    Fill(cup, "milk00");
    flavour.AddTopping(Topping("ckblue"));
    EXPECT_EQ(Contents(cup), "milk00");
}

TEST_F(ToppingsTest, CreamFromACanAndAMachinePilesUpAndIsDrunkWithTheMug)
{
    constexpr Vec2 kMachine{-2, -5};
    Furnish("CreamMachine", kMachine);
    ItemDraggable& mug = Fill(Spawn("I_3082_0_CocoaMug", kMiddle), "milk00");
    Use(Spawn("I_3067_0_CreamCan", kLeft), mug, 2);
    ASSERT_EQ(Count("WhippedCream"), 1u);

    Drop(mug, kMachine + Vec2{0, 3.3f});
    Tap(kMachine + Vec2{0, 1.5f});
    Wait(1.5);
    ASSERT_EQ(Count("WhippedCream"), 2u);
    EXPECT_EQ(mug.GetAllConnectedItemsHashSet().size(), 3u);

    Drop(mug, kMiddle);
    for (const char* name : {"I_106_0_Doughnut", "I_105_0_BirthdayCake", "I_2300_0_Glass", "I_104_0_CakeSlice",
                             "I_2034_0_Pancake", "I_3022_0_FruitSalad"}) {
        ItemDraggable& other = Spawn(name, kLeft);
        Drop(other, kMachine + Vec2{0, 3.3f});
        Tap(kMachine + Vec2{0, 1.5f});
        Wait(1.5);
        EXPECT_EQ(other.GetAllConnectedItemsHashSet().size(), 2u) << name;
        other.DestroyItem(false, true);
        Frames(2);
    }

    ItemDestroyController::HandleLiquidFillItem(mug, -8, Action<ActionLiquidFill>(mug));
    Frames(2);
    EXPECT_EQ(Contents(mug), "");
    EXPECT_EQ(Count("WhippedCream"), 1u);
}

} // namespace
