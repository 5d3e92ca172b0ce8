/*
 * Checks where a dropped item comes to rest on the floor: at the height of the ground line, beside
 * or in front of obstacles, and on the free cells of a grid. The fixture turns rows of text into a
 * room of floor tiles, from which GridGround works out its free chunks. The grid is asked directly
 * as well as through an ordinary drop. The last test feeds it baked data and tells from the cell
 * size, the rows and the origin whether that data was taken.
 */
#include "game/placement/floor/GridGround.h"
#include "game/placement/floor/GroundHeightManager.h"
#include "tests/support/Table.h"

using namespace VidorudIvode;
using testing::ElementsAre;
using testing::IsEmpty;
using Chunk = GridGround::ValidChunk;

namespace {

class FloorTest : public TableStage {
protected:
    /// `#` is floor, the lowest row last; cells of 1 by 1 from the origin.
    GridGround& Floor(const std::vector<std::string>& rows)
    {
        // The rows come top first while y grows upwards, so the row index is flipped: of three
        // rows the first has its tiles at y 2.5 and the last at 0.5.
        std::string tiles;
        for (size_t y = 0; y < rows.size(); ++y)
            for (size_t x = 0; x < rows[y].size(); ++x)
                if (rows[y][x] == '#')
                    tiles += fmt::format(
                        R"({{"layer": "Floor", "position": [{}, {}], "components": {{"BoxCollider": {{}}}}}},)",
                        static_cast<float>(x) + 0.5f, static_cast<float>(rows.size() - y) - 0.5f);
        // Removes the comma after the last tile, so the rows need at least one `#`.
        tiles.pop_back();
        // The box is as wide as the first row, so all rows must have its length. Its offset of
        // half its size puts the lower left corner at the origin, where cell 0 of row 0 begins.
        return *Make(fmt::format(R"({{"name": "Room", "components": {{
                "BoxCollider": {{"size": [{0}, {1}], "offset": [{2}, {3}]}},
                "GridGround": {{"outerShape": ".", "outerMask": "Floor", "obstacleMask": "Obstacle"}}}}, "children": [{4}]}})",
                                 rows[0].size(), rows.size(), static_cast<float>(rows[0].size()) / 2,
                                 static_cast<float>(rows.size()) / 2, tiles))
                    .Get<GridGround>();
    }
};

} // namespace

TEST_F(FloorTest, AnItemFallsFromAboveTheFloorLineAndStaysBelowIt)
{
    Make(R"({"name": "Ground", "components": {"GroundHeightManager": {"groundHeight": -2, "splineContainers": ["."]},
        "SplineContainer": {"splines": [{"knots": [[3, -2], [5, 0]]}]}}})");
    // From above, the cup falls to the line, which is at -2 beside the spline and at -1 for x 4,
    // halfway between the knots at 3 and 5. A cup let go below the line stays at its height,
    // except that -9 is raised to -5.4.
    ItemDraggable& cup = Thing("cup", {});
    for (const auto& [at, lands] :
         {std::pair{Vec2{0, 3}, -2.0f}, {{0, -3}, -3.0f}, {{4, 3}, -1.0f}, {{0, -9}, -5.4f}}) {
        Drop(cup, at);
        EXPECT_EQ(Place(cup), (Vec2{at.x, lands}));
    }
}

TEST_F(FloorTest, AnItemLandsBesideOrInFrontOfAnObstacle)
{
    const auto chest = [](const char* name, float x) {
        Make(fmt::format(
            R"({{"name": "{}", "layer": "Obstacle", "tag": "Obstacle", "position": [{}, -3], "components": {{
                "BoxCollider": {{"size": [2, 1]}}, "ObstacleColliderBox": {{}}}}}})",
            name, x));
    };
    chest("chest", 0);
    ItemDraggable& cup = Thing("cup", {});
    // The chest reaches from -1 to 1, so its right edge is the nearer way out for x 0.9.
    Drop(cup, {0.9f, -3});
    EXPECT_EQ(Place(cup), (Vec2{1 + 0.5f / tuning.pickupScaleMult, -3}));
    // The second chest covers 1 to 3 and closes that way, so the cup keeps its x and goes below
    // the bottom edge at -3.5.
    chest("second", 2);
    Drop(cup, {0.9f, -3});
    EXPECT_EQ(Place(cup), (Vec2{0.9f, -3.5f - 0.125f}));
    tuning.alwaysPlaceInFront = true;
    // The left side is free here, yet the setting sends the cup to the front.
    Drop(cup, {-0.9f, -2.7f});
    EXPECT_EQ(Place(cup), (Vec2{-0.9f, -3.5f - 0.125f}));
}

