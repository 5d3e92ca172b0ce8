/*
 * Tests small parts that help an avatar's body: drawing order, turning when dragged, saved
 * transforms, the choice of a walk and the asset of a garment. Objects are built from short JSON
 * texts that contain just the components under test, and frames are stepped where a component
 * reacts to time or touch. The walk and garment tests use plain values without any object.
 */
#include "engine/render/SortingGroup.h"
#include "game/people/animation/data/AnimationData.h"
#include "game/people/body/FlipOnDragController.h"
#include "game/people/body/TransformDataSavableComponent.h"
#include "game/people/body/walking/WalkCycleOverrideManager.h"
#include "game/people/outfits/catalogue/StylingDraggableDataSO.h"
#include "tests/support/Stage.h"

#include <limits>

using namespace VidorudIvode;

namespace {

class BodyHelpersTest : public Stage {};

TEST_F(BodyHelpersTest, AnAttachedGroupFollowsItsParentsOrderFromTheFirstChange)
{
    engine::Object& parent = Make(R"({"name": "Parent", "components": {"SortingGroup": {}}, "children": [
        {"name": "Aura", "components": {
            "SortingGroup": {"order": 7}, "CharacterItemOrderController": {"parentSortingGroup": ".."}}}]})");
    const auto& aura = *parent.FindChild("Aura")->Get<engine::SortingGroup>();
    Frames(2);
    // Until the parent's order changes, the group keeps the order it was made with.
    EXPECT_EQ(aura.Order(), 7);
    parent.Get<engine::SortingGroup>()->SetOrder(40);
    Frames(1);
    // The group is placed one above its parent: 40 gives 41. Its own former 7 is not added to it.
    EXPECT_EQ(aura.Order(), 41);
}

TEST_F(BodyHelpersTest, ADragOnASecondColliderTurnsTheObject)
{
    engine::Object& ride = Make(R"({"name": "Ride", "components": {"FlipOnDragController": {}}, "children": [
        {"name": "Handle", "components": {"BoxCollider": {}, "FlipOnDragHelper": {"flipOnDragController": ".."}}}]})");
    Down({0, 0});
    Frames(1);
    // The finger moves only the child's collider event, so the test moves the ride itself to
    // match. The first step may only note the place, which is why there are more of them.
    for (const float x : {-1.0f, -2.0f, -3.0f}) {
        ride.GetTransform().SetPosition({x, 0, 0});
        Move({x, 0});
        Frames(1);
    }
    EXPECT_TRUE(ride.Get<FlipOnDragController>()->IsFlipped());
}

TEST_F(BodyHelpersTest, ASavedTransformIsRestoredAndADamagedRecordChangesNothing)
{
    // The text closes the components, appends the given placement and closes the object. An empty
    // placement leaves a part at its defaults, to be restored from a record.
    const auto make = [](const std::string& placement) {
        return Make(R"({"name": "Part", "components": {"TransformDataSavableComponent": {}})" + placement + "}")
            .Get<TransformDataSavableComponent>();
    };
    const auto* moved = make(R"(, "position": [2, 3])");
    moved->GetTransform().SetLocalAngles({0, 0, 30});
    auto* restored = make("");
    restored->LoadComponentDataFromJSON(moved->GetComponentDataJSON());
    // This record breaks off in the middle. Position and angle must remain as the good record
    // above set them.
    restored->LoadComponentDataFromJSON("{\"localPosition\": ");
    EXPECT_EQ(restored->GetTransform().LocalPosition(), Vec3(2, 3, 0));
    EXPECT_EQ(restored->GetTransform().LocalAngles().z, 30);
}

TEST_F(BodyHelpersTest, TheWalkOfTheFirstSourceInTheOrderWins)
{
    using enum WalkCycleOverrideSource;
    WalkCycleOverrideManager walks;
    // Each source gets as many empty cycles as its own enum value, so the length of the winning
    // list tells which source it came from.
    for (const auto source : {FeetStylingItem, BackwardsWalk, RideableGear})
        walks.AddWalkCycles(source, {.cycles = std::vector<AnimationCycle>(static_cast<size_t>(source))});
    const auto winner = [&] {
        return static_cast<WalkCycleOverrideSource>(walks.CurrentHighestPriorityCycles()->cycles.size());
    };
    // The winner was added second of three, so the order of adding does not decide. Once it is
    // removed, the next in rank takes over.
    EXPECT_EQ(winner(), BackwardsWalk);
    walks.RemoveWalkCycles(BackwardsWalk);
    EXPECT_EQ(winner(), RideableGear);

    using Priorities = WalkCycleOverridePriorityManager;
    EXPECT_EQ(Priorities::GetHighestPriorityFromCollection({}), FrontWalk);
    // A source that is not in the order gets the largest number, which ranks it behind those that
    // are listed, since the lowest number wins.
    EXPECT_EQ(Priorities::GetPriority(static_cast<WalkCycleOverrideSource>(9)), std::numeric_limits<int>::max());
}

TEST_F(BodyHelpersTest, AGarmentsAssetIsFilledFromTheRecordsOfItsTools)
{
    StylingDraggableDataSO garment;
    garment.assetName = "Own";
    garment.SetFromConstructorData({.AssetName = "Other", .HangablePosition = {1, 2}, .ItemVisualScale = {}});
    // A name that is already set is kept, a position of two numbers gets zero as its third, and an
    // empty scale counts as 1.
    EXPECT_EQ(garment.ItemPath(), "Own");
    EXPECT_EQ(garment.hangablePosition, Vec3(1, 2, 0));
    EXPECT_EQ(garment.ItemVisualScale(), Vec3(1, 1, 1));

    StylingDraggableData old;
    old.assetName = "Old";
    garment.SetFromOldData(old);
    // Unlike the constructor's record, the old one replaces a name that is already set.
    EXPECT_EQ(garment.ItemPath(), "Old");
    EXPECT_EQ(garment.itemVisualScale, Vec3(1, 1, 1));
}

} // namespace
