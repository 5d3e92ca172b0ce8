/*
 * Adds the sound module's asset type and components to the engine's type registry. The entries are
 * independent of each other, except that MusicObjectsController gets an explicit order because
 * jukeboxes build on the state it sets up when it starts.
 */
#include "game/sound/Register.h"

#include "engine/scene/Types.h"
#include "game/sound/AmbienceController.h"
#include "game/sound/AudioClipSO.h"
#include "game/sound/MusicObjectsController.h"
#include "game/sound/SoundLoadController.h"
#include "game/sound/SoundManager.h"
#include "game/sound/SoundOnParticlesEnd.h"
#include "game/sound/SoundPlayer.h"
#include "game/sound/VolumeUIButton.h"

void SoundSystem::RegisterSounds(engine::Types& types)
{
    types.Add<AudioClipSO>();
    types.Add<SoundLoadController>();
    types.Add<SoundManager>();
    types.Add<MusicObjectsController>().SetOrder(-10); // before jukeboxes, which override its music
    types.Add<AmbienceController>();
    types.Add<VolumeUIButton>();
    types.Add<SoundOnParticlesEnd>();
    types.Add<SoundPlayer>();
}
