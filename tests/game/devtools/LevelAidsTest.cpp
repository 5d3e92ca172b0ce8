/*
 * Tries out the aids for building levels: the animation player, the outfit dice, the size test,
 * the floor probe and the gizmo switches. Most objects come from the Workbench scene and are found
 * by path, so renaming one there breaks the lookup here.
 */
#include "game/devtools/levels/LevelAids.h"
#include "engine/time/Time.h"
#include "game/devtools/avatars/TestAnimationsPlayer.h"
#include "game/devtools/levels/GridGroundDebugPlacement.h"
#include "game/devtools/levels/LevelSetupGlobalParams.h"
#include "game/devtools/levels/SizeTests.h"
#include "game/map/BuildingSwayController.h"
#include "game/people/outfits/AttachmentsHandler.h"
#include "game/people/outfits/records/DressUpItemData.h"
#include "tests/support/Cheats.h"

#include <algorithm>

using namespace VidorudIvode;
using namespace testing;
using TestAnimationsPlayer::TestAnimationButton;

namespace {

class LevelAidsTest : public Cheats {};

} // namespace

TEST_F(LevelAidsTest, ThePlayerGoesFromCategoriesToGroupsToAnAnimation)
{
    Start("Workbench");
    auto& player = *InScene("/Player")->Get<TestAnimationsPlayer::TestAnimationsPlayer>();
    for (const char* label : {"05miscellaneous", "drag", "middle"}) {
        // A label has to occur exactly once before it is searched for, since the result of find is
        // dereferenced unchecked. Pressing a category or group replaces the buttons; the last
        // label completes the name and plays "05miscellaneous/drag/middle".
        ASSERT_EQ(std::ranges::count(player.Buttons(), label, &TestAnimationButton::text), 1) << label;
        player.FilterOrPlayAnimation(*std::ranges::find(player.Buttons(), label, &TestAnimationButton::text));
    }
    EXPECT_EQ(InScene("/Figure")->Get<engine::Skeleton>()->Playing()[0], "05miscellaneous/drag/middle");
    player.OnBack();
    EXPECT_THAT(player.Buttons(), SizeIs(6));
}

TEST_F(LevelAidsTest, TheDiceDressesTheFigureAndEverySpriteIsShownAtOneSize)
{
    Start("Workbench");
    Wait(0.5);
    const auto& figure = *InScene("/Figure")->Get<AttachmentsHandler>();
    // Kept as text because the dice changes the outfit in place.
    const std::string before = engine::ToJson(figure.GetItems());
    Tap(InScene("/Dice")->GetTransform().Position().XY());
    EXPECT_NE(engine::ToJson(figure.GetItems()), before);

    auto& sizes = *InScene("/SizeTest")->Get<SizeTestController>();
    const auto& picture = *sizes.Get<engine::SpriteRenderer>();
    // Copied before Select swaps the sprite. The scale must then make up for the smaller picture:
    // at a quarter of the height it has to be 4.
    const Vec2 largest = picture.GetSprite()->Size();
    sizes.Select(2);
    const float height = picture.GetSprite()->Size().y;
    EXPECT_LT(height, largest.y / 2);
    EXPECT_FLOAT_EQ(height * sizes.GetTransform().LocalScale().y, largest.y);
}

TEST_F(LevelAidsTest, TheTabSwitchesTheSwayAndTheFrameRate)
{
    StartWithTab("MainMap");
    // Counts enabled controllers, as switching the sway off leaves the components in the scene.
    const auto swaying = [] {
        return std::ranges::count_if(engine::FindAll<BuildingSwayController>(), &engine::Component::IsEnabled);
    };
    Press("View/Sway");
    EXPECT_GT(swaying(), 0);
    Press("View/Sway");
    EXPECT_EQ(swaying(), 0);
    Control<TargetFramerateController>("View/fps").Select(1);
    EXPECT_EQ(engine::Time::TargetFrameRate(), 15);
}

TEST_F(LevelAidsTest, TheFloorProbeFindsTheFloorBelowIt)
{
    Start(kEmptyRoom);
    const auto spot = Furnish("FloorProbe", {-10, 5}).Get<GridGroundSystem::GridGroundDebugPlacement>()->FindSpot();
    // The spot lies below the probe, which hangs at (-10, 5). An empty result makes value() throw
    // and fails the test.
    EXPECT_NEAR(spot.value().x, -10, 1);
    EXPECT_LT(spot.value().y, -4);
}

TEST_F(LevelAidsTest, TheGameShowsNoGizmos)
{
    Start("Workbench");
    EXPECT_FALSE(LevelSetupGlobalParams::IsGizmoEnabled(LevelSetupGizmosType::Click));
    // The default type counts as enabled, unlike Click.
    EXPECT_TRUE(LevelSetupGlobalParams::IsGizmoEnabled({}));
}
