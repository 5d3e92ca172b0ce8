/*
 * Plays short scenes with items, pets and furniture in an empty room and checks how they react to
 * being placed, tapped or taken away. Things arrive through Spawn, Furnish or a copied template,
 * and are then moved by a simulated finger (Drop, Carry, PickUp, Tap) or by code through
 * FindPlacementAtTargetPos. After a wait for animations and sounds where one is needed, the tests
 * look at which items exist, who holds them, which clip runs and which sounds play. The fixture
 * starts the room before it opens its error log, and the end of a test requires that log to be
 * empty.
 */
#include "game/animation/AnimationDataSavableComponent.h"
#include "game/animation/AnimationsController.h"
#include "game/placement/addons/ScalesController.h"
#include "game/placement/containers/ItemsContainer.h"
#include "game/placement/targets/PlacementHook.h"
#include "game/shops/packing/PackingPaperDataSO.h"
#include "game/shops/packing/PlacementPackingPaperRack.h"
#include "tests/support/ErrorLog.h"
#include "tests/support/Playroom.h"
#include "tests/support/Taps.h"

using namespace VidorudIvode;

namespace {

/// Scales, coins, balloons, hooks and slots, from their real templates.
class ReactionsTest : public Playroom {
protected:
    // The log is optional because members are constructed before this body runs; emplace puts its
    // creation off until StartAt has returned.
    ReactionsTest()
    {
        StartAt(kEmptyRoom, -8);
        errors.emplace();
    }
    // Any logged text fails a test even when its own expectations hold. The dereference relies on
    // the emplace in the constructor.
    void TearDown() override { EXPECT_EQ(errors->Text(), ""); }

    // Null stands for an item that is in no container. The check comes first so that the container
    // is dereferenced for a held item alone.
    static ItemBase* Holder(const ItemBase& item)
    {
        return item.IsInsideContainer() ? item.GetParentContainer()->SelfItem() : nullptr;
    }
    // The child has to exist, because the result of FindChild is dereferenced at once. Depth is
    // dropped, so the result can serve directly as a target for a drop.
    static Vec2 PlaceOf(const engine::Object& object, const char* child)
    {
        return object.FindChild(child)->GetTransform().Position().XY();
    }

    std::optional<ErrorLog> errors;
};

} // namespace

TEST_F(ReactionsTest, TheTopThreeOfFourCoinsBecomeAStackOnTheLowest)
{
    // Stacks the second coin by spawning it 0.3 above the first. The expectation on its holder
    // makes sure that there really is a pile before the lower coin is returned.
    const auto pileOfTwo = [this](Vec2 where) -> ItemDraggable& {
        ItemDraggable& lower = Spawn("I_319_0_Coin", where);
        EXPECT_EQ(Holder(Spawn("I_319_0_Coin", Place(lower) + Vec2{0, 0.3f})), &lower);
        return lower;
    };
    ItemDraggable& lowest = pileOfTwo({-10, -8});
    ItemDraggable& carried = pileOfTwo({-4, -8});
    // The press is aimed 0.2 below the lower coin's position, away from the coin 0.3 above it, so
    // that the pile is gripped by its bottom coin. The finger must stay down for LiftSeconds
    // before the drag starts, which is asserted before anything is carried.
    engine::Touches::Down(0, engine::Camera::Main()->WorldToScreen(Place(carried) - Vec2{0, 0.2f}));
    Wait(LiftSeconds());
    ASSERT_TRUE(carried.IsDragging());
    CarryTo(Place(lowest), 0.6);
    Release(Place(lowest));
    Wait(1);

    // Four coins went in: three have become one CoinStack, and the fourth, the lowest, is the
    // single plain coin left and holds that stack.
    ASSERT_EQ(Items("CoinStack").size(), 1u);
    EXPECT_EQ(Holder(*Items("CoinStack")[0]), &lowest);
    EXPECT_EQ(Items("I_319_0_Coin"), std::vector{&lowest});
}

