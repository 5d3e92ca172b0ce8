#include "game/hints/Register.h"

#include "engine/scene/Types.h"
#include "game/hints/HintBase.h"
#include "game/hints/NewTagDisplay.h"
#include "game/hints/NewTagIndicatorManager.h"
#include "game/hints/NewsletterDuckController.h"
#include "game/hints/RateUsManager.h"

void VidorudIvode::RegisterHints(engine::Types& types)
{
    types.AddBase<HintDisplayBase>();
    types.Add<HintAnimation>();
    types.Add<HintBase>();
    types.Add<HintCondition>();
    types.Add<NewTagDisplay>();
    types.Add<NewTagIndicator>();
    types.Add<NewTagIndicatorManager>();
    types.Add<NewsletterDuckController>();
    types.Add<RateUsManager>();
}
