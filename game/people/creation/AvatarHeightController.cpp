#include "game/people/creation/AvatarHeightController.h"

#include "engine/skeleton/Skeleton.h"
#include "engine/skeleton/TrackEntry.h"
#include "game/core/names/TrackName.h"

using engine::Tracks;

namespace VidorudIvode {

float AvatarHeightController::GetClampedAdultHeight(float value)
{
    return engine::Clamp01(value / MAX_ADULT_SLIDER_VALUE);
}

Tracks::Entry AvatarHeightController::SetHeight(engine::Skeleton* skeleton, float alpha, Tracks::Entry heightTrackEntry,
                                                float updateDelta)
{
    if (!skeleton || !(alpha <= MAX_ADULT_SLIDER_VALUE)) // also NaN, from a damaged record
        return nullptr;
    if (!heightTrackEntry)
        heightTrackEntry = skeleton->GetTracks().Play(TrackNameIndexExtensions::Index(TrackName::HeightTrack),
                                                      HEIGHT_ALPHA_ANIMATION_NAME, true);
    if (!heightTrackEntry)
        return nullptr;
    heightTrackEntry->weight = alpha > MAX_ADULT_ALPHA_VALUE ? GetClampedAdultHeight(alpha) : engine::Clamp01(alpha);
    heightTrackEntry->mixSeconds = 0;
    skeleton->Advance(updateDelta);
    return heightTrackEntry;
}

} // namespace VidorudIvode
