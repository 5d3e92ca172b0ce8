/*
 * Drops items into a trash bin and checks what it hides, gives back, refuses or destroys. Enter
 * starts the room and looks up the bin and its mouth, and it has to run again after a restart
 * because the old pointer and any handlers added to the old bin are then out of date. The tests
 * spawn items right at the mouth or move them there, tap the bin, and judge the result by whether
 * an item is active, outside a container and at full scale.
 */
#include "game/placement/addons/TrashBinController.h"
#include "game/placement/containers/ItemsContainer.h"
#include "tests/support/ErrorLog.h"
#include "tests/support/Playroom.h"

#include <gmock/gmock.h>

using namespace VidorudIvode;
using testing::ElementsAre;

namespace {

/// The café's yellow bin, which throws out three items for a tap.
class TrashBinTest : public Playroom {
protected:
    TrashBinTest() { Enter(); }
    void Enter()
    {
        Start();
        bin = Find("YellowBin").Get<TrashBinController>();
        // The mouth lies 2.7 above the bin's own position. TapBin goes 1.5 down from it and so
        // hits the body at a height of 1.2.
        mouth = bin->GetTransform().Position().XY() + Vec2{0, 2.7f};
        ScrollController::Instance()->SetCameraXPos(mouth.x);
        Frames(1);
    }
    void TapBin() { Tap(mouth - Vec2{0, 1.5f}); }
    // The scale is compared exactly, so an item left even slightly shrunk fails. The height below
    // -5 shows that it has come down from the mouth.
    static bool IsBackAtFullSize(const ItemDraggable& item)
    {
        return item.GetObject().IsActive() && !item.IsInsideContainer() &&
               item.GetTransform().LocalScale() == engine::Vec3{1, 1, 1} && Place(item).y < -5;
    }

    TrashBinController* bin = nullptr;
    Vec2 mouth;
};

} // namespace

TEST_F(TrashBinTest, KeepsItemsHiddenOverARestartAndGivesBackTheLastFirst)
{
    const std::string ball = Spawn("I_201_0_Ball", mouth).InstanceID();
    const std::string guitar = Spawn("I_231_0_Guitar", mouth).InstanceID();
    // Instance IDs are kept instead of references, since the restart replaces the items.
    Enter();
    Wait(1);
    EXPECT_FALSE(ItemById(ball).GetObject().IsActive());

    std::vector<std::string> left;
    std::vector<int> amounts;
    // The handlers are added after Enter so that they sit on the bin that is tapped.
    bin->GetItemsContainer()->OnItemRemoved.Add(this, [&](ItemBase& item) { left.push_back(item.InstanceID()); });
    bin->OnItemsRemoved.Add(this, [&](int amount) { amounts.push_back(amount); });
    TapBin();
    Wait(1.5);
    EXPECT_THAT(left, ElementsAre(guitar, ball));
    // Each of the two removals reports 3, the amount asked for by the tap, although the bin held
    // just two items.
    EXPECT_THAT(amounts, ElementsAre(3, 3));
    EXPECT_TRUE(IsBackAtFullSize(ItemById(ball)));
    EXPECT_TRUE(IsBackAtFullSize(ItemById(guitar)));
}

TEST_F(TrashBinTest, TakesWhatIsLetGoAnywhereOnIt)
{
    for (const float height : {0.4f, 1.7f, 3.0f}) {
        ItemDraggable& teddy = Spawn("I_200_0_Teddy", mouth + Vec2{8, -7});
        // Heights count from the bin's base, so 2.7 is taken off to get back to the mouth: 0.4 is
        // near the floor and 3.0 lies 0.3 above the mouth.
        Carry(teddy, mouth + Vec2{0, height - 2.7f});
        EXPECT_FALSE(teddy.GetObject().IsActive()) << height;
    }
}

TEST_F(TrashBinTest, NeverSwallowsAPet)
{
    const ErrorLog errors;
    ItemDraggable& cat = Spawn("I_400_1_Cat", mouth);
    Wait(1);
    EXPECT_TRUE(IsBackAtFullSize(cat));

    ItemDraggable& pot = Spawn("I_17_0_Saucepan", mouth + Vec2{8, -7});
    Drop(cat, Place(pot) + Vec2{0, 0.5f});
    // Without the cat in the pot the rest would pass without testing anything. The pot is then
    // swallowed, but its passenger has to come out.
    ASSERT_TRUE(pot.HasItemsInsideContainer());
    Drop(pot, mouth);
    Wait(1);
    EXPECT_FALSE(pot.GetObject().IsActive());
    EXPECT_TRUE(IsBackAtFullSize(cat));
    EXPECT_EQ(errors.Text(), "");
}

TEST_F(TrashBinTest, ATapSkipsAnIncomingItemAndRescuesOneThatIsBeingSwallowed)
{
    ItemDraggable& swallowed = Spawn("I_201_0_Ball", mouth + Vec2{8, -7});
    ItemDraggable& flying = Spawn("I_130_0_Apple", mouth + Vec2{11, -7});
    // One item starts at the mouth and begins to shrink at once, the other starts 10 to the side
    // and is still in flight after six frames. The tap has to tell these two states apart.
    swallowed.FindPlacementAtTargetPos(mouth, mouth);
    flying.FindPlacementAtTargetPos(mouth + Vec2{10, 5}, mouth);
    Frames(6);
    ASSERT_LT(swallowed.GetTransform().LocalScale().x, 1);
    bin->OnPointerClick(3);
    Wait(2);
    EXPECT_TRUE(IsBackAtFullSize(swallowed));
    EXPECT_FALSE(flying.GetObject().IsActive());
}

TEST_F(TrashBinTest, ADestroyingBinKeepsNothing)
{
    // Sets the option by its field name through reflection, on this bin alone.
    engine::FieldByName(engine::ValueOf(*bin), "destroyItemOnPlacement").As<bool>() = true;
    const size_t before = Items("Apple").size();
    Spawn("I_130_0_Apple", mouth);
    EXPECT_EQ(Items("Apple").size(), before);
    EXPECT_FALSE(bin->GetItemsContainer()->HasItemsInside());
}
