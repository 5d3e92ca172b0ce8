/*
 * Plays one clip when a container receives an item and another when it loses one, by subscribing
 * to the container's events in Started.
 */
#include "game/items/sounds/SoundOnContainerPlacement.h"

#include "engine/reflection/Fields.h"
#include "game/core/names/AudioClipName.h"
#include "game/items/AutoSerializerItems.h"
#include "game/placement/containers/ItemsContainer.h"
#include "game/sound/Sounds.h"

using VidorudIvode::ItemsContainer;

namespace SoundSystem {

void SoundOnContainerPlacement::Fields(engine::FieldVisitor& f)
{
    f("autoSerialize", autoSerialize);
    f("container", container);
    f("audioClipName", audioClipName);
    f("itemRemovedAudioClipName", itemRemovedAudioClipName);
}

void SoundOnContainerPlacement::Validate()
{
    // A container that is already set is kept. With autoSerialize off and none set, the reference
    // stays empty and Started subscribes to nothing.
    if (autoSerialize && !container)
        container = VidorudIvode::AutoSerializerItems::FindInItem<ItemsContainer>(*this);
}

void SoundOnContainerPlacement::Started()
{
    if (!container)
        return;
    // The event before the bounce is used so that the sound comes with the landing, not after the
    // bounce.
    container->OnItemPlacementBeforeBounce.Add(this, &SoundOnContainerPlacement::OnItemPlaced);
    container->OnItemRemoved.Add(this, &SoundOnContainerPlacement::OnItemRemoved);
}

void SoundOnContainerPlacement::OnItemPlaced(VidorudIvode::ItemBase&) { Play(audioClipName); }
void SoundOnContainerPlacement::OnItemRemoved(VidorudIvode::ItemBase&) { Play(itemRemovedAudioClipName); }

void SoundOnContainerPlacement::Play(AudioClipName name) { PlayOn(name, *this); }

} // namespace SoundSystem
