/*
 * Accepts a money item only while the tray is empty, and plays the card-insert clip once the base
 * class has started the placement.
 */
#include "game/placement/targets/PlacementActionMoney.h"

#include "game/core/names/AudioClipName.h"
#include "game/items/ItemBase.h"
#include "game/items/actions/FlagActions.h"
#include "game/sound/Sounds.h"

using SoundSystem::AudioClipName;

namespace VidorudIvode {

bool PlacementActionMoney::CanInteractWith(ItemBase& item) const
{
    return IsEmpty() && PlacementSlotBase::CanInteractWith(item) && item.HasActionOfType<ActionMoneyProvider>();
}

void PlacementActionMoney::StartAction(ItemBase& item)
{
    PlacementSlotBase::StartAction(item);
    SoundSystem::PlayAt(AudioClipName::SFX_AtmCardInsert, *this);
}

} // namespace VidorudIvode
