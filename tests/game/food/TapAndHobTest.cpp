/*
 * Checks a sink that fills vessels and a stove that cooks what stands on it, each in an otherwise
 * empty room furnished by a fixture. The tests switch the appliance on, move items on or off it
 * and let time pass, then look at the liquid, the sound, the cooking state or the tint. Cooking
 * passes from hob to pot or pan to food, so taking away any link must stop it. Saved states are
 * loaded back to see that pictures follow them without sounds being repeated.
 */
#include "engine/render/SpriteRenderer.h"
#include "game/food/ActionCook.h"
#include "game/food/ActionIngredientReceive.h"
#include "game/food/CookingContainer.h"
#include "game/food/IngredientFillContainer.h"
#include "game/food/ItemIngredients.h"
#include "game/placement/containers/ItemsContainer.h"
#include "tests/support/ErrorLog.h"
#include "tests/support/Playroom.h"

using namespace VidorudIvode;
using CookState = ActionCook::CookState;

namespace {

class TapTest : public Playroom {
protected:
    static constexpr Vec2 kSpot{-8, -1};

    TapTest()
    {
        StartAt(kEmptyRoom, -8);
        // The sink is placed relative to kSpot, so that its outlet is above the cup and Press can
        // use a fixed offset from the same point.
        tap = Furnish("Sink", kSpot - Vec2{0.8f, 4}).GetInChildren<IngredientFillContainer>();
        cup = &Spawn("I_2300_0_Glass", kSpot);
    }
    void Press() { Tap(kSpot + Vec2{-1.6f, 1.5f}); }
    static bool ShowsLiquid(const ItemDraggable& item) { return item.GetObject().FindChild("Liquid")->IsActive(); }

    IngredientFillContainer* tap = nullptr;
    ItemDraggable* cup = nullptr;
};

class HobTest : public Playroom {
protected:
    static constexpr Vec2 kHob{-8, -0.7f};

    HobTest()
    {
        StartAt(kEmptyRoom, -8);
        hob = Furnish("Stove", {-8, -5}).Get<CookingContainer>();
        pot = &Spawn("I_17_0_Saucepan", kHob);
    }
    bool IsInPot(const ItemBase& item) const { return pot->GetContainers()[0]->ContainsItem(item); }

    CookingContainer* hob = nullptr;
    ItemDraggable* pot = nullptr;
};

engine::Color Tint(const ItemBase& food) { return food.GetInChildren<engine::SpriteRenderer>()->GetColor(); }

} // namespace

TEST_F(TapTest, FillsWhatStaysUnderItForHalfASecond)
{
    Press();
    Wait(0.35);
    // Taken away at 0.35 s, before the half second is over, so the cup must stay empty.
    Drop(*cup, {0, -8});
    EXPECT_FALSE(ShowsLiquid(*cup));

    Drop(*cup, kSpot);
    Press();
    // The earlier 0.35 s must not count: the returned cup is still empty after 0.4 s and full
    // after 0.55 s.
    Wait(0.4);
    EXPECT_FALSE(ShowsLiquid(*cup));
    Wait(0.15);
    EXPECT_TRUE(ShowsLiquid(*cup));
    EXPECT_EQ(Playing("SFX_WaterPourOneShot"), 1);

    const std::string id = cup->InstanceID();
    Drop(*cup, {0, -8});
    Start(kEmptyRoom);
    // The restart makes new objects, so the cup is found by its saved id and the old pointer is
    // left alone.
    EXPECT_TRUE(ShowsLiquid(ItemById(id)));
    EXPECT_EQ(Playing("SFX_WaterPourOneShot"), 0);
}

TEST_F(TapTest, ASecondPressRunsItForAnotherSecond)
{
    Press();
    Wait(0.75);
    Press();
    // The second press comes at 0.75 s and moves the end to 1.75 s: the tap still runs at 1.65 s
    // and is off at 1.8 s.
    Wait(0.9);
    EXPECT_TRUE(tap->IsActive());
    Wait(0.15);
    EXPECT_FALSE(tap->IsActive());

    tap->BlockFill = true;
    Press();
    EXPECT_FALSE(tap->IsActive());
}

TEST_F(TapTest, ADissolvingItemNeedsALiquidAndDoesNotChangeIt)
{
    auto& receiver = *cup->GetActionOfType<ActionIngredientReceive>();
    ItemIngredientSO& water = *tap->GetLiquidIngredient();
    ItemIngredientSO sugar;
    sugar.DestroySelfOnLiquid = true;
    // Sugar is refused while the cup is empty and accepted over water. A result of true does not
    // mean the contents changed: the cup still holds water afterwards.
    EXPECT_FALSE(receiver.TryToAddIngredient(sugar, false));
    EXPECT_TRUE(receiver.TryToAddIngredient(water, false));
    EXPECT_FALSE(receiver.TryToAddIngredient(water, false));
    EXPECT_TRUE(receiver.TryToAddIngredient(sugar, false));
    EXPECT_TRUE(cup->Get<ItemIngredients>()->HasIngredient(&water));
}

