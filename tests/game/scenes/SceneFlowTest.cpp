/*
 * Follows a scene change through its stages: the loading screen fades in, the old scene is saved,
 * the new one loads, and the screen fades out. The fixture notes the game time of the save and of
 * the load, which tests compare with the time of the request or read as a sign that a save has
 * happened. Go makes one complete change and waits until it is over, so tests can chain visits.
 * The rest covers the history, visit labels, links and a change made without the usual wait. Tests
 * begin in VerurEvezMain.
 */
#include "engine/core/Log.h"
#include "engine/scene/Scenes.h"
#include "engine/skeleton/Skeleton.h"
#include "engine/skeleton/SkeletonData.h"
#include "engine/time/Time.h"
#include "engine/time/Tween.h"
#include "game/analytics/RuvuDiverWrapper.h"
#include "game/core/names/SceneNames.h"
#include "game/saving/SavableItemsManager.h"
#include "game/scenes/LoadingScreenController.h"
#include "game/scenes/SceneNavigationHistory.h"
#include "game/scenes/ScenesManagement.h"
#include "tests/support/Play.h"
#include "tests/support/Taps.h"
#include "tests/support/TestContent.h"

#include <gmock/gmock.h>

#include <functional>

using namespace VidorudIvode;
using enum SceneNames;
using testing::ElementsAre;

namespace {

/// The game with a few extra scenes that contain only a SavableItemsManager.
class SceneFlowTest : public testing::Test, public engine::Referable {
protected:
    SceneFlowTest()
    {
        constexpr const char* scene = R"({"objects": [{"components": {"SavableItemsManager": {}}}]})";
        for (const SceneNames name : {MainMap, ParkAreaMain, HospitalRooftop, AvatarSelection, AvatarCustomization})
            OpenContent("Scenes/" + std::string(engine::NameOf(name)), "scene", scene);
        play("step", "frames", 3);
        // The handlers are added once here and stay for the whole test, so both times always
        // belong to the latest change.
        SavableItemsManager::PreSaveAction().Add(this, [this] { savedAt = engine::Time::Now(); });
        Flow().OnSceneLoadedAction.Add(this, [this](SceneNames) { loadedAt = engine::Time::Now(); });
    }

    static ScenesManagement& Flow() { return *ScenesManagement::Instance(); }
    // The wait must outlast a whole change: the load comes about 1 second after the request and
    // the screen is clear by 1.05 seconds after that, about 2.05 in all. With a shorter wait the
    // next LoadScene could meet a change still under way and be ignored.
    void Go(SceneNames to)
    {
        Flow().LoadScene(to);
        play("step", "seconds", 2.2);
        EXPECT_EQ(Flow().GetActiveSceneNameEnum(), to);
        EXPECT_FALSE(LoadingScreenController::IsFading());
    }
    // Reads the opacity of the whole loading screen: 1 hides the scene completely and 0 leaves it
    // in full view.
    double Alpha()
    {
        const int64_t id = play("find", "name", "LoadingScreen")["objects"][0]["id"].Whole();
        return play("get", "id", id, "component", "CanvasGroup", "field", "alpha")["value"].Number();
    }

    Play play;
    // Zero means that there has been no save yet. Tests that watch for a save after an earlier
    // change set it back to zero first.
    double savedAt = 0;
    double loadedAt = 0;
};

} // namespace

TEST_F(SceneFlowTest, TheLoadingScreenCoversTheChangeWithItsTiming)
{
    Go(ParkSkateArea);
    const double asked = engine::Time::Now();
    Flow().LoadScene(ParkAreaMain);
    Flow().LoadScene(HospitalRooftop); // the first request wins
    // The steps add up to 0.4, 0.55 and 1.15 seconds after the request: still fading in, fully
    // covered, and just past the save and load expected at 1.0.
    play("step", "seconds", 0.4);
    EXPECT_LT(Alpha(), 1);
    play("step", "seconds", 0.15);
    EXPECT_EQ(Alpha(), 1);
    play("step", "seconds", 0.6);
    EXPECT_NEAR(savedAt - asked, 1.0, 0.05);
    EXPECT_NEAR(loadedAt - savedAt, 0, 0.05);
    EXPECT_FALSE(Flow().IsLoading());
    EXPECT_EQ(Flow().GetActiveSceneNameEnum(), ParkAreaMain);

    // Steps to a moment counted from the load, whatever has passed already: about 0.15 seconds
    // after it, stepTo(0.48) steps about 0.33. The moments must therefore rise from call to call.
    const auto stepTo = [&](double afterLoading) {
        play("step", "seconds", loadedAt + afterLoading - engine::Time::Now());
    };
    // The four moments enclose the fade-out: the screen is still full at 0.48 and thinner at 0.6,
    // the fade still runs at 0.95 and is over at 1.05.
    stepTo(0.48);
    EXPECT_EQ(Alpha(), 1);
    stepTo(0.6);
    EXPECT_LT(Alpha(), 1);
    stepTo(0.95);
    EXPECT_TRUE(LoadingScreenController::IsFading());
    stepTo(1.05);
    EXPECT_FALSE(LoadingScreenController::IsFading());
    EXPECT_EQ(Alpha(), 0);
}

