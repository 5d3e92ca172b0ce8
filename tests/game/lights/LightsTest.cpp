/*
 * Checks the light arithmetic from the general light of the place down to the color of a single
 * sprite, background or skeleton slot. Lamps and the day cycle set the light, receivers gather
 * what reaches them, and lit colors multiply it into a color while remembering the original. Most
 * tests work in an empty room with fixed light values. The last one starts the whole game
 * repeatedly on the same folders to see that night mode is saved.
 */
#include "tests/support/Room.h"

#include "engine/assets/Assets.h"
#include "engine/physics/BoxCollider.h"
#include "engine/render/SpriteRenderer.h"
#include "engine/render/Texture.h"
#include "engine/skeleton/Skeleton.h"
#include "game/items/colliders/BoundsCollider.h"
#include "game/items/looks/LightReceiverDraggable.h"
#include "game/lights/LightsUtility.h"
#include "game/lights/LitColors.h"
#include "services/base/SavedData.h"
#include "tests/support/ErrorLog.h"
#include "tests/support/Play.h"
#include "tests/support/TestContent.h"

using namespace LightsSystem;
using engine::Color;
using engine::NewObject;
using engine::SpriteRenderer;

namespace {

class LightsTest : public Room {
protected:
    static LitColorBase& Lit(engine::Object& object) { return *LightsUtility::SetupLitColor(object); }
    /// An item with a sprite and bounds of that size.
    static ItemDraggable& Item(Vec2 at, Vec2 size = {1, 1})
    {
        ItemDraggable& item = Thing("Ball", at, R"({"name": "Picture", "components": {"SpriteRenderer": {}}})");
        // The bounds get their final size before the receiver is added and validated.
        item.GetBoundsCollider()->GetBoxCollider().SetSize(size);
        item.GetObject().Add<LightReceiverDraggable>().Validate();
        return item;
    }
};

} // namespace

TEST_F(LightsTest, LampsLightThePlaceALittleAndTheNightComesSlowly)
{
    for (int i = 0; i < 3; ++i)
        Lamp({});
    EXPECT_FLOAT_EQ(lights->GlobalLightSum(), 1); // 0.9 + 3 * 0.5 * 0.2, capped at 1
    GlobalLightsData::ChangeDayCycle();
    Frames(60);
    EXPECT_GT(lights->GlobalAreaLight(), 0.31f);
    Frames(61);
    // The transition takes about two seconds. Night brings the area light to 0.3, and the three
    // lamps add 3 * 0.5 * 0.2 = 0.3.
    EXPECT_FLOAT_EQ(lights->GlobalLightSum(), 0.6f);
}

TEST_F(LightsTest, AnUnknownDayCycleChangesNothingAndThenComesTheDay)
{
    const ErrorLog errors;
    GlobalLightsData::SetDayCycle(static_cast<DayCycle>(7));
    // Long enough for a whole transition, so an unchanged light means that none was started.
    Frames(121);
    EXPECT_FLOAT_EQ(lights->GlobalAreaLight(), 0.9f);
    EXPECT_EQ(errors.Text(), "Unknown day cycle: 7. Leaving unchanged globalAreaLight: 0.9\n");
    GlobalLightsData::ChangeDayCycle();
    EXPECT_EQ(GlobalLightsData::GetDayCycle(), DayCycle::Day);
}

TEST_F(LightsTest, LightKeepsAnItemsOwnColor)
{
    auto& ball = NewObject("Ball").Add<SpriteRenderer>();
    ball.SetColor({1, 0.5f, 0.5f, 0.3f});
    LitColorBase& lit = Lit(ball.GetObject());
    lights->SetGlobalAreaLight(0.5f);
    // Light scales red, green and blue but leaves alpha alone.
    EXPECT_EQ(ball.LitColor(), (Color{0.5f, 0.25f, 0.25f, 0.3f}));

    ball.SetColor(ball.GetColor().WithAlpha(0.1f)); // faded from outside
    // Repeated updates must start from the original color. Multiplying the lit one again would
    // darken it to about a thousandth after ten rounds.
    for (int i = 0; i < 10; ++i)
        lit.ForceUpdate();
    EXPECT_EQ(ball.LitColor(), (Color{0.5f, 0.25f, 0.25f, 0.1f}));
    EXPECT_EQ(lit.GetOriginalColor(), (Color{1, 0.5f, 0.5f, 0.1f}));
}

