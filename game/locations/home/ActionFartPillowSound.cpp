/*
 * Plays a sound when an avatar lands after being let go over the cushion. StartAction subscribes
 * to the avatar's placement event, StopAction unsubscribes, and the event plays the clip at the
 * cushion.
 */
#include "game/locations/home/ActionFartPillowSound.h"

#include "engine/reflection/Fields.h"
#include "game/core/names/AudioClipName.h"
#include "game/items/ItemBase.h"
#include "game/placement/PlacementReactionData.h"
#include "game/sound/Sounds.h"

#include <algorithm>

namespace VidorudIvode {

void ActionFartPillowSound::Fields(engine::FieldVisitor& f)
{
    ActionBase::Fields(f);
    f("audioClipName", audioClipName);
}

bool ActionFartPillowSound::CanInteractWith(ItemBase& item) const
{
    return !selfItem->CurrentStateController && item.IsAvatar();
}

void ActionFartPillowSound::StartAction(ItemBase& avatar)
{
    // A repeated start must not subscribe twice, or one landing would call the handler twice.
    if (std::ranges::count(nearbyAvatars, engine::Ref(avatar)) > 0)
        return;
    nearbyAvatars.emplace_back(avatar);
    avatar.OnItemPlaced.Add(this, &ActionFartPillowSound::OnAvatarPlaced);
}

void ActionFartPillowSound::StopAction(ItemBase& avatar)
{
    // Forgetting the avatar lets a later StartAction subscribe to it again.
    std::erase(nearbyAvatars, &avatar);
    avatar.OnItemPlaced.Remove(this, &ActionFartPillowSound::OnAvatarPlaced);
}

void ActionFartPillowSound::OnAvatarPlaced(PlacementReactionData&) { SoundSystem::PlayAt(audioClipName, *selfItem); }

} // namespace VidorudIvode
