/*
 * Checks how the town on the map answers to fingers: tapping houses, swiping the view, and the
 * moments when input must be ignored. Touches are raw screen events, with frames run between them
 * so that the game sees the press, the movement and the release separately. Most tests share a
 * fixture that opens a new town each time; the builders' test makes its own, because it needs an
 * empty save.
 */
#include "engine/devgui/DevGui.h"
#include "engine/render/SpriteRenderer.h"
#include "game/core/names/SceneNames.h"
#include "game/map/PulseEffect.h"
#include "tests/support/TownPlay.h"

#include <imgui/imgui.h>

using namespace VidorudIvode;
using engine::Screen;
using engine::Touches;
using engine::Vec2;

namespace {

class TownTest : public testing::Test {
protected:
    TownTest() { town.Open(); }

    /// Presses, moves by that much, and lets go.
    void Touch(Vec2 at, Vec2 by = {})
    {
        Touches::Down(0, at);
        town.Frames();
        Touches::Move(0, at + by);
        town.Frames();
        Touches::Up(0, at + by);
        town.Frames();
    }
    static bool IsLoading() { return ScenesManagement::Instance()->IsLoading(); }
    static bool IsPressed(const char* house)
    {
        auto& pulse = *TownPlay::House(house).Get<PulseEffect>();
        return engine::FieldByName(engine::ValueOf(pulse), "isPressed").As<bool>();
    }

    TownPlay town;
};

} // namespace

TEST_F(TownTest, ATapOnAHouseMaySlipAsFarAsInARoom)
{
    // The limit grows with the interface scale. Half a pixel beyond it the touch is no longer a
    // tap, and half a pixel within it still is. The failing touch comes first, because the other
    // one starts loading a scene.
    const float slip = engine::Pointers::kDragPixels * Screen::InterfaceScale();
    Touch(TownPlay::WallOf("HomeHouse"), {0, slip + 0.5f});
    EXPECT_FALSE(IsLoading());
    Touch(TownPlay::WallOf("HomeHouse"), {0, slip - 0.5f});
    EXPECT_TRUE(IsLoading());
    town.Step(2.2);
    EXPECT_EQ(ScenesManagement::GetActiveSceneNameEnum(), SceneNames::HomeAreaMain);
}

TEST_F(TownTest, ATouchCancelledByFocusLossOrTheTitleOpensNothing)
{
    const Vec2 wall = TownPlay::WallOf("HomeHouse");
    Touches::Down(0, wall);
    town.Frames();
    EXPECT_TRUE(IsPressed("HomeHouse"));
    // Losing focus must release the house although the finger was never lifted.
    town.play("focus", "on", false);
    town.Frames();
    EXPECT_FALSE(IsPressed("HomeHouse"));
    town.play("focus", "on", true);

    Touches::Down(0, wall);
    town.Frames();
    EXPECT_TRUE(IsPressed("HomeHouse"));
    // The title starts while the finger is still down, so the release that follows must not open
    // the house.
    IntroManager::Instance()->StartSequenceToIntro();
    Touches::Up(0, wall);
    town.Frames(2);
    EXPECT_FALSE(IsPressed("HomeHouse"));
    EXPECT_FALSE(IsLoading());
}

TEST_F(TownTest, ATapOnADeveloperToolDoesNotOpenTheHouseBehindIt)
{
    engine::Referable tool;
    engine::DevGui::OnDraw().Add(&tool, [] {
        // The window covers the whole screen, so it lies over the house wherever that stands.
        ImGui::SetNextWindowPos({0, 0});
        ImGui::SetNextWindowSize({Screen::Size().x, Screen::Size().y});
        ImGui::Begin("Tool");
        ImGui::End();
    });
    // Dear ImGui needs a drawn frame before it can tell that a touch lies over the window.
    town.Frames();
    Touch(TownPlay::WallOf("HomeHouse"));
    EXPECT_FALSE(IsLoading());
}

