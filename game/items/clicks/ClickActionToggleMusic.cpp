/*
 * Shows whether the music is on, through a looping animation and particle effects. A tap only
 * raises OnClickAction; the visuals change when SetAnimState is called with the new state. The
 * draggable kind also adds itself to the MusicObjectsController at its start and removes itself
 * when it is destroyed.
 */
#include "game/items/clicks/ClickActionToggleMusic.h"

#include "engine/particles/ParticleSystem.h"
#include "engine/reflection/Fields.h"
#include "game/animation/AnimationsController.h"
#include "game/sound/MusicObjectsController.h"

using SoundSystem::MusicObjectsController;

namespace VidorudIvode {

void ClickActionToggleMusic::Fields(engine::FieldVisitor& f)
{
    ClickActionBase::Fields(f);
    f("hasSpine", hasSpine);
    f("animationsController", animationsController);
    f("particles", particles);
    f("onAnimationName", onAnimationName);
    f("offAnimationName", offAnimationName);
}

void ClickActionToggleMusic::SetAnimState(bool on)
{
    // With hasSpine off, an assigned controller is left alone and just the particles react.
    if (hasSpine && animationsController)
        animationsController->SetAnimation(on ? onAnimationName : offAnimationName, 0).SetLoop(true);
    for (const engine::Ref<engine::ParticleSystem>& effect : particles)
        if (effect && on)
            effect->Play();
        else if (effect)
            effect->Stop();
}

void ClickActionToggleMusicDraggable::Started()
{
    if (auto* music = MusicObjectsController::Instance())
        music->AddDraggableMusicObject(*this);
}

void ClickActionToggleMusicDraggable::Destroyed()
{
    if (auto* music = MusicObjectsController::Instance())
        music->RemoveDraggableMusicObject(*this);
}

} // namespace VidorudIvode
