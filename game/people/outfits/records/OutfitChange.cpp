/*
 * Ties the change to the room's save only while a SavableItemsManager exists; otherwise withRoom
 * stays empty.
 */
#include "game/people/outfits/records/OutfitChange.h"

#include "game/saving/SavableItemsManager.h"

namespace VidorudIvode {

OutfitChange::OutfitChange()
{
    if (SavableItemsManager::Instance())
        withRoom.emplace();
}

} // namespace VidorudIvode
