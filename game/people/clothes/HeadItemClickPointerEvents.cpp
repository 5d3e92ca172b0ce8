/*
 * Lets a worn piece be pulled from an avatar by touching the part this relay sits on. For a relay
 * that watches a container, changes in the container or the outfit lead to UpdateCollider, which
 * decides whether touches arrive at all. OutfitToPullFrom then decides whether there is an outfit
 * to take from, and TakeOff hands the chosen piece to FinishTakingOff.
 */
#include "game/people/clothes/HeadItemClickPointerEvents.h"

#include "engine/physics/Collider.h"
#include "engine/reflection/Fields.h"
#include "game/people/SavableAvatar.h"
#include "game/people/clothes/Undressing.h"
#include "game/people/outfits/AttachmentsHandler.h"
#include "game/placement/containers/ItemsContainer.h"

namespace VidorudIvode {

void HeadItemClickPointerEvents::Fields(engine::FieldVisitor& f)
{
    WornItemPointerEvents::Fields(f);
    f("savableAvatar", savableAvatar);
    f("checkContainerForItems", checkContainerForItems);
    f("itemsContainer", itemsContainer);
    f("toggleCollider", toggleCollider);
}

void HeadItemClickPointerEvents::Validate() { savableAvatar = GetInParents<SavableAvatar>(); }

void HeadItemClickPointerEvents::Created()
{
    if (!checkContainerForItems || !savableAvatar)
        return;
    // The handler ignores whatever arguments an event passes, so one lambda serves all four events
    // and the state is read afresh each time.
    const auto update = [this](auto&&...) { UpdateCollider(); };
    itemsContainer->OnItemPlaced.Add(this, update);
    itemsContainer->OnItemRemoved.Add(this, update);
    savableAvatar->GetAttachmentsHandler()->OnItemAdded.Add(this, update);
    savableAvatar->GetAttachmentsHandler()->OnItemRemoved.Add(this, update);
}

void HeadItemClickPointerEvents::UpdateCollider()
{
    // With checkContainerForItems off, the collider is left as it is. Otherwise a gloved, empty
    // hand enables it; placing an item inside or removing the glove disables it.
    if (checkContainerForItems && savableAvatar)
        toggleCollider->SetEnabled(!itemsContainer->HasItemsInside() &&
                                   savableAvatar->GetAttachmentsHandler()->IsItemSelected(Category::Gloves));
}

const AttachmentsHandler* HeadItemClickPointerEvents::OutfitToPullFrom() const
{
    // In the avatar bar there is no room for the piece to land in.
    if (!savableAvatar || savableAvatar->StateController().State() == AvatarState::AvatarSelection ||
        (checkContainerForItems && itemsContainer->HasItemsInside()))
        return nullptr;
    return savableAvatar->GetAttachmentsHandler();
}

void HeadItemClickPointerEvents::TakeOff(const ItemBaseSO& worn, ItemDraggable& garment)
{
    FinishTakingOff(*savableAvatar, worn, garment);
}

} // namespace VidorudIvode