TEST_F(LightsTest, LightKeepsABackgroundsOwnColor)
{
    engine::Camera& camera = *engine::Camera::Main();
    // Set before the component is added, so that it is remembered as the original color.
    camera.background = {1, 0.5f, 0.5f, 1};
    auto& lit = camera.GetObject().Add<LitColorCamera>();
    // A background has a single color field, which holds the lit result. Returning to 0.5 after
    // 0.1 shows that each value is computed from the remembered original, without drift.
    for (const float light : {0.5f, 0.1f, 0.5f}) {
        lights->SetGlobalAreaLight(light);
        EXPECT_EQ(camera.background, (Color{light, light / 2, light / 2, 1}));
    }
    // A color written from outside replaces the remembered one: at light 0.5, green 1 becomes 0.5.
    camera.background = {0, 1, 0, 1};
    lit.ForceUpdate();
    EXPECT_EQ(camera.background, (Color{0, 0.5f, 0, 1}));
    EXPECT_EQ(lit.GetOriginalColor(), (Color{0, 1, 0, 1}));
}

TEST_F(LightsTest, PicturesAreTakenInFullLight)
{
    auto& ball = NewObject("Ball").Add<SpriteRenderer>();
    LitColorBase& lit = Lit(ball.GetObject());
    lights->SetGlobalAreaLight(0.5f);
    lit.OverrideLight(1);
    lights->SetGlobalAreaLight(0.2f); // while overridden
    EXPECT_FLOAT_EQ(ball.LightFactor(), 1);
    lit.RemoveOverrideLight();
    // Removing the override brings the latest light, 0.2, and not the 0.5 from before it.
    EXPECT_FLOAT_EQ(ball.LightFactor(), 0.2f);
}

TEST_F(LightsTest, PartsOfAFigureGlowByThemselves)
{
    constexpr std::string_view robot = R"({
        "bones": {"body": {}, "eye": {"position": [1, 0]}}, "slots": {"body": {}, "eye": {}},
        "skins": {"Tin": {"body": {}, "eye": {}}}})";
    OpenContent("Robot", "skeleton", robot);
    engine::Sprite white(std::make_shared<engine::Texture>(engine::Image(100, 100, {255, 255, 255, 255})));
    // The skeleton data has no pictures, so each attachment gets a plain white one. The color read
    // from the image is then the light itself.
    for (const auto& entry : engine::Assets::Find<engine::SkeletonData>("Robot")->Skins().front()->Entries())
        entry.attachment->sprite = white;
    Make(R"({"components": {"Skeleton": {"data": "Robot"},
                            "LitColorSpine": {"slotOverrides": [{"slotName": "eye", "selfGlobalLight": 0.3}]}}})");
    lights->SetGlobalAreaLight(0.2f);
    const engine::Image seen = engine::Camera::Main()->Render(192, 108)->Read(); // ten pixels to a unit
    // The body lies at the center: 0.2 * 255 = 51. The eye is one unit, or ten pixels, to the
    // right and adds its own 0.3: 0.5 * 255 = 127.5.
    EXPECT_NEAR(seen.At(96, 54).r, 51, 1);
    EXPECT_NEAR(seen.At(106, 54).r, 128, 1);
}

