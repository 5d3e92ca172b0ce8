#pragma once

#include "engine/core/Vec.h"
#include "engine/reflection/Enum.h"
#include "engine/scene/Component.h"

namespace VidorudIvode {

/// Goes round the place where it was put: upright, or level, towards the viewer and away.
class CircleMovement final : public engine::Component {
public:
    ENGINE_NESTED_ENUM(CircleAroundAxis, Z = 0, Y = 1)

    void Fields(engine::FieldVisitor& f) override;
    void Created() override;
    void Update() override;

private:
    CircleAroundAxis circleAroundAxis = CircleAroundAxis::Z;
    float speed = 5; // radians a second
    float radius = 5;
    engine::Vec3 startPos;
    float angle = 0;
};

} // namespace VidorudIvode
