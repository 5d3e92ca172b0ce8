/*
 * Runs the intro scene, the title on the map and the logo's scaling, from the first loading frame
 * to the erase question. The loading and logo tests start a Play in the intro scene and step it by
 * hand, while the title tests use a TownPlay. Values without an accessor are read and set by field
 * name through reflection, so renaming such a field breaks these tests at run time and not at
 * compile time.
 */
#include "engine/skeleton/Skeleton.h"
#include "engine/skeleton/TrackEntry.h"
#include "engine/time/Time.h"
#include "engine/ui/Control.h"
#include "game/core/names/SceneNames.h"
#include "game/scenes/KivorraIntro.h"
#include "game/scenes/Loader.h"
#include "tests/support/TownPlay.h"

#include <fmt/format.h>

using namespace VidorudIvode;
using engine::Scenes;

namespace {

float Shown(engine::Component& component, const char* field)
{
    return engine::FieldByName(engine::ValueOf(component), field).As<float>();
}

} // namespace

TEST(IntroTest, TheBarFillsWithinASecondAndTheTownWaitsForTheLoop)
{
    Play play({.scene = "Kivorra_Intro"});
    play("step", "frames", 1);
    std::string clip;
    std::optional<double> heldAt, fullAt;
    while (Scenes::Active().Name() == "Kivorra_Intro") {
        // Looked up anew in each pass, because a step may switch the scene and take these objects
        // with it.
        Loader& loader = *TownPlay::Find("Loader").Get<Loader>();
        const ProgressBar& bar = *TownPlay::Find("Interface/Bar/Fill").Get<ProgressBar>();
        // Loading is complete here, yet the bar must still be below half: it follows the progress
        // at its own pace and may take up to a second to fill.
        if (!heldAt && Shown(loader, "progressValue") == 1) {
            heldAt = engine::Time::Now();
            EXPECT_LT(bar.Value(), 0.5f) << "the bar must fill gradually";
        }
        if (!fullAt && bar.Value() == 1)
            fullAt = engine::Time::Now();
        // Overwritten in each pass, so after the loop it holds the clip of the last frame before
        // the town appeared.
        clip = TownPlay::Find("Logo/Owl").Get<engine::Skeleton>()->GetTracks().Current(0)->ClipName();
        play("step", "frames", 1);
        // Ends the test if the scene never changes; otherwise the loop would not stop.
        ASSERT_LT(engine::Time::Now(), 3);
    }
    EXPECT_LE(fullAt.value() - heldAt.value(), 1.001);
    EXPECT_EQ(clip, "introLoop");
    EXPECT_EQ(Scenes::Active().Name(), "MainMap");
    EXPECT_EQ(play("saved", "key", "SceneVisited_MainMap")["value"].Text("none"), "1");
    EXPECT_EQ(Kivorra::KivorraIntroTest().CheckIfPackagesWereAdded(),
              Kivorra::IntegrationTestResult::Result::Succeeded);
}

TEST(IntroTest, TheTitleShowsOncePerRun)
{
    // Each pass builds a new TownPlay, which stands for a new run of the game: the title must be
    // back in the second pass, but not after a trip within one run.
    for (int run = 0; run < 2; ++run) {
        TownPlay town;
        EXPECT_EQ(IntroManager::Instance()->State(), IntroState::Intro);
        town.Go(SceneNames::VerurEvezMain);
        town.Go(SceneNames::MainMap);
        EXPECT_EQ(IntroManager::Instance()->State(), IntroState::Map);
    }
}

TEST(IntroTest, TheTitleErasesTheGameOnlyAfterAParentConfirms)
{
    TownPlay town({{"cakes_baked", "3"}});
    const auto tap = [](const char* button) {
        TownPlay::Find(std::string("TitleInterface/") + button).Get<engine::Button>()->Click();
    };
    const engine::Object& question = TownPlay::Find("TitleInterface/ClearQuestion");
    tap("ClearButton");
    EXPECT_TRUE(question.IsActive());
    tap("ClearQuestion/Panel/No");
    EXPECT_FALSE(question.IsActive());

    tap("ClearButton");
    const engine::Object& yes = TownPlay::Find("TitleInterface/ClearQuestion/Panel/Yes");
    // Presses of 0.1 and 2.5 seconds are too short, 3.1 is enough. The key is checked at the start
    // of each pass, so the third check still covers the 2.5 second press.
    for (const double seconds : {0.1, 2.5, 3.1}) {
        EXPECT_TRUE(Kivorra::SavedData::HasKey("cakes_baked"));
        town.Step(0.5);
        engine::Touches::Down(0, yes.GetTransform().Position().XY());
        town.Step(seconds);
        engine::Touches::Up(0, yes.GetTransform().Position().XY());
        town.Frames(2);
    }
    EXPECT_FALSE(Kivorra::SavedData::HasKey("cakes_baked"));
    EXPECT_FALSE(question.IsActive());
}

TEST(IntroTest, TheLogoMatchesTheNearestAspectRatio)
{
    struct Case {
        engine::Vec2 screen;
        const char* table;
        float scale;
    };
    const char* usual = R"([{"key": 1.33, "value": 1}, {"key": 1.5, "value": 2}, {"key": 1.78, "value": 3}])";
    // 1600 by 1000 is 1.6, which is 0.1 from 1.5 and 0.18 from 1.78, so the scale is 2. 1.5 lies
    // exactly between 1.25 and 1.75, and the earlier entry wins with 4. An empty table gives 0.
    for (const auto& [screen, table, scale] :
         {Case{{1600, 1000}, usual, 2},
          Case{{1500, 1000}, R"([{"key": 1.25, "value": 4}, {"key": 1.75, "value": 5}])", 4},
          Case{{1500, 1000}, "[]", 0}}) {
        Play play({.scene = "Kivorra_Intro", .size = screen});
        play("step", "frames", 1);
        auto& logo = engine::NewObject("Logo");
        const auto fix = engine::Document::Parse(fmt::format(R"({{"owl": ".", "aspectRatioValues": {}}})", table));
        auto& orientation = logo.Add<OrientationFix>();
        engine::ReadFields(engine::ValueOf(orientation), std::get<engine::Document>(fix).Root(), {});
        // Points the component at its own object, so that the scale it sets can be read from the
        // logo.
        engine::FieldByName(engine::ValueOf(orientation), "owl").As<engine::Ref<engine::Object>>() = logo;
        play("step", "frames", 2);
        EXPECT_EQ(logo.GetTransform().LocalScale().x, scale);
    }
}