TEST_F(LightsTest, LampsLightWhatIsNear)
{
    // Keeps the lamps from raising the general light, so that just their direct light is measured.
    Field<float>(params, "sourceLightMultiplier") = 0;
    lights->SetGlobalAreaLight(0); // there is no other light
    Lamp({0, 0.5f});
    LightSource& second = Lamp({0, 0.5f});
    struct Case {
        Vec2 at;
        Vec2 size;
        float light;
    };
    // Light falls with distance to the item's nearest edge: at 2.5 the edge is 2 away, half the
    // range of 4, which leaves half of the full 1. At 6 the edge is 5.5 away, out of range. Size
    // dims as well: 6 by 8 has a diagonal of 10 and gets 0.6, 18 by 24 one of 30 and gets nothing.
    for (const auto& [at, size, light] : {Case{{0, 0}, {1, 1}, 1},       // two of 0.5
                                          Case{{2.5f, 0}, {1, 1}, 0.5f}, // its edge is at half their range
                                          Case{{6, 0}, {1, 1}, 0}, Case{{0, 0}, {6, 8}, 0.6f}, // ten units across
                                          Case{{0, 0}, {18, 24}, 0}}) {
        ItemDraggable& item = Item(at, size);
        // Light follows a placed or moved item as frames run. Switching a lamp, as below, shows at
        // once.
        Frames(3);
        const auto& picture = *item.GetInChildren<SpriteRenderer>();
        EXPECT_NEAR(picture.LightFactor(), light, 1e-4f) << at.x << " " << size.x;
        second.SetEmitsLight(false);
        // The two lamps are equal and in the same place, so one of them gives half.
        EXPECT_NEAR(picture.LightFactor(), light / 2, 1e-4f) << at.x << " " << size.x;
        second.SetEmitsLight(true);
        item.GetTransform().SetPosition({100, 0, 0}); // carried away
        Frames(3);
        EXPECT_EQ(picture.LightFactor(), 0) << at.x << " " << size.x;
    }
}

TEST_F(LightsTest, ALampLightsItsManualReceiversAtAnyDistance)
{
    lights->SetGlobalAreaLight(0);
    engine::Object& lamp = Make(R"({
        "components": {"LightSource": {"manualReceivers": [{"lightReceiver": "Sign", "brightness": 0.4}]}},
        "children": [{"name": "Sign", "position": [50, 0], "components": {
            "SpriteRenderer": {}, "LitColorRenderer": {}, "LightReceiver": {"litColors": ["."]}}}]})");
    const auto& sign = *lamp.GetInChildren<SpriteRenderer>();
    // At 50 units the sign is far beyond a lamp's range, and it gets exactly the brightness given
    // for it.
    EXPECT_FLOAT_EQ(sign.LightFactor(), 0.4f);
    lamp.Get<LightSource>()->SetEmitsLight(false);
    EXPECT_EQ(sign.LightFactor(), 0);
}

/// Night mode persists across launches.
TEST(NightTest, TheMoonButtonTurnsTheTownToNightAndBack)
{
    // Declared before the games, so it outlives them.
    const TempFolder device;
    // Each launch is a new game on the same folders, so just what was saved passes from one to the
    // next.
    const auto launch = [&] {
        return std::make_unique<Play>(
            town::GameOptions{.folders = {.data = device / "data", .preferences = device / "preferences"}});
    };
    const auto light = [](Play& play) {
        play("step", "frames", 2);
        return LightsManager::Instance()->GlobalAreaLight();
    };
    const auto tapButton = [](Play& play) {
        const auto found = play("find", "type", "DayCycleButton");
        const engine::Node screen = found["objects"][0]["screen"];
        play("tap", "x", screen[size_t(0)].Number(), "y", screen[size_t(1)].Number());
        // A little more than the two seconds of the transition, so that the light read afterwards
        // is final.
        play("step", "seconds", 2.1);
    };
    auto play = launch();
    const float day = light(*play);
    tapButton(*play);
    const float night = light(*play);
    EXPECT_LT(night, day / 2);
    EXPECT_EQ(Kivorra::SavedData::GetInt("day_cycle"), 1);
    // Ends the old game first. Assigning directly would start the new one while the old one still
    // runs.
    play.reset();
    play = launch();
    // Read two frames after the launch, so a restored night must be there without a transition.
    EXPECT_EQ(light(*play), night);
    tapButton(*play);
    EXPECT_EQ(light(*play), day);

    Kivorra::SavedData::SetInt("day_cycle", 7); // damaged
    play.reset();
    play = launch();
    // An unknown saved value leaves the light of day, while the value itself is kept as it was
    // loaded.
    EXPECT_EQ(light(*play), day);
    EXPECT_EQ(GlobalLightsData::GetDayCycle(), static_cast<DayCycle>(7));
}
