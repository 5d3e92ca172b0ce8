/*
 * Holds the settings and the queue of a car spawner that reuses a fixed set of cars. A car waits
 * in the queue or is on the road, so the pool size, the limit and the queue length together decide
 * whether another may start.
 */
#pragma once

#include "engine/time/SplineContainer.h"
#include "engine/time/SplineFollower.h"
#include "game/core/MonoSingleton.h"
#include "game/map/CarController.h"

#include <deque>
#include <vector>

namespace VidorudIvode::TrafficSystem {

/// Spawns pooled cars at the ends of the roads.
class TrafficController final : public MonoSingleton<TrafficController> {
public:
    void BuildPool();
    void SpawnCar();
    void ReturnToPool(CarController& car);

    void Fields(engine::FieldVisitor& f) override;

private:
    bool CanSpawn() const;
    void StartCooldown();

    std::vector<engine::Ref<CarController>> carPrefabs;
    std::vector<WaypointConnectionInfo> terminalWaypoints;
    engine::Ref<engine::SplineContainer> splineContainer;
    engine::Ref<engine::SplineFollower> splineAnimate;
    engine::Ref<engine::Object> poolParent;
    // Also the base for counting active cars, so it must match the number that BuildPool created.
    int initialPoolSize = 5;
    int maxActiveCarsCount = 3;
    float carSpawnCooldownDuration = 5;
    float lookAheadDistance = 3;
    float turnThresholdAngle = 10;
    float directionThreshold = 0.5f;

    std::deque<engine::Ref<CarController>> carPool; // inactive cars
    // False from a spawn until a cooldown ends.
    bool isSpawnEligible = true;
};

} // namespace VidorudIvode::TrafficSystem