TEST_F(TownTest, TheTownFollowsAFingerGlidesOnAndComesToRestForTheTitle)
{
    // Moves 25 pixels in each of 10 frames, 250 in all, then rests for the given number of extra
    // frames before lifting. The angle returned is the one just after the release.
    const auto swipe = [&](int heldFor) {
        const Vec2 lawn = Screen::Size() * Vec2(0.3f, 0.2f);
        Touches::Down(0, lawn);
        for (int step = 1; step <= 10; ++step) {
            town.Frames();
            Touches::Move(0, lawn + Vec2(25.0f * static_cast<float>(step), 0));
        }
        town.Frames(1 + heldFor);
        Touches::Up(0, lawn + Vec2(250, 0));
        town.Frames();
        return TownPlay::Angle();
    };
    const float held = swipe(15);
    EXPECT_GT(held, 5);
    town.Step(0.5);
    EXPECT_EQ(TownPlay::Angle(), held); // a finger that has paused flings nothing

    const float flung = swipe(0);
    town.Frames(3);
    // Without a pause the town keeps turning, by more than 1 within three frames.
    EXPECT_GT(TownPlay::Angle(), flung + 1);
    IntroManager::Instance()->StartSequenceToIntro();
    // The title must stop the glide as well as turn the town back. Leftover speed would move it
    // away from 0 again in the following second.
    town.Step(0.55);
    EXPECT_EQ(TownPlay::Angle(), 0);
    town.Step(1);
    EXPECT_EQ(TownPlay::Angle(), 0);
}

TEST_F(TownTest, AWiderViewComesToTheEndsOfTheTownSooner)
{
    const MapRotationController& rotation = *MapRotationController::Instance();
    const float usual = rotation.MaxAngle();
    struct Case {
        Vec2 screen;
        float scale;
    };
    // The first case is the reference. The limit shrinks as the view widens: 1024 by 768, a ratio
    // of 1.33, allows 1.090 times the usual angle, while 1680 by 720, a ratio of 2.33, allows
    // 0.922.
    for (const auto& [screen, scale] : {Case{{1600, 900}, 1}, Case{{1024, 768}, 1.090f}, Case{{1440, 720}, 0.965f},
                                        Case{{1680, 720}, 0.922f}, Case{{768, 1024}, 1.1f}, Case{{3200, 900}, 0.85f}}) {
        Screen::SetSize(screen);
        EXPECT_NEAR(rotation.MaxAngle() / usual, scale, 0.0006) << screen.x;
        const engine::Vec3 sun = TownPlay::Find("Sun").GetTransform().Position();
        EXPECT_NEAR(screen.x - engine::Camera::Main()->WorldToScreen(sun).x, 150 * Screen::InterfaceScale(),
                    0.1); // at the right
    }
}

TEST_F(TownTest, OnTheWayBackTheTownStandsAtThePlaceJustLeft)
{
    // The house must be found from any of its rooms, not just from its main one.
    town.Go(SceneNames::VerurEvezBakery); // a second room of the café
    town.Go(SceneNames::MainMap);
    EXPECT_NEAR(TownPlay::House("CafeHouse").GetTransform().Position().x, 0, 0.01);
}

TEST_F(TownTest, ATapHoweverQuickSquashesTheHouseInFull)
{
    auto& pulse = *TownPlay::House("SchoolHouse").Get<PulseEffect>();
    float lowest = 1;
    // Press and release fall in the same frame, so the squash has to play to its full depth of
    // 0.86 after the finger has gone, and then return to exactly 1.
    pulse.PressDown();
    pulse.PressUp();
    for (int frame = 0; frame < 30; ++frame) {
        town.Frames();
        lowest = std::min(lowest, pulse.GetTransform().LocalScale().y);
    }
    EXPECT_NEAR(lowest, 0.86, 0.001);
    EXPECT_EQ(pulse.GetTransform().LocalScale().y, 1);
}

TEST(BuildersTest, ANewHouseIsFinishedOnceWhileNoFingerTurnsTheTown)
{
    TownPlay town(TownPlay::Saved{});
    town.Open();
    const auto picture = [] { return TownPlay::House("GiftHouse").Get<engine::SpriteRenderer>()->GetSprite()->Name(); };
    EXPECT_EQ(picture(), "BuildingSite");
    // By now the town has turned to the new house by itself, which puts the house at x 0.
    town.Step(1.6);
    const float there = TownPlay::Angle();
    EXPECT_NEAR(TownPlay::House("GiftHouse").GetTransform().Position().x, 0, 0.01);
    const Vec2 lawn = Screen::Size() * Vec2(0.3f, 0.2f);
    Touches::Down(0, lawn);
    town.Frames();
    Touches::Move(0, lawn + Vec2(200, 0));
    town.Frames(2);
    // While the builders are at work a swipe of 200 pixels must not turn the town.
    EXPECT_EQ(TownPlay::Angle(), there);
    Touches::Up(0, lawn);
    town.Step(1.9);
    EXPECT_EQ(picture(), "Gifts");
    // Coming back must show the finished house at once and leave the input free, with no second
    // building scene.
    town.Go(SceneNames::VerurEvezMain);
    town.Go(SceneNames::MainMap);
    EXPECT_EQ(picture(), "Gifts");
    EXPECT_FALSE(MapRotationController::Instance()->BlockInput());
}
