/*
 * Checks the search for a free place on plain boxes, without a scene. SearchAmong builds a search
 * over a list of obstacles, Place asks it by the rule of one layer, and the tests compare the
 * answer with a known place or with conditions it must meet. The search reads its obstacles,
 * neighbours and view from public members, so a test can change them between two calls. A place is
 * the bottom middle of a footprint: with no offset, a sofa at 0 reaches from -2 to 2.
 */
#include "game/home/layers/FreePlaceSearch.h"

#include "engine/core/PerRun.h"
#include "engine/core/Random.h"

#include <gtest/gtest.h>

using engine::Rect;
using engine::Vec2;
using VidorudIvode::HomeCustomization::FreePlaceSearch;
using Obstacle = FreePlaceSearch::Obstacle;

namespace {

/// A footprint of 4 by 1 in a room 40 wide, whose floor reaches from -10 to -3.
FreePlaceSearch SearchAmong(std::span<const Obstacle> obstacles, float offsetX = 0)
{
    const Rect room{{-20, -10}, {20, 10}};
    return {"Sofa", {4, 1}, offsetX, obstacles, room, [](float) { return -3.f; }, room, {{{-2, 0}, {2, 3}}, 0.f}, {}};
}

Obstacle Sofa(float x, float y) { return {{{x - 2, y}, {x + 2, y + 1}}, true, {}}; }
Obstacle Wall(float left, float right, float bottom = -6) { return {{{left, bottom}, {right, 10}}, false, {}}; }

enum class Layer { Floor, Edge, Rug, Wall };

// For the wall, a place in view between -3 and 9 stands in when OnWall finds none. At 9 a
// footprint 1 high just touches the room's top at 10. If that fails too, value() throws and the
// test fails.
Vec2 Place(const FreePlaceSearch& search, Layer layer, Vec2 at)
{
    switch (layer) {
    case Layer::Floor:
        return search.OnFloor(at);
    case Layer::Edge:
        return search.OnFloorEdge(at);
    case Layer::Rug:
        return search.AsCarpet(at);
    case Layer::Wall:
        break;
    }
    const std::optional<Vec2> found = search.OnWall(at);
    return found ? *found : search.InView(at, {-3, 9}).value();
}

} // namespace

TEST(FreePlaceSearchTest, EachLayerAvoidsObstaclesByItsOwnRule)
{
    struct Case {
        const char* what;
        Layer layer;
        std::vector<Obstacle> obstacles;
        Vec2 from, to;
        float offsetX = 0;
    };
    const Obstacle window{{{-3, 0}, {3, 6}}, false, {}};
    // The expected places follow from the footprint of 4 by 1. A sofa at 17 cannot be passed on
    // the right, since 21 + 2 lies beyond 20, so the answer is 13. With an offset of 1.5, a start
    // at -1.5 is centred on the sofa at 0 and ends at 4 - 1.5 = 2.5. From the air a piece comes
    // down to -4, where its top meets the floor's upper end at -3. The gap from -3 to 0 is only 3
    // wide, so the piece goes on to -6.
    for (const Case& c : std::vector<Case>{
             {"centred on a sofa: right on a tie", Layer::Floor, {Sofa(0, -7)}, {0, -7}, {4, -7}},
             {"else to the nearer side", Layer::Floor, {Sofa(0, -7)}, {-0.15f, -7}, {-4, -7}},
             {"0.3 apart it stays", Layer::Floor, {Sofa(0, -7)}, {0.3f, -7}, {0.3f, -7}},
             {"not out of the room", Layer::Floor, {Sofa(17, -7)}, {17, -7}, {13, -7}},
             {"in front, when the side is taken", Layer::Floor, {Sofa(0, -7), Sofa(4, -6.9f)}, {0, -7}, {4, -8}},
             {"an offset acts sideways only", Layer::Floor, {Sofa(0, -7)}, {-1.5f, -7}, {2.5f, -7}, 1.5f},
             {"down from the air", Layer::Floor, {window}, {0, 2}, {0, -4}},
             {"up from below the screen", Layer::Floor, {}, {0, -15}, {0, -9.5f}},
             {"out of a wall", Layer::Floor, {Wall(0, 1)}, {0, -5}, {-2, -5}},
             {"past a gap that is too narrow", Layer::Edge, {Wall(0, 1), Wall(-4, -3)}, {0, -4}, {-6, -4}},
             {"the floor's edge ignores furniture", Layer::Edge, {Sofa(0, -4)}, {0, -4}, {0, -4}},
             {"a rug ignores furniture", Layer::Rug, {Sofa(0, -7)}, {0, -7}, {0, -7}},
             {"a rug lies before a wall", Layer::Rug, {Wall(0, 1)}, {0, -5}, {0, -7}},
             {"or beside it", Layer::Rug, {Wall(0, 1, -10)}, {1, -5}, {3, -5}},
             {"up from the floor", Layer::Wall, {}, {5, -8}, {5, -3}},
             {"off a window by the shortest way", Layer::Wall, {window}, {0, 5}, {0, 6}},
             {"to where the obstacle sends it", Layer::Wall, {{window.box, false, Vec2{9, 1}}}, {0, 5}, {9, 1}},
         }) {
        const Vec2 found = Place(SearchAmong(c.obstacles, c.offsetX), c.layer, c.from);
        EXPECT_NEAR(found.x, c.to.x, 0.001) << c.what;
        EXPECT_NEAR(found.y, c.to.y, 0.001) << c.what;
    }
}

