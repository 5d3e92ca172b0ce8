/*
 * Plays out carrying a person to the bakery's exit twice: once into the opening of the door, and
 * once only to the floor in front of it. Both tests then wait and read the name of the active
 * scene, which tells whether the person went through.
 */
#include "engine/scene/FindAll.h"
#include "game/people/SavableAvatar.h"
#include "game/scenes/ScenesManagement.h"
#include "tests/support/SetPieces.h"

using namespace VidorudIvode;

namespace {

using DoorwayTest = SetPieces;

} // namespace

TEST_F(DoorwayTest, WhoeverIsPulledAlongTheFloorIntoTheOpenDoorWalksThrough)
{
    Enter("VerurEvezBakery");
    const Vec2 door = LookAt("DoorToCafe/Way");
    ItemDraggable& baker = *engine::FindAll<SavableAvatar>().front()->Get<ItemDraggable>();
    Drop(baker, {door.x + 8, -6});
    // Offset from the person's place to the middle. Added to the goal, it brings the place and not
    // the middle to the door.
    const Vec2 grip = Middle(baker) - Place(baker);
    Carry(baker, Vec2{door.x, -5.2f} + grip);
    Wait(3);
    EXPECT_EQ(ScenesManagement::GetActiveSceneName(), "VerurEvezMain");
}

TEST_F(DoorwayTest, WhoeverIsLetGoOnTheFloorBeforeADoorStaysInTheRoom)
{
    Enter("VerurEvezBakery");
    const Vec2 step = At("DoorToCafe").GetTransform().Position().XY();
    ItemDraggable& baker = *engine::FindAll<SavableAvatar>().front()->Get<ItemDraggable>();
    LookAt("DoorToCafe/Way");
    Drop(baker, {step.x + 8, -6});
    Carry(baker, step - Vec2{0, 3} + Middle(baker) - Place(baker));
    Wait(3);
    EXPECT_EQ(ScenesManagement::GetActiveSceneName(), "VerurEvezBakery");
    EXPECT_NEAR(Place(baker).x, step.x, 1);
}
