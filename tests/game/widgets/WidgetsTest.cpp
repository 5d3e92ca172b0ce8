/*
 * Exercises widgets, a sprite factory and an effect pool in an otherwise empty world that holds
 * only a camera. The tests build objects by hand, fill fields from JSON or by name where there is
 * no setter, and call Validate themselves where a component needs it after that. They then step
 * frames or call methods directly and compare transforms, sprites, orders or logged lines with
 * values that can be worked out by hand.
 */
#include "engine/Register.h"
#include "engine/core/Log.h"
#include "engine/core/PerRun.h"
#include "engine/frame/Frame.h"
#include "engine/input/Touches.h"
#include "engine/physics/BoxCollider.h"
#include "engine/render/Camera.h"
#include "engine/scene/Scenes.h"
#include "engine/scene/Types.h"
#include "game/Register.h"
#include "game/core/MainFactory.h"
#include "game/core/ParticlesPooler.h"
#include "game/widgets/Followers.h"
#include "game/widgets/Locks.h"
#include "game/widgets/MemoryUsageUtils.h"
#include "game/widgets/SpriteSheetAnimation.h"
#include "game/widgets/SpritesSortingOrderContainer.h"
#include "game/widgets/buttons/SpriteButton.h"
#include "tests/support/ErrorLog.h"
#include "tests/support/Frames.h"

#include <gmock/gmock.h>

using namespace VidorudIvode;
using engine::NewObject;
using engine::Touches;
using engine::Vec2;
using engine::Vec3;
using testing::ElementsAre;

namespace {

class WidgetsTest : public testing::Test {
protected:
    // The camera object already exists when this body runs, as members are initialised first; only
    // its component is added here, after both sets of types are registered.
    WidgetsTest()
    {
        RegisterEngine(engine::Types::Known());
        RegisterGame(engine::Types::Known());
        camera.Add<engine::Camera>();
    }
    // Quitting happens in the destructor's body, so the frame loop ends while the run member is
    // still alive.
    ~WidgetsTest() override { engine::Frame::Quit(); }

    // Adds a component to a new object and fills it from JSON. A field text that cannot be read
    // fails the test but does not stop it, so the reference stays usable by the caller.
    template <class T>
    static T& Make(std::string_view fields, const char* name = "Thing")
    {
        auto& made = NewObject(name).Add<T>();
        EXPECT_TRUE(engine::FromJson(fields, made));
        return made;
    }

    // Declared ahead of the camera because members are built in this order: the run is there
    // before NewObject is first called and goes after everything else in the fixture.
    engine::Run run;
    engine::Object& camera = NewObject("Camera");
};

} // namespace

TEST_F(WidgetsTest, AButtonSwellsAndForgivesAFingerThatSlipsALittle)
{
    auto& object = NewObject("Button");
    object.Add<engine::BoxCollider>().SetSize({4, 4});
    auto& button = object.Add<SpriteButton>();
    int clicks = 0;
    button.OnClick.Add(&button, [&] { ++clicks; });
    const Vec2 middle{960, 540};
    // A slip of 90 pixels still clicks and one of 91 does not. The count is 1 after both rounds:
    // the first raises it, the second must leave it alone.
    for (const float slip : {90.0f, 91.0f}) {
        Touches::Down(0, middle);
        Frames(14);
        EXPECT_EQ(object.GetTransform().LocalScale(), Vec3(1.1f, 1.1f, 1));
        Touches::Up(0, middle + Vec2{slip, 0});
        Frames(14);
        EXPECT_EQ(object.GetTransform().LocalScale(), Vec3(1, 1, 1));
        EXPECT_EQ(clicks, 1);
    }
    // A disabled button must neither swell nor click, so the scale and the count stay as the loop
    // left them.
    button.SetInteractable(false);
    Touches::Down(0, middle);
    Frames(7);
    EXPECT_EQ(object.GetTransform().LocalScale(), Vec3(1, 1, 1));
    Touches::Up(0, middle);
    Frames(2);
    EXPECT_EQ(clicks, 1);
}

