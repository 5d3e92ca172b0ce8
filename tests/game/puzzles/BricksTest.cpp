/*
 * Stacks and joins toy bricks and checks the grid they snap to, what moves along with what, and
 * what survives a restart. Joined bricks share the grid of one root brick, in which a column is 1
 * wide and a layer 1.2 high. Row prints one layer of that grid as text, so a test can compare
 * whole layouts, and CellOf gives the place of one brick. A brick that is taken off becomes the
 * root of what it carries, so the same brick may then have another cell.
 */
#include "game/items/looks/ItemSpriteRenderersOriginal.h"
#include "game/placement/containers/ItemsContainer.h"
#include "game/puzzles/bricks/LegoBrickController.h"
#include "tests/support/Playroom.h"
#include "tests/support/Taps.h"

using namespace VidorudIvode;

namespace {

using Cell = LegoBrickController::Cell;
constexpr const char* kShort = "I_5160_0_Brick";
constexpr const char* kLong = "I_5161_0_Brick";

class BricksTest : public Playroom {
protected:
    BricksTest() { StartAt(kEmptyRoom, -8); }

    static LegoBrickController& Brick(const ItemBase& item) { return *LegoBrickController::Of(&item); }
    // A brick's cell is its leftmost one. In these layouts the root's own is column 10, so a long
    // root fills 10 to 13 and a short one 10 and 11.
    static Cell CellOf(const ItemBase& item) { return Brick(item).GetRootRelativePosition(); }
    static int OrderOf(const ItemBase& item) { return item.GetItemSpriteRenderers()->SpriteRenderers()[0]->Order(); }

    /// The cells from column 6 to 17, '#' where taken.
    static std::string Row(const ItemBase& root, int y)
    {
        std::string cells;
        // Asks for one cell at a time, so the string has a character per column and its first one
        // stands for column 6.
        for (int x = 6; x < 18; ++x)
            cells += Brick(root).AreCellsFree({x, y}, 1) ? '.' : '#';
        return cells;
    }

    const Vec2 origin{-8, -9};
};

} // namespace

TEST_F(BricksTest, ATowerLocksToItsStudsComesAlongInOnePieceAndIsRestored)
{
    ItemDraggable& root = Spawn(kLong, origin);
    // Dropped 0.2 off the grid on purpose: -2.2 snaps to -2, which puts the short brick on columns
    // 9 and 10, one of them beyond the root's edge.
    ItemDraggable& left = Spawn(kShort, Place(root) + Vec2{-2.2f, 1.6f});
    ItemDraggable& right = Spawn(kShort, origin + Vec2{8, 0});
    Carry(right, Place(root) + Vec2{1, 2});
    ItemDraggable& top = Spawn(kLong, Place(left) + Vec2{1.1f, 1.6f});
    EXPECT_EQ(CellOf(left), (Cell{9, 1}));
    EXPECT_EQ(Row(root, 0), "....####....");
    EXPECT_EQ(Row(root, 1), "...##.##....");
    // The top brick covers 9 to 12 and so rests on both the left brick, 9 and 10, and the right
    // one, 12 and 13.
    EXPECT_EQ(Row(root, 2), "...####.....");

    Carry(root, origin + Vec2{6, 1});
    // The offsets are those of the snapped places, one layer up for the right brick and two for
    // the top, so the tower has moved without shifting inside.
    EXPECT_LT(Distance(Place(right), Place(root) + Vec2{1, 1.2f}), 0.01f);
    EXPECT_LT(Distance(Place(top), Place(root) + Vec2{-1, 2.4f}), 0.01f);

    const std::string rootId = root.InstanceID(), leftId = left.InstanceID(), topId = top.InstanceID();
    const std::string rightId = right.InstanceID();
    StartAt(kEmptyRoom, -8);
    EXPECT_EQ(Row(ItemById(rootId), 2), "...####.....");
    EXPECT_GT(OrderOf(ItemById(topId)), OrderOf(ItemById(rightId)));

    // The top brick goes with the left one although the right one supported it too. In the left
    // brick's own grid it lies one column to the right, on 10 to 13.
    Drop(ItemById(leftId), origin + Vec2{-6, 0});
    EXPECT_EQ(Row(ItemById(rootId), 1), "......##....");
    EXPECT_EQ(Row(ItemById(leftId), 1), "....####....");
}

