/*
 * Adds up play time in saved data and reports each milestone once, in ascending order. The last
 * milestone taken is saved too, so a new Milestones object queues only the later ones.
 */
#include "game/analytics/Milestones.h"

#include "engine/time/Time.h"
#include "game/analytics/AnalyticsTimeStampsRangeSO.h"
#include "services/base/SavedData.h"

#include <fmt/format.h>

using Kivorra::SavedData;

namespace VidorudIvode {

Milestones::Milestones(const AnalyticsTimeStampsRangeSO* timeStamps, std::string key) : lastSentKey(std::move(key))
{
    if (!timeStamps)
        return;
    // The default of -1 lets a milestone at 0 seconds through. With 60 saved, the stamps 60, 300,
    // 300, 120 leave only 300.
    int last = SavedData::GetInt(lastSentKey, -1);
    for (const int stamp : timeStamps->sendTimeStamps)
        if (stamp > last) // also drops duplicates and stamps out of order
            timeStampsQueue.push_back(last = stamp);
}

std::optional<int> Milestones::TakeReached(int seconds)
{
    if (IsEmpty() || seconds < timeStampsQueue.front())
        return {};
    // One milestone per call; if several have passed, later calls take the rest.
    const int reached = timeStampsQueue.front();
    timeStampsQueue.pop_front();
    SavedData::SetInt(lastSentKey, reached);
    return reached;
}

std::string Milestones::GetTimeFormat(int seconds)
{
    // 3725 seconds become "1:02:05".
    return fmt::format("{}:{:02}:{:02}", seconds / 3600, seconds % 3600 / 60, seconds % 60);
}

PlayTimeCounter::PlayTimeCounter(const AnalyticsTimeStampsRangeSO* timeStamps, std::string key, std::string lastSentKey)
    : milestones(timeStamps, std::move(lastSentKey)), playTimeKey(std::move(key))
{
}

std::optional<std::string> PlayTimeCounter::CountFrame()
{
    if (IsFinished())
        return {};
    uncountedTime += engine::Time::Delta();
    const int passed = static_cast<int>(uncountedTime);
    // Keeps the fraction for later frames: 1.03 counts one second and carries 0.03.
    uncountedTime -= passed;
    const int seconds = SavedData::GetInt(playTimeKey) + passed;
    if (passed > 0)
        SavedData::SetInt(playTimeKey, seconds);
    // The text shows the current play time, which can be later than the milestone reached.
    return milestones.TakeReached(seconds) ? std::optional(Milestones::GetTimeFormat(seconds)) : std::nullopt;
}

} // namespace VidorudIvode
