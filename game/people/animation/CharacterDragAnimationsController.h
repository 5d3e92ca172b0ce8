#pragma once

#include "engine/scene/Component.h"
#include "game/items/Forward.h"

#include <string>

namespace engine {
class Skeleton;
}

namespace VidorudIvode {

/// People dangle from the finger that carries them.
class CharacterDragAnimationsController final : public engine::Component {
public:
    /// What the body does when it does nothing else.
    void PlayIdle();

    void Fields(engine::FieldVisitor& f) override;
    void Validate() override;
    void Started() override;

private:
    void OnDraggingStarted();

    engine::Ref<DragController> dragController;
    engine::Ref<engine::Skeleton> skeAnim;
    std::string animationDragMiddle;
    std::string idleAnimation;
};

} // namespace VidorudIvode
