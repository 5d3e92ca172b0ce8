#pragma once

#include "engine/particles/ParticleSystem.h"
#include "game/core/names/AudioClipName.h"

namespace SoundSystem {

/// Bubbles that pop: a sound for each particle that ends while its system plays.
class SoundOnParticlesEnd final : public engine::Component {
public:
    void Fields(engine::FieldVisitor& f) override;
    void LateUpdate() override;

private:
    engine::Ref<engine::ParticleSystem> particlesSystem;
    AudioClipName audioName = AudioClipName::None;
    int heard = 0;           // of all that have ended
    bool wasPlaying = false; // it stops in the same frame in which its last one ends
};

} // namespace SoundSystem