TEST(FreePlaceSearchTest, NothingEndsInAWallOrOutOfReach)
{
    using engine::Random;
    const engine::Run run;
    // The outer two walls close the room on both sides. The five walls must come first, because
    // the loop below takes index 5 as the first sofa.
    std::vector<Obstacle> room{Wall(-40, -20, -11), Wall(20, 40, -11), Wall(-12, -11), Wall(-9, -3, -4), Wall(15, 17)};
    for (int i = 0; i < 12; ++i)
        room.push_back(Sofa(Random::Number(-18, 18), Random::Number(-9.5f, -4)));
    const FreePlaceSearch search = SearchAmong(room);
    for (int i = 0; i < 4000; ++i) {
        const auto layer = static_cast<Layer>(i % 4);
        Vec2 from{Random::Number(-22, 22), layer == Layer::Edge ? -4 : Random::Number(-12, 12)};
        // Every twentieth start is exactly the place of a sofa, each of the twelve in turn: i = 20
        // takes room[6]. Such an i also divides by 4, so the layer is Floor, which has to move off
        // furniture.
        if (i % 20 == 0)
            from = room[5 + i / 20 % 12].box.Center() - Vec2{0, 0.5f};
        const Vec2 found = Place(search, layer, from);
        // The box is 0.05 smaller than the footprint on each side, so that merely touching a wall
        // or the room's edge does not count.
        const Rect box = Rect::At(found + Vec2{0, 0.5f}, {3.9f, 0.9f});
        ASSERT_TRUE(search.limits.Contains(box.min) && search.limits.Contains(box.max)) << i;
        for (const Obstacle& obstacle : room)
            ASSERT_TRUE(obstacle.isFurniture || !obstacle.box.Intersects(box)) << i;
    }
}

TEST(FreePlaceSearchTest, NewItemsHideNothingWhileThereIsRoomInView)
{
    using Picture = FreePlaceSearch::Picture;
    const auto sofaAt = [](Vec2 at) { return Picture{{at - Vec2{2, 0}, at + Vec2{2, 3}}, at.y}; };
    FreePlaceSearch search = SearchAmong({});
    search.view = {{-10, -10}, {10, 10}};
    std::vector<Picture> room{{{{-1, -2}, {1, 1}}, {}}}; // with a picture on the wall
    for (int i = 0; i < 10; ++i) {                       // five sofas fit side by side, and five more before them
        // The list has grown since the last round, and the search must know the sofa added there.
        search.neighbours = room;
        const Vec2 at = search.InView({0, 0}, {-9.5f, -4}).value();
        room.push_back(sofaAt(at));
        ASSERT_LE(std::abs(at.x), 8);
    }
    for (const Picture& behind : room)
        for (const Picture& front : room) {
            // A lower depth is nearer to the viewer, and a picture without depth hangs behind
            // everything that has one. Sofas of equal depth do not cover each other.
            const bool covers = front.depth && (!behind.depth || *front.depth < *behind.depth);
            EXPECT_FALSE(covers && front.box.Contains(behind.box.Center())) << behind.box.Center().x;
        }

    // The wall is free only from 11 to 20 while the view ends at 10. At 15 the footprint reaches
    // from 13 to 17 and fits.
    const Obstacle sky[]{{{{-20, -3}, {11, 11}}, false, {}}}; // free wall only out of view
    search.obstacles = sky;
    EXPECT_FALSE(search.OnWall({0, 5}));
    EXPECT_FALSE(search.InView({0, 5}, {-3, 9}));
    EXPECT_FALSE(search.CanHangAt(0));
    EXPECT_TRUE(search.CanHangAt(15));
}

TEST(FreePlaceSearchTest, ANewItemDoesNotVanishBehindACrowd)
{
    std::vector<FreePlaceSearch::Picture> people; // each hides less than half of a sofa, two of them most of it
    // People 1.6 wide stand 2 apart, so a sofa 4 wide among them loses 3.2, or 80 percent. The
    // last one ends at 15.6, which leaves room at the right end.
    for (float x = -20; x < 15; x += 2)
        people.push_back({{{x, -10}, {x + 1.6f, 0}}, -10.f});
    FreePlaceSearch search = SearchAmong({});
    search.neighbours = people;
    EXPECT_GT(search.InView({0, -5}, {-9.5f, -4}).value().x, 17);
    // Without the free end, the sofa is 80 percent hidden wherever it stands. The default limit
    // still yields a place, a limit of 0.3 does not.
    search.view.max.x = 15;
    EXPECT_TRUE(search.InView({0, -5}, {-9.5f, -4}));
    search.mostHidden = 0.3f;
    EXPECT_FALSE(search.InView({0, -5}, {-9.5f, -4}));
}
