/*
 * Turns the start and stop of a drag into sounds. Started settles the list `activateSounds`,
 * filling it from the material if it is empty, and then subscribes to the drag controller. From
 * then on both handlers work from that list alone: WhileDragging entries begin with the drag and
 * are stopped by the ID kept in the entry, and the rest sound on release.
 */
#include "game/items/sounds/SoundDraggableItem.h"

#include "engine/reflection/Fields.h"
#include "game/core/names/AudioClipName.h"
#include "game/items/AutoSerializerItems.h"
#include "game/items/drag/DragControllerBase.h"
#include "game/sound/SoundManager.h"

#include <algorithm>

using VidorudIvode::ActivateTime;

namespace SoundSystem {

namespace {

struct MaterialSounds {
    AudioClipName pickUp, putDown;
};

// Some materials borrow a sound: paper is put down with the generic one and a toy with the plastic
// one. With no default case, a compiler can warn when a new material is not handled; Generic
// reaches the last line.
MaterialSounds SoundsOf(ItemMaterial material)
{
    using enum AudioClipName;
    switch (material) {
    case ItemMaterial::Plastic:
        return {SFX_ObjectPickUpPlastic, SFX_ObjectPutDownPlastic};
    case ItemMaterial::Metal:
        return {SFX_ObjectPickUpMetal, SFX_ObjectPutDownMetal};
    case ItemMaterial::Wood:
        return {SFX_ObjectPickUpWood, SFX_ObjectPutDownWood};
    case ItemMaterial::Glass:
        return {SFX_ObjectPickUpGlass, SFX_ObjectPutDownGlass};
    case ItemMaterial::Paper:
        return {SFX_ObjectPickUpPaper, SFX_ObjectPutDownGeneric};
    case ItemMaterial::Cloth:
        return {SFX_Cloth, SFX_Cloth};
    case ItemMaterial::Food:
        return {SFX_ObjectPickUpFood, SFX_ObjectPutDownFood};
    case ItemMaterial::Toy:
        return {SFX_ObjectPickUpToy, SFX_ObjectPutDownPlastic};
    case ItemMaterial::Box:
        return {SFX_ObjectPickUpBox, SFX_ObjectPutDownBoxThud};
    case ItemMaterial::Generic:
        break;
    }
    return {SFX_ObjectPickUpGeneric, SFX_ObjectPutDownGeneric};
}

} // namespace

void SoundDraggableItem::ActivateSounds::Fields(engine::FieldVisitor& f)
{
    f("AudioClipName", audioClipName);
    f("ActivateTime", activateTime);
    f("Loop", loop);
}

void SoundDraggableItem::Fields(engine::FieldVisitor& f)
{
    f("activateSounds", activateSounds);
    f("material", material);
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
    // One listed entry is enough to keep both material sounds out. An empty list on a Wood item
    // becomes SFX_ObjectPickUpWood while dragging and SFX_ObjectPutDownWood at the end.
    if (activateSounds.empty()) {
        const MaterialSounds sounds = SoundsOf(material);
        activateSounds = {{sounds.pickUp, ActivateTime::WhileDragging}, {sounds.putDown, ActivateTime::OnDragFinish}};
    }
    dragController->OnDraggingStarted.Add(this, &SoundDraggableItem::OnDraggingStarted);
    dragController->OnDraggingStopped.Add(this, &SoundDraggableItem::OnDraggingStopped);
}

AudioClipName SoundDraggableItem::PickUpSound() const
{
    const auto isPickUp = [](const ActivateSounds& sound) {
        return sound.activateTime == ActivateTime::WhileDragging && !sound.loop;
    };
    // Takes the first match. The fallback also serves before Started has filled the list, and for
    // a list with only loops: a Glass item then gives SFX_ObjectPickUpGlass.
    const auto listed = std::ranges::find_if(activateSounds, isPickUp);
    return listed == activateSounds.end() ? SoundsOf(material).pickUp : listed->audioClipName;
}

void SoundDraggableItem::OnDraggingStarted()
{
    SoundManager* sounds = SoundManager::Instance();
    for (ActivateSounds& sound : activateSounds) {
        if (!sounds || sound.activateTime != ActivateTime::WhileDragging)
            continue;
        // A loop is given the object, because the item moves while it lasts; a single sound gets
        // just the position where the item was lifted.
        const AudioHandle handle = sound.loop
                                       ? sounds->PlaySoundSpatial(sound.audioClipName, GetObject())
                                       : sounds->PlaySoundSpatial(sound.audioClipName, GetTransform().Position().XY());
        sound.currentAudioSourceID = handle->SetLoop(sound.loop).Id();
    }
}

void SoundDraggableItem::OnDraggingStopped()
{
    SoundManager* sounds = SoundManager::Instance();
    // Any time other than WhileDragging counts as release here, and the loop flag of such an entry
    // is not used.
    for (const ActivateSounds& sound : activateSounds)
        if (sounds && sound.activateTime == ActivateTime::WhileDragging)
            sounds->StopSound(sound.currentAudioSourceID);
        else if (sounds)
            sounds->PlaySoundSpatial(sound.audioClipName, GetTransform().Position().XY());
}

} // namespace SoundSystem
