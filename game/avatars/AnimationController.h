#pragma once

#include "engine/scene/Component.h"

namespace engine {
class Skeleton;
}

namespace VidorudIvode {

class AnimationData;

/// Lets a person play an animation on top of what the body does by itself.
class AnimationController final : public engine::Component {
public:
    void PlayAnimation(const AnimationData& animation);
    void StopAnimation(const AnimationData& animation);

    void Fields(engine::FieldVisitor& f) override;
    void Validate() override;

private:
    engine::Ref<engine::Skeleton> skeAnim;
};

} // namespace VidorudIvode
