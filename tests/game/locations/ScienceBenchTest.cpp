/*
 * Tries out the balance, weights, molecule kit, flask and food lamp of a science classroom. The
 * fixture's constructor enters the room, so a test body starts with it loaded; the test of the
 * weight chain then moves to an empty room. Items are either dragged or added straight to a
 * container or to the flask's contents, after which the tests read poses, sounds, events and
 * active parts. Some tests enter the room again to check what was kept.
 */
#include "engine/particles/ParticleSystem.h"
#include "game/food/IngredientsManager.h"
#include "game/food/ItemIngredients.h"
#include "game/locations/school/science/ScienceScalesControllers.h"
#include "tests/support/SetPieces.h"

using namespace VidorudIvode;
using testing::Contains;
using testing::IsEmpty;
using testing::Not;
using testing::SizeIs;

namespace {

class ScienceBenchTest : public SetPieces {
protected:
    static constexpr const char* kRoom = "DizerovEzavScienceClassroom";
    ScienceBenchTest() { Enter(kRoom); }
    static int Pose() { return The<ScienceScalesControllers>("ScienceBench/Balance").LatestAnim(); }
};

} // namespace

TEST_F(ScienceBenchTest, TheBalanceCountsStackedItemsAndSoundsOnlyWhenItsPoseChanges)
{
    const std::string left = "ScienceBench/Balance/Left";
    LookAt(left);
    EXPECT_EQ(Pose(), 2) << "the shipped weight must tilt the balance";
    Put("I_13_0_Plate", left);
    EXPECT_EQ(Pose(), 1);

    // The plate is the last item in the left pan, and its first container takes the apples, so
    // they weigh on the balance through the plate.
    ItemsContainer& plate = *Contents(left).back()->GetContainers()[0];
    // The first apple changes the pose from 1 to 0 and is heard once. The second leaves it at 0
    // and must be silent.
    for (const int sounds : {1, 0}) {
        ItemDraggable& apple = Spawn("I_130_0_Apple", {30, -10});
        // Gives the sound of the previous change time to end, or it would be counted for this
        // apple.
        Wait(2);
        plate.AddItem(apple);
        Frames(1);
        EXPECT_EQ(Pose(), 0);
        EXPECT_EQ(Playing("SFX_ScalesUse"), sounds);
    }
    Drop(*plate.SelfItem()->As<ItemDraggable>(), At("ScienceBench/Balance/Right").GetTransform().Position().XY());
    EXPECT_EQ(Pose(), 5);
}

TEST_F(ScienceBenchTest, AWeightThatIsPickedOutOfAChainDropsThoseBelowIt)
{
    StartAt(kEmptyRoom, -8);
    const ItemDraggable& stand = Spawn("I_2331_0_WeightStand", {-8, -9});
    std::vector<ItemDraggable*> chain;
    const ItemBase* holder = &stand;
    for (int count = 0; count < 4; ++count) {
        // The next weight is spawned 1.3 below the hook of the current holder, which must take it.
        // The assertion stops the test if it does not, as the later steps need an unbroken chain.
        const Vec2 hook = holder->GetContainers()[0]->GetTransform().Position().XY();
        chain.push_back(&Spawn("I_2332_0_Weight", hook - Vec2{0, 1.3f}));
        ASSERT_EQ(chain.back()->GetParentContainer(), holder->GetContainers()[0].Get()) << count;
        holder = chain.back();
    }
    // The weight at index 1 is in the hand, so 0 must stay on the stand while 2 and 3 lose their
    // hold.
    PickUp(*chain[1]);
    Wait(1);
    EXPECT_TRUE(chain[0]->IsInsideContainer());
    EXPECT_FALSE(chain[2]->IsInsideContainer() || chain[3]->IsInsideContainer());
}

TEST_F(ScienceBenchTest, TheKitFallsApartForGoodOnATapButNotWhenCarried)
{
    LookAt("ScienceBench/Top");
    // The kit is looked up again for the tap, so it has to survive being carried.
    Carry(*Items("MoleculeKit").at(0), {34.5f, -8.5f});
    Tap(Middle(*Items("MoleculeKit").at(0)));
    Wait(1);
    Enter(kRoom);
    EXPECT_THAT(Items("MoleculeKit"), IsEmpty());
    EXPECT_THAT(Items("Atom"), SizeIs(3));
}

TEST_F(ScienceBenchTest, AFlaskShowsTheReactionOfWhatItHolds)
{
    const ItemDraggable& flask = *Items("I_3110_0_Flask").at(0);
    auto& contents = *flask.Get<ItemIngredients>();
    const auto expect = [&](bool bubbles, bool rainbow) {
        EXPECT_EQ(flask.GetObject().FindChild("Fizz")->Get<engine::ParticleSystem>()->IsPlaying(), bubbles);
        EXPECT_EQ(flask.GetObject().FindChild("Rainbow")->IsActive(), rainbow);
    };
    // Adds the ingredient directly instead of dragging anything. One ingredient shows nothing, the
    // second starts the bubbles and the event, and the third replaces the bubbles with the
    // rainbow.
    const auto pour = [&](const char* id) {
        contents.AddIngredient(IngredientsManager::Instance()->TryGetIngredientSO(id), true);
    };
    Frames(1);
    expect(false, false);
    pour("chred0");
    expect(false, false);
    EXPECT_THAT(events, Not(Contains("mixed_any_potion_once")));
    pour("chgren");
    expect(true, false);
    EXPECT_THAT(events, Contains("mixed_any_potion_once"));
    pour("chrain");
    expect(false, true);
    // Ends only when nothing is left, so the calls must really use the ingredients up.
    while (contents.HasIngredient())
        contents.ConsumeIngredient();
    expect(false, false);
}

TEST_F(ScienceBenchTest, TheLampLightsForFoodAndChimesOnlyTheFirstTime)
{
    const auto isLit = [] { return At("FoodLamp/Light").IsActive(); };
    LookAt("FoodLamp/Plate");
    Put("I_1504_0_Rock", "FoodLamp/Plate");
    EXPECT_FALSE(isLit());
    TakeOutOf("FoodLamp/Plate");

    The<ItemsContainer>("FoodLamp/Plate/Items").AddItem(Spawn("I_130_0_Apple", {22, -10}));
    EXPECT_TRUE(isLit());
    EXPECT_EQ(Playing("SFX_BeautyMirrorLightVar4"), 1);

    // The apple is still on the plate, so the lamp must be lit after one frame of the new visit,
    // but without the chime.
    Enter(kRoom);
    Frames(1);
    EXPECT_TRUE(isLit());
    EXPECT_EQ(Playing("SFX_BeautyMirrorLightVar4"), 0);
    TakeOutOf("FoodLamp/Plate");
    EXPECT_FALSE(isLit());
}
