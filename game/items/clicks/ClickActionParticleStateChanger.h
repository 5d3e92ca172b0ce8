#pragma once

#include "game/core/names/Forward.h"
#include "game/items/clicks/ClickActionStateChanger.h"
#include "game/sound/Sounds.h"

#include <vector>

namespace engine {
class ParticleSystem;
}
namespace LightsSystem {
class LightSource;
}

namespace VidorudIvode {

/// Plays particles, a sound and lights in every state but 0. Does not raise OnClickStateChanged.
class ClickActionParticleStateChanger final : public ClickActionStateChanger {
public:
    // These do not change the state.
    void StartPlaying();
    void StopPlaying();

    void Fields(engine::FieldVisitor& f) override;
    void SwitchedOn() override { ExecuteStateChangeActions(false); }
    void SwitchedOff() override { StopPlaying(); }

protected:
    void ExecuteStateChangeActions(bool playerClicked) override;
    size_t ListedStates() const override { return 2; } // off and on

private:
    engine::Ref<engine::ParticleSystem> particles;
    std::vector<engine::Ref<LightsSystem::LightSource>> lights;
    SoundSystem::AudioClipName particlesAudioClip{};
    SoundSystem::LoopingSound loop;
    bool isPlaying = false;
};

} // namespace VidorudIvode
