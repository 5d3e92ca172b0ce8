#pragma once

#include "game/core/names/Forward.h"
#include "game/items/clicks/ClickActionBase.h"
#include "game/sound/Sounds.h"

namespace engine {
class ParticleSystem;
}

namespace VidorudIvode {

/// A tap starts particles with a looping sound, and the next stops them. In copy mode every tap
/// plays a new copy, which must destroy itself when it is over.
class ClickActionPlayParticles final : public ClickActionBase {
public:
    void StartPlayingFromOutside();
    void StopPlayingFromOutside();

    void Fields(engine::FieldVisitor& f) override;
    void SwitchedOff() override { StopPlayingFromOutside(); }

protected:
    void CancelClickAction() override {}
    void ExecuteClickAction() override;

private:
    void Play();
    void Stop();

    engine::Ref<engine::ParticleSystem> particles;
    float duration = -1; // not above 0: no time limit
    bool useParticlesClone = false;
    SoundSystem::AudioClipName particlesAudioClip{};

    bool isPlaying = false;
    int disableTweenId = -1;
    engine::Ref<engine::ParticleSystem> instantiatedParticles; // the latest copy
    SoundSystem::LoopingSound loop;
};

} // namespace VidorudIvode
