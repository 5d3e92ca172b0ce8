/*
 * Plays the piano's repeat-the-tune game through its lights and keys, without knowing the tune
 * beforehand. Listen records the keys that light up and returns once the keyboard turns white, the
 * sign that the player may answer; Repeat taps a recorded tune back. The tests use the two in
 * turn, level by level, because an answer has to wait for its tune.
 */
#include "engine/time/Time.h"
#include "game/puzzles/piano/SimonSaysController.h"
#include "tests/support/SetPieces.h"

using namespace VidorudIvode;

namespace {

class PianoTest : public SetPieces {
protected:
    PianoTest() { Enter("DizerovEzavArtsClass"); }

    static std::string Key(int index) { return "Piano/Key" + std::to_string(index); }
    static bool IsLit(const std::string& path) { return The<engine::SpriteRenderer>(path).IsEnabled(); }

    /// Watches the lights until the piano has played that many keys and waits for the player.
    std::vector<int> Listen(int level)
    {
        const auto& keyboard = The<engine::SpriteRenderer>("Piano/Keys");
        std::vector<int> tune;
        bool wasLit = false;
        double start = 0;
        // The cap of 900 frames makes a silent piano fail the size check below instead of hanging
        // the test.
        for (int frame = 0; frame < 900 && (tune.empty() || keyboard.GetColor() != engine::kWhite); ++frame) {
            Frames(1);
            int lit = -1;
            for (int key = 0; key < 8; ++key)
                lit = IsLit(Key(key)) ? key : lit;
            // A note counts when a light comes on after a frame without one. A key that the tune
            // repeats is therefore counted twice, and a light that lasts many frames once.
            if (lit >= 0 && !wasLit) {
                start = tune.empty() ? engine::Time::Now() : start;
                tune.push_back(lit);
            }
            wasLit = lit >= 0;
        }
        EXPECT_THAT(tune, testing::SizeIs(level));
        EXPECT_NEAR(engine::Time::Now() - start, 1.5 * level, 0.25);
        return tune;
    }

    void Repeat(const std::vector<int>& tune)
    {
        for (const int key : tune)
            TapOn(Key(key));
        Wait(0.7);
    }
};

} // namespace

TEST_F(PianoTest, SevenLevelsOpenTheSafeForGood)
{
    TapOn("WallSafe/Door/Touch");
    EXPECT_EQ(StateOf("WallSafe/Door"), 0);
    EXPECT_EQ(Playing("SFX_MetalDoorRattle"), 1);

    TapOn("Piano/Start");
    for (int level = 1; level <= 7; ++level) {
        EXPECT_EQ(StateOf("WallSafe/Door"), 0);
        Repeat(Listen(level));
    }
    EXPECT_EQ(The<SimonSaysController>("Piano/Start").GetComponentDataJSON(), R"({"<Completed>k__BackingField":true})");
    EXPECT_EQ(StateOf("WallSafe/Door"), 1);
    EXPECT_THAT(events, testing::Contains("arts_class_solved_piano_puzzle_once"));

    Enter("DizerovEzavArtsClass");
    EXPECT_TRUE(IsLit("Piano/Star"));
    EXPECT_TRUE(Contents("WallSafe/Inside").at(0)->GetObject().IsActive());
    // Shutting the door by hand and tapping it shows that it now opens without another game.
    The<ClickActionStateChanger>("WallSafe/Door").SetClickState(0, false);
    TapOn("WallSafe/Door/Touch");
    EXPECT_EQ(StateOf("WallSafe/Door"), 1);
}

TEST_F(PianoTest, AHastyPressCostsNothingAndAWrongKeyEndsTheGameOnce)
{
    TapOn("Piano/Start");
    TapOn(Key(0)); // before the tune begins
    Wait(0.12);
    Repeat(Listen(1));

    const std::vector<int> tune = Listen(2);
    // The remainder turns key 7 into key 0, so the press is wrong but still on the keyboard. The
    // second wrong press must not sound again.
    Repeat({(tune[0] + 1) % 8, (tune[0] + 1) % 8});
    EXPECT_EQ(Playing("SFX_PianoPuzzleWrong"), 1);
    EXPECT_FALSE(IsLit("Piano/Start/Lit"));
    Wait(2.4);
    EXPECT_TRUE(IsLit("Piano/Start/Lit"));
    EXPECT_EQ(At("Piano/Bar").GetTransform().LocalScale().x, 0);

    TapOn("Piano/Start");
    Listen(1);
}
