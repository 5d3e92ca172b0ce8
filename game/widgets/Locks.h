#pragma once

#include "engine/core/Vec.h"
#include "engine/reflection/Enum.h"
#include "engine/scene/Component.h"
#include "engine/ui/UiRect.h"

namespace VidorudIvode {

/// Keeps a UI rectangle at the anchors and offsets that it had at the start.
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

/// Keeps a fixed world position, regardless of its parent.
class LockPosition final : public engine::Component {
public:
    void Fields(engine::FieldVisitor& f) override;
    void Update() override;

private:
    engine::Vec3 initialPosition;
};

/// Keeps the world rotation at zero, regardless of its parent.
class NoRotationApplier final : public engine::Component {
public:
    void LateUpdate() override;
};

/// Moves the object to the centre or a corner of the camera's view when the scene starts.
class PositionInCameraView final : public engine::Component {
public:
    ENGINE_NESTED_ENUM(PositionType, Center = 0, TopLeft = 1, TopRight = 2, BottomLeft = 3, BottomRight = 4)

    void Fields(engine::FieldVisitor& f) override;
    void Started() override { SetPosition(); }
    void SetPosition();

private:
    PositionType positionType = PositionType::Center;
    // Inset from the corner towards the opposite one, 0 to 1.
    float anchorPointX = 0;
    float anchorPointY = 0;
};

} // namespace VidorudIvode
