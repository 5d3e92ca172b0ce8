/*
 * Walks through a list of marks in seconds and sends one frame rate event as each is reached, with
 * an index that only moves forward.
 */
#include "services/analytics/FPSTrackerListener.h"

#include "services/analytics/DefaultEvents.h"
#include "services/analytics/client/RuvuDiverWrapper.h"
#include "services/base/TextUtils.h"

namespace Kivorra::RuvuDiverPackage {

void FPSTrackerListener::Init()
{
    auto listener = std::make_unique<FPSTrackerListener>();
    if (RuvuDiverWrapper::IsInitialized())
        listener->LoadMarks();
    else
        RuvuDiverWrapper::OnInitialized().Add(listener.get(), &FPSTrackerListener::LoadMarks);
    // The client may already hold the raw pointer; moving the unique_ptr leaves the object at the
    // same address, so that subscription stays valid.
    FPSTrackerController::SetFpsTracker(std::move(listener));
}

void FPSTrackerListener::LoadMarks()
{
    const EventConfig* rule = RuvuDiverWrapper::GetConfigForEvent("fps");
    const std::string marks = rule ? rule->GetString("tracked_on") : "";
    for (const std::string_view mark : TextUtils::Split(marks, ';'))
        if (const auto second = TextUtils::ParseInt(mark))
            trackedOn.push_back(*second);
}

void FPSTrackerListener::Track(int second, int totalFps, int minuteFps)
{
    // CanSendEvent must come first, as it keeps the index in range. Only the current mark is
    // compared, so with "60;30" the 30 waits behind the 60.
    if (!CanSendEvent() || second < trackedOn[currentlyTrackedIndex])
        return;
    ++currentlyTrackedIndex;
    DefaultEvents::TrackFPS(second, totalFps, minuteFps);
}

} // namespace Kivorra::RuvuDiverPackage
