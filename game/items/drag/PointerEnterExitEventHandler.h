#pragma once

#include "engine/core/Event.h"
#include "engine/input/Pointer.h"
#include "engine/scene/Component.h"

namespace VidorudIvode {

/// Tells others when a finger comes over the collider beside it, and when it leaves.
class PointerEnterExitEventHandler final : public engine::Component, public engine::PointerTarget {
public:
    engine::Event<> OnPointerEnterAction;
    engine::Event<> OnPointerExitAction;

    void PointerEnter(const engine::PointerEvent&) override { OnPointerEnterAction(); }
    void PointerExit(const engine::PointerEvent&) override { OnPointerExitAction(); }
};

} // namespace VidorudIvode
