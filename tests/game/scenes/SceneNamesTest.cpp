/*
 * Checks the table of scene names and the kinds that scenes are sorted into.
 */
#include "game/core/names/SceneNames.h"
#include "engine/core/Log.h"
#include "game/scenes/SceneNamesExtensions.h"

#include <gtest/gtest.h>

using namespace VidorudIvode;
using Scenes = SceneNamesExtensions;

TEST(SceneNamesTest, EveryNameHasItsValueAndOneKind)
{
    const auto& names = NamesOf(SceneNames());
    // No scene has the value 9, and an unknown value gives an empty name instead of failing.
    EXPECT_EQ(names.Name(9), "");
    EXPECT_EQ(names.Value("MainMap"), 10);
    EXPECT_EQ(names.Value("MoonlitManorSecondFloor"), 33);
    for (const auto& [name, value] : names.Entries()) {
        const auto scene = static_cast<SceneNames>(value);
        // The three answers add up as 0 or 1 each, so a scene without a kind gives 0 and one with
        // two kinds gives 2; both fail.
        EXPECT_EQ(Scenes::IsAreaScene(scene) + Scenes::IsInterfaceScene(scene) + Scenes::IsUnusedScene(scene), 1)
            << name
            << " needs a row in game/core/names/Rooms.h, or a place in SceneNamesExtensions.cpp if it is no room";
    }
}

TEST(SceneNamesTest, ScenesAreClassifiedAsMainAreaHomeOrUnrecordable)
{
    using enum SceneNames;
    EXPECT_FALSE(Scenes::IsMainAreaScene(MoonlitManorFirstFloor));
    EXPECT_TRUE(Scenes::IsMainAreaScene(DizerovEzavStadium));
    EXPECT_TRUE(Scenes::IsHomeAreaScene("RiversideCottageSecondFloor"));
    // Names are compared with their case, so this spelling matches no home scene.
    EXPECT_FALSE(Scenes::IsHomeAreaScene("homeareamain"));
    EXPECT_TRUE(Scenes::BlockRecording(AvatarCustomization));
}
