/*
 * Adds the mannequin types to the engine's type table in a single function. The concrete classes
 * are listed, while the base shared by the makeup and brush receivers is not, as only the
 * receivers derived from it are added.
 */
#include "game/mannequins/Register.h"

#include "engine/scene/Types.h"
#include "game/mannequins/ActionMannequinStylingItemReceiver.h"
#include "game/mannequins/MannequinController.h"
#include "game/mannequins/MannequinDataController.h"
#include "game/mannequins/MannequinItemClickPointerEvents.h"
#include "game/mannequins/MannequinMakeupReceivers.h"
#include "game/mannequins/MannequinNeckSecret.h"
#include "game/mannequins/MannequinPoseController.h"

void VidorudIvode::RegisterMannequins(engine::Types& types)
{
    types.Add<ActionMannequinDressUpBrushReceive>();
    types.Add<ActionMannequinDressUpItemColorReceive>();
    types.Add<ActionMannequinDressUpItemReceive>();
    types.Add<ActionMannequinStylingItemReceiver>();
    // Has no header named after it above; its declaration arrives through one of the other
    // includes.
    types.Add<MannequinConfiguration>();
    types.Add<MannequinController>();
    types.Add<MannequinDataController>();
    types.Add<MannequinItemClickPointerEvents>();
    types.Add<MannequinNeckSecretController>();
    types.Add<MannequinNeckStateController>();
    types.Add<MannequinPoseController>();
}
