#pragma once

#include "engine/scene/Component.h"

namespace VidorudIvode {

/// Moves its object sideways under the first finger, and lets it glide on.
class HorizontalCameraScroll final : public engine::Component {
public:
    void SetBounds(float min, float max);
    /// Within the bounds.
    void MoveTo(float x);

    void Fields(engine::FieldVisitor& f) override;
    void Update() override;

private:
    void Drag(float pointerX);
    void Glide();

    float minX = -10;
    float maxX = 10;
    float scrollSensitivity = 0.1f; // units for one screen width of finger travel
    float inertiaDecay = 0.9f;      // of the speed, in 1/60 s
    float maxInertiaSpeed = 20;

    int finger = -1; // the one that drags
    float lastTouchX = 0;
    float inertiaSpeed = 0;
};

} // namespace VidorudIvode
