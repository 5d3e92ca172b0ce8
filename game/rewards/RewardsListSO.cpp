/*
 * Decides whether a list of gifts is on offer now, and compares its contents with the design table
 * typed in beside it. The check reads three text columns row by row, finds the gift by number,
 * then tests its position and its item. Results go to the log and change nothing in the list.
 */
#include "game/rewards/RewardsListSO.h"

#include "engine/core/Log.h"
#include "game/core/log/Log.h"
#include "game/seasons/SeasonalEventManager.h"
#include "services/base/TextUtils.h"

#include <algorithm>
#include <iterator>

using engine::LogError;
using engine::Ref;
using namespace Kivorra::TextUtils;
using namespace VidorudIvode;

namespace RewardsStation {
namespace {

// Guards the checks below, which dereference gifts and their items without asking.
bool IsWhole(const Ref<RewardsContainerSO>& gift)
{
    return gift && std::ranges::all_of(gift->RewardItems(), [](const Ref<RewardsItemSO>& item) { return !!item; });
}

void CheckItem(const RewardsContainerSO& container, int giftNumber, std::string_view item)
{
    // Part of the prefab name is enough: "Bear" also matches "BearBlue". One matching reward
    // satisfies the row.
    const auto matches = [&](const Ref<RewardsItemSO>& reward) { return reward->PrefabName().find(item) != item.npos; };
    if (std::ranges::any_of(container.RewardItems(), matches))
        Log::Message(fmt::format("Item: {} found in {}", item, container.Name()), {LogArea::RewardsArea, &container});
    else
        LogError("Item {0} not found in container {1}! | Gift No: {2}", item, container.Name(), giftNumber);
}

} // namespace

void RewardsListSO::Fields(engine::FieldVisitor& f)
{
    IdHoldersContainerSO::Fields(f);
    f("priority", priority);
    f("seasonalEvent", seasonalEvent);
    f("giftNoList", giftNoList);
    f("giftOrderList", giftOrderList);
    f("giftItemsList", giftItemsList);
}

bool RewardsListSO::IsAvailable() const
{
    if (seasonalEvent == SeasonalEvent::None)
        return true;
    const auto* seasons = SeasonalEventManager::Instance();
    if (!seasons)
        LogError("SeasonalEventManager is missing!");
    // Without the manager an event list counts as unavailable, while a list with no event was
    // accepted above and does not need it.
    return seasons && seasons->IsEventActive(seasonalEvent);
}

std::vector<std::string> RewardsListSO::FindFaults() const
{
    ValidateItemsIds();
    PerformGiftsValidation();
    return {}; // both log what they find
}

void RewardsListSO::PerformGiftsValidation() const
{
    if (!std::ranges::all_of(Items(), IsWhole))
        return; // broken references are reported where they stand
    // The same index in all three columns makes a row. With "3 1", "1 -" and "Bear Duck", gift 3
    // must come first in the list and contain a Bear, and gift 1 is skipped for its dash.
    const auto numbers = Split(giftNoList, ' '), orders = Split(giftOrderList, ' '), names = Split(giftItemsList, ' ');
    if (numbers.size() != orders.size() || numbers.size() != names.size())
        return LogError("Gift lists have different lengths!");

    // Runs parallel to Items(), so an index found here is also the index of the gift.
    std::vector<int> containerNumbers;
    std::ranges::transform(Items(), std::back_inserter(containerNumbers), &RewardsContainerSO::GetContainerNumber);
    for (size_t row = 0; row < numbers.size(); ++row) {
        if (orders[row] == "-" || names[row].empty())
            continue;
        const auto number = ParseInt(numbers[row]), order = ParseInt(orders[row]);
        // A row that cannot be read or found ends the whole check, whereas a wrong order or item
        // is logged and the next row follows. Rows are counted from 1 in these messages.
        if (!number)
            return LogError("Gift No. {0} is not a number!", row + 1);
        if (!order)
            return LogError("Gift Order {0} is not a number!", row + 1);
        const auto found = std::ranges::find(containerNumbers, *number);
        if (found == containerNumbers.end())
            return LogError("Gift No. {0} not found in Rewards List!", row + 1);
        const RewardsContainerSO& container = *Items()[static_cast<size_t>(found - containerNumbers.begin())];
        CheckOrder(container, *number, *order);
        CheckItem(container, *number, names[row]);
    }
}

void RewardsListSO::CheckOrder(const RewardsContainerSO& container, int giftNumber, int order) const
{
    const auto isContainer = [&](const Ref<RewardsContainerSO>& listed) { return *listed == container; };
    // The range is tested first because order - 1 is used as an index: order 2 looks at
    // Items()[1].
    if (order < 1 || order > std::ssize(Items()))
        LogError("Gift Order {0} is higher than rewards list length!", order);
    else if (!isContainer(Items()[static_cast<size_t>(order - 1)]))
        LogError("Gift No {} doesn't match container order! Expected index: {} | Actual: {}", giftNumber, order - 1,
                 std::ranges::find_if(Items(), isContainer) - Items().begin());
}

} // namespace RewardsStation
