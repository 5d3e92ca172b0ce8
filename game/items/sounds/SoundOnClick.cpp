/*
 * Plays a sound at the component's own position when a click event fires. One class listens to a
 * single click action and may swap its sound for the item's own; the other listens to the click
 * handler and plays its clip unchanged. Without a SoundManager both stay silent.
 */
#include "game/items/sounds/SoundOnClick.h"

#include "engine/reflection/Fields.h"
#include "game/core/names/AudioClipName.h"
#include "game/items/clicks/ClickActionBase.h"
#include "game/items/clicks/ClickHandler.h"
#include "game/items/sounds/SoundDraggableItem.h"
#include "game/sound/SoundManager.h"

namespace SoundSystem {

namespace {

void PlayAt(const engine::Component& component, AudioClipName name)
{
    if (SoundManager* sounds = SoundManager::Instance())
        sounds->PlaySoundSpatial(name, component.GetTransform().Position().XY());
}

} // namespace

void SoundOnClickActionBase::Fields(engine::FieldVisitor& f)
{
    f("audioClipName", audioClipName);
    f("clickActionBase", clickActionBase);
}

void SoundOnClickActionBase::Started()
{
    if (clickActionBase)
        clickActionBase->OnHandleClick.Add(this, &SoundOnClickActionBase::Play);
}

void SoundOnClickActionBase::Play()
{
    // Only the generic pick-up clip leads to a search of the parents. Under a Metal item with no
    // listed sounds it becomes SFX_ObjectPickUpMetal; with no SoundDraggableItem found, it plays
    // as it is.
    const auto* handling =
        audioClipName == AudioClipName::SFX_ObjectPickUpGeneric ? GetInParents<SoundDraggableItem>() : nullptr;
    PlayAt(*this, handling ? handling->PickUpSound() : audioClipName);
}

void SoundOnClickHandler::Fields(engine::FieldVisitor& f)
{
    f("audioClipName", audioClipName);
    f("clickHandler", clickHandler);
}

void SoundOnClickHandler::Validate()
{
    if (!clickHandler)
        clickHandler = GetInChildren<VidorudIvode::ClickHandler>(true);
}

void SoundOnClickHandler::Started()
{
    if (clickHandler)
        clickHandler->OnClick.Add(this, &SoundOnClickHandler::Play);
}

void SoundOnClickHandler::Play() { PlayAt(*this, audioClipName); }

} // namespace SoundSystem
