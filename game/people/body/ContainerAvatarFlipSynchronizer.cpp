/*
 * Carries the facing of an item over to the avatar that sits in its container. The avatar is
 * remembered when its placement starts or, after a load, found among the items inside, and it is
 * forgotten on removal. Both a turn of the item and a newly remembered avatar lead to Synchronize,
 * which sets the avatar's own flip controller.
 */
#include "game/people/body/ContainerAvatarFlipSynchronizer.h"

#include "engine/core/Log.h"
#include "engine/reflection/Fields.h"
#include "game/people/SavableAvatar.h"
#include "game/people/body/FlipOnDragController.h"
#include "game/placement/containers/ItemsContainer.h"
#include "game/saving/SavableItemsManager.h"

namespace VidorudIvode {

void ContainerAvatarFlipSynchronizer::Fields(engine::FieldVisitor& f)
{
    f("flipOnDragController", flipOnDragController);
    f("itemsContainer", itemsContainer);
}

void ContainerAvatarFlipSynchronizer::Created()
{
    if (!flipOnDragController || !itemsContainer)
        return engine::LogError("{} needs a flipOnDragController and an itemsContainer", GetObject().Path());
    itemsContainer->OnItemPlacementStart.Add(this, &ContainerAvatarFlipSynchronizer::OnItemPlacementStart);
    itemsContainer->OnItemRemoved.Add(this, &ContainerAvatarFlipSynchronizer::OnItemRemoved);
    flipOnDragController->OnFlip.Add(this, &ContainerAvatarFlipSynchronizer::Synchronize);
    SavableItemsManager::OnItemsLoaded().Subscribe(this, &ContainerAvatarFlipSynchronizer::OnItemsLoaded);
}

void ContainerAvatarFlipSynchronizer::OnItemsLoaded()
{
    // One call is enough: avatars that arrive later come through OnItemPlacementStart.
    SavableItemsManager::OnItemsLoaded().Unsubscribe(this, &ContainerAvatarFlipSynchronizer::OnItemsLoaded);
    for (const ItemBase* item : itemsContainer->GetAllItemsInside(false))
        if (auto* avatar = item->Get<SavableAvatar>()) {
            savableAvatar = avatar;
            break;
        }
    Synchronize(flipOnDragController->IsFlipped());
}

void ContainerAvatarFlipSynchronizer::OnItemPlacementStart(ItemBase& item, bool)
{
    savableAvatar = item.Get<SavableAvatar>();
    Synchronize(flipOnDragController->IsFlipped());
}

void ContainerAvatarFlipSynchronizer::Synchronize(bool isFlipped)
{
    // SetOrientation takes true for the default facing, hence the negation: a flipped item passes
    // false, and the avatar becomes Flipped too.
    if (auto* facing = savableAvatar ? savableAvatar->Get<FlipOnDragController>() : nullptr)
        facing->SetOrientation(!isFlipped);
}

} // namespace VidorudIvode
