/*
 * Adds the click feedback components to the engine's type list in one call. The shared base class
 * is not added, only the concrete components.
 */
#include "game/items/clicks/feedback/Register.h"

#include "engine/scene/Types.h"
#include "game/items/clicks/feedback/BabyShowerDisableBalloons.h"
#include "game/items/clicks/feedback/ClickActionPlayParticles.h"
#include "game/items/clicks/feedback/ClickAnimations.h"
#include "game/items/clicks/feedback/ClickFeedback.h"
#include "game/items/clicks/feedback/ClickViewPicture.h"

void VidorudIvode::RegisterClickFeedback(engine::Types& types)
{
    // The list is in alphabetical order. No call uses the result of another, so a new component
    // can simply take its place by name.
    types.Add<BabyShowerDisableBalloons>();
    types.Add<ClickActionLogMessage>();
    types.Add<ClickActionPlayParticles>();
    types.Add<ClickActionPlaySpineAnimationOnce>();
    types.Add<ClickActionSendAnalytics>();
    types.Add<ClickActionShake>();
    types.Add<ClickActionShowObject>();
    types.Add<ClickPlaySpineAnim>();
    types.Add<ClickViewPicture>();
}
