/*
 * Plays a tool's optional particles during contact and limits how often its colour changes are
 * reported, through a helper created on first use.
 */
#include "game/care/CareProvider.h"

#include "engine/reflection/Fields.h"
#include "game/items/ItemBase.h"

namespace VidorudIvode {

void CareProvider::Fields(engine::FieldVisitor& f)
{
    ActionBase::Fields(f);
    f("interactParticleSystem", interactParticleSystem);
}

bool CareProvider::IsCarried() const { return static_cast<bool>(selfItem->CurrentStateController); }

TrackOnceHelper& CareProvider::GetTrackOnceHelper()
{
    // Built from selfItem on the first call and then reused, so selfItem must be set by then.
    return trackOnceHelper ? *trackOnceHelper : trackOnceHelper.emplace(*selfItem);
}

void CareProvider::TrackColorChange(Category category)
{
    if (TrackOnceHelper& gate = GetTrackOnceHelper(); gate.CanTrackAnalytics()) {
        TrackOnceHelper::SendAnalytics(category);
        // Closes the gate after a report, so further colour changes aren't sent until it opens
        // again.
        gate.DisableTracking();
    }
}

void CareProvider::StartAction(ItemBase&)
{
    if (interactParticleSystem)
        interactParticleSystem->Play();
}

void CareProvider::StopAction(ItemBase&)
{
    if (interactParticleSystem)
        interactParticleSystem->Stop();
}

} // namespace VidorudIvode
