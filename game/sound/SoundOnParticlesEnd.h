#pragma once

#include "engine/particles/ParticleSystem.h"
#include "game/core/names/Forward.h"

namespace SoundSystem {

/// Plays a sound for each particle that expires while its system is playing, e.g. popping bubbles.
class SoundOnParticlesEnd final : public engine::Component {
public:
    void Fields(engine::FieldVisitor& f) override;
    void LateUpdate() override;

private:
    engine::Ref<engine::ParticleSystem> particlesSystem;
    AudioClipName audioName{};
    int heard = 0;           // expired particles already handled
    bool wasPlaying = false; // the system stops in the frame in which its last particle expires
};

} // namespace SoundSystem
