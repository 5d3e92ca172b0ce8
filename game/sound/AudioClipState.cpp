/*
 * Lists the fields of both sound records for a visitor; the ids of playing sounds are left out, as
 * they are runtime state.
 */
#include "game/sound/AudioClipState.h"

#include "engine/reflection/Fields.h"
#include "game/core/names/AudioClipName.h"

namespace SoundSystem {

void AudioClipState::Fields(engine::FieldVisitor& f)
{
    f("AudioClipName", audioClipName);
    f("State", state);
    f("Loop", loop);
    f("NonSpatial", nonSpatial);
}

void AudioClipNameData::Fields(engine::FieldVisitor& f)
{
    f("AudioClipName", audioClipName);
    f("Loop", loop);
}

} // namespace SoundSystem