TEST_F(SceneFlowTest, FingersMayStayDownDuringASceneChange)
{
    std::string errors;
    engine::Log::OnLine().Add(this, [&](const engine::LogLine& line) {
        if (line.kind == engine::LogKind::Error)
            errors += line.text;
    });
    const auto find = [&](const char* path) {
        const auto found = play("find", "path", path);
        const engine::Node at = found["objects"][0]["screen"];
        return engine::Vec2{static_cast<float>(at[0].Number()), static_cast<float>(at[1].Number())};
    };
    const auto touch = [&](int finger, const char* phase, engine::Vec2 at) {
        play("touch", "phase", phase, "finger", finger, "x", at.x, "y", at.y);
    };
    // Both points are read before the change, because finger 0 goes up at the cup's place only
    // after the save, when the old room may be gone.
    const engine::Vec2 cup = find("/Furniture/LowerShelf/Top/Items/I_12_0_Cup (copy)");
    engine::Vec2 scrolling = find("/Furniture/Jukebox/Touch");
    touch(0, "down", cup);
    touch(1, "down", scrolling);
    play("step", "seconds", LiftSeconds());
    // Drags finger 1 to the right by 15 pixels a frame until the frame in which the save sets
    // savedAt. Finger 0 rests on the cup meanwhile, so the save meets one still finger and one
    // moving one.
    for (Flow().LoadScene(ParkAreaMain); savedAt == 0; play("step", "frames", 1))
        touch(1, "move", scrolling += {15, 0});
    // Finger 1 is never lifted: the new scene has to cope with a touch that began in the old one.
    touch(0, "up", cup);
    play("step", "seconds", 2);
    EXPECT_EQ(Flow().GetActiveSceneNameEnum(), ParkAreaMain);
    EXPECT_EQ(errors, "");
}

TEST_F(SceneFlowTest, TheLoadingScreenShowsAFigureAndBlinkingDots)
{
    bool isCovered = false;
    // Started directly, without a scene change. The callback is expected between 0.8 and 1.05
    // seconds from now, which agrees with the save about 1 second after a request in the timing
    // test.
    LoadingScreenController::Instance()->FadeInScreen("homeareamain", [&] { isCovered = true; }, 0.5f);
    play("step", "seconds", 0.8);
    const engine::Object& screen = LoadingScreenController::Instance()->GetObject();
    auto& skeleton = *screen.GetInChildren<engine::Skeleton>();
    EXPECT_TRUE(skeleton.GetSkin()->Find(skeleton.Data()->FindSlot("bun_left"), "bun_left")); // the toddler's
    EXPECT_EQ(skeleton.GetTransform().LocalScale(), engine::Vec3(1, 1, 1));
    EXPECT_TRUE(skeleton.GetTracks().Current(0));
    const auto opacity = [&](const char* dot) {
        return screen.FindChild(std::string("Visuals/Dots/") + dot)->Get<engine::Renderer>()->GetColor().a;
    };
    // The dots blink out of step, so at this moment the first is opaque while the third is at half
    // strength.
    EXPECT_EQ(opacity("First"), 1);
    EXPECT_EQ(opacity("Third"), 0.5f);
    EXPECT_FALSE(isCovered);
    play("step", "seconds", 0.25);
    EXPECT_TRUE(isCovered);
}

TEST_F(SceneFlowTest, PreviousScenesAreTracked)
{
    std::vector<SceneNames> changes;
    // Each change appends two entries, so the list below reads in pairs of from and to.
    Flow().OnSceneChange.Add(this, [&](SceneNames from, SceneNames to) { changes.insert(changes.end(), {from, to}); });
    Go(MainMap);
    Go(ParkAreaMain);
    Go(AvatarSelection);
    EXPECT_EQ(Flow().PreviousScene(), ParkAreaMain);
    Go(MainMap);
    // The scene left last is AvatarSelection, which does not count as an area, so the answer goes
    // one step further back.
    EXPECT_EQ(Flow().PreviousAreaScene(), ParkAreaMain);
    EXPECT_THAT(SceneNavigationHistory::SceneHistoryQueue(), ElementsAre(MainMap, ParkAreaMain, AvatarSelection));
    Flow().ReloadCurrentScene();
    play("step", "seconds", 2.2);
    EXPECT_EQ(Flow().GetActiveSceneNameEnum(), MainMap);
    // The first of each pair is not the scene being left but the one PreviousScene named until
    // then: going from MainMap to ParkAreaMain reports VerurEvezMain. The very first change
    // reports MainMap there, and a reload reports _Start as its target.
    EXPECT_THAT(changes, ElementsAre(MainMap, MainMap, VerurEvezMain, ParkAreaMain, MainMap, AvatarSelection,
                                     ParkAreaMain, MainMap, AvatarSelection, _Start));
    EXPECT_EQ(play("saved", "key", "SceneVisited_ParkAreaMain")["value"].Text(), "1");
    // HospitalRooftop was never entered, so its key is missing and the default comes back.
    EXPECT_EQ(play("saved", "key", "SceneVisited_HospitalRooftop")["value"].Text("none"), "none");
}