TEST_F(HobTest, APetJumpsOutAndTheRestStays)
{
    const ErrorLog errors;
    // The hob is off at first so that the cat can be put into the pot and stay there. Switching it
    // on must throw the cat out in the same call.
    hob->DisableContainer();
    ItemDraggable& sausage = Spawn("I_2301_0_Sausage", kHob + Vec2{0, 0.5f});
    ItemDraggable& cat = Spawn("I_400_0_Cat", kHob + Vec2{0, 0.5f});
    ASSERT_TRUE(IsInPot(cat));
    const Vec2 sausagePlace = Place(sausage);

    hob->EnableContainer();
    EXPECT_FALSE(cat.IsInsideContainer());
    Wait(1);

    // Sends the cat back while the hob is on. The loop stops in the frame in which it leaves the
    // pot, with a limit of 120 frames, so that the target of the new jump can be checked before it
    // lands.
    cat.FindPlacementAtTargetPos(kHob + Vec2{0, 4}, kHob + Vec2{0, 0.5f});
    ASSERT_TRUE(IsInPot(cat));
    for (int frame = 0; frame < 120 && IsInPot(cat); ++frame)
        Frames(1);
    EXPECT_TRUE(cat.PlacementTargetPos) << "the end of the first flight cleared the target of the second";
    Wait(1);
    EXPECT_FALSE(cat.IsInsideContainer());
    EXPECT_LT(Place(cat).y, -4);

    EXPECT_TRUE(IsInPot(sausage));
    // Throwing out the cat must not shift the food beside it or leave the pot locked.
    EXPECT_EQ(Place(sausage), sausagePlace);
    EXPECT_FALSE(pot->InteractionsDisabled());
    EXPECT_EQ(errors.Text(), "");
}

TEST_F(HobTest, FoodCooksOnlyWhileItsPotIsOnTheHob)
{
    ItemDraggable& sausage = Spawn("I_2301_0_Sausage", kHob + Vec2{0, 0.5f}); // bakes after 3 s, burns 12 s later
    const ActionCook& cook = *sausage.GetActionOfType<ActionCook>();
    hob->EnableContainer();
    Wait(2.5);
    EXPECT_EQ(Playing("SFX_CookingSizzle"), 1);
    Drop(*pot, {0, -8});
    EXPECT_EQ(Playing("SFX_CookingSizzle"), 0);

    Drop(*pot, kHob);
    Wait(1.5);
    // The 2.5 s before the pot was moved must not carry over: added to these 1.5 s they would
    // exceed the 3 s needed, yet the sausage is still raw.
    EXPECT_EQ(cook.CurrentCookState(), CookState::Raw);
    Wait(1);
    EXPECT_EQ(cook.GetComponentDataJSON(), R"({"<State>k__BackingField":1})");
    // Far longer than burning takes, to show that cooking stops at Burnt and does not go round to
    // Raw.
    Wait(30);
    EXPECT_EQ(cook.CurrentCookState(), CookState::Burnt);
}

TEST_F(HobTest, APanIsOnlyAsHotAsWhatItStandsOn)
{
    Drop(*pot, {0, -8});
    ItemDraggable& pan = Spawn("I_16_0_FryingPan", kHob);
    ItemDraggable& sausage = Spawn("I_2301_0_Sausage", kHob + Vec2{-0.7f, 1});
    ASSERT_EQ(HolderOf(sausage), pan.Name());
    const ActionCook& cook = *sausage.GetActionOfType<ActionCook>();
    hob->DisableContainer();
    // Four seconds would be enough to bake. With the hob off the sausage stays raw in the pan, and
    // the same time with the hob on bakes it without burning it.
    Wait(4);
    EXPECT_EQ(cook.CurrentCookState(), CookState::Raw);
    hob->EnableContainer();
    Wait(4);
    EXPECT_EQ(cook.CurrentCookState(), CookState::Baked);
}

TEST_F(HobTest, TheTintDependsOnTheStateAlone)
{
    ItemDraggable& cooked = Spawn("I_2301_0_Sausage", {0, -8});
    ItemDraggable& loaded = Spawn("I_2301_0_Sausage", {4, -8});
    auto& cooking = *cooked.GetActionOfType<ActionCook>();
    auto& loading = *loaded.GetActionOfType<ActionCook>();
    const engine::Color raw = Tint(cooked);
    cooking.ChangeCookStateToNext(false);
    const engine::Color baked = Tint(cooked);
    cooking.ChangeCookStateToNext(false);
    // Tints multiply: the burnt colour is laid over the baked one, not over the raw one.
    EXPECT_EQ(Tint(cooked), baked * cooking.GetCookParams(CookState::Burnt)->color);

    // Broken JSON, a wrong root type, a state out of range and text in place of a number must each
    // leave the state at Raw.
    for (const char* bad : {"{", "[]", R"({"<State>k__BackingField":99})", R"({"<State>k__BackingField":"x"})"}) {
        loading.LoadComponentDataFromJSON(bad);
        EXPECT_EQ(loading.CurrentCookState(), CookState::Raw) << bad;
    }
    // This sausage goes from raw to burnt in one load, so the baked tint it skipped has to be
    // applied as well to match.
    loading.LoadComponentDataFromJSON(cooking.GetComponentDataJSON());
    EXPECT_EQ(Tint(loaded), Tint(cooked));

    // Stepping on from Burnt leads back to the raw tint, which must be restored exactly.
    cooking.ChangeCookStateToNext(false);
    EXPECT_EQ(Tint(cooked), raw);
}
