/*
 * Runs particles, a looping sound and lights while the state is not 0. StartPlaying and
 * StopPlaying handle the particles and the sound, and can also be called directly; the lights
 * follow only the state. isPlaying keeps repeated calls from restarting or stopping the effect
 * twice.
 */
#include "game/items/clicks/ClickActionParticleStateChanger.h"

#include "engine/particles/ParticleSystem.h"
#include "engine/reflection/Fields.h"
#include "game/core/names/AudioClipName.h"
#include "game/lights/LightSource.h"

#include <utility>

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
    // The particles are tested first, so without them isPlaying stays false and no sound starts
    // either. The exchange returns the old value, so a second start leaves here.
    if (!particles || std::exchange(isPlaying, true))
        return;
    particles->Play();
    loop.Start(particlesAudioClip, *this);
}

void ClickActionParticleStateChanger::StopPlaying()
{
    if (!particles || !std::exchange(isPlaying, false))
        return;
    particles->Stop();
    loop.Stop();
}

} // namespace VidorudIvode
