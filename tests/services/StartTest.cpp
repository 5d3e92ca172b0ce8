/*
 * Starts the whole game through Play and steers it by commands, to check what the services set up
 * in a launch and keep for the next. Two launches count as the same device when both are given the
 * same folder. The last test reads pixels back from the screen instead of asking for state.
 */
#include "engine/devgui/DevGui.h"
#include "engine/render/Screen.h"
#include "services/base/GUIUtils.h"
#include "tests/support/Play.h"

#include <gmock/gmock.h>

namespace {

town::GameOptions On(const TempFolder& device)
{
    return {.folders = {.data = device / "data", .preferences = device / "preferences"}};
}

} // namespace

TEST(ServicesStartTest, OneRootStaysForTheRunAndTicks)
{
    Play play;
    play("step", "seconds", 0.1);
    // Neither a change of scene nor spawning the template again may leave a second root behind.
    play("scene", "name", "VerurEvezMain");
    play("spawn", "template", "Kivorra");
    play("step", "seconds", 0.9);
    const auto roots = play("find", "type", "FileWrapper");
    ASSERT_EQ(roots["objects"].Size(), 1u) << roots.text;
    EXPECT_EQ(roots["objects"][0]["path"].Text(), "/Kivorra");
    // The fallback is true, so an answer without the field fails as well.
    EXPECT_FALSE(play("find", "name", "AdOverlay")["objects"][0]["active"].Bool(true));
    EXPECT_EQ(play("saved", "key", "session_num")["value"].Text(), "1");
}

TEST(ServicesStartTest, WhatIsSavedIsThereInTheNextLaunch)
{
    const TempFolder device;
    {
        // The inner block ends the first launch before the second one opens the same folders.
        Play play(On(device));
        play("step", "seconds", 3);
        play("saved", "key", "coins", "value", 12);
        play("saved", "key", "name", "value", "Ida");
        play("quit");
    }
    Play play(On(device));
    EXPECT_EQ(play("saved", "key", "coins")["value"].Text(), "12");
    EXPECT_EQ(play("saved", "key", "name")["value"].Text(), "Ida");
    EXPECT_EQ(play("saved", "key", "total_play_time")["value"].Text(), "3");
    EXPECT_EQ(play("saved", "key", "session_num")["value"].Text(), "2");
    EXPECT_EQ(play("saved", "key", "nothing")["value"].GetKind(), engine::Node::Kind::Null);
}

TEST(ServicesStartTest, LabelsOfToolsAreOutlined)
{
    Play play;
    play("step", "frames", 3);
    struct Tool : engine::Referable {
    } tool;
    engine::DevGui::OnDraw().Add(&tool, [] {
        using namespace Kivorra::Utils;
        GUIUtils::OutlinedLabel({{100, 50}, {400, 100}}, "HIII", GUIStyles::label_bold_24, {1, 0, 0, 1});
    });
    play("step", "frames", 2);
    const engine::Image picture = engine::Screen::Read();
    int reds = 0, whites = 0;
    // The picture counts rows from the bottom: label rows 50 to 80 from the top of a 720 pixel
    // screen are rows 640 to 669 here. Columns begin 5 pixels left of the label to include its
    // outline.
    for (int y = 720 - 80; y < 720 - 50; ++y)
        for (int x = 95; x < 160; ++x) {
            const engine::Pixel at = picture.At(x, y);
            // Red is the colour of the text, so white pixels can only come from the outline.
            reds += at.r > 200 && at.g < 90 && at.b < 90;
            whites += at.g > 240 && at.b > 240;
        }
    EXPECT_GT(reds, 20);
    EXPECT_GT(whites, 20);
}
