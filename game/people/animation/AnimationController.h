#pragma once

#include "engine/scene/Component.h"
#include "game/items/Forward.h"

namespace engine {
class Skeleton;
}

namespace VidorudIvode {

class AnimationData;

/// Lets a person play an animation on top of what the body does by itself, until someone picks them up.
class AnimationController final : public engine::Component {
public:
    void PlayAnimation(const AnimationData& animation);
    void StopAnimation(const AnimationData& animation);

    void Fields(engine::FieldVisitor& f) override;
    void Validate() override;
    void Started() override;

private:
    void OnDraggingStarted();

    engine::Ref<DragController> dragController;
    engine::Ref<engine::Skeleton> skeAnim;
};

} // namespace VidorudIvode