TEST_F(ReactionsTest, ScalesCountAtEveryDepthUpToTheirLastState)
{
    const auto* prefab = SavableItemLoader::FindPrefabObject("I_2302_0_KitchenScale");
    engine::Object& scale = engine::Copy(prefab->GetObject(), {-8, -8});
    // With three states, the plate and the egg on it already bring the pan to its final position.
    // The apple can then show that a further item no longer moves it.
    engine::FieldByName(engine::ValueOf(*scale.Get<ScalesController>()), "statesAmount").As<int>() = 3;
    ItemDraggable& plate = Spawn("I_13_0_Plate", {0, -8});
    Spawn("I_121_0_Egg", Place(plate) + Vec2{0, 0.6f});
    ItemDraggable& apple = Spawn("I_130_0_Apple", {4, -8});
    const auto pan = [&] { return scale.FindChild("Pan")->GetTransform().LocalPosition().y; };

    Drop(plate, PlaceOf(scale, "Pan"));
    Wait(2);
    EXPECT_FLOAT_EQ(pan(), 2.35f);
    EXPECT_NEAR(scale.FindChild("Pointer")->GetTransform().Angles().z, -120, 0.01);

    // The apple goes into the plate's own container instead of being dropped on the scales. It
    // raises the number of items from two to three, but the pan stays at 2.35 and no sound starts.
    plate.GetContainers()[0]->AddItem(apple);
    Frames(6);
    EXPECT_FLOAT_EQ(pan(), 2.35f);
    EXPECT_EQ(Playing("SFX_ScalesUse"), 0);

    // Moving the plate away takes the egg and the apple along, so the scales are empty again. The
    // sound has to start within six frames, while the pan is given two more seconds to rise to
    // 3.1.
    plate.FindPlacementAtTargetPos({0, -8}, {0, -8});
    Frames(6);
    EXPECT_EQ(Playing("SFX_ScalesUse"), 1);
    Wait(2);
    EXPECT_FLOAT_EQ(pan(), 3.1f);
}

TEST_F(ReactionsTest, TheScaleRobotShowsAtMostFiveItems)
{
    engine::Object& robot = Furnish("ScaleRobot", {-8, -8});
    const Vec2 top = PlaceOf(robot, "Top");
    // The position in top is read once before the loop, because Top sinks under the load. Seven
    // apples go beyond the limit: the clip stays at the one for five, and Top ends 0.25 below
    // where it began.
    for (int i = 0; i < 7; ++i)
        Spawn("I_130_0_Apple", top);
    EXPECT_EQ(robot.GetInChildren<AnimationsController>()->GetAnimationName(1), "01_item_05_loop");
    EXPECT_NEAR(PlaceOf(robot, "Top").y, top.y - 0.25f, 0.001);
}

TEST_F(ReactionsTest, ABalloonCannotBeLiftedUntilItHasSwollen)
{
    // Placing the flat balloon at the nozzle swaps it for another item, the I_207_3_Balloon. There
    // is no wait before the checks, so the swap and the starting scale of 0.5 must be in place
    // when the placement call returns.
    const Vec2 nozzle = PlaceOf(Spawn("I_2321_0_HeliumBottle", {-8, -8}).GetObject(), "Nozzle");
    Spawn("I_2320_3_FlatBalloon", {0, -8}).FindPlacementAtTargetPos(nozzle, nozzle);
    ASSERT_EQ(Items("I_207_3_Balloon").size(), 1u);
    EXPECT_TRUE(Items("FlatBalloon").empty());
    ItemDraggable& balloon = *Items("I_207_3_Balloon")[0];
    EXPECT_FLOAT_EQ(balloon.GetTransform().LocalScale().x, 0.5f);

    // One second in, dragging is still disabled; 0.3 seconds later the balloon has its full scale.
    // PickUp then checks that the finger can take it.
    Wait(1);
    EXPECT_TRUE(balloon.DraggingDisabled());
    Wait(0.3);
    EXPECT_FLOAT_EQ(balloon.GetTransform().LocalScale().x, 1);
    PickUp(balloon);
}

TEST_F(ReactionsTest, AHookPointRestsOnTheHookHoweverItGotThere)
{
    const engine::Object& rail = Furnish("CoatHooks", {-8, 2});
    // The aim is 2.1 below the hook while the bag's hook point is 1.9 up, so that point starts 0.2
    // too low. Landing exactly 1.9 below the hook shows that the placement corrected the
    // difference.
    ItemDraggable& byCode = Spawn("I_308_1_Bag", PlaceOf(rail, "Left") - Vec2{0, 2.1f}); // its hook point is 1.9 up
    ItemDraggable& byFinger = Spawn("I_308_1_Bag", {0, -8});
    Carry(byFinger, PlaceOf(rail, "Right") - Vec2{0, 1.9f});
    EXPECT_LT(Distance(Place(byCode), PlaceOf(rail, "Left") - Vec2{0, 1.9f}), 0.001);
    EXPECT_LT(Distance(Place(byFinger), PlaceOf(rail, "Right") - Vec2{0, 1.9f}), 0.001);
    // An apple one unit below the free middle hook finds no holder there, so being near a hook is
    // not enough.
    EXPECT_FALSE(Holder(Spawn("I_130_0_Apple", PlaceOf(rail, "Middle") - Vec2{0, 1})));
}

