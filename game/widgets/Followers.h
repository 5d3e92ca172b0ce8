#pragma once

#include "engine/core/Vec.h"
#include "engine/scene/Component.h"

namespace VidorudIvode {

/// Copies its target's x, y or both.
class TransformFollower final : public engine::Component {
public:
    void Fields(engine::FieldVisitor& f) override;
    void LateUpdate() override;

    void SetTarget(engine::Object* newTarget, bool followX, bool followY);

private:
    engine::Ref<engine::Object> target;
    bool updateX = false;
    bool updateY = false;
};

/// A TransformFollower for the held end of a hose or cable; it can also copy the rotation.
class FuelPumpVisualTransformFollower final : public engine::Component {
public:
    void Fields(engine::FieldVisitor& f) override;
    void PhysicsStep() override { Follow(); }
    void Follow();

    void Initialize(engine::Object* newTarget) { target = newTarget; }

private:
    engine::Ref<engine::Object> target;
    bool updateX = false;
    bool updateY = false;
    bool updatezRot = false;
};

/// Parallax layer: follows a fraction of the camera's movement, so that it looks further away.
class ParallaxLayer final : public engine::Component {
public:
    void Fields(engine::FieldVisitor& f) override;
    void Started() override;
    void LateUpdate() override;

private:
    float multiplier = 0; // 1: fixed on the screen
    bool horizontalOnly = true;
    engine::Ref<engine::Object> optionalFollowTransform; // followed instead of the camera
    engine::Ref<engine::Object> followTransform;
    engine::Vec3 startFollowPos;
    engine::Vec3 startPos;
};

} // namespace VidorudIvode
