#pragma once

#include "engine/core/Vec.h"
#include "engine/scene/Component.h"

namespace VidorudIvode {

/// Moves a cloud back and forth while it bobs up and down.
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

/// Hovers around its start position on two sine waves.
class SpriteFloatEffect final : public engine::Component {
public:
    void Fields(engine::FieldVisitor& f) override;
    void Started() override;
    void Update() override;

private:
    float floatSpeed = 1;
    float horizontalAmplitude = 0.1f;
    float verticalAmplitude = 0.1f;
    float randomness = 0; // added to the vertical speed
    engine::Vec3 initialLocalPos;
    float horizontalOffset = 0;
    float verticalOffset = 0;
};

/// Parallax: follows a fraction of another object's movement, so that it looks further away.
class ParallaxObjectController final : public engine::Component {
public:
    void Fields(engine::FieldVisitor& f) override;
    void Started() override;
    void LateUpdate() override;

private:
    engine::Ref<engine::Object> movableParent;
    float parallaxFactor = 0;
    bool isChildOfMovableParent = false; // apply the offset in local space
    engine::Vec3 initialParentPos;
    engine::Vec3 initialLocalPos;
    engine::Vec3 initialWorldPos;
};

} // namespace VidorudIvode
