/*
 * Checks how scenery and lamps follow the change between day and night: fades and recolorings over
 * time, the button, objects that appear by night, and lights tied to click states. Most tests
 * switch the shared day cycle and then step frames, comparing colors or activity partway and at
 * the end. Pictures are made inactive, given their data and then activated, and on activation they
 * take the look of the current time of day without a transition.
 */
#include "engine/render/Material.h"
#include "engine/render/SpriteRenderer.h"
#include "engine/ui/Control.h"
#include "game/items/clicks/ClickActionStateChanger.h"
#include "game/items/looks/LightController.h"
#include "game/lights/DayCycleFade.h"
#include "game/lights/DayCycleRecolor.h"
#include "game/lights/DayCycleTransitionDataSO.h"
#include "game/lights/TestLightsSetup.h"
#include "tests/support/Room.h"

using namespace LightsSystem;
using engine::Color;
using engine::SpriteRenderer;

namespace {

class DayCycleTest : public Room {
protected:
    // With these values a fade starts 0.5 to 2 s after the change and takes 1 s, so it is over
    // after 3 s at the latest. The frame counts in the tests rest on this.
    DayCycleTest() { EXPECT_TRUE(engine::FromJson(R"({"duration": 1, "delayRange": [0.5, 2]})", evening)); }
    /// A sprite renderer plus the given component.
    template <class T>
    T& Picture(const std::string& component)
    {
        // Stays inactive so that `transitionData`, and in some tests `colorData`, is in place
        // before the component is first enabled. The caller activates it.
        T& made = *Make(R"({"active": false, "components": {"SpriteRenderer": {"color": [1, 0.8, 0.6, 1]}, )" +
                        component + "}}")
                       .template Get<T>();
        Field<engine::Ref<DayCycleTransitionDataSO>>(made, "transitionData") = evening;
        return made;
    }
    static float Alpha(const engine::Component& fade) { return fade.Get<SpriteRenderer>()->GetColor().a; }

    DayCycleTransitionDataSO evening;
};

} // namespace

TEST_F(DayCycleTest, StarsComeOutOneByOne)
{
    std::vector<DayCycleFade*> stars;
    for (int i = 0; i < 20; ++i) {
        stars.push_back(&Picture<DayCycleFade>(R"("DayCycleFade": {})"));
        stars.back()->GetObject().SetActive(true);
        EXPECT_EQ(Alpha(*stars.back()), 0);
    }
    const auto out = [&] { return std::ranges::count_if(stars, [](auto* star) { return Alpha(*star) > 0; }); };
    GlobalLightsData::ChangeDayCycle();
    // 29 frames are 0.48 s, just under the shortest delay. After 74 frames, or 1.23 s, about half
    // of the random delays have passed, so the wide bounds of 2 and 18 leave room for chance.
    // After 184 frames, or 3.07 s, even the latest star has finished.
    Frames(29);
    EXPECT_EQ(out(), 0);
    Frames(45);
    EXPECT_GT(out(), 2);
    EXPECT_LT(out(), 18);
    Frames(110);
    EXPECT_EQ(std::ranges::count_if(stars, [](auto* star) { return Alpha(*star) == 1; }), 20);

    GlobalLightsData::ChangeDayCycle();
    // Day and night again, both within the shortest delay. After 4 s no leftover fade to day may
    // have left a star dark.
    GlobalLightsData::ChangeDayCycle(); // before any has faded
    Frames(240);
    EXPECT_EQ(out(), 20);
}

TEST_F(DayCycleTest, AReactivatedObjectShowsTheCurrentTimeOfDayAtOnce)
{
    auto& star = Picture<DayCycleFade>(R"("DayCycleFade": {})");
    star.GetObject().SetActive(true);
    star.GetObject().SetActive(false);
    GlobalLightsData::ChangeDayCycle();
    star.GetObject().SetActive(true);
    // The change came while the star was inactive, and no frame has run since, so the alpha must
    // be set during activation.
    EXPECT_EQ(Alpha(star), 1);
}

TEST_F(DayCycleTest, ThingsHaveOtherColorsByNight)
{
    DayCycleRecolorDataSO dusk;
    ASSERT_TRUE(
        engine::FromJson(R"({"colors": [{"dayCycle": 0}, {"dayCycle": 1, "color": [0.5, 0.5, 0.5, 1]}]})", dusk));
    auto& wall = Picture<DayCycleRecolor>(R"("DayCycleRecolor": {"multiply": true})");
    // Assigned before activation, because the first color is taken from it then.
    Field<engine::Ref<DayCycleRecolorDataSO>>(wall, "colorData") = dusk;
    auto& sky = Picture<DayCycleShaderRecolor>(R"("DayCycleShaderRecolor": {"colorContainers": [
        {"dayCycle": "Day", "gradientColors": [{"propertyName": "_TopColor", "color": "#0000FF"}]},
        {"dayCycle": "Night", "gradientColors": [{"propertyName": "_TopColor", "color": "#000000"}]}]})");
    const auto top = [&] { return sky.Get<SpriteRenderer>()->OwnMaterial().GetColor("_TopColor"); };
    wall.GetObject().SetActive(true);
    sky.GetObject().SetActive(true);
    EXPECT_EQ(top(), (Color{0, 0, 1, 1}));
    GlobalLightsData::ChangeDayCycle();
    // Half of the one-second transition brings blue from 1 to about 0.5. Recoloring ignores the
    // delay range: with a delay of at least 0.5 s it would still be near 1 here.
    Frames(31);
    EXPECT_NEAR(top().b, 0.5, 0.02);
    Frames(31);
    EXPECT_EQ(top(), engine::kBlack);
    // With `multiply`, the night color scales the wall's own: (1, 0.8, 0.6) * 0.5 = (0.5, 0.4,
    // 0.3).
    EXPECT_EQ(wall.Get<SpriteRenderer>()->GetColor(), (Color{0.5f, 0.4f, 0.3f, 1}));
}

