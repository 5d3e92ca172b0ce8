#pragma once

#include "engine/core/Vec.h"
#include "engine/scene/Component.h"

#include <string>
#include <vector>

namespace VidorudIvode {

class AnimationsController;

/// Starts one clip as soon as its object is there.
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

/// Starts one clip of several, after a while, so that not all trees sway alike.
class SpineAnimationPlayWithRandomDelay final : public engine::Component {
public:
    void Fields(engine::FieldVisitor& f) override;
    void Validate() override;
    void Started() override;

private:
    engine::Vec2 timeBounds; // least and most seconds
    std::vector<std::string> randomAnimations;
    engine::Ref<AnimationsController> animController;
};

} // namespace VidorudIvode
