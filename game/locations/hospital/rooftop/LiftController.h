#pragma once

#include "engine/render/SpriteRenderer.h"
#include "game/locations/hospital/rooftop/StartRecordComponent.h"

namespace VidorudIvode {

class ClickPointerEvents;
class LiftSavableComponent;
class PointerEnterExitEventHandler;

struct LiftSaveData {
    float normalizedPosition = 0;

    void Fields(engine::FieldVisitor& f) { f("normalizedPosition", normalizedPosition); }
};

/// A platform that moves between two points while one of its buttons is held.
class LiftController final : public engine::Component {
public:
    /// 0 at the bottom, 1 at the top.
    float GetNormalizedPosition() const { return currentNormalizedPosition; }
    LiftSaveData GetSaveData() const { return {currentNormalizedPosition}; }

    void Fields(engine::FieldVisitor& f) override;
    void Started() override;
    void Update() override;

private:
    struct Button {
        engine::Ref<ClickPointerEvents> pointerEvents;
        engine::Ref<PointerEnterExitEventHandler> pointerHandler;
        engine::Ref<engine::Object> light; // on while the lift can move this way
        bool isMoving = false;
        bool isPointerOver = false;
    };

    void Connect(Button& button);
    engine::Vec3 Travel() const; // from the bottom to the top
    float MeasurePosition() const;
    void MoveTo(float position);
    void UpdateLightsAndShadow() const;

    engine::Ref<engine::Object> bottomPoint;
    engine::Ref<engine::Object> topPoint;
    engine::Ref<engine::Object> liftTransform;
    Button down;
    Button up;
    float moveSpeed = 0; // units a second
    engine::Ref<LiftSavableComponent> savableComponent;
    engine::Ref<engine::Object> shadowTransform;
    engine::Ref<engine::SpriteRenderer> shadowRenderer;

    float currentNormalizedPosition = 0;
};

class LiftSavableComponent final : public StartRecordComponent<LiftController, LiftSaveData> {
public:
    void Fields(engine::FieldVisitor& f) override { f("controller", controller); }
};

} // namespace VidorudIvode
