/*
 * Plays the same scripted minute twice with one seed and compares the collected answers and the
 * final picture.
 */
#include "engine/render/Screen.h"
#include "tests/support/Play.h"

#include <algorithm>

using namespace engine;

namespace {

struct Minute {
    std::string answers;
    Image picture;
};

/// Drags and taps the café's items, pauses the game and resumes it.
Minute PlayAMinute()
{
    // Made anew in each call, so the second run starts a fresh game.
    Play play({.seed = 7, .size = {960, 540}});
    Minute minute;
    const auto note = [&](const Play::Answer& answer) { minute.answers += answer.text + '\n'; };

    note(play("step", "seconds", 1));
    const auto doors = play("find", "type", "DoorSceneLoadController");
    for (const Node door : doors["objects"]) // so that no tap leaves the café
        play("set", "id", door["id"].Whole(), "component", "DoorSceneLoadController", "field", "sceneToLoad", "value",
             "_Start");
    const auto things = play("find", "type", "ItemDraggable");
    // More than 20 items also means that the pause below happens at least twice.
    EXPECT_GT(things["objects"].Size(), 20u);
    note(things);
    int turn = 0;
    for (const Node thing : things["objects"]) {
        const Node from = thing["screen"];
        const std::vector<double> start{from[0].Number(), from[1].Number()};
        // Spreads the targets over the screen: turn 0 ends at (100, 80) and turn 8 at (116, 168),
        // as 776 % 760 is 16 and 488 % 400 is 88. They stay below x 860 and y 480, inside the 960
        // by 540 picture.
        const std::vector<double> end{100.0 + turn * 97 % 760, 80.0 + turn * 61 % 400};
        note(play("listen", "id", thing["id"].Whole(), "component", "ItemDraggable"));
        note(play("drag", "from", start, "to", end, "seconds", 0.4));
        note(play("tap", "x", start[0], "y", start[1]));
        if (++turn % 10 == 0) {
            note(play("pause"));
            note(play("resume"));
        }
    }
    // One frame is stepped to read the clock, then the rest up to 60 seconds; max prevents a
    // negative step.
    note(play("step", "seconds", std::max(0.0, 60 - play("step", "frames", 1)["time"].Number())));
    note(play("heard"));
    // If nothing had moved, two equal runs would prove little.
    EXPECT_NE(play("find", "type", "ItemDraggable").text, things.text);
    note(play("find"));
    note(play("sounds"));
    minute.picture = Screen::Read();
    return minute;
}

} // namespace

TEST(RepeatTest, TheSameSeedAndInputGiveTheSameResult)
{
    const Minute first = PlayAMinute();
    const Minute second = PlayAMinute();
    EXPECT_EQ(first.answers, second.answers);
    EXPECT_TRUE(std::ranges::equal(first.picture.Pixels(), second.picture.Pixels()));
}