TEST_F(WidgetsTest, AnAnimationKeepsItsTimeOnASlowDevice)
{
    // The sprites share one array so that subtracting its start from the shown sprite's pointer
    // gives the picture's index.
    engine::Sprite pictures[3] = {{nullptr, Vec2{}, Vec2{}}, {nullptr, Vec2{}, Vec2{}}, {nullptr, Vec2{}, Vec2{}}};
    auto& object = NewObject("Puff");
    auto& renderer = object.Add<engine::SpriteRenderer>();
    auto& animation = object.Add<SpriteSheetAnimation>();
    animation.Validate();
    const auto field = [&](const char* name) { return engine::FieldByName(engine::ValueOf(animation), name); };
    field("sprites").As<std::vector<engine::Ref<engine::Sprite>>>() = {&pictures[0], &pictures[1], &pictures[2]};
    EXPECT_FALSE(object.IsActive());

    const auto shown = [&](float framesPerSecond, double frame) {
        field("framesPerSecond").As<float>() = framesPerSecond;
        Frames(1, frame);
        animation.PlayAnimation();
        std::vector<int> seen;
        // Playing activates the object and the end of the animation deactivates it, so the loop
        // needs no count of frames; it notes the picture before each step.
        for (; object.IsActive(); Frames(1, frame))
            seen.push_back(static_cast<int>(renderer.GetSprite() - pictures));
        return seen;
    };
    // At 30 pictures a second each one lasts two frames of 1/60 s. At 10 a second a frame of 0.25
    // s covers 2.5 pictures, so picture 1 is skipped, and at 0.5 s the animation is over.
    EXPECT_THAT(shown(30, 1 / 60.0), ElementsAre(0, 0, 1, 1, 2, 2));
    EXPECT_THAT(shown(10, 0.25), ElementsAre(0, 2));
}

TEST_F(WidgetsTest, FollowersParallaxAndRotationLocksTrackTheirTargets)
{
    engine::Object& target = NewObject("Target");
    auto& follower = NewObject("Follower").Add<TransformFollower>();
    follower.GetTransform().SetPosition({1, 2, 3});
    // The flags choose the axes to follow, x no and y yes: with the target at (7, 8, 9) the
    // follower ends at (1, 8, 3), keeping its own x and z.
    follower.SetTarget(&target, false, true);
    auto& layer = Make<ParallaxLayer>(R"({"multiplier": 0.5})");
    auto& corner =
        Make<PositionInCameraView>(R"({"positionType": "TopRight", "anchorPointX": 0.1, "anchorPointY": 0.2})");
    engine::Object& turned = NewObject("Turned");
    auto& upright = NewObject("Upright", &turned).Add<NoRotationApplier>();
    Frames(1);
    const auto view = engine::Camera::Main()->WorldToViewport(corner.GetTransform().Position());
    // Anchors count inwards from the named corner: 1 - 0.1 = 0.9 across and 1 - 0.2 = 0.8 up.
    EXPECT_NEAR(view.x, 0.9f, 1e-4f);
    EXPECT_NEAR(view.y, 0.8f, 1e-4f);

    target.GetTransform().SetPosition({7, 8, 9});
    camera.GetTransform().SetPosition({4, 4, 0});
    turned.GetTransform().SetAngles({0, 0, 30});
    Frames(1);
    EXPECT_EQ(follower.GetTransform().Position(), Vec3(1, 8, 3));
    // Half of the camera's x of 4 gives 2; its equal move in y is not taken over.
    EXPECT_EQ(layer.GetTransform().Position(), Vec3(2, 0, 0));
    EXPECT_EQ(upright.GetTransform().Angles(), Vec3());
}

