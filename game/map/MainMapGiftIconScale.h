#pragma once

#include "engine/core/Vec.h"
#include "engine/scene/Component.h"

namespace VidorudIvode {

/// Scales a map icon up with an elastic ease when the scene starts.
class MainMapGiftIconScale final : public engine::Component {
public:
    void Fields(engine::FieldVisitor& f) override;
    void Started() override;

private:
    float scaleTime = 1;
    float overshoot = 1; // multiplier for the overshoot
    engine::Vec3 initialScale;
};

} // namespace VidorudIvode
