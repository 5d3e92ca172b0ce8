#pragma once

#include "engine/core/Vec.h"
#include "engine/scene/Component.h"

namespace VidorudIvode {

/// A cloud that drifts to and fro, and bobs.
class CloudMoveEffect final : public engine::Component {
public:
    void Fields(engine::FieldVisitor& f) override;
    void Started() override;
    void Update() override;

private:
    float moveSpeed = 0.2f;
    float sineAmplitude = 0.1f;
    float sineFrequency = 1;
    float xDistance = 2;
    engine::Vec3 startPosition;
    engine::Vec3 rightBoundPosition;
};

/// Hovers around its place.
class SpriteFloatEffect final : public engine::Component {
public:
    void Fields(engine::FieldVisitor& f) override;
    void Started() override;
    void Update() override;

private:
    float floatSpeed = 1;
    float horizontalAmplitude = 0.1f;
    float verticalAmplitude = 0.1f;
    float randomness = 0; // by how much faster it moves up and down than sideways
    engine::Vec3 initialLocalPos;
    float horizontalOffset = 0;
    float verticalOffset = 0;
};

/// Goes with another object by a part of its way, so that it seems further off.
class ParallaxObjectController final : public engine::Component {
public:
    void Fields(engine::FieldVisitor& f) override;
    void Started() override;
    void LateUpdate() override;

private:
    engine::Ref<engine::Object> movableParent;
    float parallaxFactor = 0;
    bool isChildOfMovableParent = false; // then it moves within that
    engine::Vec3 initialParentPos;
    engine::Vec3 initialLocalPos;
    engine::Vec3 initialWorldPos;
};

} // namespace VidorudIvode
