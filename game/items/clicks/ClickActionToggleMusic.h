#pragma once

#include "game/items/clicks/ClickActionBase.h"

#include <string>
#include <vector>

namespace engine {
class ParticleSystem;
}

namespace VidorudIvode {

class AnimationsController;

/// A radio or a loudspeaker: a tap switches the music of the place.
class ClickActionToggleMusic : public ClickActionBase {
public:
    void SetAnimState(bool on);
    engine::Event<> OnClickAction;

    void Fields(engine::FieldVisitor& f) override;

protected:
    void CancelClickAction() override {}
    void ExecuteClickAction() override { OnClickAction(); }

private:
    bool hasSpine = true;
    engine::Ref<AnimationsController> animationsController;
    std::vector<engine::Ref<engine::ParticleSystem>> particles;
    std::string onAnimationName;
    std::string offAnimationName;
};

/// One that can be carried to other places, and belongs to the one where it is.
class ClickActionToggleMusicDraggable final : public ClickActionToggleMusic {
public:
    void Started() override;
    void Destroyed() override;
};

} // namespace VidorudIvode