TEST_F(SceneFlowTest, VisitCountsAreReported)
{
    std::vector<std::string> labels;
    RuvuDiverAnalytics::RuvuDiverWrapper::OnEventSend().Add(this, [&](const std::string& label) {
        if (label.starts_with("entered_"))
            labels.push_back(label);
    });
    // Counts from 2 because the test begins in VerurEvezMain. Five rounds make ten changes but
    // only one label: the five entries into HospitalRooftop bring none, and VerurEvezMain brings
    // one for its fifth visit alone.
    for (int visit = 2; visit <= 6; ++visit) {
        Go(HospitalRooftop);
        Go(VerurEvezMain);
    }
    EXPECT_THAT(labels, ElementsAre("entered_verur_evez_main_5_times"));
}

TEST_F(SceneFlowTest, LoadingAnInvalidSceneChangesNothing)
{
    Flow().LoadScene(_Start); // no such scene
    play("step", "seconds", 2);
    EXPECT_EQ(Flow().GetActiveSceneNameEnum(), VerurEvezMain);
    EXPECT_FALSE(LoadingScreenController::IsFading());
    // A refused request must not leave the flow busy, or this one would be ignored.
    Go(ParkAreaMain);
}

TEST_F(SceneFlowTest, LinksOpenWhatPlayersMayEnterOnceTheSceneIsSaved)
{
    const std::string open = "vidorudivode://deeplink/open";
    // Refused in turn: no name at all, a name without a scene, a path instead of a name, and a
    // name in the wrong case.
    for (const std::string& query :
         {"", "?sceneName=_Start", "?sceneName=Scenes/ParkAreaMain", "?sceneName=parkareamain"})
        play("link", "url", open + query);
    play("step", "frames", 5);
    EXPECT_EQ(Flow().GetActiveSceneNameEnum(), VerurEvezMain);
    // No save either, so a bad link is turned down before the current scene is touched.
    EXPECT_EQ(savedAt, 0);

    Go(ParkSkateArea);
    savedAt = 0;
    // %41 is the percent code for A, so the name reads ParkAreaMain. The Additive mode in the link
    // has no effect: the count of scenes below shows that the old room is gone.
    play("link", "url", open + "?loadMode=Additive&sceneName=Park%41reaMain");
    // Five frames are enough, since a link does not wait for the loading screen as Go does.
    play("step", "frames", 5);
    EXPECT_GT(savedAt, 0);
    EXPECT_EQ(Flow().GetActiveSceneNameEnum(), ParkAreaMain);
    EXPECT_EQ(engine::Scenes::All().size(), 2u);      // the room and the persistent scene
    EXPECT_EQ(Flow().PreviousScene(), VerurEvezMain); // links leave PreviousScene alone
}

TEST_F(SceneFlowTest, WithTooManyTweensTheSceneLoadsAtOnce)
{
    // With so many calls pending, the change may not rely on a fade: the scene is there after
    // three frames, under a screen that is opaque from the start and then fades out as usual.
    for (int i = 0; i < 1000; ++i)
        engine::Tween::Call(Flow(), 100, [] {});
    Flow().LoadScene(MainMap);
    play("step", "frames", 3);
    EXPECT_EQ(Flow().GetActiveSceneNameEnum(), MainMap);
    EXPECT_TRUE(Flow().PreviousScene() == VerurEvezMain);
    EXPECT_EQ(Alpha(), 1);
    play("step", "seconds", 1.1);
    EXPECT_EQ(Alpha(), 0);
}

TEST_F(SceneFlowTest, NothingHappensInTheOldSceneAfterItsSave)
{
    // Adds one for each frame in which the routine still runs and a save has happened.
    const auto countFrames = [](const double* saved, int* frames) -> engine::Routine {
        for (;; co_await engine::NextFrame())
            *frames += *saved > 0;
    };
    // The two ways out differ in timing, one behind the loading screen and one through a link, and
    // must keep the same rule.
    const std::function<void()> ways[] = {[this] { Go(ParkAreaMain); },
                                          [this] {
                                              play("link", "url",
                                                   "vidorudivode://deeplink/open?sceneName=ParkSkateArea");
                                              play("step", "seconds", 1);
                                          }};
    for (const auto& leave : ways) {
        // Must come before the routine starts, or the save of the previous round would be counted
        // at once.
        savedAt = 0;
        int framesAfterSave = 0;
        // Runs on an object of the scene about to be left, so a count above zero would mean that
        // the old scene lived on for a frame whose changes are not in the save.
        SavableItemsManager::Instance()->StartRoutine(countFrames(&savedAt, &framesAfterSave));
        leave();
        // Without a save the count would stay zero and prove nothing.
        EXPECT_GT(savedAt, 0);
        EXPECT_EQ(framesAfterSave, 0);
    }
}
