#pragma once

#include "game/items/clicks/ClickActionBase.h"

#include <string>
#include <vector>

namespace engine {
class ParticleSystem;
}

namespace VidorudIvode {

class AnimationsController;

/// A radio or loudspeaker: a tap toggles the scene's music.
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

/// A portable radio; it registers with the scene that it is in.
class ClickActionToggleMusicDraggable final : public ClickActionToggleMusic {
public:
    void Started() override;
    void Destroyed() override;
};

} // namespace VidorudIvode
