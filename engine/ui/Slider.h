#pragma once

#include "engine/ui/Control.h"

namespace engine {

class UiRect;

/// A slider control: drag along the track to set a number. It follows from the press on, without waiting for a drag,
/// and is a DragTarget only to keep a list around it still.
class Slider final : public Control, public DragTarget {
public:
    void Fields(FieldVisitor& f) override;
    void Created() override;
    void SwitchedOff() override { SetFrames(false); } // lets go of the finger
    void PointerDown(const PointerEvent& event) override;
    void Update() override;

    float Value() const { return value; }
    /// Raises OnChanged if the value changes, even when called from an OnChanged handler.
    void SetValue(float newValue);
    void SetSilently(float newValue);

    Event<float> OnChanged;

private:
    void Follow(Vec2 pixel);
    float Allowed(float wanted) const;
    void ShowValue() const;

    float min = 0;
    float max = 1;
    float value = 0;
    bool whole = false;
    bool vertical = false;
    int finger = 0;
    Vec2 followed;      // the finger's last position
    Ref<UiRect> handle; // moves along its parent
    Ref<UiRect> fill;   // covers its parent as far as the handle
};

} // namespace engine
