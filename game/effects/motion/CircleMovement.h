#pragma once

#include "engine/core/Vec.h"
#include "engine/reflection/Enum.h"
#include "engine/scene/Component.h"

namespace VidorudIvode {

/// Moves in a circle around its start position, in the x-y or the x-z plane.
class CircleMovement final : public engine::Component {
public:
    ENGINE_NESTED_ENUM(CircleAroundAxis, Z = 0, Y = 1)

    void Fields(engine::FieldVisitor& f) override;
    void Created() override;
    void Update() override;

private:
    CircleAroundAxis circleAroundAxis = CircleAroundAxis::Z;
    float speed = 5; // radians per second
    float radius = 5;
    engine::Vec3 startPos;
    float angle = 0;
};

} // namespace VidorudIvode
