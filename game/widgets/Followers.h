#pragma once

#include "engine/core/Vec.h"
#include "engine/scene/Component.h"

namespace VidorudIvode {

/// Keeps level with its target, sideways, upwards or both.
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

/// The end of a hose or cable that someone holds: follows as the above, and may turn too.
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

/// A layer of the scenery: goes with the camera by a part of its way, so that it seems further off.
class ParallaxLayer final : public engine::Component {
public:
    void Fields(engine::FieldVisitor& f) override;
    void Started() override;
    void LateUpdate() override;

private:
    float multiplier = 0; // 1: always in the same place of the view
    bool horizontalOnly = true;
    engine::Ref<engine::Object> optionalFollowTransform; // in place of the camera
    engine::Ref<engine::Object> followTransform;
    engine::Vec3 startFollowPos;
    engine::Vec3 startPos;
};

} // namespace VidorudIvode