TEST_F(ReactionsTest, WeightsHangOnlyOnAHangingWeightAndNeverOnThemselves)
{
    ItemDraggable& stand = Spawn("I_2331_0_WeightStand", {-8, -9});
    ItemDraggable& upper = Spawn("I_2332_0_Weight", {0, -8});
    ItemDraggable& lower = Spawn("I_2332_1_Weight", {4, -8});
    // The upper weight lies loose at this point and refuses the lower one, although it accepts the
    // same weight once it hangs on the stand.
    EXPECT_FALSE(upper.GetActionOfType<PlacementScienceWeight>()->CanInteractWith(lower));
    Drop(upper, PlaceOf(stand.GetObject(), "Hook") - Vec2{0, 1.2f});
    Drop(lower, Place(upper) - Vec2{0, 1.2f});
    ASSERT_EQ(Holder(lower), &upper);
    // The upper weight is taken off with the lower one last seen hanging on it. If the lower one
    // now accepted the upper, the two would hold each other in a loop.
    Drop(upper, {0, -8});
    EXPECT_FALSE(upper.IsInsideContainer());
    EXPECT_FALSE(lower.GetActionOfType<PlacementScienceWeight>()->CanInteractWith(upper));
}

TEST_F(ReactionsTest, TheCatEatsFromItsBowlAlsoAfterAnInterruptedMeal)
{
    const Vec2 bowl = Place(Spawn("I_410_0_PetBowl", {-8, -8})) + Vec2{0, 0.6f};
    // The cat stands three units to the left of the bowl. Subtracting 0.6 undoes the height added
    // to bowl, which puts both on the same level.
    auto& cat = *Spawn("I_400_0_Cat", bowl - Vec2{3, 0.6f}).GetInChildren<AnimationsController>();
    Spawn("I_2306_0_Kibble", bowl);
    EXPECT_TRUE(Items("Kibble").empty());
    ASSERT_EQ(cat.GetAnimationName(2), "02_eating");

    // The tin arrives during the meal and has to survive it. Clearing track 2 breaks the eating
    // clip off instead of letting it finish; the tin must still be there a second later, and a new
    // drop on the bowl must then be eaten.
    const auto* tin = SavableItemLoader::FindPrefabObject("I_2307_0_FoodTin")->Get<ItemDraggable>();
    ItemDraggable& refused = ItemDraggable::InstantiateItemAtTargetPos(*tin, bowl, bowl);
    cat.ClearTrack(2);
    Wait(1);
    ASSERT_EQ(Items("FoodTin").size(), 1u);
    Drop(refused, bowl);
    EXPECT_TRUE(Items("FoodTin").empty());
}

TEST_F(ReactionsTest, APetAndItsFullBowlMayBeBroughtTogetherEitherWay)
{
    ItemDraggable& bowl = Spawn("I_410_0_PetBowl", {-14, -8});
    ItemDraggable& rabbit = Spawn("I_402_0_Rabbit", {-2, -8});
    // The first match is taken as the food just spawned, so no earlier piece of the same food may
    // be left over. The second carrot meets this because the rabbit has eaten the first.
    const auto fill = [&](const char* food) {
        Spawn(food, Place(bowl) + Vec2{0, 0.6f});
        EXPECT_EQ(Holder(*Items(food).at(0)), &bowl);
    };
    fill("I_140_0_Carrot");
    // The rabbit lands 2.5 to the right of the bowl at -14. Later the bowl is dropped at -4.5,
    // again 2.5 to the left of the rabbit at -2, so both directions are tried at the same
    // distance.
    Drop(rabbit, {-11.5f, -8});
    EXPECT_TRUE(Items("Carrot").empty());
    Wait(3); // the meal
    Drop(rabbit, {-2, -8});
    fill("I_140_0_Carrot");
    Drop(bowl, {-4.5f, -8});
    EXPECT_TRUE(Items("Carrot").empty());
    Wait(3);
    Drop(bowl, {-14, -8});
    fill("I_149_0_Fish");
    Drop(rabbit, {-11.5f, -8});
    EXPECT_EQ(Items("Fish").size(), 1u); // is not in its diet
}

TEST_F(ReactionsTest, EveryPetEatsWhatSuitsIt)
{
    struct Case {
        const char *pet, *refused, *eaten;
    };
    const Case cases[] = {{"I_401_0_Dog", "I_140_0_Carrot", "I_1503_0_Bone"},
                          {"I_402_0_Rabbit", "I_1503_0_Bone", "I_140_0_Carrot"},
                          {"I_400_0_Cat", "I_140_0_Carrot", "I_151_0_Milk"},
                          {"I_1023_0_Penguin", "I_140_0_Carrot", "I_149_0_Fish"},
                          {"I_3623_0_Hamster", "I_149_0_Fish", "I_2306_0_Kibble"}};
    for (const auto& [name, refused, eaten] : cases) {
        SCOPED_TRACE(name);
        ItemDraggable& pet = Spawn(name, {-8, -8});
        // The refused food comes first, so it is already lying there when the suitable one arrives
        // and must not keep the pet from eating that.
        for (const char* food : {refused, eaten})
            Spawn(food, Place(pet) + Vec2{0, 0.8f});
        Wait(1);
        EXPECT_EQ(Items(refused).size(), 1u);
        EXPECT_TRUE(Items(eaten).empty());
        // Leftovers would spoil the next case: the carrot that the dog refuses would still be
        // there when the rabbit's carrot is expected to be gone.
        for (ItemDraggable* left : {&pet, Items(refused).at(0)})
            left->DestroyItem(false, true);
        Frames(2);
    }
}

