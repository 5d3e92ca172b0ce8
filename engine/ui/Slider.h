#pragma once

#include "engine/ui/Control.h"

namespace engine {

class UiRect;

/// A number set by a finger along a track.
class Slider final : public Control, public DragTarget {
public:
    void Fields(FieldVisitor& f) override;
    void Created() override { ShowValue(); }
    void PointerDown(const PointerEvent& event) override { Follow(event); }
    void Drag(const PointerEvent& event) override { Follow(event); }

    float Value() const { return value; }
    /// Tells of it when the value is another than before, also when a handler of that sets it.
    void SetValue(float newValue);
    void SetSilently(float newValue);
    float Min() const { return min; }
    float Max() const { return max; }
    void SetRange(float newMin, float newMax);

    Event<float> OnChanged;

private:
    void Follow(const PointerEvent& event);
    float Allowed(float wanted) const;
    void ShowValue() const;

    float min = 0;
    float max = 1;
    float value = 0;
    bool whole = false;
    bool vertical = false;
    Ref<UiRect> handle; // moves along its parent
    Ref<UiRect> fill;   // covers its parent as far as the handle
};

} // namespace engine
