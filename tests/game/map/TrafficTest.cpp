/*
 * Checks the town's cars: which picture one shows for its direction along a road, and how a
 * controller hands pooled cars out and takes them back. Both tests build their own road or pool
 * inside the running map scene and set fields by name through reflection. Time is then moved on
 * with play commands, and the counts are read right after the step that should change them.
 */
#include "engine/assets/Assets.h"
#include "engine/scene/Template.h"
#include "engine/time/SplineContainer.h"
#include "game/map/TrafficController.h"
#include "tests/support/TownPlay.h"

using namespace VidorudIvode::TrafficSystem;
using engine::Vec3;

namespace {

class TrafficTest : public testing::Test {
protected:
    // The play member is constructed before this body runs, so the first frame already steps the
    // scene named there.
    TrafficTest() { play("step", "frames", 1); }

    template <class T, class C>
    static T& Field(C& component, const char* name)
    {
        return engine::FieldByName(engine::ValueOf(component), name).template As<T>();
    }
    static engine::Template& CarTemplate() { return *engine::Assets::Find<engine::Template>("CarRed"); }

    Play play{{.scene = "MainMap"}};
};

} // namespace

TEST_F(TrafficTest, ACarFacesItsDirectionOfTravel)
{
    struct Case {
        Vec3 way;
        const char* side;
        bool follows; // rotates along the road instead of staying upright
    };
    // The ways lie just off a diagonal, so the longer component must decide: {3, -3.3} goes more
    // down than right and expects Front, {3.3, -3} goes more right than down and expects Right.
    for (const auto& [way, side, follows] : {Case{{3, -3.3f}, "Front", false}, Case{{3, 3.3f}, "Back", false},
                                             Case{{3.3f, -3}, "Right", true}, Case{{-3.3f, 3}, "Left", true}}) {
        auto& road = engine::NewObject("Road").Add<engine::SplineContainer>();
        Field<std::vector<engine::Spline>>(road, "splines") = {engine::Spline({{}, way})};
        engine::Object& car = engine::Copy(CarTemplate().Root(), &road.GetObject());
        car.Get<engine::SplineFollower>()->container = road;
        play("step", "frames", 3);
        for (const engine::Object* picture : car.Children())
            EXPECT_EQ(picture->IsActive(), picture->Name() == side) << side;
        EXPECT_EQ(car.GetTransform().LocalAngles().z != 0, follows) << side;
    }
}

TEST_F(TrafficTest, CarsComeFromThePoolOneByOne)
{
    engine::Object& place = engine::NewObject("Pool");
    auto& end = engine::NewObject("End").Add<Waypoint>();
    end.GetTransform().SetPosition({4, 2, 7});
    auto& traffic = place.Add<TrafficController>();
    Field<std::vector<engine::Ref<CarController>>>(traffic, "carPrefabs") = {CarTemplate().Get<CarController>()};
    Field<std::vector<WaypointConnectionInfo>>(traffic, "terminalWaypoints") = {WaypointConnectionInfo(&end)};
    Field<engine::Ref<engine::Object>>(traffic, "poolParent") = place;
    // Three cars for at most two on the road keep one spare. With a cooldown of 1 s, the 3.5 s
    // below would allow a third spawn, so only the maximum can hold the count at 2.
    Field<int>(traffic, "initialPoolSize") = 3;
    Field<int>(traffic, "maxActiveCarsCount") = 2;
    Field<float>(traffic, "carSpawnCooldownDuration") = 1;
    traffic.BuildPool();
    const auto driving = [&] {
        return std::ranges::count_if(place.Children(), [](const engine::Object* car) { return car->IsActive(); });
    };
    EXPECT_EQ(driving(), 0);
    traffic.SpawnCar();
    EXPECT_EQ(driving(), 1);
    CarController& car = *place.Children().front()->Get<CarController>();
    // The waypoint lies at z 7, but the car takes only its x and y.
    EXPECT_EQ(car.GetTransform().Position(), Vec3(4, 2, 0));
    play("step", "seconds", 3.5);
    EXPECT_EQ(driving(), 2); // the maximum
    // The third car has waited since the pool was built, so it goes out before this one, which has
    // just come back.
    traffic.ReturnToPool(car);
    EXPECT_EQ(driving(), 1);
    play("step", "seconds", 1.1);
    EXPECT_EQ(driving(), 2);
    EXPECT_FALSE(car.GetObject().IsActive()); // the pool reused its oldest car instead
}