TEST_F(BricksTest, NothingIsPutWhereItOrWhatItCarriesWouldOverlap)
{
    ItemDraggable& root = Spawn(kLong, origin);
    Spawn(kShort, Place(root) + Vec2{-1, 1.6f});
    ItemDraggable& roof = Spawn(kShort, Place(root) + Vec2{-1, 2.8f});
    ASSERT_EQ(CellOf(roof), (Cell{10, 2}));

    ItemDraggable& post = Spawn(kShort, origin + Vec2{8, 0});
    ItemDraggable& beam = Spawn(kLong, Place(post) + Vec2{0, 1.6f});
    // The post itself would fit on columns 12 and 13. Its beam is one column wider on each side,
    // 11 to 14, and would meet the roof, which fills 10 and 11 in the same layer.
    Drop(post, Place(root) + Vec2{1.2f, 1.4f});
    EXPECT_NE(CellOf(post), (Cell{12, 1})) << "its beam would run into the roof";

    // With the beam gone the same drop has to succeed, which proves that the load and not the post
    // was in the way.
    Drop(beam, origin + Vec2{-8, 0});
    Drop(post, Place(root) + Vec2{1.2f, 1.4f});
    EXPECT_EQ(CellOf(post), (Cell{12, 1}));
}

TEST_F(BricksTest, BricksJoinAtBothSidesAndOneTakenOffKnowsWhatItCarries)
{
    ItemDraggable& root = Spawn(kLong, origin);
    ItemDraggable& left = Spawn(kShort, Place(root) + Vec2{-3.2f, 0});
    ItemDraggable& right = Spawn(kShort, Place(root) + Vec2{3.2f, 0});
    // Side by side, centres are 3 apart: half of a long brick, 2, plus half of a short one, 1. So
    // -3.2 snaps to columns 8 and 9, and 3.2 to 14 and 15.
    EXPECT_EQ(CellOf(left), (Cell{8, 0}));
    EXPECT_EQ(CellOf(right), (Cell{14, 0}));

    Spawn(kShort, Place(right) + Vec2{1, 1.6f});
    EXPECT_EQ(Row(root, 1), ".........##.");
    Drop(right, origin + Vec2{10, 0});
    EXPECT_EQ(Row(root, 0), "..######....");
    EXPECT_EQ(Row(root, 1), "............");
    // The brick on top sat on 15 and 16, one column right of its carrier at 14. Seen from the
    // carrier as root it is on 11 and 12.
    EXPECT_EQ(Row(right, 1), ".....##.....");
}

TEST_F(BricksTest, NeighboursUnderOneBrickAreLiftedTogetherUntilItIsTakenOff)
{
    ItemDraggable& root = Spawn(kShort, origin);
    const std::string rightId = Spawn(kLong, Place(root) + Vec2{3.2f, 0}).InstanceID();
    const std::string bridgeId = Spawn(kShort, Place(root) + Vec2{1, 1.6f}).InstanceID();
    ASSERT_EQ(Row(root, 1), ".....##.....");
    const std::string rootId = root.InstanceID();
    // Presses on the right brick near its free end, beyond the bridge, and tells which brick the
    // drag picks up. It looks both up by ID, so it still works after the restart, and it lets go
    // at the same point to leave the layout as it was.
    const auto liftedAtRightEnd = [&] {
        const Vec2 end = Place(ItemById(rightId)) + Vec2{1.4f, 0.5f};
        engine::Touches::Down(0, engine::Camera::Main()->WorldToScreen(end));
        Wait(LiftSeconds());
        const std::string lifted = ItemById(rootId).IsDragging()    ? rootId
                                   : ItemById(rightId).IsDragging() ? rightId
                                                                    : "";
        Release(end);
        Wait(1);
        return lifted;
    };
    // The bridge lies on columns 11 and 12 and so ties the root, 10 and 11, to the long brick, 12
    // to 15. The touch on the long brick therefore has to lift the root.
    EXPECT_EQ(liftedAtRightEnd(), rootId);
    StartAt(kEmptyRoom, -8);
    EXPECT_EQ(liftedAtRightEnd(), rootId);

    const ItemDraggable& other = Spawn(kShort, origin + Vec2{-9, 0});
    Drop(ItemById(rootId), Place(other) + Vec2{2.2f, 0});
    // Two short bricks side by side have centres 2 apart, so the drop at 2.2 snaps to 2.
    EXPECT_NEAR(Place(ItemById(rootId)).x, Place(other).x + 2, 0.1f) << "the group joins at its own end";

    Drop(ItemById(bridgeId), origin + Vec2{10, 0});
    EXPECT_EQ(liftedAtRightEnd(), rightId);
}
