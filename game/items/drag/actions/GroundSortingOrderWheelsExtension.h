#pragma once

#include "engine/core/Event.h"
#include "engine/scene/Component.h"

#include <deque>
#include <vector>

namespace VidorudIvode {

class DragActionGroundSortingOrder;

/// Turns the wheels of an item that is pushed over the floor, by its speed and always clockwise.
class GroundSortingOrderWheelsExtension final : public engine::Component {
public:
    engine::Event<float> OnSpeedUpdate;
    engine::Event<> OnWheelsStop;

    void Fields(engine::FieldVisitor& f) override;
    void Created() override;

private:
    struct PositionRecord {
        float positionX;
        double time;
    };

    void UpdateSpeed();
    void StopWheels();
    engine::Routine TurnWheels();

    engine::Ref<DragActionGroundSortingOrder> action;
    std::vector<engine::Ref<engine::Object>> wheels;
    float smoothingSpeed = 5;
    float averagingPeriod = 0.5f;

    float currentSmoothedSpeed = 0; // degrees per frame
    float clampSpeed = 0;
    std::deque<PositionRecord> positionHistory;
    engine::RoutineId wheelAnimationCoroutine = 0;
};

} // namespace VidorudIvode
