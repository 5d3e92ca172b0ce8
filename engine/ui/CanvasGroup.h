#pragma once

#include "engine/scene/Component.h"

namespace engine {

/// Controls alpha, interactability and touch blocking for all UI below it.
class CanvasGroup final : public Component {
public:
    void Fields(FieldVisitor& f) override;
    void SwitchedOn() override;
    void SwitchedOff() override;

    float Alpha() const { return alpha; }
    void SetAlpha(float newAlpha);
    /// Whether its buttons and sliders react.
    bool IsInteractable() const { return interactable; }
    void SetInteractable(bool on) { interactable = on; }
    /// If false, touches pass through to whatever is behind.
    bool BlocksTouches() const { return blocksTouches; }
    void SetBlocksTouches(bool on) { blocksTouches = on; }

    /// Combined setting of all canvas groups on and above the object.
    static bool IsInteractable(const Object& object);

private:
    float alpha = 1;
    bool interactable = true;
    bool blocksTouches = true;
};

} // namespace engine
