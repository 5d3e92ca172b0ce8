/*
 * Adds five types of the throwing code to the engine's type registry in one call; the event
 * classes of ThrowEvents are not among them.
 */
#include "game/people/throws/Register.h"

#include "engine/scene/Types.h"
#include "game/people/throws/BasketballRims.h"
#include "game/people/throws/SoccerGoals.h"
#include "game/people/throws/ThrowActionPlaySpineAnimation.h"

void VidorudIvode::RegisterThrows(engine::Types& types)
{
    types.Add<ActionDunk>();
    types.Add<BasketballRimController>();
    types.Add<BasketballRimsManager>();
    types.Add<SoccerGoalController>();
    types.Add<ThrowActionPlaySpineAnimation>();
}
