#pragma once

#include "engine/core/Vec.h"
#include "engine/scene/Component.h"

#include <vector>

namespace VidorudIvode {

/// Drives one of several cars along a path, again and again, and pauses before each leg. With fewer than two points
/// nothing moves.
class StadiumCarController final : public engine::Component {
public:
    void Fields(engine::FieldVisitor& f) override;
    void Started() override;

private:
    void MoveCarToStart();
    void DelayNextPos();
    void GoToNextPos();
    engine::Vec3 CurrentPoint() const;

    std::vector<engine::Ref<engine::Object>> selfVisuals;
    std::vector<engine::Ref<engine::Object>> positions;
    engine::Vec2 speedExtremum; // least and most, in units a second
    engine::Vec2 delayExtremum; // the same, in seconds

    engine::Ref<engine::Object> currentVisual;
    size_t currentPathIndex = 0;
    float currentSpeed = 0;
};

} // namespace VidorudIvode
