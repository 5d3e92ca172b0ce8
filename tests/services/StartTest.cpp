#include "tests/Play.h"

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
    play("scene", "name", "VerurEvezMain");
    play("spawn", "template", "Kivorra");
    play("step", "seconds", 0.9);
    const auto roots = play("find", "type", "FileWrapper");
    ASSERT_EQ(roots["objects"].Size(), 1u) << roots.text;
    EXPECT_EQ(roots["objects"][0]["path"].Text(), "/Kivorra");
    EXPECT_FALSE(play("find", "name", "AdOverlay")["objects"][0]["active"].Bool(true));
    EXPECT_EQ(play("saved", "key", "session_num")["value"].Text(), "1");
}

TEST(ServicesStartTest, WhatIsSavedIsThereInTheNextLaunch)
{
    const TempFolder device;
    {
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
