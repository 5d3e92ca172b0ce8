#pragma once

#include "engine/core/Event.h"
#include "engine/physics/TriggerListener.h"
#include "engine/scene/Component.h"

namespace VidorudIvode {

/// Forwards the trigger enter and exit callbacks of its object's colliders as events.
class TriggerEnterComponent final : public engine::Component, public engine::TriggerListener {
public:
    engine::Event<engine::Collider&> OnTriggerEnterActions;
    engine::Event<engine::Collider&> OnTriggerExitActions;

    void TriggerEnter(engine::Collider& other) override { OnTriggerEnterActions(other); }
    void TriggerExit(engine::Collider& other) override { OnTriggerExitActions(other); }
};

/// Forwards the trigger stay callback, on every physics step, as an event.
class TriggerStayComponent final : public engine::Component, public engine::TriggerStayListener {
public:
    engine::Event<engine::Collider&> OnTriggerStayActions;

    void TriggerStay(engine::Collider& other) override { OnTriggerStayActions(other); }
};

} // namespace VidorudIvode
