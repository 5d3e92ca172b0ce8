#include "engine/core/PerRun.h"
#include "engine/frame/Frame.h"
#include "engine/render/Camera.h"
#include "engine/render/RegisterRender.h"
#include "engine/render/Screen.h"
#include "engine/render/SpriteRenderer.h"
#include "engine/render/Texture.h"
#include "engine/scene/Types.h"

#include <gmock/gmock.h>

using namespace engine;

namespace {

constexpr Pixel kRed{255, 0, 0, 255}, kGreen{0, 255, 0, 255}, kBlue{0, 0, 255, 255}, kNothing{};

/// A screen of 100 by 100 pixels that shows 10 by 10 units around (0, 0), and plain squares of one unit.
class RenderTest : public testing::Test {
protected:
    RenderTest()
    {
        RegisterRender(Types::Known());
        Screen::SetSize({100, 100});
        camera = &NewObject("Camera").Add<Camera>();
        camera->SetSize(5);
        camera->background = kClear;
    }
    ~RenderTest() override { Frame::Quit(); }

    SpriteRenderer& Square(Pixel color, Vec3 at, Object* parent = nullptr)
    {
        sprites.push_back(std::make_unique<Sprite>(std::make_shared<Texture>(Image(100, 100, color))));
        Object& object = NewObject("Square", parent);
        object.GetTransform().SetPosition(at);
        auto& renderer = object.Add<SpriteRenderer>();
        renderer.SetSprite(sprites.back().get());
        return renderer;
    }

    /// What the screen shows at a point of the world.
    Pixel At(Vec2 point)
    {
        const Vec2 pixel = camera->WorldToScreen(point);
        return Screen::Read().At(static_cast<int>(pixel.x), static_cast<int>(pixel.y));
    }

    engine::Run run;
    Camera* camera;
    std::vector<std::unique_ptr<Sprite>> sprites;
};

} // namespace

TEST_F(RenderTest, OrderCountsBeforeDepthAndThatBeforeTheScene)
{
    Square(kRed, {0, 0, 5});
    SpriteRenderer& green = Square(kGreen, {0, 0, 5});
    SpriteRenderer& blue = Square(kBlue, {0, 0, 5.0001f});
    EXPECT_EQ(At({0, 0}), kGreen);
    EXPECT_EQ(At({2, 0}), kNothing);
    blue.SetOrder(1);
    EXPECT_EQ(At({0, 0}), kBlue);
    blue.GetTransform().SetPosition({2, 0, 0});
    EXPECT_EQ(At({2, 0}), kBlue);
    green.GetObject().SetActive(false);
    EXPECT_EQ(At({0, 0}), kRed);
}

TEST_F(RenderTest, LightChangesTheColourButNotTheAlpha)
{
    SpriteRenderer& square = Square({255, 255, 255, 255}, {0, 0});
    square.SetColor({1, 0.5f, 0.5f, 0.3f});
    square.SetLight(kBlack, 0.5f);
    const Pixel lit = At({0, 0});
    EXPECT_NEAR(lit.r, 0.5f * 255, 2);
    EXPECT_NEAR(lit.g, 0.25f * 255, 2);
    EXPECT_NEAR(lit.a, 0.3f * 255, 1);
    EXPECT_EQ(square.GetColor(), (Color{1, 0.5f, 0.5f, 0.3f}));
}
