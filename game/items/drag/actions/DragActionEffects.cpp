/*
 * Implements drag actions that swap something when the item is picked up and swap it back or stop
 * it when the item is put down: the bounds box, particles with looping sounds, or an animation
 * clip. Each gets its two calls through the subscription made in DragActionBase::Created, so an
 * override of Created has to call the base.
 */
#include "game/items/drag/actions/DragActionEffects.h"

#include "engine/core/Log.h"
#include "engine/particles/ParticleSystem.h"
#include "engine/physics/BoxCollider.h"
#include "engine/reflection/Fields.h"
#include "game/animation/AnimationsController.h"
#include "game/core/names/AudioClipName.h"
#include "game/items/ItemBase.h"
#include "game/items/colliders/BoundsCollider.h"

namespace VidorudIvode {

// DragActionChangeBounds

void DragActionChangeBounds::Fields(engine::FieldVisitor& f)
{
    DragActionBase::Fields(f);
    f("boundsCollider", boundsCollider);
    f("rotatedScale", rotatedScale);
    f("rotatedOffset", rotatedOffset);
}

void DragActionChangeBounds::Created()
{
    DragActionBase::Created();
    // The box is recorded once, at creation, and not at each pickup. Putting the item down
    // therefore restores this shape even if something else has resized the box since.
    initialScale = boundsCollider->GetBoxCollider().Size();
    initialOffset = boundsCollider->GetBoxCollider().Offset();
}

void DragActionChangeBounds::OnDraggingStarted() { boundsCollider->SetBox(rotatedScale, rotatedOffset); }
void DragActionChangeBounds::OnDraggingStopped() { boundsCollider->SetBox(initialScale, initialOffset); }

// DragActionPlayParticles

void DragActionPlayParticles::AudioClipReference::Fields(engine::FieldVisitor& f) { f("audioClipName", audioClipName); }

void DragActionPlayParticles::Fields(engine::FieldVisitor& f)
{
    DragActionBase::Fields(f);
    f("particles", particles);
    f("loopAudioClips", loopAudioClips);
}

void DragActionPlayParticles::Validate()
{
    DragActionBase::Validate();
    // selfItem is tested first because the message reads its name.
    if (selfItem && !particles)
        engine::LogError("{}", MissingParticlesMessage());
}

std::string DragActionPlayParticles::MissingParticlesMessage() const
{
    return selfItem->Name() + " is missing particles reference for " + Name();
}

void DragActionPlayParticles::PlayParticles()
{
    // Iterates by reference because each entry owns its running loop; StopParticles has to reach
    // the same object to end the sound. The sounds start even when there are no particles.
    for (AudioClipReference& clip : loopAudioClips)
        clip.loop.Start(clip.audioClipName, *this);
    if (particles)
        particles->Play();
    else
        engine::LogWarning("{}", MissingParticlesMessage());
}

void DragActionPlayParticles::StopParticles()
{
    for (AudioClipReference& clip : loopAudioClips)
        clip.loop.Stop();
    if (particles)
        particles->Stop();
}

// DragActionPlaySpineAnimation

void DragActionPlaySpineAnimation::Fields(engine::FieldVisitor& f)
{
    DragActionBase::Fields(f);
    f("trackIndex", trackIndex);
    f("animationsControl", animationsControl);
    f("dragAnim", dragAnim);
    f("setToIdleAfterDrag", setToIdleAfterDrag);
    f("idleAnim", idleAnim);
}

void DragActionPlaySpineAnimation::OnDraggingStarted()
{
    animationsControl->SetAnimation(dragAnim, trackIndex).SetLoop(true);
}

void DragActionPlaySpineAnimation::OnDraggingStopped()
{
    // With the flag off, this action leaves the track as it is.
    if (setToIdleAfterDrag)
        animationsControl->SetAnimation(idleAnim, trackIndex).SetLoop(true);
}

// DragPlaySpineAnim

void DragPlaySpineAnim::Fields(engine::FieldVisitor& f)
{
    DragActionBase::Fields(f);
    f("animationsController", animationsController);
    f("placedAnim", placedAnim);
    f("dragAnim", dragAnim);
}

void DragPlaySpineAnim::Play(const std::string& clip, bool loop)
{
    // A clip that is already on track 0 is not restarted, so a drag and an avatar animation may
    // both ask for it. If both clip names are equal, the second request is skipped and the loop
    // setting stays as first set.
    if (animationsController->GetAnimationName(0) != clip)
        animationsController->SetAnimation(clip, 0).SetLoop(loop);
}

} // namespace VidorudIvode
