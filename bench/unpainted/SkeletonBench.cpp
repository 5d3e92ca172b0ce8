/*
 * Times animated skeletons, once as whole frames with drawing and once as the skeleton step alone.
 * The skeleton is generated as a JSON text, opened as content and then loaded through the asset
 * lookup like any other asset. All dancers share that data and one sprite, and each plays two
 * clips at once.
 */
#include "engine/assets/Assets.h"
#include "engine/core/PerRun.h"
#include "engine/frame/Frame.h"
#include "engine/render/Camera.h"
#include "engine/render/Register.h"
#include "engine/render/Sprite.h"
#include "engine/render/Texture.h"
#include "engine/render/gpu/RenderDevice.h"
#include "engine/render/gpu/ViewDrawing.h"
#include "engine/scene/Types.h"
#include "engine/skeleton/Register.h"
#include "engine/skeleton/Skeleton.h"
#include "tests/support/TestContent.h"

#include <benchmark/benchmark.h>
#include <fmt/format.h>

using namespace engine;

namespace {

constexpr int kBones = 40;
// More slots than bones: slots 40 to 59 wrap around, so bones 0 to 19 carry two slots and the
// others one.
constexpr int kSlots = 60;

/// Limbs of eight bones each. "dance" rotates, moves and scales all bones, "wave" a third of them.
std::string Dancer()
{
    std::string bones, slots, skin, dance, wave;
    for (int i = 0; i < kBones; ++i) {
        // Bones 0, 8, 16, 24 and 32 have no parent and start the five limbs. Each other bone hangs
        // from the one before it, such as 9 from 8.
        const std::string parent = i % 8 ? fmt::format(R"("parent": "{}", )", i - 1) : "";
        bones += fmt::format(R"({}"{}": {{{}"position": [0.1, 0.2]}})", i ? "," : "", i, parent);
        // The object is left open here. "dance" appends more timelines before closing it, while
        // "wave" closes it at once.
        const std::string turn =
            fmt::format(R"({}"{}": {{"rotation": [[0, 0], [0.3, 20], [0.7, -20], [1, 0]])", i ? "," : "", i);
        dance += turn + R"(, "position": [[0, 0, 0], [0.5, 0, 0.1], [1, 0, 0]],
                            "scale": [[0, 1, 1], [0.5, 1, 1.1], [1, 1, 1]]})";
        if (i % 3 == 0)
            wave += turn + "}";
    }
    for (int i = 0; i < kSlots; ++i) {
        slots += fmt::format(R"({}"{}": {{"bone": "{}"}})", i ? "," : "", i, i % kBones);
        skin += fmt::format(R"({}"{}": {{"rotation": 10}})", i ? "," : "", i);
    }
    // Doubled braces are fmt's escape for a literal one, so {{{}}} puts the inserted text between
    // one pair of braces.
    return fmt::format(R"({{"bones": {{{}}}, "slots": {{{}}}, "skins": {{"Plain": {{{}}}}}, "clips": {{
                           "dance": {{"seconds": 1, "bones": {{{}}}}}, "wave": {{"seconds": 1, "bones": {{{}}}}}}}}})",
                       bones, slots, skin, dance, wave);
}

class Dancers {
public:
    explicit Dancers(int count)
    {
        RenderDevice::Start();
        RegisterRender(Types::Known());
        RegisterSkeletons(Types::Known());
        OpenContent("Dancer", "skeleton", Dancer());
        auto* data = Assets::Find<SkeletonData>("Dancer");
        // The generated skin names no pictures, so its attachments are given the shared sprite.
        for (const Skin::Entry& entry : data->Skins()[0]->Entries())
            entry.attachment->sprite = sprite;

        camera = &NewObject("Camera").Add<Camera>();
        for (int i = 0; i < count; ++i) {
            Skeleton& skeleton = NewObject("Dancer").Add<Skeleton>();
            // Rows of ten: 20 dancers stand at x -5 to 4, in rows at y -2 and -1.
            skeleton.GetTransform().SetPosition({static_cast<float>(i % 10) - 5, static_cast<float>(i / 10) - 2});
            skeleton.SetData(data);
            skeleton.GetTracks().Play(0, "dance", true);
            // Plays alongside "dance" on another track, so bones 0, 3, 6 and so on, 14 of the 40,
            // are driven by both clips.
            skeleton.GetTracks().Play(6, "wave", true);
        }
    }
    // Ends the frame system before the sprite and the textures are destroyed.
    ~Dancers() { Frame::Quit(); }

    void Draw()
    {
        RenderDevice::BeginTexture(picture, kBlack);
        drawing.Draw(DrawList::Known(), {camera->View()});
    }

private:
    engine::Run run;
    Texture picture{1920, 1080};
    Sprite sprite{std::make_shared<Texture>(Image(64, 64, {255, 255, 255, 255}))};
    ViewDrawing drawing;
    Camera* camera;
};

void FrameOfSkeletons(benchmark::State& state)
{
    Dancers dancers(static_cast<int>(state.range(0)));
    for (auto _ : state) {
        Frame::Step(1 / 60.0);
        dancers.Draw();
    }
}
BENCHMARK(FrameOfSkeletons)->Arg(20)->Unit(benchmark::kMicrosecond);

void PosesOfSkeletons(benchmark::State& state)
{
    const Dancers dancers(static_cast<int>(state.range(0)));
    // One whole frame runs untimed, so first-frame work stays out of the loop, which then steps
    // the skeletons without drawing.
    Frame::Step(1 / 60.0);
    for (auto _ : state)
        Skeleton::Step();
}
BENCHMARK(PosesOfSkeletons)->Arg(20)->Unit(benchmark::kMicrosecond);

} // namespace
