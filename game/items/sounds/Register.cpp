/*
 * Adds the components that give items their sounds to the engine's type registry. None of them
 * sets a start order, so they must not count on one another having started.
 */
#include "game/items/sounds/Register.h"

#include "engine/scene/Types.h"
#include "game/items/sounds/MusicDiscPlayerController.h"
#include "game/items/sounds/SoundDraggableItem.h"
#include "game/items/sounds/SoundOnClick.h"
#include "game/items/sounds/SoundOnContainerPlacement.h"
#include "game/items/sounds/SoundOnItemAnimationsController.h"
#include "game/items/sounds/SoundOnStateChange.h"

void VidorudIvode::RegisterItemSounds(engine::Types& types)
{
    types.Add<SoundSystem::MusicDiscPlayerController>();
    types.Add<SoundSystem::SoundDraggableItem>();
    // This type and the next share SoundOnClick.h, hence seven types from six component headers.
    types.Add<SoundSystem::SoundOnClickActionBase>();
    types.Add<SoundSystem::SoundOnClickHandler>();
    types.Add<SoundSystem::SoundOnContainerPlacement>();
    types.Add<SoundSystem::SoundOnItemAnimationsController>();
    types.Add<SoundSystem::SoundOnStateChange>();
}
