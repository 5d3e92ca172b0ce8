/*
 * Keeps a queue of inactive cars and puts them on the road one at a time. SpawnCar takes the front
 * car and starts a cooldown, and the end of the cooldown spawns the next one if the limit allows,
 * so one call keeps the traffic going. At the limit the chain stops, and ReturnToPool restarts it
 * with a new cooldown. BuildPool has to run first, since spawning draws from that queue.
 */
#include "game/map/TrafficController.h"

#include "engine/core/Log.h"
#include "engine/core/Random.h"
#include "engine/reflection/Fields.h"
#include "engine/time/Tween.h"

namespace VidorudIvode::TrafficSystem {

void TrafficController::Fields(engine::FieldVisitor& f)
{
    f("carPrefabs", carPrefabs);
    f("terminalWaypoints", terminalWaypoints);
    f("splineContainer", splineContainer);
    f("splineAnimate", splineAnimate);
    f("poolParent", poolParent);
    f("initialPoolSize", initialPoolSize);
    f("maxActiveCarsCount", maxActiveCarsCount);
    f("carSpawnCooldownDuration", carSpawnCooldownDuration);
    f("lookAheadDistance", lookAheadDistance);
    f("turnThresholdAngle", turnThresholdAngle);
    f("directionThreshold", directionThreshold);
    f.Method("BuildPool", this, &TrafficController::BuildPool);
    f.Method("SpawnCar", this, &TrafficController::SpawnCar);
}

void TrafficController::BuildPool()
{
    // Prefabs are used in turn: with 2 prefabs and a size of 5 the order is 0, 1, 0, 1, 0. The
    // empty check also keeps the modulo from dividing by zero.
    for (int i = 0; i < initialPoolSize && !carPrefabs.empty(); ++i) {
        const CarController& original = *carPrefabs[static_cast<size_t>(i) % carPrefabs.size()];
        CarController& car = engine::Copy(original, poolParent.Get());
        car.GetObject().SetActive(false);
        carPool.emplace_back(car);
    }
}

bool TrafficController::CanSpawn() const
{
    // Cars missing from the queue count as active: with 5 built and 2 left, 3 are out, which is
    // not below a limit of 3.
    return !carPool.empty() && isSpawnEligible &&
           initialPoolSize - static_cast<int>(carPool.size()) < maxActiveCarsCount;
}

void TrafficController::SpawnCar()
{
    if (carPool.empty())
        return engine::LogWarning("Car pool is empty. Cannot spawn more cars.");
    const WaypointConnectionInfo start = engine::Random::Pick(terminalWaypoints);
    const engine::Ref<CarController> car = carPool.front();
    carPool.pop_front();
    if (!car)
        return engine::LogWarning("Car is null. Cannot spawn.");
    car->GetTransform().SetPosition(start.Waypoint->GetPosition());
    car->GetObject().SetActive(true);
    isSpawnEligible = false;
    StartCooldown();
}

void TrafficController::ReturnToPool(CarController& car)
{
    car.GetObject().SetActive(false);
    carPool.emplace_back(car);
    StartCooldown();
}

void TrafficController::StartCooldown()
{
    engine::Tween::Call(*this, carSpawnCooldownDuration, [this] {
        isSpawnEligible = true;
        if (CanSpawn())
            SpawnCar();
    });
}

} // namespace VidorudIvode::TrafficSystem