TEST_F(ReactionsTest, ACatSavedWhileBeingPettedIsFoundInItsHoldClip)
{
    ItemDraggable& cat = Spawn("I_400_0_Cat", {-8, -8});
    const auto clip = [](const ItemDraggable& pet) {
        return pet.GetInChildren<AnimationsController>()->GetAnimationName(0);
    };
    // Broken syntax, a number instead of a name and an unknown name must leave the idle clip
    // running. They must also log nothing, or TearDown fails the test.
    for (const char* bad : {"{", R"({"animationName":7})", R"({"animationName":"gone"})"})
        cat.Get<AnimationDataSavableComponent>()->LoadComponentDataFromJSON(bad);
    EXPECT_EQ(clip(cat), "00_idle");

    Tap(Middle(cat));
    ASSERT_EQ(clip(cat), "01_getting_petted");
    // The cat is looked up by its ID after the restart, since the room is built anew. It was saved
    // in the middle of 01_getting_petted but comes back in the hold clip.
    const std::string id = cat.InstanceID();
    Start(kEmptyRoom);
    EXPECT_EQ(clip(ItemById(id)), "01_hold_idle");
}

TEST_F(ReactionsTest, ARecordPlaysUntilItIsTakenOff)
{
    ItemDraggable& player = Spawn("I_2312_0_RecordPlayer", {-8, -8});
    const std::string id = Spawn("I_2313_0_Record", PlaceOf(player.GetObject(), "Turntable")).InstanceID();
    Wait(2);
    EXPECT_EQ(Playing("JukeboxRock"), 1);

    // The song must also play after a restart with the record still on the player. The record then
    // reports its interactions as disabled, yet a finger can carry it off, and that ends the
    // music.
    StartAt(kEmptyRoom, -8);
    Wait(2);
    EXPECT_EQ(Playing("JukeboxRock"), 1);
    EXPECT_TRUE(ItemById(id).InteractionsDisabled());
    Carry(ItemById(id), {0, -8});
    Wait(2);
    EXPECT_EQ(Playing("JukeboxRock"), 0);
}

TEST_F(ReactionsTest, TheXRayScreenShowsInsidesWhileItIsOn)
{
    const engine::Object& screen = Furnish("XRayScreen", {-8, -5});
    ItemDraggable& egg = Spawn("I_2337_0_BigEgg", PlaceOf(screen, "Top") + Vec2{1.5f, 0});
    const engine::Object& inside = *egg.GetObject().FindChild("Inside");
    EXPECT_TRUE(inside.IsActive());
    // The tap lands 2.7 above the screen's origin and switches it off; the second one switches it
    // on again. The egg is thus lifted while the screen is on, which shows that leaving the screen
    // hides its inside as well.
    Tap({-8, -2.3f});
    EXPECT_FALSE(inside.IsActive());
    Tap({-8, -2.3f});
    EXPECT_TRUE(inside.IsActive());
    PickUp(egg);
    EXPECT_FALSE(inside.IsActive());
}

TEST_F(ReactionsTest, ANewPaperRollPushesTheOldOneOutAndFreesIt)
{
    const engine::Object& rack = Furnish("PaperRack", {-8, -5});
    const auto& spindle = *rack.GetInChildren<PlacementPackingPaperRack>();
    EXPECT_EQ(spindle.GetPackingPaperGO(), nullptr);
    ItemDraggable& old = Spawn("I_2340_0_WrappingRoll", PlaceOf(rack, "Spindle"));
    EXPECT_TRUE(old.ClicksDisabled());

    // The second roll is spawned on the occupied spindle. The rack must then report the paper of
    // the new roll, and the old one, whose clicks were disabled on the spindle, must be free for
    // PickUp.
    Spawn("I_2340_1_WrappingRoll", PlaceOf(rack, "Spindle"));
    EXPECT_EQ(spindle.GetPackingPaperData()->Id(), "stars0");
    EXPECT_NE(spindle.GetPackingPaperGO(), nullptr);
    PickUp(old);
}
