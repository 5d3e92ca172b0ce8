#pragma once

#include "engine/scene/Component.h"

namespace engine {

/// Shows, greys out and opens to touches all of the interface below it as one.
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
    /// Whether touches end here; else they go through to what lies behind.
    bool BlocksTouches() const { return blocksTouches; }
    void SetBlocksTouches(bool on) { blocksTouches = on; }
    bool IgnoresParents() const { return ignoresParents; }

    /// What all groups from the object upwards make of one thing.
    static bool IsInteractable(const Object& object);

private:
    float alpha = 1;
    bool interactable = true;
    bool blocksTouches = true;
    bool ignoresParents = false;
};

} // namespace engine
