#pragma once

#include "engine/core/Vec.h"
#include "engine/reflection/Enum.h"
#include "engine/scene/Component.h"
#include "engine/ui/UiRect.h"

namespace VidorudIvode {

/// Undoes whatever moves or stretches a rectangle of the interface after its start.
class LockAnchors final : public engine::Component {
public:
    void Fields(engine::FieldVisitor& f) override;
    void Validate() override;
    void Started() override;
    void Update() override;

private:
    engine::Ref<engine::UiRect> targetRectTransform;
    engine::Vec2 initialAnchorMin;
    engine::Vec2 initialAnchorMax{1, 1};
    engine::Vec2 initialOffsetMin;
    engine::Vec2 initialOffsetMax;
};

/// Stays at one place of the world, whatever it hangs on.
class LockPosition final : public engine::Component {
public:
    void Fields(engine::FieldVisitor& f) override;
    void Update() override;

private:
    engine::Vec3 initialPosition;
};

/// Stays upright, whatever it hangs on.
class NoRotationApplier final : public engine::Component {
public:
    void LateUpdate() override;
};

/// Stands in the middle or in a corner of what the camera sees as the scene starts.
class PositionInCameraView final : public engine::Component {
public:
    ENGINE_NESTED_ENUM(PositionType, Center = 0, TopLeft = 1, TopRight = 2, BottomLeft = 3, BottomRight = 4)

    void Fields(engine::FieldVisitor& f) override;
    void Started() override { SetPosition(); }
    void SetPosition();

private:
    PositionType positionType = PositionType::Center;
    // How far from the corner towards the opposite one, 0 to 1.
    float anchorPointX = 0;
    float anchorPointY = 0;
};

} // namespace VidorudIvode
