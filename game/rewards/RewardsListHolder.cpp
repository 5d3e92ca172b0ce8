/*
 * Answers which gift comes next and which gift an id stands for. The caller passes in the ids
 * already claimed; nothing here remembers them, so the same question gives the same answer until
 * the lists or the active events change. Event lists are tried by falling priority, and the
 * default list only when they yield nothing.
 */
#include "game/rewards/RewardsListHolder.h"

#include "engine/core/Log.h"
#include "game/core/log/Log.h"

#include <algorithm>
#include <functional>

using engine::Ref;
using namespace VidorudIvode;

namespace RewardsStation {
namespace {

bool IsClaimed(const RewardsContainerSO& container, const RewardsListHolder::Ids& claimed)
{
    return std::ranges::find(claimed, container.Id()) != claimed.end();
}

// The order of the list decides: with A, B and C listed and A claimed, B is returned. Null means
// that everything in the list is claimed.
const RewardsContainerSO* FindUnclaimedReward(const RewardsListSO& list, const RewardsListHolder::Ids& claimed)
{
    for (const Ref<RewardsContainerSO>& container : list.Items()) {
        const bool isClaimed = IsClaimed(*container, claimed);
        Log::MessageFormat(LogArea::RewardsArea,
                           isClaimed ? "Reward ({0}) [id:{1}] was already claimed, skipping it"
                                     : "Found new reward ({0}) [id:{1}]",
                           std::string(container->Name()), container->Id());
        if (!isClaimed)
            return container.Get();
    }
    return nullptr;
}

} // namespace

void RewardsListHolder::Fields(engine::FieldVisitor& f)
{
    f("defaultRewards", defaultRewards);
    f("allRewards", allRewards);
    f("eventRewardsLists", eventRewardsLists);
    f.Method("LogActiveEventRewards", this, &RewardsListHolder::LogActiveEventRewards);
}

const RewardsContainerSO* RewardsListHolder::GetRewardsContainer(const std::string& containerID) const
{
    // Only allRewards is searched, so a gift that stands just in an event or default list is not
    // found by its id.
    return allRewards->GetItemByID(containerID);
}

const RewardsContainerSO* RewardsListHolder::GetDefaultRewardByOrder(int order) const
{
    // Order 1 is index 0. In a list of five, 0 and 6 are both logged and give null.
    if (order >= 1 && order <= std::ssize(DefaultRewards()))
        return DefaultRewards()[static_cast<size_t>(order - 1)].Get();
    engine::LogError("Reward with order {0} not found in default rewards list!", order);
    return nullptr;
}

const RewardsContainerSO* RewardsListHolder::GetNewReward(const Ids& claimedRewardsIds) const
{
    const RewardsContainerSO* seasonal = FindNewPriorityReward(claimedRewardsIds);
    return seasonal ? seasonal : FindUnclaimedReward(*defaultRewards, claimedRewardsIds);
}

std::vector<Ref<RewardsListSO>> RewardsListHolder::EventListsByPriority() const
{
    // Sorting works on a copy, so the configured order stays. Lists of equal priority keep that
    // order: priorities 1, 5, 5 become the first 5, the second 5, then 1.
    std::vector<Ref<RewardsListSO>> lists = eventRewardsLists;
    std::ranges::stable_sort(lists, std::greater(), &RewardsListSO::Priority);
    return lists;
}

const RewardsContainerSO* RewardsListHolder::FindNewPriorityReward(const Ids& claimedRewardsIds) const
{
    // An event list that is unavailable or fully claimed passes the search on to the next. The
    // result points to the container itself, so it does not depend on the temporary vector of
    // lists.
    for (const Ref<RewardsListSO>& list : EventListsByPriority())
        if (const auto* reward = list->IsAvailable() ? FindUnclaimedReward(*list, claimedRewardsIds) : nullptr)
            return reward;
    return nullptr;
}

int RewardsListHolder::GetUnclaimedEventGiftboxCount(const Ids& claimedRewardsIds) const
{
    int count = 0;
    // Order does not matter for a count, so the lists are not sorted. A gift that stands in two
    // available lists counts twice.
    for (const Ref<RewardsListSO>& list : eventRewardsLists)
        if (list->IsAvailable())
            for (const Ref<RewardsContainerSO>& container : list->Items())
                count += IsClaimed(*container, claimedRewardsIds) ? 0 : 1;
    return count;
}

void RewardsListHolder::LogActiveEventRewards()
{
    engine::LogInfo("Active Event Rewards:");
    for (const Ref<RewardsListSO>& list : EventListsByPriority())
        if (list->IsAvailable())
            engine::LogInfo("- {0} (Priority: {1})", list->Name(), list->Priority());
        else
            engine::LogInfo("- {} (Unavailable)", list->Name());
}

} // namespace RewardsStation
