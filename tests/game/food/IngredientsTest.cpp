/*
 * Checks how an item stores an ingredient in portions, reports changes, saves and loads itself,
 * and when two ingredients may mix. The fixture registers a manager whose table knows just one
 * ingredient, so loading a different id finds nothing.
 */
#include "game/food/IngredientsManager.h"
#include "game/food/ItemIngredients.h"
#include "tests/support/Stage.h"

using namespace VidorudIvode;
using engine::Ref;

namespace {

class IngredientsTest : public Stage {
protected:
    IngredientsTest()
    {
        Field<std::string>(cocoa, "id") = "cocoa0";
        table.SetItems({&cocoa});
        auto& manager = engine::NewObject("Ingredients").Add<IngredientsManager>();
        Field<Ref<IngredientsContainerSO>>(manager, "ingredientsContainer") = table;
    }
    static ItemIngredients& Shaker()
    {
        // One added ingredient counts as three portions, so two uses leave the CurrHoldAmount of 1
        // that is saved.
        return *Make(R"({"components": {"ItemIngredients": {"holdAmount": 3}}})").Get<ItemIngredients>();
    }

    // Declared before the table, which is given its address, so that it is destroyed after the
    // table.
    ItemIngredientSO cocoa;
    IngredientsContainerSO table;
};

TEST_F(IngredientsTest, PortionsAreSavedAndTheLastOneEmptiesTheItem)
{
    ItemIngredients& before = Shaker();
    before.AddIngredient(&cocoa, true);
    before.ConsumeIngredient();
    before.ConsumeIngredient();
    EXPECT_EQ(before.GetComponentDataJSON(), R"({"Id":"cocoa0","CurrHoldAmount":1})");

    ItemIngredients& after = Shaker();
    std::string events;
    after.OnIngredientAdded.Add(&after, [&](ItemIngredientSO*, bool byPlayer) { events += byPlayer ? "+p" : "+"; });
    after.OnIngredientRemoved.Add(&after, [&](ItemIngredientSO*, bool byPlayer) { events += byPlayer ? "-p" : "-"; });
    after.LoadComponentDataFromJSON(R"({"Id":"gone00","CurrHoldAmount":2})");
    EXPECT_FALSE(after.HasIngredient());
    after.LoadComponentDataFromJSON(before.GetComponentDataJSON());
    EXPECT_TRUE(after.HasIngredient(&cocoa));
    after.ConsumeIngredient();
    // The unknown id raised no event. Loading the known one adds it without the player, and using
    // its last portion removes it on the player's behalf.
    EXPECT_EQ(events, "+-p");
    EXPECT_EQ(after.GetComponentDataJSON(), R"({"Id":"","CurrHoldAmount":0})");
}

TEST_F(IngredientsTest, AMixConditionNeedsAPartnerOfThatResource)
{
    ItemResourceSO drinks;
    ItemIngredientSO milk;
    milk.Resource = drinks;
    EXPECT_TRUE(cocoa.CanMixWith(nullptr));
    cocoa.MixCondition = drinks;
    EXPECT_TRUE(cocoa.CanMixWith(&milk));
    // cocoa has no Resource of its own, so it fails the condition just as a missing partner does.
    EXPECT_FALSE(cocoa.CanMixWith(&cocoa));
    EXPECT_FALSE(cocoa.CanMixWith(nullptr));
}

} // namespace
