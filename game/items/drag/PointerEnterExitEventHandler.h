#pragma once

#include "engine/core/Event.h"
#include "engine/input/Pointer.h"
#include "engine/scene/Component.h"

namespace VidorudIvode {

/// Raises events when a finger enters or leaves the collider on the same object.
class PointerEnterExitEventHandler final : public engine::Component, public engine::PointerTarget {
public:
    engine::Event<> OnPointerEnterAction;
    engine::Event<> OnPointerExitAction;

    void PointerEnter(const engine::PointerEvent&) override { OnPointerEnterAction(); }
    void PointerExit(const engine::PointerEvent&) override { OnPointerExitAction(); }
};

} // namespace VidorudIvode
