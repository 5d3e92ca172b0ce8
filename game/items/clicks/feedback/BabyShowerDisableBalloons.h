#pragma once

#include "engine/scene/Component.h"
#include "game/items/Forward.h"

#include <string>

namespace engine {
class ParticleSystem;
}

namespace VidorudIvode {

class AnimationsController;

/// A balloon that pops on a tap and is back after a while.
class BabyShowerDisableBalloons final : public engine::Component {
public:
    void Fields(engine::FieldVisitor& f) override;
    void Validate() override;
    void Created() override;

private:
    void OnClick();
    void Pop();
    void Restore();

    engine::Ref<ClickHandler> clickHandler;
    engine::Ref<engine::Object> disableObject; // this object, if not set
    int trackIndex = 0;
    std::string animationName;
    float resetTimer = 0;
    engine::Ref<engine::ParticleSystem> particlesOnDisable; // a template
    engine::Ref<ItemBase> selfItem;
    engine::Ref<AnimationsController> animationsController;

    int tweenId = -1;
};

} // namespace VidorudIvode
