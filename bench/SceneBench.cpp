/*
 * Measures loading a scene of 500 objects from a pack file, once with each object written out and
 * once with each as a copy of a template. WritePack builds the scene as JSON text, parses it and
 * stores the result in a temporary pack. Each iteration then sets up a fresh engine run, asks for
 * the scene before any pack is open, and times opening the pack together with the frame that
 * follows.
 */
#include "engine/assets/Assets.h"
#include "engine/core/PerRun.h"
#include "engine/frame/Frame.h"
#include "engine/physics/Physics.h"
#include "engine/physics/Register.h"
#include "engine/render/Register.h"
#include "engine/scene/Scenes.h"
#include "engine/scene/Types.h"

#include <benchmark/benchmark.h>

#include <cassert>
#include <filesystem>
#include <fstream>

using namespace engine;

namespace {

constexpr int kThings = 500;

/// A draggable-like object: a box collider and four child sprites.
std::string Thing(const std::string& position)
{
    // The position goes into the JSON as it is, so it must come with its brackets, such as
    // "[3,1]".
    std::string thing = R"({"name": "Thing", "position": )" + position +
                        R"(, "components": {"BoxCollider": {"size": [1, 2]}}, "children": [)";
    // A comma precedes each part but Foot, which is recognised by its F. Another part with that
    // initial would break the JSON.
    for (const char* part : {"Foot", "Body", "Lid", "Shine"})
        thing += std::string(part[0] == 'F' ? "" : ",") + R"({"name": ")" + part +
                 R"(", "position": [0.1, 0.2], "components": {"SpriteRenderer": {"order": 2, "color": "#FFEEDD"}}})";
    return thing + "]}";
}

// Text that does not parse makes std::get throw, so a mistake in the JSON built here stops the
// benchmark at once.
std::vector<char> Parsed(const std::string& json) { return std::get<Document>(Document::Parse(json)).Bytes(); }

/// A pack with one scene of many objects, either written out in full or as copies of one template.
std::string WritePack(bool asCopies)
{
    std::string scene = R"({"objects": [)";
    for (int i = 0; i < kThings; ++i) {
        // Lays the things out in rows of thirty: number 31 lands at [1,1], and the last one, 499,
        // at [19,16].
        const std::string position = "[" + std::to_string(i % 30) + "," + std::to_string(i / 30) + "]";
        scene += i == 0 ? "" : ",";
        scene += asCopies ? R"({"extends": "Thing", "position": )" + position + "}" : Thing(position);
    }
    PackWriter writer;
    writer.Add("Scenes/Full", "scene", Parsed(scene + "]}"));
    // Added in both modes, so that the two packs differ in their scene alone.
    writer.Add("Thing", "template", Parsed(Thing("[0, 0]")));
    const std::string file = std::filesystem::temp_directory_path() / "town-scene-bench.pack";
    const std::vector<char> bytes = writer.Bytes();
    std::ofstream(file, std::ios::binary).write(bytes.data(), static_cast<std::streamsize>(bytes.size()));
    return file;
}

/// From opening the pack to the first frame of the fully loaded scene.
void SceneFromFile(benchmark::State& state)
{
    const std::string file = WritePack(state.range(0) != 0);
    for (auto _ : state) {
        // The inner block ends before the timer resumes, which keeps the teardown of the run out
        // of the figure as well as its setup.
        state.PauseTiming();
        {
            Run run;
            RegisterRender(Types::Known());
            RegisterPhysics(Types::Known());
            Assets::AddCoreKinds();
            Scenes::Load("Full");
            Frame::Step(0);
            state.ResumeTiming();
            std::string error;
            Assets::Open(Pack::Open(file, error));
            Frame::Step(0);
            state.PauseTiming();
            assert(Scenes::Active().Roots().size() == kThings);
            Frame::Quit();
        }
        state.ResumeTiming();
    }
    std::filesystem::remove(file);
}
BENCHMARK(SceneFromFile)->ArgName("copies")->Arg(0)->Arg(1)->Unit(benchmark::kMillisecond);

} // namespace
