/*
 * Builds colliders from short JSON descriptions and checks the geometry and touch order that come
 * out of them. The first test measures one box against another at a supposed position, then under
 * scaling. The others cover the depth a cupboard door takes from its contents, the width of a
 * thing's ground collider, and where an obstacle puts a thing that overlaps it.
 */
#include "engine/physics/BoxCollider.h"
#include "game/items/colliders/BoundsCollider.h"
#include "game/items/colliders/GroundCollider.h"
#include "game/items/colliders/ObstacleColliders.h"
#include "game/placement/containers/ItemsContainer.h"
#include "tests/support/Stage.h"

using namespace VidorudIvode;

namespace {

class ColliderTest : public Stage {
protected:
    /// Two units wide and one high, with its bottom at the object's origin.
    static BoundsCollider& Box(Vec2 at)
    {
        // The doubled braces are escapes for fmt; the single pairs take the position. With a
        // height of 1, the offset of 0.5 lifts the box so that its bottom lies at the origin.
        return *Make(fmt::format(R"({{"position": [{}, {}], "components": {{
                "BoxCollider": {{"size": [2, 1], "offset": [0, 0.5]}}, "BoundsCollider": {{}}}}}})",
                                 at.x, at.y))
                    .Get<BoundsCollider>();
    }
};

} // namespace

TEST_F(ColliderTest, BoxesCanBeMeasuredAtAnotherPosition)
{
    const BoundsCollider &shelf = Box({0, 0}), &book = Box({10, 10});
    // The shelf stays at its place, and the book is measured as if it stood at this position,
    // although its real one is (10, 10).
    struct Case {
        Vec2 at;
        bool meets;
        float across, up;
    };
    // The shelf spans -1 to 1 across and 0 to 1 up. A book at (1, 0.25) spans 0 to 2 and 0.25 to
    // 1.25, so they share 1 by 0.75. Touching corners at (2, 1) count as meeting with no overlap.
    // Boxes that do not meet report 0 on both axes, even at (0, 3), where they line up across.
    for (const Case& c : {Case{{1, 0.25f}, true, 1, 0.75f}, Case{{2, 1}, true, 0, 0}, Case{{2.1f, 0}, false, 0, 0},
                          Case{{0, 3}, false, 0, 0}}) {
        EXPECT_EQ(shelf.Intersects(book, c.at), c.meets) << c.at.x;
        EXPECT_NEAR(shelf.GetHorizontalOverlap(book, c.at), c.across, 1e-5) << c.at.x;
        EXPECT_NEAR(shelf.GetVerticalOverlap(book, c.at), c.up, 1e-5) << c.at.x;
        EXPECT_NEAR(shelf.GetHorizontalNotOverlapped(book, c.at), 2 - c.across, 1e-5) << c.at.x;
    }
    // The mirrored scale must not give a negative size. Scaled, the box is 4 by 2 with its top at
    // 2; the flag false leaves the scale out, so the left side stays at -1.
    shelf.GetTransform().SetLocalScale({-2, 2, 1});
    EXPECT_EQ(shelf.GetSize(true), (Vec2{4, 2}));
    EXPECT_EQ(shelf.GetSidePosition(ColSide::Top, true), 2);
    EXPECT_EQ(shelf.GetSidePosition(ColSide::Left, false), -1);
    // The book now spans 0.5 to 1.5 up, within the shelf's 0 to 2. The argument is the inner box,
    // so the swapped call must fail.
    book.GetTransform().SetPosition({0, 0.5f, 0});
    EXPECT_TRUE(shelf.IsColliderFullyInside(book));
    EXPECT_FALSE(book.IsColliderFullyInside(shelf));
}

TEST_F(ColliderTest, ItemsInACupboardTakeTouchesBeforeItsDoor)
{
    auto& cupboard = *Make(R"({"name": "Cupboard", "components": {"ItemBase": {}}, "children": [
        {"name": "Items", "components": {"ItemsContainer": {"itemsParent": "."}}},
        {"name": "Door", "components": {"ColliderPriorityController": {"touchPriorityContainers": "../Items"}}}]})")
                          .Get<ItemBase>();
    engine::Object& door = *cupboard.GetObject().FindChild("Door");
    ItemDraggable& cup = Thing("Cup", {});
    // The door goes 0.001 behind the depth of the cup's collider, so 2 becomes 2.001, and it
    // returns to 0.001 once the cup is out.
    cup.GetBoundsCollider()->GetTransform().SetLocalPosition({0, 0, 2});
    cupboard.GetContainers().front()->AddItem(cup);
    EXPECT_NEAR(door.GetTransform().LocalPosition().z, 2.001, 1e-5);
    cupboard.GetContainers().front()->RemoveItem(cup);
    EXPECT_NEAR(door.GetTransform().LocalPosition().z, 0.001, 1e-5);
}

TEST_F(ColliderTest, TheFeetOfACarriedThingAreAsWideAsItIsAtRest)
{
    const ItemDraggable& thing = Thing("Thing", {});
    EXPECT_NEAR(thing.GetGroundCollider()->GetWidth(false), 1 / 1.2, 1e-5);
}

TEST_F(ColliderTest, ObstaclesPushThingsOut)
{
    const std::string box =
        R"("layer": "Obstacle", "components": {"BoxCollider": {"size": [4, 2]}, "ObstacleColliderBox": {}})";
    const std::string polygon = R"("layer": "Obstacle", "components": {
        "PolygonCollider": {"points": [[-2, -1], [2, -1], [2, 1], [-2, 1]]}, "ObstacleColliderPolygon": {}})";
    // Both shapes have the same outline, 3 to 7 across and 4 to 6 up, so one set of numbers serves
    // for both.
    for (const std::string& shape : {box, polygon}) {
        auto& obstacle = *Make("{\"position\": [5, 5], " + shape + "}").Get<ObstacleColliderBase>();
        engine::BoxCollider& thing = engine::NewObject("Thing").Add<engine::BoxCollider>();
        const auto outside = [&](Vec2 at) {
            thing.GetTransform().SetPosition(at);
            return obstacle.GetClosestOutsidePosition(thing, at);
        };
        EXPECT_EQ(outside({20, 5}), (Vec2{20, 5}));
        // The thing is half a unit from centre to side, so it ends at 7 + 0.5 = 7.5, and below the
        // obstacle at 4 - 0.5 = 3.5.
        EXPECT_NEAR(outside({7.2f, 5}).x, 7.5, 0.02);
        EXPECT_NEAR(outside({5, 3.8f}).y, 3.5, 0.02);
        const Vec2 fromInside = outside({5, 5.1f});
        // From inside, up and down are both accepted: the way out is 1 + 0.5 = 1.5 from the
        // centre, less a tolerance of 0.02.
        EXPECT_GE(std::abs(fromInside.y - 5), 1.48) << fromInside.x << " " << fromInside.y;

        EXPECT_NEAR(obstacle.GetLowestYPoint(), 4, 1e-5);
        EXPECT_NEAR(obstacle.GetFurthestBoundsSidePoint(true), 7, 1e-5);
        EXPECT_NEAR(obstacle.GetFurthestBoundsSidePoint(false), 3, 1e-5);
        EXPECT_EQ(obstacle.GetSize(true), (Vec2{4, 2}));
        EXPECT_EQ(obstacle.GetColliderCentrePos(), (Vec2{5, 5}));
    }
}
