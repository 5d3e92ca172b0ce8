#pragma once

#include "engine/core/Vec.h"
#include "engine/scene/Component.h"
#include "game/map/IntroManager.h"

namespace VidorudIvode {

/// Keeps a map object at a fixed screen position while the town rotates, optionally tilting it.
class ScreenPosFollowEffect final : public engine::Component {
public:
    void Fields(engine::FieldVisitor& f) override;
    void Started() override;
    void LateUpdate() override;

private:
    using Vec2 = engine::Vec2;
    using Vec3 = engine::Vec3;

    void OnIntroStateChanged(IntroState state);
    void OnResized(Vec2 pixels);
    void Lean(Vec3 movement);
    void Move();
    Vec3 GoalPosition() const;

    bool instantMove = false;
    float followSpeed = 5;
    bool shouldRotate = false;
    float maxRotationAngle = 20;
    float rotationSpeed = 5;
    float rotationSensitivity = 1;
    engine::Ref<engine::Object> mapMoveParent;

    bool initialized = false;
    Vec2 normalizedScreenPos; // 0 to 1
    Vec3 initialWorldPos;
    Vec3 previousPosition; // of the parent
};

} // namespace VidorudIvode
