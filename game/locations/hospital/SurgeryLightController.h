#pragma once

#include "engine/core/Vec.h"
#include "engine/input/Pointer.h"
#include "engine/scene/Component.h"
#include "game/core/records/SavableComponent.h"
#include "game/items/drag/InputHandler.h"

#include <optional>
#include <string>

namespace VidorudIvode {

class ClickHandler;
class ClickPointerEvents;

struct SurgeryLightData {
    engine::Vec3 currPos; // of the carriage, in the world
    engine::Vec3 currRot; // of the head, local

    void Fields(engine::FieldVisitor& f)
    {
        f({"CurrPos", "<CurrPos>k__BackingField"}, currPos);
        f({"CurrRot", "<CurrRot>k__BackingField"}, currRot);
    }
};

/// The operating lamp. One grip slides its carriage, the other turns its head; both trail the finger smoothly.
class SurgeryLightController final : public engine::Component, public SavableComponent<SurgeryLightData> {
public:
    SurgeryLightData State() const override;
    void Restore(const SurgeryLightData& record) override;
    ComponentState IsModified() const override { return isModified; }

    void Fields(engine::FieldVisitor& f) override;
    void Started() override;
    void Update() override;

private:
    using PointerEvent = engine::PointerEvent;

    void GrabCarriage(const PointerEvent& event);
    void DragCarriage(const PointerEvent& event);
    void ReleaseCarriage(const PointerEvent& event);
    void SlideCarriage();

    void GrabHead(const PointerEvent& event);
    void DragHead(const PointerEvent& event);
    void ReleaseHead(const PointerEvent& event);
    void TurnHead() const;

    engine::Ref<ClickPointerEvents> movementPointer;
    engine::Ref<engine::Object> movementGO;
    engine::Ref<engine::Object> minPos;
    engine::Ref<engine::Object> maxPos;
    float moveSpeed = 0; // units a second
    engine::Ref<ClickPointerEvents> rotationPointer;
    engine::Ref<engine::Object> rotationGO;
    engine::Vec2 rotationRange{-45, 45};
    float rotationSpeed = 0; // share of the remaining turn, a second
    engine::Ref<ClickHandler> lightClickhandler;

    // Each grip follows one finger at a time.
    std::optional<InputHandler> movementInputHandler;
    std::optional<InputHandler> rotationInputHandler;
    engine::Vec2 movementClickOffset;
    std::optional<engine::Vec2> movementTarget; // until it is reached
    std::optional<float> rotationTarget;        // until the finger lifts
    ComponentState isModified = ComponentState::Unmodified;
};

} // namespace VidorudIvode
