/*
 * Makes the hint components known to the engine's type registry, all in one function. A type
 * without a line in that function isn't registered by it, so a new component needs one, along with
 * a header that declares it.
 */
#include "game/hints/Register.h"

#include "engine/scene/Types.h"
#include "game/hints/AlwaysShowMapHint.h"
#include "game/hints/ClothesCollectionTimerDisplay.h"
#include "game/hints/CreateHints.h"
#include "game/hints/GiftHints.h"
#include "game/hints/HintBase.h"
#include "game/hints/HintNewFoodTruck.h"
#include "game/hints/NewStylingItemNotification.h"
#include "game/hints/NewTagDisplay.h"
#include "game/hints/NewTagIndicatorManager.h"
#include "game/hints/NewsletterDuckController.h"
#include "game/hints/OpenCharacterPanelHint.h"
#include "game/hints/StyleYourHouseHint.h"
#include "game/hints/rating/RateUsManager.h"
#include "game/hints/rating/RateUsPanelController.h"
#include "game/hints/rating/RateUsStoreRequestHandler.h"

void VidorudIvode::RegisterHints(engine::Types& types)
{
    // This one goes in through AddBase, the rest through Add. BouncingHint and InterfaceHint,
    // which some of the types below derive from, aren't listed.
    types.AddBase<HintDisplayBase>();
    types.Add<AlwaysShowMapHint>();
    types.Add<ButtonGiftRewardHint>();
    types.Add<ClothesCollectionTimerDisplay>();
    types.Add<CreateAvatarUIHint>();
    types.Add<CreateBabyUIHint>();
    types.Add<GiftTagDisplay>();
    types.Add<HintAnimation>();
    types.Add<HintBase>();
    types.Add<HintCondition>();
    types.Add<HintNewFoodTruck>();
    types.Add<MapRewardController>();
    types.Add<NewStylingItemNotification>();
    types.Add<NewTagDisplay>();
    // Its declaration comes in through NewTagIndicatorManager.h.
    types.Add<NewTagIndicator>();
    types.Add<NewTagIndicatorManager>();
    types.Add<NewsletterDuckController>();
    types.Add<OpenCharacterPanelHint>();
    types.Add<RateUsButton>();
    // This is the class from the rating folder, whose header is the one included above.
    types.Add<RateUsManager>();
    types.Add<RateUsPanelController>();
    types.Add<RateUsStoreRequestHandler>();
    types.Add<RewardTimerTextDisplay>();
    types.Add<StyleYourHouseHint>();
}
