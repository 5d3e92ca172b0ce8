/*
 * Passes the gift station's developer controls on to its data manager. Skipping the timer needs a
 * living station, while the shots flag and the gift order are static and can be set without one.
 */
#include "game/devtools/cheats/RewardCheats.h"

#include "game/rewards/RewardsDataManager.h"
#include "services/base/TextUtils.h"
#include "services/devtools/console/Widgets.h"

using RewardsStation::RewardsDataManager;

namespace VidorudIvode {

void CheatSkipRewardTimer::OnButtonClick()
{
    if (auto* station = RewardsDataManager::Instance())
        station->SkipTimer();
}

// Refers to the manager's own flag, so there is no second copy to keep in step.
bool& CheatUnlimitedShots::Flag() const { return *RewardsDataManager::UnlimitedShots; }

void CheatSpawnGiftOrder::OnEndEdit(const std::string& text)
{
    // "3" sets order 3. The placeholder "-" is no integer either, so submitting it just clears the
    // order again.
    if (const auto order = Kivorra::TextUtils::ParseInt(text))
        RewardsDataManager::SetTestGiftOrder(*order);
    else
        Clear();
}

void CheatSpawnGiftOrder::Clear()
{
    inputField = "-";
    RewardsDataManager::ClearTestGiftOrder();
}

void CheatSpawnGiftOrder::Draw()
{
    if (Kivorra::Widgets::TextField(Name(), inputField))
        OnEndEdit(inputField);
    if (Kivorra::Widgets::ButtonBeside("Clear"))
        Clear();
}

} // namespace VidorudIvode