TEST_F(DayCycleTest, AFadeByRecolorDataTakesOnlyTheAlphaAndDoesNotWait)
{
    DayCycleRecolorDataSO haze;
    ASSERT_TRUE(engine::FromJson(
        R"({"colors": [{"dayCycle": 0, "color": [0, 0, 0, 0.75]}, {"dayCycle": 1, "color": [0, 0, 0, 0.25]}]})", haze));
    auto& cloud = Picture<DayCycleFadeWithRecolor>(R"("DayCycleFadeWithRecolor": {})");
    Field<engine::Ref<DayCycleRecolorDataSO>>(cloud, "colorData") = haze;
    cloud.GetObject().SetActive(true);
    EXPECT_EQ(Alpha(cloud), 0.75f);
    GlobalLightsData::ChangeDayCycle();
    Frames(31);
    // Halfway from 0.75 to 0.25. The colors in the data are black, yet below the cloud keeps its
    // own red, green and blue.
    EXPECT_NEAR(Alpha(cloud), 0.5, 0.02);
    Frames(31);
    EXPECT_EQ(cloud.Get<SpriteRenderer>()->GetColor(), (Color{1, 0.8f, 0.6f, 0.25f}));
}

TEST_F(DayCycleTest, TheButtonShowsWhatATapWillBring)
{
    auto& button = *Make(R"({"components": {"Button": {}, "DayCycleButton": {"dayImage": "Sun", "nightImage": "Moon"}},
                             "children": [{"name": "Sun"}, {"name": "Moon"}]})")
                        .Get<engine::Button>();
    auto& owl = Make(R"({"components": {"DayCycleEnableGO": {}}})");
    const auto shows = [&](const char* image) { return button.GetObject().FindChild(image)->IsActive(); };
    EXPECT_FALSE(owl.IsActive());
    // Begins by day, so the steps lead to night, day and night. The middle one bypasses the
    // button, whose image must follow the cycle itself and not its own clicks.
    for (const bool isNight : {true, false, true}) {
        if (isNight)
            button.Click();
        else
            GlobalLightsData::ChangeDayCycle(); // not through the button
        EXPECT_EQ(shows("Sun"), isNight);
        EXPECT_EQ(shows("Moon"), !isNight);
        EXPECT_EQ(owl.IsActive(), isNight);
    }
}

TEST_F(DayCycleTest, ATapSwitchesALamp)
{
    auto& lamp = *Make(R"({"components": {"ClickActionStateChanger": {"loopStates": true},
        "LightController": {"stateChanger": ".", "lightOnGO": "Lit", "lightSources": ["Source"]}},
        "children": [{"name": "Lit"}, {"name": "Source", "components": {"LightSource": {}}}]})")
                      .Get<LightController>();
    // Compares three views of one fact: the source's own flag, the "Lit" picture and the manager's
    // list. The list is compared with 0 or 1, so the lamp must be the room's sole light source.
    const auto isLit = [&] {
        const bool shines = lamp.GetInChildren<LightSource>()->EmitsLight();
        EXPECT_EQ(lamp.GetObject().FindChild("Lit")->IsActive(), shines);
        EXPECT_EQ(lights->LightSources().size(), shines);
        return shines;
    };
    EXPECT_TRUE(isLit());
    lamp.Get<VidorudIvode::ClickActionStateChanger>()->HandleClick();
    EXPECT_FALSE(isLit());
    // Switches the lamp directly after a tap turned it off; picture and source must still agree.
    lamp.SetLightState(true);
    EXPECT_TRUE(isLit());
}

TEST_F(DayCycleTest, LampsFollowTheirStatesAndCanAllBeSwitchedAtOnce)
{
    std::vector<const LightSource*> lamps;
    // Each changer starts in state 0, so just the lamp with `litState` 0 shines at first.
    for (const int litState : {0, 1, 2})
        lamps.push_back(Make(fmt::format(R"({{"components": {{"ClickActionStateChanger": {{}}, "LightSource": {{
                                                "activateClickActionState": ".", "clickStateToActivate": {}}}}}}})",
                                         litState))
                            .Get<LightSource>());
    auto& toy = *Thing("Toy", {}, R"({"components": {"ClickActionStateChanger": {}, "AnimationsController": {},
        "LightSource": {}, "ClickActionSpineAnimationToggle": {"animationsController": "."}}})")
                     .GetInChildren<VidorudIvode::ClickActionStateChanger>();
    Frames(1); // lets the states raise their events
    EXPECT_TRUE(lamps[0]->EmitsLight());
    EXPECT_FALSE(lamps[1]->EmitsLight());
    // The switch must win whatever state lights a lamp: "off" has to darken the one lit by state
    // 0, and "on" has to light those that wait for 1 and 2.
    for (const bool on : {false, true, false}) {
        TestLightsSetup::SetLightSourcesEmission(on);
        for (const LightSource* lamp : lamps)
            EXPECT_EQ(lamp->EmitsLight(), on) << lamp->ClickStateToActivate();
        // For the toy the switch shows in its click state: 1 when on, 0 when off.
        EXPECT_EQ(toy.CurrentState(), on ? 1 : 0);
    }
    TestLightsSetup::ChangeGlobalLight(-2);
    // The reduction is larger than the light there is, and the result stops at 0 instead of going
    // negative.
    EXPECT_EQ(lights->GlobalAreaLight(), 0);
}
