/*
 * Checks the components that step through numbered states on a tap and show each state by objects,
 * rotation, animation or particles. Tests build a component from JSON, then tap it, set its state
 * or load a saved record, and compare both the visible result and what its listeners were told. A
 * tap, a direct set and a restore are kept apart because they differ in what they animate and
 * report.
 */
#include "engine/particles/ParticleSystem.h"
#include "game/animation/AnimationsController.h"
#include "game/items/clicks/ClickActionAnimationChanger.h"
#include "game/items/clicks/ClickActionObjectChanger.h"
#include "game/items/clicks/ClickActionParticleStateChanger.h"
#include "game/items/clicks/ClickActionRandomStateToggle.h"
#include "game/items/clicks/ClickActionRotateStateChanger.h"
#include "tests/support/Stage.h"
#include "tests/support/TestContent.h"

#include <limits>

using namespace VidorudIvode;
using engine::Object;
using engine::Vec3;
using testing::ElementsAre;

namespace {

class StateChangerTest : public Stage {
protected:
    // Builds a thing with one component and three active children that `fields` can refer to by
    // name. The doubled braces are fmt's escape for single ones.
    template <class T>
    static T& MakeWith(const std::string& fields, const char* type)
    {
        return *Make(fmt::format(R"({{"name": "Thing", "components": {{"{}": {}}}, "children": [
            {{"name": "Zero"}}, {{"name": "One"}}, {{"name": "Both"}}]}})",
                                 type, fields))
                    .Get<T>();
    }
    /// The names of the active children.
    static std::string Shown(const engine::Component& component)
    {
        // Lists names in child order, each followed by a space, so the expected strings end in a
        // space too.
        std::string shown;
        for (const Object* child : component.GetObject().Children())
            if (child->IsActiveItself())
                shown += child->Name() + " ";
        return shown;
    }
};

} // namespace

TEST_F(StateChangerTest, TapsCycleThroughTheStates)
{
    struct Case {
        const char* fields;
        std::vector<int> states;
    };
    // States run from 0 up to and including `statesCount`, which is 1 by default. Without looping,
    // taps stay at the last state; with it, they go on to 0, also from a state beyond the range
    // such as 5. The largest int must not overflow when a tap adds one: it comes back to 2.
    for (const Case& c : {Case{"{}", {1, 1, 1}}, Case{R"({"loopStates": true})", {1, 0, 1}},
                          Case{R"({"loopStates": true, "statesCount": 2})", {1, 2, 0}},
                          Case{R"({"loopStates": true, "statesCount": 2, "currentState": 5})", {0, 1, 2}},
                          Case{R"({"statesCount": 2, "currentState": 2147483647})", {2, 2, 2}}}) {
        auto& changer = MakeWith<ClickActionStateChanger>(c.fields, "ClickActionStateChanger");
        std::vector<int> heard;
        changer.OnClickStateChanged.Add(&changer, [&](int state, bool playerClicked) {
            EXPECT_TRUE(playerClicked);
            heard.push_back(state);
        });
        for (int i = 0; i < 3; ++i)
            changer.HandleClick();
        EXPECT_EQ(heard, c.states) << c.fields;
    }
}

TEST_F(StateChangerTest, AnOutOfRangeStateIsKeptAndReportedButChangesNoVisuals)
{
    auto& changer = MakeWith<ClickActionObjectChanger>(
        R"({"objectStates": [{"go": "Zero", "optionalObjects": ["Both"]}, {"go": "One", "optionalObjects": ["Both"]}]})",
        "ClickActionObjectChanger");
    EXPECT_EQ(Shown(changer), "Zero "); // an object shared by two states follows the later state
    changer.HandleClick();
    EXPECT_EQ(Shown(changer), "One Both ");

    std::vector<int> heard;
    changer.OnClickStateChanged.Add(&changer, [&](int state, bool) { heard.push_back(state); });
    // The extremes show that no index is computed from a state before its range is checked. A
    // loaded record must come back character for character, and the objects keep the look of state
    // 1.
    for (const int state : {2, -1, std::numeric_limits<int>::min(), std::numeric_limits<int>::max()}) {
        const std::string record = fmt::format(R"({{"stateIndex":{}}})", state);
        changer.LoadComponentDataFromJSON(record);
        EXPECT_EQ(heard.back(), state);
        EXPECT_EQ(changer.GetComponentDataJSON(), record);
        EXPECT_EQ(Shown(changer), "One Both ");
    }
    // Empty text, text that is not JSON and a number too large for an int each leave the last
    // loaded state in place.
    for (const char* broken : {"", "nonsense", R"({"stateIndex":99999999999})"})
        changer.LoadComponentDataFromJSON(broken);
    EXPECT_EQ(changer.CurrentState(), std::numeric_limits<int>::max());
}

