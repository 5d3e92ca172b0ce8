/*
 * Calls small stateless helpers with literal input and compares literal results, so a changed
 * rounding, clamp or fallback fails on a number. Tests that create objects or draw at random first
 * make an engine::Run, which lives until the test ends; those on grids, angles, colours and
 * strings do without one.
 */
#include "engine/core/PerRun.h"
#include "engine/platform/Folders.h"
#include "engine/scene/Object.h"
#include "game/core/CollectionExtensions.h"
#include "game/core/ColorUtils.h"
#include "game/core/GridMap.h"
#include "game/core/HierarchyExtensions.h"
#include "game/core/MathHelper.h"
#include "game/core/TransformExtensions.h"
#include "game/core/log/LogWrapperManager.h"

#include <gmock/gmock.h>

#include <array>
#include <map>

using namespace VidorudIvode;
using engine::Vec3;
using testing::ElementsAre;

TEST(TransformExtensionsTest, OnlyActualMovesAreLogged)
{
    const engine::Run run;
    engine::Referable listener;
    std::vector<std::string> lines;
    engine::Log::OnLine().Add(&listener, [&](const engine::LogLine& line) { lines.push_back(line.text); });
    LogWrapperManager::EnableLogging();

    engine::Object& cup = engine::NewObject("Cup");
    engine::Transform& t = cup.GetTransform();
    // A step of a millionth of a unit counts as no move and leaves no line. The BoneFollower step
    // after it goes from 0 to 1 and is kept out of the log by its tag.
    TransformExtensions::SetPosition(t, {0, 1e-6f, 0});
    TransformExtensions::SetPosition(t, {0, 1, 0}, TransformActionTag::BoneFollower);
    TransformExtensions::SetPosition(t, {0, 2, 0}, TransformActionTag::CameraScroll);
    // The other coordinates are kept, so (0, 2, 0) becomes (0, 2, 3). The local x step that
    // follows has no line of its own; its 1 shows up in the line of the y step, (1, 1, 3).
    TransformExtensions::SetZPosition(t, 3);
    TransformExtensions::SetLocalPositionX(t, 1);
    TransformExtensions::SetLocalPositionY(t, 1);
    TransformExtensions::SetScaleX(t, 1);
    TransformExtensions::SetLocalPositionAndRotationExtension(t, {1, 1, 3}, {0, 0, 90});
    EXPECT_EQ(t.Position(), Vec3(1, 1, 3));
    EXPECT_EQ(t.LocalAngles(), Vec3(0, 0, 90));
    // ElementsAre demands exactly these lines in this order, which is what proves the silent calls
    // above silent.
    EXPECT_THAT(lines, ElementsAre("<color=#FFCB79>SetPosition: (0.00, 2.00, 0.00) CameraScroll Cup</color>",
                                   "<color=#FFCB79>SetPosition: (0.00, 2.00, 3.00) SetZPosition Cup</color>",
                                   "<color=#C97200>SetLocalPosition: (1.00, 1.00, 3.00) SetLocalYPosition Cup</color>",
                                   "<color=#FFFFFF>SetScale: (1.00, 1.00, 1.00) Cup</color>"));
    engine::DestroyNow(cup);
}

TEST(GridMapTest, CellsOutsideTheGridAreFree)
{
    GridMap grid;
    EXPECT_TRUE(grid.IsPositionFree({0, 0}, 3));
    grid.CreateGrid(6, 2);
    grid.SetCellState(4, 0, true);
    grid.SetCellState(5, 1, true);
    grid.SetCellState(6, 0, true);
    // Halves round to the even neighbour: 2.5 gives column 2, 3.5 gives column 4. Size 3 from
    // column 2 reaches the blocked (4, 0), size 2 stops at column 3. Row 2 lies past the two rows
    // of the grid.
    EXPECT_FALSE(grid.IsPositionFree({2.5f, 0.5f}, 3)); // from the cell (2, 0)
    EXPECT_TRUE(grid.IsPositionFree({2.5f, 0.5f}, 2));
    EXPECT_TRUE(grid.IsPositionFree({3.5f, 1.5f}, 9)); // from the cell (4, 2)
    grid.ShiftGridBy(1, 0);
    EXPECT_FALSE(grid.IsCellBlocked(4, 0));
    EXPECT_TRUE(grid.IsCellBlocked(5, 0));
    EXPECT_FALSE(grid.IsCellBlocked(0, 1)); // shifted-out cells do not wrap to the next row
}

// The full duration is scaled by the share of the way still left: at 3 of 4 units this is 0.25 * 2
// = 0.5. A path without length has no such share and yields the full duration.
TEST(HelperUtilsTest, RemainingDurationsScaleWithTheRemainingDistance)
{
    const Vec3 start{1, 0, 0}, end{1, 4, 0};
    EXPECT_FLOAT_EQ(HelperUtils::GetRemainingPathDuration(start, start, end, 2), 2);
    EXPECT_FLOAT_EQ(HelperUtils::GetRemainingPathDuration({1, 3, 0}, start, end, 2), 0.5f);
    EXPECT_FLOAT_EQ(HelperUtils::GetRemainingPathDuration(end, start, end, 2), 0);
    EXPECT_FLOAT_EQ(HelperUtils::GetRemainingPathDuration(start, start, start, 2), 2);
    // Angles are measured the short way round: from 350 to 10 is 20 degrees, of which 10 are left
    // at 0, so 0.5 * 2 = 1.
    EXPECT_FLOAT_EQ(HelperUtils::GetRemainingTurnDuration({0, 0, 0}, {0, 0, 350}, {0, 0, 10}, 2), 1);
}

