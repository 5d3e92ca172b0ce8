/*
 * Makes the avatar bar's types known to the engine through a single call, which adds them one
 * after another to the registry it is given.
 */
#include "game/people/bar/Register.h"

#include "engine/scene/Types.h"
#include "game/people/bar/AvatarLimitPopup.h"
#include "game/people/bar/AvatarParentDataSavableComponent.h"
#include "game/people/bar/AvatarPoolController.h"
#include "game/people/bar/AvatarSelectionManager.h"
#include "game/people/bar/AvatarSelectionPlacement.h"
#include "game/people/bar/AvatarSelectionSpawner.h"
#include "game/people/bar/AvatarsContainer.h"
#include "game/people/bar/PagesController.h"
#include "game/people/bar/PagesIndicatorController.h"
#include "game/people/bar/SelectionBarController.h"
#include "game/people/bar/Suitcase.h"

// AvatarsDataController is not in the list, as it is no Component and its constructor needs
// arguments. The entries are in alphabetical order, which makes a forgotten one easier to spot.
void VidorudIvode::RegisterAvatarBar(engine::Types& types)
{
    types.Add<AvatarLimitPopup>();
    types.Add<AvatarParentDataSavableComponent>();
    types.Add<AvatarPoolController>();
    types.Add<AvatarSelectionManager>();
    types.Add<AvatarSelectionParticlesController>();
    types.Add<AvatarSelectionPlacement>();
    types.Add<AvatarSelectionSpawner>();
    types.Add<AvatarsContainer>();
    types.Add<ItemsContainerTouchHandler>();
    types.Add<ItemsSelectionSlot>();
    types.Add<PagesController>();
    types.Add<PagesIndicatorController>();
    types.Add<SelectionBarController>();
}
