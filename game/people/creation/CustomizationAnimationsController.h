#pragma once

#include "engine/skeleton/Forward.h"
#include "game/widgets/buttons/Clickable2D.h"

#include <string>
#include <vector>

namespace VidorudIvode {

/// Each tap on the avatar of the dress-up screen strikes its next pose.
class CustomizationAnimationsController final : public Clickable2D {
public:
    void Fields(engine::FieldVisitor& f) override;
    void Created() override;

private:
    void PlayNextPose();

    engine::Ref<engine::Skeleton> skeAnim;
    std::vector<std::string> poseAnimations;
    int animationIndex = 0;
};

} // namespace VidorudIvode
