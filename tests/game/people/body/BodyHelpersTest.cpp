#include "engine/render/SortingGroup.h"
#include "game/people/body/FlipOnDragController.h"
#include "game/people/body/TransformDataSavableComponent.h"
#include "tests/support/Stage.h"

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
    EXPECT_EQ(aura.Order(), 7);
    parent.Get<engine::SortingGroup>()->SetOrder(40);
    Frames(1);
    EXPECT_EQ(aura.Order(), 41);
}

TEST_F(BodyHelpersTest, ADragOnASecondColliderTurnsTheObject)
{
    engine::Object& ride = Make(R"({"name": "Ride", "components": {"FlipOnDragController": {}}, "children": [
        {"name": "Handle", "components": {"BoxCollider": {}, "FlipOnDragHelper": {"flipOnDragController": ".."}}}]})");
    Down({0, 0});
    Frames(1);
    for (const float x : {-1.0f, -2.0f, -3.0f}) {
        ride.GetTransform().SetPosition({x, 0, 0});
        Move({x, 0});
        Frames(1);
    }
    EXPECT_TRUE(ride.Get<FlipOnDragController>()->IsFlipped());
}

TEST_F(BodyHelpersTest, ASavedTransformIsRestoredAndADamagedRecordChangesNothing)
{
    const auto make = [](const std::string& placement) {
        return Make(R"({"name": "Part", "components": {"TransformDataSavableComponent": {}})" + placement + "}")
            .Get<TransformDataSavableComponent>();
    };
    const auto* moved = make(R"(, "position": [2, 3])");
    moved->GetTransform().SetLocalAngles({0, 0, 30});
    auto* restored = make("");
    restored->LoadComponentDataFromJSON(moved->GetComponentDataJSON());
    restored->LoadComponentDataFromJSON("{\"localPosition\": ");
    EXPECT_EQ(restored->GetTransform().LocalPosition(), Vec3(2, 3, 0));
    EXPECT_EQ(restored->GetTransform().LocalAngles().z, 30);
}

} // namespace
