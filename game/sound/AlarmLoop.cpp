/*
 * Starts and stops an alarm's loop together with its block on the music. The alarm's object
 * identifies the block, so the same alarm must be passed to start and to stop.
 */
#include "game/sound/AlarmLoop.h"

#include "engine/scene/Component.h"
#include "game/core/names/AudioClipName.h"
#include "game/sound/MusicObjectsController.h"

#include <utility>

namespace SoundSystem {

void AlarmLoop::SetRinging(bool ringing, AudioClipName clip, const engine::Component& alarm)
{
    // Stores the new state and compares the old one, so a repeated call adds no second blocker.
    if (std::exchange(isRinging, ringing) == ringing)
        return;
    MusicObjectsController* music = MusicObjectsController::Instance();
    if (ringing) {
        loop.StartEverywhere(clip);
        if (music)
            music->AddMusicBlocker(alarm.GetObject());
    } else {
        loop.Stop();
        if (music)
            music->RemoveMusicBLocker(alarm.GetObject());
    }
}

} // namespace SoundSystem
