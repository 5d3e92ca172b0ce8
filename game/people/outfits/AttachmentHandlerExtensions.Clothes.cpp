// Handing a worn piece to the room.

#include "game/people/outfits/AttachmentHandlerExtensions.h"

#include "engine/core/Random.h"
#include "game/items/ItemDraggable.h"
#include "game/people/outfits/AttachmentsHandler.h"
#include "game/people/outfits/records/AvatarStylingDataManager.h"
#include "game/saving/SavableItemLoader.h"

using engine::Vec2;

namespace VidorudIvode {

namespace {

constexpr engine::Vec3 kSpawnOffset{0, 1.5f, 0};
constexpr Vec2 kDropOffset{2.5f, -0.5f}; // to a random side

} // namespace

// Only a piece that is worn can be handed out: the given item serves for its id, and the rest
// works on the worn one.
bool AttachmentHandlerExtensions::TryRemoveDraggableItem(AttachmentsHandler& handler, const ItemBaseSO& item)
{
    const ItemBaseSO* worn = handler.GetDressUpItem(item.GetItemID());
    ItemDraggable* garment =
        worn ? SavableItemLoader::SpawnItemDraggable(handler.GetTransform().Position() + kSpawnOffset, *worn) : nullptr;
    // The garment is spawned before anything is taken off, so a failed spawn leaves the avatar
    // dressed.
    if (!garment)
        return false;
    if (SavableAvatar* avatar = handler.GetSavableAvatar()) {
        AvatarStylingDataManager::RemoveStylingItemFromAvatar(*worn, *avatar);
    } else {
        // Without an avatar there is no styling record to change, so the handler is updated
        // directly.
        handler.RemoveCurrentItem(worn->GetCategory());
        handler.RefreshSkeleton();
    }
    const Vec2 from = garment->GetTransform().Position().XY();
    // A garment at (10, 5) aims for (12.5, 4.5) or (7.5, 4.5).
    garment->FindPlacementAtTargetPos(from, from + kDropOffset * Vec2(engine::Random::Fraction() > 0.5 ? 1 : -1, 1));
    return true;
}

} // namespace VidorudIvode