TEST_F(StateChangerTest, ATapRotatesOverTimeAndARestoreSnaps)
{
    auto& changer = MakeWith<ClickActionRotateStateChanger>(
        R"({"loopStates": true, "objectToRotate": "One", "objectStates": [{}, {"rotation": [0, 0, 90]}], "rotationDuration": 1})",
        "ClickActionRotateStateChanger");
    const engine::Transform& turned = changer.GetObject().FindChild("One")->GetTransform();
    std::vector<bool> finished;
    changer.OnRotateFinish.Add(&changer, [&](bool playerClicked) { finished.push_back(playerClicked); });

    // A restore turns the object within the call, before a frame has run, and reports the end with
    // false since no player tapped.
    changer.LoadComponentDataFromJSON(R"({"stateIndex":1})");
    EXPECT_EQ(turned.LocalAngles(), Vec3(0, 0, 90));
    EXPECT_THAT(finished, ElementsAre(false));
    Frames(1);
    // Cleared after a frame, so that nothing raised by the restore is counted for the tap.
    finished.clear();
    changer.HandleClick();
    // Half of the one-second turn from 90 back to 0 gives 45. The 32 further frames pass the full
    // second, and the end is reported once, with true.
    Frames(30);
    EXPECT_NEAR(turned.LocalAngles().z, 45, 2);
    EXPECT_TRUE(finished.empty());
    Frames(32);
    EXPECT_EQ(turned.LocalAngles(), Vec3());
    EXPECT_THAT(finished, ElementsAre(true));
}

TEST_F(StateChangerTest, TogglesBetweenOffAndARandomState)
{
    // The null entry is the off state. "Both" is in no state, so it stays visible and appears in
    // each expected string.
    auto& toggle = MakeWith<ClickActionRandomStateToggle>(R"({"objectStates": [null, "Zero", "One"]})",
                                                          "ClickActionRandomStateToggle");
    std::set<std::string> seen;
    // If both states are equally likely, twenty draws miss one of them about twice in a million
    // runs. The set sorts its strings, so "One" comes first.
    for (int i = 0; i < 20; ++i) {
        toggle.HandleClick();
        seen.insert(Shown(toggle));
        toggle.HandleClick();
        EXPECT_EQ(Shown(toggle), "Both ");
    }
    EXPECT_THAT(seen, ElementsAre("One Both ", "Zero Both "));
}

TEST_F(StateChangerTest, OneStateIsLeftBeforeTheNextBegins)
{
    OpenContent("Robot", "skeleton", R"({"bones": {"root": {}}, "clips": {
        "wake": {"seconds": 0.5}, "work": {"seconds": 1}, "sleep": {"seconds": 0.5}}})");
    auto& changer = *Make(R"({"components": {"Skeleton": {"data": "Robot"}, "AnimationsController": {},
        "ClickActionAnimationChangerWithTransition": {"animController": ".", "loopStates": true, "animsInfo":
            {"ClickState": 1, "StartAnim": "wake", "LoopAnim": "work", "EndAnim": "sleep"}}}})")
                         .Get<ClickActionAnimationChangerWithTransition>();
    std::string seen;
    // Samples the clip four times a second and notes it when it differs from the last one noted,
    // so a clip shorter than a quarter second could be missed. Returning empties `seen`, so the
    // next call starts afresh.
    const auto watch = [&](int quarters) {
        for (; quarters > 0; --quarters) {
            Frames(15);
            const std::string clip = changer.Get<AnimationsController>()->GetAnimationName(0);
            if (!seen.ends_with(clip + " "))
                seen += clip + " ";
        }
        return std::exchange(seen, "");
    };
    watch(1);
    changer.HandleClick();
    EXPECT_EQ(watch(6), "wake work ");
    changer.HandleClick();
    // These frames pass unwatched, so the interrupted "sleep" does not show up. What matters is
    // that "wake" follows without waiting for its end.
    Frames(5);
    changer.HandleClick(); // wakes again at once
    EXPECT_EQ(watch(6), "wake work ");
    changer.HandleClick();
    // "sleep" ends after half a second and nothing follows it, which leaves the track empty.
    EXPECT_EQ(watch(4), "sleep <empty> ");
}

TEST_F(StateChangerTest, ParticlesResumeWhenTheirObjectIsReactivated)
{
    auto& changer =
        *Make(R"({"components": {"ClickActionParticleStateChanger": {"particles": "Steam", "currentState": 2}},
        "children": [{"name": "Steam", "components": {"ParticleSystem": {"playsAtOnce": false}}}]})")
             .Get<ClickActionParticleStateChanger>();
    const auto& steam = *changer.GetInChildren<engine::ParticleSystem>();
    bool told = false;
    // Listens from here to the end of the test: neither the first frame, nor the reactivation, nor
    // SetClickState may be reported.
    changer.OnClickStateChanged.Add(&changer, [&](int, bool) { told = true; });
    Frames(1);
    EXPECT_TRUE(steam.IsPlaying());
    // The particle system does not play by itself, so after this it can only be running again
    // because state 2 was applied anew.
    changer.GetObject().SetActive(false);
    changer.GetObject().SetActive(true);
    Frames(1);
    EXPECT_TRUE(steam.IsPlaying());
    changer.SetClickState(0, true);
    EXPECT_FALSE(steam.IsPlaying());
    EXPECT_FALSE(told);
}
