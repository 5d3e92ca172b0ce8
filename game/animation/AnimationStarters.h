#pragma once

#include "engine/core/Vec.h"
#include "engine/scene/Component.h"

#include <random>
#include <string>
#include <vector>

namespace VidorudIvode {

class AnimationsController;

/// Starts one clip when the component is created.
class AnimationsControllerSetAnimation final : public engine::Component {
public:
    void Fields(engine::FieldVisitor& f) override;
    void Validate() override;
    void Created() override;

private:
    engine::Ref<AnimationsController> animControl;
    std::string anim;
    bool randomizeStartTime = false;
    bool loop = true;
    int trackIndex = 0;
};

/// Loops a random clip after a random delay, so that trees and the like do not move in sync.
class SpineAnimationPlayWithRandomDelay final : public engine::Component {
public:
    void Fields(engine::FieldVisitor& f) override;
    void Validate() override;
    void Started() override;

private:
    engine::Vec2 timeBounds; // min and max delay, in seconds
    std::vector<std::string> randomAnimations;
    engine::Ref<AnimationsController> animController;
    std::minstd_rand individualRandom; // does not depend on what else happens in the room
};

} // namespace VidorudIvode