TEST_F(FloorTest, TheGridKnowsTheFreePartsOfEachRow)
{
    const GridGround& floor = Floor({"#######", "##...##", "......."});
    // Rows are listed from the lowest up, and a chunk names its first and last cell, both
    // included.
    EXPECT_THAT(floor.ValidChunksPerRow(),
                ElementsAre(IsEmpty(), ElementsAre(Chunk{0, 1}, Chunk{5, 6}), ElementsAre(Chunk{0, 6})));
}

TEST_F(FloorTest, FindsTheNearestFreePlace)
{
    const GridGround& floor = Floor({"#######", "##...##", "......."});
    struct Case {
        Vec2 from;
        float width;
        Vec2 to;
    };
    for (const Case& c : {
             Case{{1, 1.5f}, 1.5f, {1, 1.5f}},    // free
             Case{{3.5f, 1.4f}, 1, {3.5f, 2}},    // up
             Case{{3.5f, 0.2f}, 1, {3.5f, 2}},    //
             Case{{1.6f, 1.1f}, 1.8f, {1, 1.1f}}, // to the side, in the middle of whole cells
             Case{{6, 0}, 2, {6, 1}},             //
             Case{{3.5f, 9}, 1, {3.5f, 3}},       // down
             Case{{-4, 2.5f}, 3, {1.5f, 2.5f}},   // in
             Case{{3, 1}, 8, {3, 1}},             // too wide for all of it
             Case{{3.5f, 0.5f}, 5, {3.5f, 2}},    //
         })
        EXPECT_EQ(floor.FindPlacement(c.from, c.width), c.to) << c.from.x << ", " << c.from.y;

    // Two cells of height rule out the top row, as there is none above it. The free parts to the
    // left and right are both 2.5 away, and the left one is returned.
    EXPECT_EQ(floor.FindPlacementWithHeight({3.5f, 1.5f}, 2, 2), (Vec2{1, 1.5f}));
    EXPECT_EQ(floor.FindPlacementWithHeight({5.6f, 1.5f}, 1, 2), (Vec2{5.6f, 1.5f}));
    // Taller than the three rows together, so the position comes back unchanged.
    EXPECT_EQ(floor.FindPlacementWithHeight({3.5f, 1.5f}, 1, 4), (Vec2{3.5f, 1.5f}));

    ItemDraggable& cup = Thing("cup", {});
    Drop(cup, {3.5f, 4});
    EXPECT_EQ(Place(cup), (Vec2{3.5f, 3}));
}

TEST_F(FloorTest, ADamagedBakedGridIsRejected)
{
    const std::vector<uint32_t> words{2, 1, 0x3F000000, 0, 0xBF800000, 1, 0, 1}; // cells of 0.5 from (0, -1)
    // Writes each word with its low byte first.
    const auto bake = [](const std::vector<uint32_t>& from) {
        std::vector<uint8_t> bytes;
        for (const uint32_t word : from)
            for (int shift = 0; shift < 32; shift += 8)
                bytes.push_back(static_cast<uint8_t>(word >> shift));
        return bytes;
    };
    struct Case {
        size_t word;
        uint32_t value;
        size_t length;
        bool isTaken;
    };
    // The first case puts the value back that was there, so the data is intact. The others shorten
    // it by a word or change one word to a value that makes the grid refuse it.
    for (const Case& c :
         {Case{0, 2, 8, true}, Case{0, 2, 7, false}, Case{1, 2, 8, false}, Case{1, 0xFFFFFFFF, 8, false},
          Case{2, 0, 8, false}, Case{5, 0x7FFFFFFF, 8, false}, Case{5, 0x80000000, 8, false}}) {
        BakedGridAsset baked;
        std::vector<uint32_t> changed = words;
        changed[c.word] = c.value;
        changed.resize(c.length);
        baked.gridDataBytes = bake(changed);
        // The room starts inactive so that the asset is in its field before the grid wakes up.
        engine::Object& room =
            Make(R"({"active": false, "layer": "Floor", "components": {"BoxCollider": {"size": [4, 2]},
            "GridGround": {"outerShape": ".", "outerMask": "Floor"}}})");
        Field<engine::Ref<BakedGridAsset>>(*room.Get<GridGround>(), "bakedDataAsset") = baked;
        room.SetActive(true);
        const GridGround& floor = *room.Get<GridGround>();
        // A grid that refuses the data is built from the box instead: 4 by 2 around the origin
        // gives cells of 1, two rows and the corner (-2, -1).
        EXPECT_EQ(floor.CellSize(), c.isTaken ? 0.5f : 1.0f) << c.word;
        EXPECT_EQ(floor.ValidChunksPerRow().size(), c.isTaken ? 1 : 2) << c.word;
        EXPECT_EQ(floor.Origin(), c.isTaken ? (Vec2{0, -1}) : (Vec2{-2, -1})) << c.word;
        DestroyNow(room);
    }
}
