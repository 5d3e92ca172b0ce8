/*
 * Measures the physics alone, without a game: box overlap queries, synchronising after some boxes
 * have moved, and the first synchronisation of a new scene. A Room registers the physics types,
 * fills the scene with random trigger boxes and quits the frame system when it goes. Setup is kept
 * out of the measured time, by doing it before the loop or by pausing the timer.
 */
#include "engine/core/PerRun.h"
#include "engine/core/Random.h"
#include "engine/frame/Frame.h"
#include "engine/physics/BoxCollider.h"
#include "engine/physics/Physics.h"
#include "engine/physics/Register.h"
#include "engine/scene/Scenes.h"
#include "engine/scene/Types.h"

#include <benchmark/benchmark.h>

using namespace engine;

namespace {

constexpr float kRoom = 40;

/// Boxes of 0.5 to 2 units, scattered over a room of 40 by 10 units.
class Room {
public:
    explicit Room(int boxes)
    {
        // Must come before the first collider is added below.
        RegisterPhysics(Types::Known());
        for (int i = 0; i < boxes; ++i) {
            Object& object = NewObject("Box");
            object.GetTransform().SetPosition(Somewhere());
            auto& box = object.Add<BoxCollider>();
            box.SetSize({Random::Number(0.5f, 2.0f), Random::Number(0.5f, 2.0f)});
            box.SetTrigger(true);
        }
    }
    ~Room() { Frame::Quit(); }

    static Vec2 Somewhere() { return {Random::Number(0.0f, kRoom), Random::Number(0.0f, 10.0f)}; }

private:
    engine::Run run;
};

void OverlapQueries(benchmark::State& state)
{
    const Room room(1000);
    // Drawn before the loop, so that random numbers cost no measured time and every round asks
    // about the same places.
    std::vector<Vec2> places(10'000);
    for (Vec2& place : places)
        place = Room::Somewhere();
    size_t hits = 0;
    std::vector<Collider*> found;
    for (auto _ : state)
        for (const Vec2 place : places) {
            // Emptying the vector keeps its memory, so later queries seldom need to allocate.
            found.clear();
            Physics::OverlapBox(found, place, {1, 1});
            hits += found.size();
        }
    // The sum is divided by the iterations, which gives the hits per round of 10,000 queries.
    state.counters["hits"] = benchmark::Counter(static_cast<double>(hits), benchmark::Counter::kAvgIterations);
}
BENCHMARK(OverlapQueries)->Unit(benchmark::kMillisecond);

void StepAmongMoving(benchmark::State& state)
{
    const Room room(1000);
    // Takes in the new boxes before timing, which would otherwise burden the first round;
    // FirstStep measures that cost.
    Physics::Sync();
    const auto moving = static_cast<size_t>(state.range(0));
    float by = 0.01f;
    for (auto _ : state) {
        for (size_t i = 0; i < moving; ++i) {
            // The boxes are the roots of the scene, so `moving` may not exceed the 1000 made
            // above.
            Transform& transform = Scenes::Active().Roots()[i]->GetTransform();
            // The step changes sign each round, so the boxes swing by 0.01 and do not drift out of
            // their layout.
            transform.SetPosition(transform.Position() + Vec3{by, 0, 0});
        }
        by = -by;
        Physics::Sync();
    }
}
BENCHMARK(StepAmongMoving)->Arg(0)->Arg(10)->Arg(1000)->Unit(benchmark::kMicrosecond);

void FirstStep(benchmark::State& state)
{
    for (auto _ : state) {
        state.PauseTiming();
        {
            // The inner block destroys the room while the timer is paused, so only the Sync call
            // is measured.
            const Room room(static_cast<int>(state.range(0)));
            state.ResumeTiming();
            Physics::Sync();
            state.PauseTiming();
        }
        state.ResumeTiming();
    }
}
BENCHMARK(FirstStep)->Arg(1000)->Unit(benchmark::kMillisecond);

} // namespace
