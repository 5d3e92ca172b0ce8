// Uses of held items that the shipped animations build from conditions, actions and events.

#include "game/animation/AnimationsController.h"
#include "game/food/ItemIngredients.h"
#include "game/items/ItemID.h"
#include "game/items/clicks/ClickActionRandomStateToggle.h"
#include "game/people/poses/AnimationChoice.h"
#include "tests/support/Hands.h"

using InfluencerMode::AnimationChoice;
using namespace VidorudIvode;

namespace {

// Plays out what people do with held items and checks the result on the person or the item: which
// IDs are in the hands, which animation plays, what state or ingredients the item has. Items are
// given or dropped first, then Choose starts an animation where one is needed, and Step lets time
// run before anything is read. The person is shared by all steps of a test, so what one step
// leaves in the hands carries into the next.
class HeldItemUsesTest : public Hands {
protected:
    /// As a tap in the pose panel does, with that item's category open.
    void Choose(Item& item, const std::string& key)
    {
        // The selection has to come first, because Toggle receives only the avatar and the
        // animation, not the item.
        person.Hands().SetSelectedDraggableItem(&item);
        AnimationChoice::Toggle(person.Avatar(), Animation(key));
    }
    std::vector<int> HeldIDs() const
    {
        std::vector<int> ids;
        for (ItemBase* item : person.Hands().GetHeldItems())
            ids.push_back(item->GetItemID().MainID());
        return ids;
    }
};

TEST_F(HeldItemUsesTest, PaperIsFoldedCutOrDrawnOnWhicheverItemIsSelected)
{
    const struct {
        const char* other;
        bool selectsOther;
        const char* key;
        // Main IDs, the first number in a prefab name. Folding leaves only the new 3410, with
        // paper 3133 and ball 201 both gone, while cutting keeps scissors 363 beside the new 3134.
        std::vector<int> heldAfterwards;
    } cases[] = {
        {"I_201_4_Ball", false, "OrigamiPlane", {3410}},
        {"I_363_0_Scissors", false, "CutoutStar", {3134, 363}},
        {"I_360_0_Pencil", true, "DrawingSpace", {3414, 360}},
    };
    for (const auto& [other, selectsOther, key, heldAfterwards] : cases) {
        SCOPED_TRACE(key);
        Item& paper = Give("I_3133_0_CraftPaper", Part::RightArm);
        Item& tool = Give(other, Part::LeftArm);
        Choose(selectsOther ? tool : paper, key);
        Step(3.5);
        EXPECT_THAT(HeldIDs(), testing::UnorderedElementsAreArray(heldAfterwards));
        EXPECT_FALSE(person.IsAnimationActive(TrackName::Item));
        // Frees both arms for the next case, which gives its items to the same person.
        person.Hands().RemoveAllHeldItems();
    }
}

TEST_F(HeldItemUsesTest, OneFlaskIsPouredIntoTheOther)
{
    Item& flask = Give("I_3110_0_Flask", Part::LeftArm);
    const Item& beaker = Give("I_3111_0_Beaker", Part::RightArm);
    auto* blue = engine::Assets::Find<ItemIngredientSO>("Scriptable Objects/Ingredients/BlueChemical");
    // Only the flask is filled, so finding the ingredient in the beaker shows that it was poured.
    flask.Get<ItemIngredients>()->AddIngredient(blue, true);
    Choose(flask, "PouringFlask");
    Step(3);
    EXPECT_TRUE(beaker.Get<ItemIngredients>()->HasIngredient(blue));
}

TEST_F(HeldItemUsesTest, TheCrystalBallShowsAVisionAfterEachShake)
{
    Item& ball = Give("I_544_0_CrystalBall", Part::RightArm);
    // The field is looked up by its name as text, so renaming it must be matched here. State 0
    // counts as no vision.
    const auto showsVision = [&] {
        return Stage::Field<int>(*ball.GetClickActionOfType<ClickActionRandomStateToggle>(), "currentState") != 0;
    };
    Step(3);
    EXPECT_TRUE(showsVision());
    Choose(ball, "Magic8Ball");
    // Catches the ball in the middle of the shake, when the earlier vision is cleared; two more
    // steps of time bring one back.
    Step(1);
    EXPECT_FALSE(showsVision());
    Step(2);
    EXPECT_TRUE(showsVision());
}

TEST_F(HeldItemUsesTest, HotSauceBurnsUntilADrinkCoolsIt)
{
    // The sauce must come first: the juice is then given to someone already burning, so the false
    // result shows cooling.
    for (const auto& [name, burns] : {std::pair{"I_3065_0_HotSauce", true}, {"I_150_0_OrangeJuice", false}}) {
        DropOn(Thing(name), "Figure/Head/Mouth");
        Step(4);
        EXPECT_EQ(Plays("EmotionHot"), burns) << name;
    }
}

TEST_F(HeldItemUsesTest, AfterPettingTheHoldComesBackUnlessThePetWasTaken)
{
    Item& dog = Thing("I_401_0_Dog");
    DropOn(dog, "RightHand");
    const auto pet = [&] {
        Step(1);
        Choose(dog, "PetPetting");
        Step(1);
        ASSERT_TRUE(Plays("PetPetting"));
    };
    // The first pass ends the petting by choosing it a second time, the second by resetting all
    // choices; both must return to the hold.
    for (const bool byReset : {false, true}) {
        pet();
        byReset ? AnimationChoice::ResetAll(person.Avatar()) : Choose(dog, "PetPetting");
        Step(1);
        EXPECT_TRUE(Plays("PetHold")) << byReset;
        EXPECT_EQ(dog.GetInChildren<AnimationsController>()->GetAnimationName(0), "01_hold_idle");
    }
    pet();
    // Here the dog is pulled out of the hand during the petting, so no hold may follow.
    Grab(dog);
    Move({-30, 0}, 0.35);
    LetGo();
    Step(1);
    EXPECT_FALSE(person.IsAnimationActive(TrackName::Item));
}

} // namespace
