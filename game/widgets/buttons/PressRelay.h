#pragma once

#include "engine/core/Event.h"
#include "engine/input/Pointer.h"
#include "engine/scene/Component.h"

#include <utility>

namespace VidorudIvode {

/// Raises events when a finger presses and releases its object. Switching that off under the finger releases it too.
class PressRelay final : public engine::Component, public engine::PointerTarget {
public:
    void PointerDown(const engine::PointerEvent&) override
    {
        isPressed = true;
        OnPress();
    }
    void PointerUp(const engine::PointerEvent&) override { Release(); }
    void SwitchedOff() override { Release(); }

    engine::Event<> OnPress;
    engine::Event<> OnRelease;

private:
    void Release()
    {
        if (std::exchange(isPressed, false))
            OnRelease();
    }

    bool isPressed = false;
};

} // namespace VidorudIvode
