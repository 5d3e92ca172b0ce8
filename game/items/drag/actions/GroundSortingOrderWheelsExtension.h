#pragma once

#include "engine/core/Event.h"
#include "engine/scene/Component.h"
#include "game/core/SpeedMeter.h"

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
    void UpdateSpeed();
    void StopWheels();
    engine::Routine TurnWheels();

    engine::Ref<DragActionGroundSortingOrder> action;
    std::vector<engine::Ref<engine::Object>> wheels;
    SpeedMeter speedMeter; // its speed is also the wheels' turn, in degrees per frame

    engine::RoutineId wheelAnimationCoroutine = 0;
};

} // namespace VidorudIvode
