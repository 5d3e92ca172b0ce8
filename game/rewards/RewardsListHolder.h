#pragma once

#include "game/core/MonoSingleton.h"
#include "game/rewards/RewardsListSO.h"

#include <string>
#include <vector>

namespace RewardsStation {

/// Chooses among the reward lists: those of active events by priority, then the default list. Every room has one,
/// since a gift box can be opened anywhere. A query without an answer returns null.
class RewardsListHolder final : public VidorudIvode::MonoSingleton<RewardsListHolder> {
public:
    using Ids = std::vector<std::string>;

    const std::vector<engine::Ref<RewardsContainerSO>>& DefaultRewards() const { return defaultRewards->Items(); }
    bool HasDefaultRewards() const { return static_cast<bool>(defaultRewards); }
    const RewardsContainerSO* GetRewardsContainer(const std::string& containerID) const;
    /// Counts from 1.
    const RewardsContainerSO* GetDefaultRewardByOrder(int order) const;

    const RewardsContainerSO* GetNewReward(const Ids& claimedRewardsIds) const;
    /// From the seasonal lists only.
    const RewardsContainerSO* FindNewPriorityReward(const Ids& claimedRewardsIds) const;
    bool HasUnclaimedEventReward(const Ids& claimedRewardsIds) const
    {
        return FindNewPriorityReward(claimedRewardsIds);
    }
    int GetUnclaimedEventGiftboxCount(const Ids& claimedRewardsIds) const;

    void LogActiveEventRewards();

    void Fields(engine::FieldVisitor& f) override;

private:
    std::vector<engine::Ref<RewardsListSO>> EventListsByPriority() const;

    engine::Ref<RewardsListSO> defaultRewards;
    engine::Ref<RewardsListSO> allRewards; // every gift that a box can name
    std::vector<engine::Ref<RewardsListSO>> eventRewardsLists;
};

} // namespace RewardsStation
