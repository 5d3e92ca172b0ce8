/*
 * Switches a particle system, its looping sound and an optional time limit on and off together.
 * Taps and outside calls both end in Play or Stop, which keep isPlaying, the timer and the loop in
 * step. In copy mode Stop reaches the latest copy only.
 */
#include "game/items/clicks/feedback/ClickActionPlayParticles.h"

#include "engine/particles/ParticleSystem.h"
#include "engine/reflection/Fields.h"
#include "engine/scene/Object.h"
#include "engine/time/Tween.h"
#include "game/core/names/AudioClipName.h"

using engine::Tween;

namespace VidorudIvode {

void ClickActionPlayParticles::Fields(engine::FieldVisitor& f)
{
    ClickActionBase::Fields(f);
    f("particles", particles);
    f("duration", duration);
    f("useParticlesClone", useParticlesClone);
    f("particlesAudioClip", particlesAudioClip);
    f.Shown("isPlaying", isPlaying);
}

void ClickActionPlayParticles::ExecuteClickAction()
{
    if (isPlaying && !useParticlesClone)
        Stop();
    else
        Play();
}

void ClickActionPlayParticles::StartPlayingFromOutside()
{
    // Without copies, a repeated start is ignored here, whereas a second tap would stop the
    // particles.
    if (!isPlaying || useParticlesClone)
        Play();
}

void ClickActionPlayParticles::StopPlayingFromOutside()
{
    if (isPlaying)
        Stop();
}

void ClickActionPlayParticles::Play()
{
    if (!particles)
        return;
    // Otherwise the timer of an earlier tap would cut this play short.
    Tween::Cancel(disableTweenId);
    isPlaying = true;
    if (useParticlesClone) {
        instantiatedParticles = engine::Copy(*particles, particles->GetObject().Parent());
        instantiatedParticles->SetWhenOver(engine::ParticlesOver::Destroy); // else every tap leaves an object behind
    }
    (useParticlesClone ? instantiatedParticles : particles)->Play();
    if (duration > 0)
        disableTweenId = Tween::Call(*this, duration, [this] { Stop(); });
    loop.Stop(); // of the previous copy, which nothing else could end
    loop.Start(particlesAudioClip, *this);
}

void ClickActionPlayParticles::Stop()
{
    Tween::Cancel(disableTweenId);
    isPlaying = false;
    // In copy mode current refers to the field instantiatedParticles itself, so the field must not
    // be cleared until the copy has been stopped.
    if (const auto& current = useParticlesClone ? instantiatedParticles : particles)
        current->Stop();
    instantiatedParticles = nullptr;
    loop.Stop();
}

} // namespace VidorudIvode
