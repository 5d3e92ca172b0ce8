#pragma once

#include "game/rewards/RewardsContainerSO.h"
#include "game/seasons/SeasonalEventSO.h"

#include <string>
#include <string_view>

namespace RewardsStation {

/// Gifts in the order in which they are handed out, all year or during one event.
class RewardsListSO final : public VidorudIvode::IdHoldersContainerSO<RewardsContainerSO>, public engine::Checked {
public:
    int Priority() const { return priority; } // higher lists come first
    bool IsAvailable() const;
    /// Logs where the list differs from its design table.
    void PerformGiftsValidation() const;
    std::vector<std::string> FindFaults() const override;

    void Fields(engine::FieldVisitor& f) override;

private:
    void CheckOrder(const RewardsContainerSO& container, int giftNumber, int order) const;

    int priority = 0;
    VidorudIvode::SeasonalEvent seasonalEvent = VidorudIvode::SeasonalEvent::None;

    // The design table, as blank-separated columns: gift number, its order from 1 or "-", one item in it.
    std::string giftNoList;
    std::string giftOrderList;
    std::string giftItemsList;
};

} // namespace RewardsStation
