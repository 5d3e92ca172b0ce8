#pragma once

#include "engine/input/Pointer.h"
#include "engine/scene/Component.h"
#include "engine/time/Ease.h"
#include "game/core/names/AudioClipName.h"

#include <string>

namespace VidorudIvode {

class AnimationsController;
class BoundsCollider;

/// A hidden ghost. At a tap it is saved as collected, and a copy of it flies into the panel.
class HalloweenCollectableController final : public engine::Component {
public:
    static constexpr auto FLY_AUDIO_CLIP_NAME = SoundSystem::AudioClipName::SFX_HalloweenRewardCollectGhost;

    /// Starts its idle clip and makes it tappable.
    void Initialize();
    /// "ParkAreaMain_g3"
    std::string GetFullID() const;

    void Fields(engine::FieldVisitor& f) override;

private:
    void OnClick(const engine::PointerEvent& event);
    void FlyToPanel();

    std::string id; // unique in its scene, and never changed: it is saved
    engine::Ref<BoundsCollider> boundsCollider;
    engine::Ref<AnimationsController> animController;
    std::string idleAnimation;
    std::string flyAnimation;
    float flyDuration = 1;
    engine::Ease flyEasing = engine::Ease::Linear;
    int flyTweenId = -1;
};

} // namespace VidorudIvode