TEST(MathHelperTest, AverageColorIgnoresAlphaAndRoundsDown)
{
    // The means are 252.5, 15 and 0.5, cut to 252, 15 and 0. The transparent pixel weighs as much
    // as the opaque one.
    engine::Image image(2, 1, {255, 10, 0, 255});
    image.At(1, 0) = {250, 20, 1, 0};
    EXPECT_EQ(HelperUtils::AverageColorFromTexture(image), (engine::Pixel{252, 15, 0, 0}));
}

TEST(MathHelperTest, ComputesParabolasAndSignedAngles)
{
    EXPECT_EQ(MathHelper::Parabola({0, 0}, {4, 0}, 2, 0.5f), Vec3(2, 2));
    // Past the end, x stops at 4 while the height term runs on: 4 * 2 * 1.5 * -0.5 = -6.
    EXPECT_EQ(MathHelper::Parabola({0, 0}, {4, 0}, 2, 1.5f), Vec3(4, -6));
    EXPECT_EQ(MathHelper::Parabola({0, 0}, {4, 0}, 1, 2, 0.5f), Vec3(3, 2));
    // Turned by 90 degrees, the height of 3 points along negative x, so the midpoint 2 becomes 2 -
    // 3 = -1.
    EXPECT_EQ(MathHelper::ParabolaRotated({0, 0}, {4, 0}, 3, 90, 0.5f), Vec3(-1, 0));
    EXPECT_FLOAT_EQ(MathHelper::AngleBetween({1, 0}, {0, 2}), 90);
    EXPECT_FLOAT_EQ(MathHelper::AngleBetween({0, 2}, {1, 0}), -90);
}

TEST(MathHelperTest, EasesHaveTheirPublishedValues)
{
    using enum MathHelper::EasingFunction;
    // Several inputs sit where a formula branches. EaseInExpo at 0 needs a case of its own, since
    // 2^-10 is not 0. EaseInOutBack keeps the constant 1.70158: 0.25 * (2.70158 * 0.5 - 1.70158) /
    // 2 = -0.04384875.
    const struct {
        MathHelper::EasingFunction easing;
        float x, value;
    } cases[] = {{Linear, 0.3f, 0.3f},
                 {EaseInQuad, 2, 4}, // not clamped
                 {EaseOutCubic, 0.25f, 0.578125f},
                 {EaseInOutQuart, 0.25f, 0.03125f},
                 {EaseInQuint, 0.5f, 0.03125f},
                 {EaseOutSine, 0.5f, 0.70710678f},
                 {EaseInExpo, 0, 0},
                 {EaseInOutExpo, 0.75f, 0.984375f},
                 {EaseInOutCirc, 0.5f, 0.5f},
                 {EaseOutBack, 0.5f, 1.0876975f},
                 {EaseInOutBack, 0.25f, -0.04384875f}, // the same overshoot as the others
                 {EaseOutBounce, 0.5f, 0.765625f},
                 {EaseInOutBounce, 1, 1}};
    for (const auto& [easing, x, value] : cases)
        EXPECT_NEAR(MathHelper::Ease(easing, x), value, 1e-6f) << engine::NameOf(easing);
    EXPECT_EQ(MathHelper::EaseInOutSine(0.5f), 0.5f);
}

TEST(HelperUtilsTest, AnglesAreNormalizedToHalfATurn)
{
    // The range includes 180 but not -180, so 180 stays and 270 becomes 270 - 360.
    EXPECT_EQ(HelperUtils::NormalizedEulerAngles({180, 270, 10}), Vec3(180, -90, 10));
}

TEST(HelperUtilsTest, ConvertsToSnakeCase)
{
    EXPECT_EQ(HelperUtils::ConvertToSnakeCase("VerurEvezMain"), "verur_evez_main");
    EXPECT_EQ(HelperUtils::ConvertToSnakeCase("HomeArea2"), "home_area2");
    EXPECT_EQ(HelperUtils::ConvertToSnakeCase("ABC"), "a_b_c");
}

