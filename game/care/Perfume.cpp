/*
 * Sprays an avatar with a bottle that is dragged onto it. The receiver on the avatar judges the
 * contact and passes its start and end to the bottle. The bottle waits for its delay, looks up the
 * receiver for its body part and hands over pictures, duration and its own instance id. By that id
 * the receiver tells a longer spray from a new cloud.
 */
#include "game/care/Perfume.h"

#include "engine/reflection/Fields.h"
#include "engine/time/Tween.h"
#include "game/analytics/Discoveries.h"
#include "game/analytics/Stats.h"
#include "game/care/ParticleSpriteRandomizer.h"
#include "game/items/ItemBase.h"

using engine::Ref;
using engine::Tween;

namespace VidorudIvode {

void ActionPerfumeProvide::Fields(engine::FieldVisitor& f)
{
    FlagAction::Fields(f);
    f("perfumeDuration", perfumeDuration);
    f("particleSprites", particleSprites);
    f("delay", delay);
    f("perfumeBodyPart", perfumeBodyPart);
    f("useCustomStartSize", useCustomStartSize);
    f("particleStartSize", particleStartSize);
}

void ActionPerfumeProvide::Created()
{
    FlagAction::Created();
    // The tracker needs selfItem, and StartPerfume uses the tracker without a check, so Created
    // must have run before the first contact.
    tracking.emplace(*selfItem);
}

void ActionPerfumeProvide::StartPerfume(ItemBase& avatar)
{
    // A second contact during the delay neither restarts the wait nor counts as another use.
    if (pendingSprays.Contains(avatar))
        return;
    pendingSprays.Start(*this, avatar, delay, [this](ItemBase& sprayed) { Spray(sprayed); });
    // The use is counted at contact, not when the cloud appears, so a spray that is cancelled
    // during the delay has still been reported.
    if (tracking->CanTrackAnalytics()) {
        RuvuDiverAnalytics::ReportRepeatedUse(RuvuDiverAnalytics::Stats::USED_PERFUME_ON_CHARACTER);
        tracking->DisableTracking();
    }
}

void ActionPerfumeProvide::Spray(ItemBase& avatar) const
{
    // The first receiver with the same body part takes the spray; those for other parts stay as
    // they are.
    for (ActionPerfumeReceive* receiver : avatar.GetActionsOfType<ActionPerfumeReceive>())
        if (receiver->PerfumeBodyPart() == perfumeBodyPart) {
            receiver->StartPerfumeEffect(particleSprites, perfumeDuration, selfItem->InstanceID());
            // Passed on with each spray, even when there is no custom size, so that a bottle
            // without one undoes the size that an earlier bottle left behind.
            receiver->SetCustomStartSize(useCustomStartSize ? std::optional(particleStartSize) : std::nullopt);
            return;
        }
}

// The avatar's side

void ActionPerfumeReceive::Fields(engine::FieldVisitor& f)
{
    ActionBase::Fields(f);
    f("particleSpriteRandomizers", particleSpriteRandomizers);
    f("particleSystems", particleSystems);
    f("perfumeBodyPart", perfumeBodyPart);
}

bool ActionPerfumeReceive::CanInteractWith(ItemBase& other) const
{
    const auto* perfume = other.GetActionOfType<ActionPerfumeProvide>();
    // With one receiver for each body part, the last test makes just the matching one react: a
    // Face bottle is refused by the FullBody receiver.
    return selfItem->IsAvatar() && other.IsDragging() && !selfItem->CurrentStateController && perfume &&
           perfume->PerfumeBodyPart() == perfumeBodyPart;
}

void ActionPerfumeReceive::StartAction(ItemBase& bottle)
{
    if (auto* perfume = bottle.GetActionOfType<ActionPerfumeProvide>())
        perfume->StartPerfume(*selfItem);
}

void ActionPerfumeReceive::StopAction(ItemBase& bottle)
{
    if (auto* perfume = bottle.GetActionOfType<ActionPerfumeProvide>())
        perfume->StopPerfume(*selfItem);
}

void ActionPerfumeReceive::StartPerfumeEffect(const std::vector<Ref<engine::Sprite>>& sprites, float duration,
                                              const std::string& perfumeID)
{
    // The same bottle goes straight to the timer. With a duration of 5, a second spray at 3
    // seconds moves the end from 5 to 8.
    if (activeParticleID != perfumeID) {
        // StopEffect clears the id, so the new one has to be stored after it.
        StopEffect();
        activeParticleID = perfumeID;
        for (const Ref<ParticleSpriteRandomizer>& randomizer : particleSpriteRandomizers)
            randomizer->ConfigureTextureSheetAnimation(sprites);
        for (const Ref<engine::ParticleSystem>& particles : particleSystems)
            particles->Play();
    }
    // Without this the earlier timer would still fire and end the prolonged or new cloud too soon.
    Tween::Cancel(stopTweenId);
    stopTweenId = Tween::Call(*this, duration, [this] { StopEffect(); });
}

void ActionPerfumeReceive::StopEffect()
{
    // With the id gone, the next spray of the same bottle counts as new and plays the particles
    // again, instead of merely moving the timer.
    activeParticleID.clear();
    for (const Ref<engine::ParticleSystem>& particles : particleSystems)
        particles->Stop();
}

void ActionPerfumeReceive::SetCustomStartSize(std::optional<engine::NumberRange> size) const
{
    for (const Ref<ParticleSpriteRandomizer>& randomizer : particleSpriteRandomizers)
        randomizer->InitCustomStartSize(size);
}

} // namespace VidorudIvode
