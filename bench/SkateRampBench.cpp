/*
 * Measures the skate ramp with people riding it: the cost of a frame, and whether ride objects are
 * used again over many rides. SkatePark starts the game at the park, scrolls to the ramp, switches
 * on the booth and dresses the skaters. DropAllIn then places them on the ramp and must run before
 * a frame with riders can be measured. The rideObjects counter reports how many objects exist
 * under the ramp's Rides at the end.
 */
#include "app/Game.h"
#include "engine/assets/Assets.h"
#include "engine/scene/Scenes.h"
#include "engine/scene/Template.h"
#include "engine/time/SplineContainer.h"
#include "game/items/ItemDraggable.h"
#include "game/items/clicks/ClickActionStateChanger.h"
#include "game/items/drag/ScrollController.h"
#include "game/people/outfits/AttachmentsHandler.h"
#include "tools/support/NewPlayer.h"

#include <benchmark/benchmark.h>

#include <vector>

using namespace engine;
using namespace VidorudIvode;

namespace {

/// The skate park with the booth playing, and people on rollerblades beside the ramp.
class SkatePark {
public:
    explicit SkatePark(int64_t skaterCount) : game(NewPlayerOptions("ParkSkateArea"))
    {
        Step();
        ScrollController::Instance()->SetCameraXPos(At("SkateRamp").GetTransform().Position().x);
        At("DJBooth/Slider").Get<ClickActionStateChanger>()->SetClickState(1, true);
        for (int64_t i = 0; i < skaterCount; ++i) {
            Object& person = Copy(Assets::Find<Template>("Avatar")->Root(), Vec2{0, -9});
            person.Get<AttachmentsHandler>()->LoadAvatar("Avatar_Skye");
            skaters.emplace_back(person.Get<ItemDraggable>());
        }
        Step();
    }
    ~SkatePark() { game.Quit(); }

    void Step() { game.Step(1 / 60.0); }
    /// Ends all rides, and starts new ones spread over the ramp.
    void DropAllIn()
    {
        for (size_t i = 0; i < skaters.size(); ++i) {
            // Stays away from the ends of the ramp: ten skaters start at 0.15, 0.22 and so on up
            // to 0.78. With no skaters the loop does not run, so nothing is divided by zero.
            const float t = 0.15f + 0.7f * static_cast<float>(i) / static_cast<float>(skaters.size());
            const Vec2 at = At("SkateRamp").Get<SplineContainer>()->PointAt(t).XY();
            skaters[i]->FindPlacementAtTargetPos(at, at);
        }
        // Gives the placed skaters a frame in which to begin their rides, which therefore counts
        // in the time of SkateRampThousandRides.
        Step();
    }
    static double RideObjects() { return static_cast<double>(At("SkateRamp/Rides").Children().size()); }

private:
    // The path is taken below Furniture and must exist, since the result is dereferenced
    // unchecked.
    static Object& At(const std::string& path)
    {
        return *Scenes::Active().Roots().front()->FindChild("/Furniture/" + path);
    }

    town::Game game;
    std::vector<Ref<ItemDraggable>> skaters;
};

/// A frame, without drawing.
void SkateRampFrame(benchmark::State& state)
{
    SkatePark park(state.range(0));
    park.DropAllIn();
    for (auto _ : state)
        park.Step();
    state.counters["rideObjects"] = SkatePark::RideObjects();
}
// The run without riders is the baseline; what twelve riders cost is the difference.
BENCHMARK(SkateRampFrame)->ArgName("riders")->Arg(0)->Arg(12)->Unit(benchmark::kMicrosecond);

/// A thousand rides, ten at a time: ten ride objects must serve them all.
void SkateRampThousandRides(benchmark::State& state)
{
    SkatePark park(10);
    for (auto _ : state)
        park.DropAllIn();
    state.counters["rideObjects"] = SkatePark::RideObjects();
}
// The iterations are fixed at 100, which with ten skaters makes the thousand rides.
BENCHMARK(SkateRampThousandRides)->Iterations(100)->Unit(benchmark::kMillisecond);

} // namespace
