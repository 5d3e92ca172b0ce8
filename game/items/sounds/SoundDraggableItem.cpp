#include "game/items/sounds/SoundDraggableItem.h"

#include "engine/reflection/Fields.h"
#include "game/core/names/AudioClipName.h"
#include "game/items/AutoSerializerItems.h"
#include "game/items/drag/DragControllerBase.h"
#include "game/sound/SoundManager.h"

using VidorudIvode::ActivateTime;

namespace SoundSystem {

void SoundDraggableItem::ActivateSounds::Fields(engine::FieldVisitor& f)
{
    f("AudioClipName", audioClipName);
    f("ActivateTime", activateTime);
    f("Loop", loop);
}

void SoundDraggableItem::Fields(engine::FieldVisitor& f)
{
    f("activateSounds", activateSounds);
    f("dragController", dragController);
}

void SoundDraggableItem::Validate()
{
    if (!dragController)
        dragController = VidorudIvode::AutoSerializerItems::FindInItem<VidorudIvode::DragControllerBase>(*this);
}

void SoundDraggableItem::Started()
{
    if (!dragController)
        return;
    dragController->OnDraggingStarted.Add(this, &SoundDraggableItem::OnDraggingStarted);
    dragController->OnDraggingStopped.Add(this, &SoundDraggableItem::OnDraggingStopped);
}

void SoundDraggableItem::OnDraggingStarted()
{
    SoundManager* sounds = SoundManager::Instance();
    for (ActivateSounds& sound : activateSounds) {
        if (!sounds || sound.activateTime != ActivateTime::WhileDragging)
            continue;
        const AudioHandle handle = sound.loop
                                       ? sounds->PlaySoundSpatial(sound.audioClipName, GetObject())
                                       : sounds->PlaySoundSpatial(sound.audioClipName, GetTransform().Position().XY());
        sound.currentAudioSourceID = handle->SetLoop(sound.loop).Id();
    }
}

void SoundDraggableItem::OnDraggingStopped()
{
    SoundManager* sounds = SoundManager::Instance();
    for (const ActivateSounds& sound : activateSounds)
        if (sounds && sound.activateTime == ActivateTime::WhileDragging)
            sounds->StopSound(sound.currentAudioSourceID);
        else if (sounds)
            sounds->PlaySoundSpatial(sound.audioClipName, GetTransform().Position().XY());
}

} // namespace SoundSystem
