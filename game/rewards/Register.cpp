/*
 * Adds the gift station's assets and components to the engine's type table, in a single call. The
 * entries are independent of each other, and one of them also gets an explicit order, because its
 * work has to come after that of the closets. A new type of the station needs an entry of its own
 * here.
 */
#include "game/rewards/Register.h"

#include "engine/scene/Types.h"
#include "game/rewards/RewardsCannon.h"
#include "game/rewards/RewardsDataManager.h"
#include "game/rewards/RewardsDestroyedItemsManager.h"
#include "game/rewards/RewardsGiftboxController.h"
#include "game/rewards/RewardsListHolder.h"
#include "game/rewards/RewardsMeter.h"
#include "game/rewards/RewardsPlatforms.h"
#include "game/rewards/RewardsScreen.h"
#include "game/rewards/RewardsSequenceManager.h"
#include "game/rewards/RewardsTimerBar.h"

void RewardsStation::RegisterRewards(engine::Types& types)
{
    types.Add<RewardsItemSO>();
    types.Add<RewardsContainerSO>();
    types.Add<RewardsListSO>();
    types.Add<RewardsListHolder>();
    types.Add<RewardsDataManager>();
    types.Add<RewardsTestTimeSkip>();
    types.Add<RewardsCannon>();
    types.Add<RewardsMeter>();
    types.Add<RewardsPlatforms>();
    types.Add<RewardsScreen>();
    types.Add<RewardsTimerBar>();
    types.Add<RewardsSequenceManager>();
    types.Add<RewardsGiftboxController>();
    types.Add<RewardsDestroyedItemsManager>().SetOrder(1); // the closets open their saved pages first
}
