/*
 * Plays particles on an avatar while an item that names them is over it. StartAction reads the
 * settings from the item's action and plays at once or after a delay; Play can also set a timer
 * that ends them. StopAction and that timer both go through Stop, which clears both tweens.
 */
#include "game/people/reactions/CharacterParticles.h"

#include "engine/reflection/Fields.h"
#include "engine/time/Tween.h"
#include "game/items/AutoSerializerItems.h"

using engine::Tween;

namespace VidorudIvode {

void ActionPlayCharacterParticle::Fields(engine::FieldVisitor& f)
{
    FlagAction::Fields(f);
    f("particleName", particleName);
    f("useDelay", useDelay);
    f("delayDuration", delayDuration);
    f("stayForDuration", stayForDuration);
    f("stayDuration", stayDuration);
}

void ActionCharacterParticleReceive::Fields(engine::FieldVisitor& f)
{
    ActionBase::Fields(f);
    f("avatarParticlesController", avatarParticlesController);
}

void ActionCharacterParticleReceive::Validate()
{
    ActionBase::Validate();
    AutoSerializerItems::Fill(*this, avatarParticlesController);
}

bool ActionCharacterParticleReceive::CanInteractWith(ItemBase& other) const
{
    return !other.IsAvatar() && other.CurrentStateController && other.HasActionOfType<ActionPlayCharacterParticle>();
}

void ActionCharacterParticleReceive::StartAction(ItemBase& other)
{
    const engine::Ref<ActionPlayCharacterParticle> source = other.GetActionOfType<ActionPlayCharacterParticle>();
    // A start during a pending delay is ignored, so the delay is neither doubled nor restarted.
    if (!source || Tween::IsRunning(delayTweenId))
        return;
    if (!source->useDelay || source->delayDuration <= 0)
        return Play(*source);
    delayTweenId = Tween::Call(*this, source->delayDuration, [this, source] {
        // The item may be gone by the time the delay ends.
        if (source)
            Play(*source);
    });
}

void ActionCharacterParticleReceive::Play(const ActionPlayCharacterParticle& source)
{
    PlayParticle(source.particleName);
    // Captures the kind by value, since the timer may outlast the item.
    if (source.stayForDuration)
        stopTweenId = Tween::Call(*this, source.stayDuration, [this, kind = source.particleName] { Stop(kind); });
}

void ActionCharacterParticleReceive::StopAction(ItemBase& other)
{
    if (const auto* source = other.GetActionOfType<ActionPlayCharacterParticle>())
        Stop(source->particleName);
}

void ActionCharacterParticleReceive::Stop(AvatarParticles kind)
{
    StopParticle(kind);
    // An item that leaves at 0.2 s of a 0.5 s delay must not cause particles afterwards.
    Tween::Cancel(delayTweenId);
    Tween::Cancel(stopTweenId);
}

} // namespace VidorudIvode
