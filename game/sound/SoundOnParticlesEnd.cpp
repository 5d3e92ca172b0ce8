/*
 * Plays one positioned sound for each particle that has ended since the previous LateUpdate, by
 * comparing the system's running count with the last one seen.
 */
#include "game/sound/SoundOnParticlesEnd.h"

#include "engine/reflection/Fields.h"
#include "game/core/names/AudioClipName.h"
#include "game/sound/SoundManager.h"

#include <utility>

namespace SoundSystem {

void SoundOnParticlesEnd::Fields(engine::FieldVisitor& f)
{
    f("particlesSystem", particlesSystem);
    f("audioName", audioName);
}

void SoundOnParticlesEnd::LateUpdate()
{
    SoundManager* sounds = SoundManager::Instance();
    if (!particlesSystem || !sounds)
        return;
    // With heard at 5 and Ended() at 8, three sounds are due and heard becomes 8.
    const int ended = particlesSystem->Ended() - std::exchange(heard, particlesSystem->Ended());
    // True if the system was playing last time or is now, so the frame in which it stops still
    // counts. Otherwise the endings are counted as heard but stay silent.
    if (std::exchange(wasPlaying, particlesSystem->IsPlaying()) || wasPlaying)
        for (int i = 0; i < ended; ++i)
            sounds->PlaySoundSpatial(audioName, GetTransform().Position().XY());
}

} // namespace SoundSystem
