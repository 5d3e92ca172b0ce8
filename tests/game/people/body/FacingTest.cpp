/*
 * Checks which way people and rides face, where flipped means facing left. The controller compares
 * its object's position from one drag event to the next, so tests move the object first and report
 * the drag afterwards. The chosen side then has to reach the saved record, the mirrored figure
 * with its print, and a rider whose ride turns.
 */
#include "engine/physics/Collider.h"
#include "game/people/body/ContainerAvatarFlipSynchronizer.h"
#include "game/people/body/FlipOnDragController.h"
#include "game/placement/containers/ItemsContainer.h"
#include "tests/support/Dressing.h"

using namespace VidorudIvode;

class FacingTest : public Dressing {
protected:
    static FlipOnDragController& Facing(const AttachmentsHandler& person)
    {
        return *person.Get<FlipOnDragController>();
    }
    static void DragBy(FlipOnDragController& facing, float x)
    {
        facing.GetTransform().SetPosition(facing.GetTransform().Position() + engine::Vec3(x, 0));
        // The event carries no data, because the controller reads the step from the position set
        // just before.
        facing.OnDrag({});
    }
};

TEST_F(FacingTest, OnlyAStepBeyondTheThresholdTurns)
{
    FlipOnDragController& facing = Facing(NewPerson());
    DragBy(facing, -5); // the first event only notes the place
    // Steps are compared one by one and not added up: two of 0.07 make 0.14 without turning, while
    // a single 0.08 turns.
    DragBy(facing, -0.07f);
    DragBy(facing, -0.07f);
    EXPECT_FALSE(facing.IsFlipped());
    DragBy(facing, -0.08f);
    EXPECT_EQ(facing.GetComponentDataJSON(), R"({"isFlipped":true})");

    facing.EnableFlipController(false);
    // A step of 1 to the right would turn the person back if the controller were not disabled.
    DragBy(facing, 1);
    EXPECT_TRUE(facing.IsFlipped());
}

TEST_F(FacingTest, AFacingSetBeforeTheRecordIsLoadedWins)
{
    FlipOnDragController& facing = Facing(NewPerson());
    // Passing true means facing right, so the result is not flipped. A record loaded later must
    // not undo that choice, and the state is marked as changed so that it gets saved.
    facing.SetOrientation(true);
    facing.LoadComponentDataFromJSON(R"({"isFlipped":true})");
    EXPECT_FALSE(facing.IsFlipped());
    EXPECT_EQ(facing.IsModified(), ComponentState::Modified);
}

TEST_F(FacingTest, APrintStaysReadableFacingLeftAlsoAfterAReload)
{
    // The person is looked up at each call, because a restart replaces the object. The figure is
    // mirrored by a negative scale, and the print for this side is mirrored once more, so the two
    // cancel out and the letters read normally.
    const auto expectTurned = [] {
        const AttachmentsHandler& tom = Person("Avatar_Tom");
        EXPECT_LT(tom.GetSkeleton().GetTransform().LocalScale().x, 0);
        EXPECT_FALSE(Shown(tom, "top_print"));
        ASSERT_TRUE(Shown(tom, "top_print_flipped"));
        EXPECT_LT(Shown(tom, "top_print_flipped")->scale.x, 0);
    };
    engine::Object& tom = Person("Avatar_Tom").GetObject();
    // Drag() finds its object by name.
    tom.SetName("Tom");
    Drag("Tom", tom.GetInChildren<engine::Collider>()->Bounds().Center() - engine::Vec2(5, 0));
    expectTurned();
    Person("Avatar_Tom").SetColor(Palette("Red"), Category::Top, true); // rebuilds the skin
    expectTurned();
    Start();
    expectTurned();
    Facing(Person("Avatar_Tom")).SetOrientation(true);
    EXPECT_TRUE(Shown(Person("Avatar_Tom"), "top_print"));
    EXPECT_FALSE(Shown(Person("Avatar_Tom"), "top_print_flipped"));
}

TEST_F(FacingTest, ARiderFacesTheSameWayAsTheRide)
{
    const auto text = engine::Document::Parse(R"({"extends": "Draggable", "components": {
        "FlipOnDragController": {}, "ItemsContainer": {"itemsParent": "."},
        "ContainerAvatarFlipSynchronizer": {"flipOnDragController": ".", "itemsContainer": "."}}})");
    engine::Template kind;
    kind.Read(std::get<engine::Document>(text).Root(), {});
    engine::Object& ride = engine::Copy(kind.Root());
    FlipOnDragController& rideFacing = *ride.Get<FlipOnDragController>();
    AttachmentsHandler& rider = NewPerson();

    rideFacing.SetOrientation(false);
    // The ride already faces left when the rider gets on, so joining alone has to turn the rider,
    // without a new turn of the ride.
    ride.Get<ItemsContainer>()->AddItem(*rider.Get<ItemBase>());
    EXPECT_TRUE(rider.IsFlipped());
    rideFacing.SetOrientation(true);
    EXPECT_FALSE(rider.IsFlipped());
    ride.Get<ItemsContainer>()->RemoveItem(*rider.Get<ItemBase>());
    // The ride turns left once more after the rider has left, who must keep facing right.
    rideFacing.SetOrientation(false);
    EXPECT_FALSE(rider.IsFlipped());
}
