#pragma once

#include "engine/scene/Component.h"

namespace VidorudIvode {

/// The robot of the glam studio, as far as its hand needs it.
// TODO(mannequins): the robot's states, sequences and styling
class DiziVediruRobotController : public engine::Component {
public:
    bool isAnimationPlaying = false; // a blocking sequence runs

    void Fields(engine::FieldVisitor& f) override;
};

} // namespace VidorudIvode
