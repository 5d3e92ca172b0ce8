/*
 * Adds the contact actions to the given engine::Types, with one Add call for each type, including
 * the several classes that share ContactReactions.h and Scanners.h. The calls are in alphabetical
 * order, which gives a new type one clear place.
 */
#include "game/items/actions/contact/Register.h"

#include "engine/scene/Types.h"
#include "game/items/actions/contact/ActionObjectLock.h"
#include "game/items/actions/contact/ActionRepairReceiver.h"
#include "game/items/actions/contact/ActionSnapToSide.h"
#include "game/items/actions/contact/ContactReactions.h"
#include "game/items/actions/contact/Scanners.h"

void VidorudIvode::RegisterContactActions(engine::Types& types)
{
    types.Add<ActionAppear>();
    types.Add<ActionLogMessage>();
    types.Add<ActionObjectLock>();
    types.Add<ActionObjectLockKey>();
    types.Add<ActionOnPlacementSound>();
    types.Add<ActionRepairReceiver>();
    types.Add<ActionScanProvider>();
    types.Add<ActionScanReceiver>();
    types.Add<ActionSnapToSide>();
    types.Add<ActionStoreItemsDetect>();
    types.Add<ActionXrayReceiver>();
}
