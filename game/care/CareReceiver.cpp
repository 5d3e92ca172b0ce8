/*
 * Runs a delayed change on a wearer, and holds the particle, sound and put-on steps that its
 * subclasses share. A subclass asks RefuseWhilePending first, then gives its change to Schedule,
 * which queues it in pendingChanges and starts the interaction particles. From there the change
 * either runs when its time is up or is cancelled through StopAction, and both ways stop those
 * particles.
 */
#include "game/care/CareReceiver.h"

#include "engine/core/Log.h"
#include "engine/reflection/Fields.h"
#include "game/items/AutoSerializerItems.h"
#include "game/people/outfits/AttachmentsHandler.h"
#include "game/people/outfits/catalogue/ItemBaseSO.h"
#include "game/people/outfits/records/AvatarStylingDataManager.h"
#include "game/sound/SoundManager.h"
#include "game/sound/Sounds.h"

#include <utility>

namespace VidorudIvode {

namespace {

// Accepts null, because both particle fields are optional. The colour is set before Play so that
// the first particles already have it. It stays on the system, so a later call without a tint
// shows the colour set last.
void Play(engine::ParticleSystem* particles, std::optional<engine::Color> tint)
{
    if (!particles)
        return;
    if (tint)
        particles->SetStartColor(*tint);
    particles->GetObject().SetActive(true);
    particles->Play();
}

} // namespace

void CareReceiver::Fields(engine::FieldVisitor& f)
{
    ActionBase::Fields(f);
    f("attachmentsHandler", attachmentsHandler);
    f("interactionParticles", interactionParticles);
    f("onApplyParticles", onApplyParticles);
}

void CareReceiver::Validate()
{
    ActionBase::Validate();
    AutoSerializerItems::Fill(*this, attachmentsHandler);
}

bool CareReceiver::RefuseWhilePending() const
{
    if (pendingChanges.IsEmpty())
        return false;
    engine::LogError("Tween item not null");
    return true;
}

void CareReceiver::Schedule(ItemBase& tool, float seconds, std::optional<engine::Color> tint,
                            std::function<void(ItemBase&)> change)
{
    pendingChanges.Start(*this, tool, seconds, [this, change = std::move(change)](ItemBase& item) {
        change(item);
        StopInteractionParticles();
    });
    Play(interactionParticles.Get(), tint);
}

void CareReceiver::StopAction(ItemBase& tool)
{
    // A tool that has nothing pending must not stop the particles: they may be playing for another
    // tool's change.
    if (pendingChanges.Cancel(tool))
        StopInteractionParticles();
}

void CareReceiver::StopInteractionParticles() const
{
    if (interactionParticles)
        interactionParticles->Stop();
}

void CareReceiver::PlayApplyParticles(std::optional<engine::Color> tint) const { Play(onApplyParticles.Get(), tint); }

bool CareReceiver::IsWorn(const ItemBaseSO& item) const
{
    // An eyeshadow selector is worn as its variant for the eye shape; setting it again would take that off.
    const bool isSelector = item.Data().Behavior == CustomBehavior::SetDefaultEyeshadow;
    // A lookup by the selector's own id would miss the variant worn in its place, so for a
    // selector the whole category is asked.
    return isSelector ? attachmentsHandler->IsItemSelected(item.GetCategory())
                      : attachmentsHandler->IsItemSelected(item.GetItemID());
}

bool CareReceiver::TryPutOn(ItemBaseSO& item) const
{
    if (IsWorn(item))
        return false;
    // This comes before SetItem so that the iris is the last thing put on.
    if (item.GetCategory() == Category::Iris)
        AvatarStylingDataManager::TrySetDefaultEyes(*attachmentsHandler, selfItem->InstanceID());
    attachmentsHandler->SetItem(&item);
    attachmentsHandler->RefreshSkeleton();
    return true;
}

// The result lets a caller that goes through several categories stop trying once a sound has
// played.
bool CareReceiver::PlayMakeupSound(Category category, const engine::Component& source)
{
    const bool isMakeup = CategoryExtensions::IsMakeupCategory(category);
    if (isMakeup)
        SoundSystem::PlayAt(SoundSystem::SoundManager::MAKE_UP_AUDIO_CLIP_NAME, source);
    return isMakeup;
}

} // namespace VidorudIvode