TEST_F(WidgetsTest, APassingVehicleIsDrawnBehindLowerItems)
{
    engine::Object& town = NewObject("Town");
    // The higher house, at 5, has order 15 and the lower one, at 1, has 35. Each order falls into
    // one of the two ranges set below.
    for (const int order : {15, 35}) {
        engine::Object& house = NewObject("House", &town);
        house.Add<engine::SpriteRenderer>().SetOrder(order);
        house.GetTransform().SetPosition({0, order == 15 ? 5.0f : 1.0f, 0});
    }
    engine::Object& button = NewObject("ResetButton", &town); // no scenery
    button.Add<engine::SpriteRenderer>().SetOrder(15);
    button.GetTransform().SetPosition({0, 9, 0});
    auto& orders = town.Add<SpritesSortingOrderContainer>();
    ASSERT_TRUE(engine::FromJson(R"({"orderData": [{"Range": [10, 20]}, {"Range": [30, 40]}]})", orders));
    orders.Validate();
    // Height 4 lies between the houses, and so does the result: 19 is above the 15 of the higher
    // house and below the 35 of the lower one.
    EXPECT_EQ(orders.GetSortingOrderByHeight(4), 19);
    EXPECT_EQ(orders.GetSortingOrderByHeight(6), 29);
}

TEST_F(WidgetsTest, FreedFactoryProductsAreReused)
{
    auto& factory = NewObject("Factory").Add<MainFactory>();
    auto& prefab = NewObject("Mask").Add<engine::SpriteRenderer>();
    auto& one = factory.GetPrefabProduct(prefab);
    auto* two = factory.TryGetPrefabProduct(prefab, 2);
    ASSERT_TRUE(two);
    // Two products are in use and the limit is two, so the answer is null instead of a third.
    EXPECT_EQ(factory.TryGetPrefabProduct(prefab, 2), nullptr);
    ErrorLog errors;
    factory.MakePrefabProductFree(camera);
    factory.MakePrefabProductFree(one.GetObject());
    factory.MakePrefabProductFree(one.GetObject());          // freeing twice is harmless
    EXPECT_EQ(factory.TryGetPrefabProduct(prefab, 1), &one); // a free one is reused despite the limit
    EXPECT_EQ(errors.Text(), "Main factory: prefab reference not found Camera\n");
    factory.MakePrefabProductFree(two->GetObject());
    // A product destroyed while it was free must be neither handed out nor counted: only one is in
    // use now, so a limit of two leaves room for another.
    engine::DestroyNow(two->GetObject());
    EXPECT_NE(factory.TryGetPrefabProduct(prefab, 2), nullptr);
}

TEST_F(WidgetsTest, AnEffectIsFreeOnlyOnceItWasPlayed)
{
    auto& pooler = NewObject("Pooler").Add<ParticlesPooler>();
    auto& prefab = NewObject("Sparkle").Add<engine::ParticleSystem>();
    auto& helper = prefab.GetObject().Add<ParticlesPoolerHelper>();
    engine::FieldByName(engine::ValueOf(pooler), "particleSystemPrefab").As<engine::Ref<engine::ParticleSystem>>() =
        prefab;
    // The helper sits on the prefab and gets its pooler before the first effect is requested.
    engine::FieldByName(engine::ValueOf(helper), "particlesPooler").As<engine::Ref<ParticlesPooler>>() = pooler;
    helper.Validate();

    engine::ParticleSystem& one = pooler.GetPooledObject();
    engine::ParticleSystem& two = pooler.GetPooledObject();
    // The first effect is inactive but has not been played, so being inactive alone must not make
    // it free for the second request.
    EXPECT_NE(&one, &two);
    EXPECT_FALSE(one.GetObject().IsActive());
    one.GetObject().SetActive(true);
    one.GetTransform().SetLocalScale({3, 3, 1});
    one.GetObject().SetActive(false); // the effect has ended
    EXPECT_EQ(&pooler.GetPooledObject(), &one);
    EXPECT_EQ(one.GetTransform().LocalScale(), Vec3(1, 1, 1));
}

TEST_F(WidgetsTest, DiskSpaceIsLowBelowFiftyMegabytes)
{
    std::vector<std::string> lines;
    engine::Log::OnLine().Add(&camera, [&](const engine::LogLine& line) { lines.push_back(line.text); });
    // Exactly 50 MB is not yet low and gives one line; 49 MB gives the same line and the warning.
    MemoryUsageUtils::ReportAvailableSpace(50);
    MemoryUsageUtils::ReportAvailableSpace(49);
    engine::DestroyNow(camera); // ends the subscription before `lines` goes
    EXPECT_THAT(lines, ElementsAre("Available disk space: 50 MB", "Available disk space: 49 MB",
                                   "Low disk space! Available space is below 50 MB."));
}
