#pragma once

#include "engine/core/Event.h"
#include "engine/input/Pointer.h"
#include "engine/scene/Component.h"

namespace VidorudIvode {

/// Raises events when a finger presses and releases its object.
class PressRelay final : public engine::Component, public engine::PointerTarget {
public:
    void PointerDown(const engine::PointerEvent&) override { OnPress(); }
    void PointerUp(const engine::PointerEvent&) override { OnRelease(); }

    engine::Event<> OnPress;
    engine::Event<> OnRelease;
};

} // namespace VidorudIvode
