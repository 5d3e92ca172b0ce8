#include "game/people/animation/events/EventPlaySound.h"

#include "game/core/names/AudioClipName.h"
#include "game/people/animation/events/AnimationEventsController.h"
#include "game/people/hands/AvatarItemsController.h"
#include "game/placement/containers/ItemsContainer.h"
#include "game/sound/SoundManager.h"

using SoundSystem::SoundManager;

namespace VidorudIvode {

void EventPlaySound::PlaySound(AnimationData& data, size_t listIndex)
{
    SoundManager* sounds = SoundManager::Instance();
    if (!sounds || listIndex >= data.AudioClipData().size() || animationEventsController.IsSilent(data.Track()))
        return;
    StopSound(data, listIndex);
    engine::Object& hand = *Hands().LeftHandContainer().GetItemsParent();
    for (const SoundSystem::AudioClipNameData& entry : data.AudioClipData()[listIndex])
        if (entry.audioClipName != SoundSystem::AudioClipName::None)
            playing.push_back({data.Track(), listIndex,
                               sounds->PlaySoundSpatial(entry.audioClipName, hand)->SetLoop(entry.loop).Id()});
    AtInterruptOrFinish(data.Track(), {this, &EventPlaySound::StopAll});
}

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
    StopWhere([&](const Playing& sound) { return sound.track == data.Track() && sound.listIndex == listIndex; });
}

void EventPlaySound::StopAll(AnimationData& data)
{
    StopWhere([&](const Playing& sound) { return sound.track == data.Track(); });
}

} // namespace VidorudIvode
