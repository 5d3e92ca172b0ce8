#pragma once

#include "engine/scene/Component.h"

#include <string>

namespace VidorudIvode {

/// Writes the frame rate and the time since the launch into the text on its object. For trying out a scene.
class FPSCounter final : public engine::Component {
public:
    void Fields(engine::FieldVisitor& f) override;
    void Update() override;

private:
    float refresh = 0.5f; // seconds between two samples
    std::string display = "{0} FPS, timePassed: {1}";

    float timer = 0;
    float smoothedDelta = 0;
    int avgFramerate = 0;
};

} // namespace VidorudIvode
