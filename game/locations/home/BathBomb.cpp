/*
 * Lets a bath bomb dissolve in a tub. The bomb hands itself to the tub's receiver, which copies
 * its particle template and plays the copy, and then the bomb is destroyed. The receiver keeps the
 * last bomb and the running particles, so that a new bomb replaces the old effect.
 */
#include "game/locations/home/BathBomb.h"

#include "engine/reflection/Fields.h"
#include "engine/time/Tween.h"
#include "game/items/ItemBase.h"

namespace VidorudIvode {

void ActionBathBombProvider::Fields(engine::FieldVisitor& f)
{
    ActionBase::Fields(f);
    f("BathBombParticles", BathBombParticles);
}

bool ActionBathBombProvider::CanInteractWith(ItemBase& tub) const
{
    return !tub.IsBeingDestroyed() && tub.HasActionOfType<ActionBathBombReceiver>();
}

void ActionBathBombProvider::StartAction(ItemBase& tub)
{
    // Comes before the destruction, because the receiver still reads the template from this bomb.
    tub.GetActionOfType<ActionBathBombReceiver>()->PlayBathBombSequence(*this);
    selfItem->DestroyItem(true, true);
}

void ActionBathBombReceiver::Fields(engine::FieldVisitor& f)
{
    FlagAction::Fields(f);
    f("PlayParticlesPos", playParticlesPos);
    f("ParticlesScale", particlesScale);
}

void ActionBathBombReceiver::PlayBathBombSequence(const ActionBathBombProvider& provider)
{
    // A second start by the same bomb, or a bomb with no template, leaves the current effect
    // running.
    if (lastItemBaseProvider == provider.SelfItem() || !provider.BathBombParticles)
        return;
    lastItemBaseProvider = provider.SelfItem();
    if (currParticles) {
        currParticles->Stop();
        // The delayed call holds the old object itself, since currParticles points to the new copy
        // by the time it runs.
        engine::Object& fading = currParticles->GetObject();
        engine::Tween::Call(fading, DESTROY_PARTICLES_DELAY, [&fading] { Destroy(fading); });
    }

    currParticles = Copy(*provider.BathBombParticles, &GetObject());
    engine::Transform& transform = currParticles->GetTransform();
    transform.SetPosition((playParticlesPos ? playParticlesPos->GetTransform() : GetTransform()).Position());
    transform.SetAngles({});
    transform.SetLocalScale({particlesScale, particlesScale, 0});
    currParticles->Play();
}

} // namespace VidorudIvode
