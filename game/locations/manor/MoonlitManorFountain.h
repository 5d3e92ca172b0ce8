#pragma once

#include "engine/particles/ParticleSystem.h"
#include "game/core/names/Forward.h"
#include "game/items/Forward.h"
#include "game/placement/Forward.h"

#include <string>

namespace VidorudIvode {

class AnimationsController;

/// A fountain that stands raised while the right item lies in its basin.
class MoonlitManorFountain final : public engine::Component {
public:
    void Fields(engine::FieldVisitor& f) override;
    void Started() override;

private:
    void OnItemPlaced(ItemBase& item);
    void OnItemRemoved(ItemBase& item);
    void Move(bool up);

    engine::Ref<PlacementBase> placement;
    engine::Ref<AnimationsController> animationsController;
    std::string idleAnimationLowered;
    std::string idleAnimationRaised;
    std::string risingAnimation;
    std::string loweringAnimation;
    engine::Ref<ItemIDMapperContainer> itemIDMapperContainer;
    engine::Ref<engine::ParticleSystem> particles; // while it moves
    SoundSystem::AudioClipName riseAudioClip{};

    bool isRaised = false; // or rising
};

} // namespace VidorudIvode
