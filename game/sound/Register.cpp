#include "game/sound/Register.h"

#include "engine/scene/Types.h"
#include "game/sound/AudioClipSO.h"
#include "game/sound/SoundDraggableItem.h"
#include "game/sound/SoundLoadController.h"
#include "game/sound/SoundManager.h"
#include "game/sound/VolumeUIButton.h"

void SoundSystem::RegisterSounds(engine::Types& types)
{
    types.Add<AudioClipSO>();
    types.Add<SoundDraggableItem>();
    types.Add<SoundLoadController>();
    types.Add<SoundManager>();
    types.Add<VolumeUIButton>();
}
