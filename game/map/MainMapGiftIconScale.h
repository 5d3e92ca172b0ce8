#pragma once

#include "engine/core/Vec.h"
#include "engine/scene/Component.h"

namespace VidorudIvode {

/// Lets something on the map pop up as the scene begins.
class MainMapGiftIconScale final : public engine::Component {
public:
    void Fields(engine::FieldVisitor& f) override;
    void Started() override;

private:
    float scaleTime = 1;
    float overshoot = 1; // how far it swings past its size
    engine::Vec3 initialScale;
};

} // namespace VidorudIvode
