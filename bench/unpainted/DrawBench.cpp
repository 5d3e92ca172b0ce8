/*
 * Times a frame step plus the drawing of many sprites into a texture, either left at rest or all
 * moved before each step. The scene object owns the run, the sprites and the target, and both
 * benchmarks drive it in the order move, step, draw.
 */
#include "engine/core/PerRun.h"
#include "engine/frame/Frame.h"
#include "engine/render/Camera.h"
#include "engine/render/Register.h"
#include "engine/render/Screen.h"
#include "engine/render/SpriteRenderer.h"
#include "engine/render/Texture.h"
#include "engine/render/gpu/RenderDevice.h"
#include "engine/render/gpu/ViewDrawing.h"
#include "engine/scene/Types.h"

#include <benchmark/benchmark.h>

using namespace engine;

namespace {

/// Sprites all over the screen, from four pages.
class SpritesInView {
public:
    explicit SpritesInView(int count)
    {
        RenderDevice::Start();
        RegisterRender(Types::Known());
        camera = &NewObject("Camera").Add<Camera>();
        for (int page = 0; page < 4; ++page) {
            sprites.emplace_back(
                std::make_unique<Sprite>(std::make_shared<Texture>(Image(64, 64, {255, 255, 255, 255}))));
            // The division drops a remainder: 2000 gives 500 sprites per page, but 203 would give
            // 50 per page and 200 in all.
            for (int i = 0; i < count / 4; ++i) {
                auto& renderer = NewObject("Thing").Add<SpriteRenderer>();
                // The renderer gets a plain pointer. It stays valid as the vector grows, since
                // only the unique_ptrs move.
                renderer.SetSprite(sprites.back().get());
                renderer.SetOrder(page);
                things.push_back(&renderer.GetTransform());
            }
        }
        Move(0);
    }
    // Quits while the sprites and textures that the objects point to are still alive.
    ~SpritesInView() { Frame::Quit(); }

    void Move(float by)
    {
        // Rows of 50: thing 1999 is in column 49 of row 39, at x 7.7 and y 3.8 when `by` is 0.
        for (size_t i = 0; i < things.size(); ++i)
            things[i]->SetLocalPosition(
                {static_cast<float>(i % 50) * 0.3f - 7 + by, static_cast<float>(i / 50) * 0.2f - 4});
    }

    void Draw()
    {
        RenderDevice::BeginTexture(picture, kBlack);
        drawing.Draw(DrawList::Known(), {camera->View()});
    }

private:
    engine::Run run;
    Texture picture{1920, 1080};
    ViewDrawing drawing;
    Camera* camera;
    std::vector<std::unique_ptr<Sprite>> sprites;
    std::vector<Transform*> things;
};

void RestingSprites(benchmark::State& state)
{
    SpritesInView scene(static_cast<int>(state.range(0)));
    for (auto _ : state) {
        Frame::Step(1 / 60.0);
        scene.Draw();
    }
}
BENCHMARK(RestingSprites)->Arg(200)->Arg(2000)->Unit(benchmark::kMicrosecond);

void MovingSprites(benchmark::State& state)
{
    SpritesInView scene(static_cast<int>(state.range(0)));
    float by = 0;
    for (auto _ : state) {
        // Alternates between 0.1 and 0, so the positions change in each frame without drifting out
        // of view.
        scene.Move(by = 0.1f - by);
        Frame::Step(1 / 60.0);
        scene.Draw();
    }
}
BENCHMARK(MovingSprites)->Arg(2000)->Unit(benchmark::kMicrosecond);

} // namespace