TEST(ColorUtilsTest, DeltaEMatchesThePublishedValues)
{
    struct Pair {
        Vec3 one, two;
        float difference;
    };
    // The second pair starts from a grey, which has no hue, and the third has almost opposite
    // hues. The tolerance allows for expected values given to four decimals.
    for (const Pair& pair : {
             // from the tables published with the formula
             Pair{{50, 2.6772f, -79.7751f}, {50, 0, -82.7485f}, 2.0425f},
             Pair{{50, 0, 0}, {50, -1, 2}, 2.3669f},
             Pair{{50, 2.49f, -0.001f}, {50, -2.49f, 0.0009f}, 7.1792f},
             Pair{{50, 2.5f, 0}, {73, 25, -18}, 27.1492f},
             Pair{{22.7233f, 20.0904f, -46.694f}, {23.0331f, 14.973f, -42.5619f}, 2.0373f},
             Pair{{90.8027f, -2.0831f, 1.441f}, {91.1528f, -1.6435f, 0.0447f}, 1.4441f},
         })
        EXPECT_NEAR(ColorUtils::DeltaE(pair.one, pair.two), pair.difference, 2e-4f);
    EXPECT_EQ(ColorUtils::RgbToLab(engine::kWhite).x, 100);
    const engine::Color orange{1, 0.6f, 0, 1}, red{1, 0, 0, 1}, blue{0, 0, 1, 1};
    EXPECT_EQ(ColorUtils::GetClosestLabColor({1, 0.5f, 0.1f, 0}, {blue, red, orange}), orange);
}

TEST(CollectionExtensionsTest, ShuffleProducesEveryPermutation)
{
    const engine::Run run;
    std::vector<int> seen(6);
    for (int i = 0; i < 600; ++i) {
        std::vector<int> list{0, 1, 2};
        CollectionExtensions::Shuffle(list);
        // Gives the six orders the slots 0 to 5: {2, 0, 1} lands in 4 and {2, 1, 0} in 5.
        ++seen[static_cast<size_t>(list[0] * 2 + (list[1] > list[2]))];
    }
    // Each slot expects 600 / 6 = 100 hits with a standard deviation of about 9, so chance rarely
    // leaves these bounds.
    EXPECT_THAT(seen, testing::Each(testing::AllOf(testing::Gt(60), testing::Lt(140))));
}

TEST(CollectionExtensionsTest, PicksWhatIsNotExcludedAndComparesInOrder)
{
    using Collections = CollectionExtensions;
    const engine::Run run;
    const std::vector<int> none, list{1, 1, 2};
    const std::map<std::string, std::vector<int>> dictionary{{"a", {3}}, {"b", {4, 5}}};
    // The input leaves a single possible value per random pick. Excluding the key "b", for
    // example, leaves the pair "a" with its 3. When the exclusion would leave nothing, as with {1,
    // 1} without 1, it is dropped; an empty list gives 0.
    const std::pair<int, int> picks[] = {{Collections::GetRandomItemFromList(none), 0},
                                         {Collections::GetRandomItemFromList(list, 1), 2},
                                         {Collections::GetRandomItemFromList({1, 1}, 1), 1},
                                         {Collections::GetRandomItemFromList(list, {2, 3}), 1},
                                         {Collections::GetFirstItem(list), 1},
                                         {Collections::GetFirstItem(none), 0},
                                         {Collections::GetRandomItemFromArray(std::array{7}), 7},
                                         {Collections::GetRandomItemFromArray(list, 1), 2},
                                         {Collections::GetRandomItemFromDictionary(dictionary, "b").second[0], 3}};
    for (size_t i = 0; i < std::size(picks); ++i)
        EXPECT_EQ(picks[i].first, picks[i].second) << i;
    // Items follow the order of the requested keys, and the missing "c" adds nothing.
    EXPECT_THAT(Collections::AppendItemsFromDictionary(list, dictionary, {"b", "c", "a"}),
                ElementsAre(1, 1, 2, 4, 5, 3));
    EXPECT_THAT(Collections::GetShuffledCopy(list), testing::UnorderedElementsAre(1, 1, 2));
    EXPECT_TRUE(Collections::IsCollectionEqualTo(list, std::array{1, 1, 2}));
    EXPECT_FALSE(Collections::IsCollectionEqualTo(list, std::array{1, 2, 1}));
    const std::vector<int>* const absent = nullptr;
    EXPECT_TRUE(ListExtensions::IsEqual(absent, absent));
    EXPECT_FALSE(ListExtensions::IsEqual(absent, &none));
    EXPECT_TRUE(ListExtensions::IsEqual(&list, &list));
    // Starts at 7 to show that a failed search resets the output.
    int found = 7;
    EXPECT_FALSE(ListExtensions::TryGetElement(list, [](int each) { return each > 2; }, found));
    EXPECT_EQ(found, 0);
    std::vector<int> numbers{0, 1};
    EXPECT_FALSE(ListExtensions::RemoveEmptyValues(numbers)); // a zero is not an absent reference
    EXPECT_EQ(numbers.size(), 2u);
}

TEST(HierarchyExtensionsTest, ListsAnObjectBeforeItsChildren)
{
    const engine::Run run;
    engine::Object& room = engine::NewObject("Room");
    engine::Object& shelf = engine::NewObject("Shelf", &room);
    engine::Object& cup = engine::NewObject("Cup", &shelf);
    engine::Object& lamp = engine::NewObject("Lamp", &room);
    // The result starts with the object itself and finishes a branch before the next, so the
    // grandchild Cup precedes Lamp.
    EXPECT_THAT(HierarchyExtensions::GetAllChildren(room), ElementsAre(&room, &shelf, &cup, &lamp));
    engine::DestroyNow(room);
}
