#pragma once

#include "engine/scene/Component.h"

#include <string>
#include <vector>

namespace VidorudIvode {

class AnimationsController;

/// Gives a mannequin a random pose for each visit.
class MannequinPoseController final : public engine::Component {
public:
    void Fields(engine::FieldVisitor& f) override;
    void Started() override;

private:
    engine::Ref<AnimationsController> animController;
    std::vector<std::string> clickAnimations;
};

} // namespace VidorudIvode
