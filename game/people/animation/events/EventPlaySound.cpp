/*
 * Plays an animation's sound lists and remembers each started source with its track and list
 * index, so that it can be stopped later. A stop event ends one list on its track, while the
 * track's interrupt or finish ends whatever that track still plays. Both go through StopWhere,
 * which also forgets the entries.
 */
#include "game/people/animation/events/EventPlaySound.h"

#include "engine/skeleton/TrackEntry.h"
#include "game/core/names/AudioClipName.h"
#include "game/people/animation/events/AnimationEventsController.h"
#include "game/people/hands/AvatarItemsController.h"
#include "game/placement/containers/ItemsContainer.h"
#include "game/sound/SoundManager.h"

using SoundSystem::SoundManager;

namespace VidorudIvode {

/// A face stays until another is chosen, but is heard only once.
bool EventPlaySound::IsRepeatedEmote(const AnimationData& data) const
{
    const auto entry = data.Track() == TrackName::Emote ? GetTrackEntry(data) : nullptr;
    return entry && entry->HasCompleted();
}

void EventPlaySound::PlaySound(AnimationData& data, size_t listIndex)
{
    SoundManager* sounds = SoundManager::Instance();
    if (!sounds || listIndex >= data.AudioClipData().size() || IsRepeatedEmote(data))
        return;
    // Comes before the silence test, so a track that has since become silent still ends what this
    // list was playing.
    StopSound(data, listIndex);
    if (animationEventsController.IsSilent(data.Track()))
        return;
    engine::Object& hand = *Hands().LeftHandContainer().GetItemsParent();
    for (const SoundSystem::AudioClipNameData& entry : data.AudioClipData()[listIndex])
        if (entry.audioClipName != SoundSystem::AudioClipName::None)
            playing.push_back({data.Track(), listIndex,
                               sounds->PlaySoundSpatial(entry.audioClipName, hand)->SetLoop(entry.loop).Id()});
    AtInterruptOrFinish(data.Track(), {this, &EventPlaySound::StopAll});
}

// Matching entries are erased even when there is no sound manager, so no outdated source id stays
// behind.
template <class Test>
void EventPlaySound::StopWhere(Test isMeant)
{
    if (SoundManager* sounds = SoundManager::Instance())
        for (const Playing& sound : playing)
            if (isMeant(sound))
                sounds->StopSound(sound.audioSourceID);
    std::erase_if(playing, isMeant);
}

void EventPlaySound::StopSound(const AnimationData& data, size_t listIndex)
{
    // Both values must match: stopping list 0 leaves list 1 of the same track playing, and list 0
    // of another track too.
    StopWhere([&](const Playing& sound) { return sound.track == data.Track() && sound.listIndex == listIndex; });
}

void EventPlaySound::StopAll(AnimationData& data)
{
    StopWhere([&](const Playing& sound) { return sound.track == data.Track(); });
}

} // namespace VidorudIvode
