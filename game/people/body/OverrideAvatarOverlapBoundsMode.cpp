/*
 * Gives avatars another overlap mode for their hands while they are in one container. Placement
 * sets the configured mode on the avatar's AvatarItemsController and removal resets it; items
 * without that component are left alone. Avatars already inside when loading ends are sent through
 * the same placement handler.
 */
#include "game/people/body/OverrideAvatarOverlapBoundsMode.h"

#include "engine/reflection/Fields.h"
#include "game/people/hands/AvatarItemsController.h"
#include "game/placement/containers/ItemsContainer.h"
#include "game/saving/SavableItemsManager.h"

namespace VidorudIvode {

void OverrideAvatarOverlapBoundsMode::Fields(engine::FieldVisitor& f)
{
    f("itemsContainer", itemsContainer);
    f("interactionOverlapBounds", interactionOverlapBounds);
}

void OverrideAvatarOverlapBoundsMode::Created()
{
    itemsContainer->OnItemPlaced.Add(this, &OverrideAvatarOverlapBoundsMode::OnItemPlaced);
    itemsContainer->OnItemRemoved.Add(this, &OverrideAvatarOverlapBoundsMode::OnItemRemoved);
}

void OverrideAvatarOverlapBoundsMode::Started()
{
    SavableItemsManager::OnItemsLoaded().Subscribe(this, &OverrideAvatarOverlapBoundsMode::OnItemsLoaded);
}

void OverrideAvatarOverlapBoundsMode::OnItemsLoaded()
{
    // The refs in the copied list can be empty, hence the test before each call.
    for (const engine::Ref<ItemBase>& item : itemsContainer->GetItemsCopy())
        if (item)
            OnItemPlaced(*item);
}

void OverrideAvatarOverlapBoundsMode::OnItemPlaced(ItemBase& item)
{
    if (auto* hands = item.Get<AvatarItemsController>())
        hands->SetCustomOverlapBounds(interactionOverlapBounds);
}

void OverrideAvatarOverlapBoundsMode::OnItemRemoved(ItemBase& item)
{
    if (auto* hands = item.Get<AvatarItemsController>())
        hands->ResetOverlapBounds();
}

} // namespace VidorudIvode
