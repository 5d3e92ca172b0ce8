#include "game/items/clicks/ClickActionParticleStateChanger.h"

#include "engine/particles/ParticleSystem.h"
#include "engine/reflection/Fields.h"
#include "game/core/names/AudioClipName.h"
#include "game/lights/LightSource.h"
#include "game/sound/SoundManager.h"

#include <utility>

using SoundSystem::SoundManager;

namespace VidorudIvode {

void ClickActionParticleStateChanger::Fields(engine::FieldVisitor& f)
{
    ClickActionStateChanger::Fields(f);
    f("particles", particles);
    f("lights", lights);
    f("particlesAudioClip", particlesAudioClip);
    f.Shown("isPlaying", isPlaying);
}

void ClickActionParticleStateChanger::ExecuteStateChangeActions(bool)
{
    const bool on = CurrentState() != 0;
    if (on)
        StartPlaying();
    else
        StopPlaying();
    for (const engine::Ref<LightsSystem::LightSource>& light : lights)
        if (light)
            light->SetEmitsLight(on);
}

void ClickActionParticleStateChanger::StartPlaying()
{
    if (!particles || std::exchange(isPlaying, true))
        return;
    particles->Play();
    SoundManager* sounds = SoundManager::Instance();
    if (sounds && particlesAudioClip != SoundSystem::AudioClipName::None)
        audioSourceId = sounds->PlaySoundSpatial(particlesAudioClip, GetObject())->SetLoop(true).Id();
}

void ClickActionParticleStateChanger::StopPlaying()
{
    if (!particles || !std::exchange(isPlaying, false))
        return;
    particles->Stop();
    if (SoundManager* sounds = SoundManager::Instance())
        sounds->StopSound(std::exchange(audioSourceId, {}));
}

} // namespace VidorudIvode
