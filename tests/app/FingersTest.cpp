/*
 * Feeds made-up SDL finger events to town::Fingers and checks the touches that the engine then
 * lists: their small, reused finger numbers and their positions on a screen of 1920 by 1080.
 */
#include "app/Fingers.h"
#include "engine/core/PerRun.h"
#include "engine/input/Touches.h"

#include <SDL2/SDL_events.h>
#include <gmock/gmock.h>

using namespace engine;
using testing::ElementsAre;

TEST(FingersTest, FingerNumbersAreReusedAsTouchesBeginAndEnd)
{
    const engine::Run run;
    town::Fingers fingers(nullptr);
    const auto tell = [&](uint32_t type, SDL_FingerID id, float x) {
        SDL_Event event{};
        event.tfinger = {.type = type, .fingerId = id, .x = x, .y = 0.25f};
        fingers.Take(event);
    };
    const auto frame = [] {
        Touches::Step();
        std::vector<std::pair<int, float>> seen;
        for (const Touch& touch : Touches::Current())
            seen.emplace_back(touch.finger, touch.position.x);
        return seen;
    };
    using Seen = std::pair<int, float>;
    tell(SDL_FINGERDOWN, 501, 0.5f);
    tell(SDL_FINGERDOWN, 502, 0.25f);
    // 0.5 of the width of 1920 is 960, and 0.25 of it is 480.
    EXPECT_THAT(frame(), ElementsAre(Seen(0, 960), Seen(1, 480)));
    // 0.25 from the top is 0.75 from the bottom, and 0.75 * 1080 is 810.
    EXPECT_EQ(Touches::Find(0)->position.y, 810); // the device counts from the top
    tell(SDL_FINGERUP, 501, 0.5f);
    tell(SDL_FINGERMOTION, 502, 0.5f);
    frame();
    tell(SDL_FINGERDOWN, 503, 0);
    // Finger 502 keeps number 1, and 503 takes the 0 that 501 gave up.
    EXPECT_THAT(frame(), ElementsAre(Seen(1, 960), Seen(0, 0)));

    fingers.Forget(); // the window lost the touches: later events are ignored
    Touches::CancelAll();
    frame();
    tell(SDL_FINGERMOTION, 502, 0.1f);
    EXPECT_THAT(frame(), ElementsAre());
    tell(SDL_FINGERDOWN, 504, 0.5f);
    // Numbering starts at 0 again, though 502 was not lifted before Forget.
    EXPECT_THAT(frame(), ElementsAre(Seen(0, 960)));
}
