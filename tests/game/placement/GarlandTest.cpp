/*
 * Joins three garland pieces into a chain and takes it apart again by taps, drops and destruction.
 * The middle piece, root, owns the container that holds the other two, so the width of the whole
 * chain is read from its bounds. The constructor has to place root first, because the neighbours
 * are placed relative to it.
 */
#include "engine/physics/BoxCollider.h"
#include "game/placement/containers/ItemsContainer.h"
#include "tests/support/Playroom.h"

using namespace VidorudIvode;

namespace {

/// A chain of three on the floor. A piece is 5 wide.
class GarlandTest : public Playroom {
protected:
    GarlandTest()
    {
        StartAt(kEmptyRoom, -8);
        root = &Spawn("I_2317_0_Garland", {-8, -7});
        left = &Spawn("I_2317_1_Garland", Place(*root) - Vec2{4, 0});
        right = &Spawn("I_2317_2_Garland", Place(*root) + Vec2{4, 0});
    }
    static float Tilt(const ItemDraggable& piece) { return piece.GetTransform().LocalAngles().z; }
    // A piece in a chain is tilted or has its box switched off, and both must be undone when it
    // leaves.
    static bool IsFree(const ItemDraggable& piece)
    {
        return !piece.IsInsideContainer() && Tilt(piece) == 0 &&
               piece.GetBoundsCollider()->GetBoxCollider().IsEnabled();
    }
    float ChainWidth() const { return root->GetBoundsCollider()->GetWidth(false); }
    void TapPiece(const ItemDraggable& piece) { Tap(Place(piece) + Vec2{0, 0.4f}); }

    ItemDraggable* root = nullptr;
    ItemDraggable* left = nullptr;
    ItemDraggable* right = nullptr;
};

} // namespace

TEST_F(GarlandTest, ThreeJoinAndHangTheSameAfterARestart)
{
    EXPECT_FLOAT_EQ(Tilt(*left), -7.5f);
    EXPECT_FLOAT_EQ(Tilt(*right), 7.5f);
    const auto height = [](const ItemDraggable& piece, const char* end) {
        return piece.GetObject().FindChild(end)->GetTransform().Position().y;
    };
    EXPECT_NEAR(height(*left, "Right"), height(*root, "Left"), 0.001);
    EXPECT_NEAR(ChainWidth(), 14.9, 0.2);
    // A fourth piece at the same spot stays out, since the chain is full with three.
    EXPECT_TRUE(IsFree(Spawn("I_2317_0_Garland", Place(*root) + Vec2{4, 0})));

    // The restart replaces the items, so they are found again by their ids and the old pointers
    // must not be used.
    const std::string rootId = root->InstanceID(), leftId = left->InstanceID();
    const Vec2 leftPlace = Place(*left);
    const float width = ChainWidth();
    Start(kEmptyRoom);
    root = &ItemById(rootId);
    EXPECT_FLOAT_EQ(Tilt(ItemById(leftId)), -7.5f);
    EXPECT_LT(Distance(Place(ItemById(leftId)), leftPlace), 0.001);
    EXPECT_NEAR(ChainWidth(), width, 0.001);
}

TEST_F(GarlandTest, ATapTakesOffTheNearestPieceIfItIsAnEnd)
{
    ItemsContainer& chain = *root->GetContainers()[0];
    TapPiece(*root);
    Wait(1);
    // Root is in the middle and stays; the count of 2 leaves out root itself.
    EXPECT_EQ(chain.GetItemsCount(), 2);

    Furnish("WallArea", {-8, 3});
    Drop(*root, {-8, 3});
    TapPiece(*right);
    Wait(1);
    EXPECT_FALSE(chain.ContainsItem(*right));
    EXPECT_LT(Distance(Place(*right), Place(*root) + Vec2{0.1f, -0.5f}), 0.001);
    EXPECT_NEAR(ChainWidth(), 9.9, 0.2);

    // Moves the loose piece out of the way of the next tap, which is meant for root.
    Drop(*right, {4, -9});
    TapPiece(*root); // an end by now
    Wait(1);
    EXPECT_FALSE(chain.HasItemsInside());
    // Root leaves as an end without the left piece becoming the holder of anything.
    EXPECT_FALSE(left->HasItemsInsideContainer());
    EXPECT_NEAR(ChainWidth(), 5, 0.001);
}

TEST_F(GarlandTest, APieceRemovedWithoutATapCanBeTouchedAgain)
{
    Drop(*left, {2, -9.5f});
    EXPECT_TRUE(IsFree(*left));
    root->DestroyItem(true, true);
    Wait(1);
    EXPECT_TRUE(IsFree(*right));
    PickUp(*right);
}
