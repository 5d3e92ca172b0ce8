/*
 * Recycles avatar objects between two lists: usedAvatars is the row, avatarsPool holds the idle
 * ones. Taking an avatar reuses an idle object of the same prefab or makes a new one. Returning it
 * strips its held items and id and hides it under softlyDeactivationParent. Ordinary held items
 * are parked there too but keep their ids, so TakeParkedItem can hand them back when their carrier
 * is loaded again. Placement and removal events, connected in Init, keep the row in step with the
 * container.
 */
#include "game/people/bar/AvatarPoolController.h"

#include "engine/reflection/Fields.h"
#include "engine/scene/Object.h"
#include "engine/time/Tween.h"
#include "game/items/ItemBase.h"
#include "game/items/ItemDraggable.h"
#include "game/people/SavableAvatar.h"
#include "game/people/bar/AvatarLoadingController.h"
#include "game/people/bar/AvatarSelectionManager.h"
#include "game/people/bar/AvatarSelectionPlacement.h"
#include "game/people/bar/PagesController.h"
#include "game/people/body/AvatarPhysicsManager.h"
#include "game/people/hands/AvatarItemsController.h"
#include "game/placement/containers/ItemsContainer.h"
#include "game/saving/SavableIDs.h"
#include "game/saving/SavableItem.h"
#include "game/saving/SavableItemLoader.h"
#include "game/saving/SavableItemsFactory.h"

#include <algorithm>
#include <string>

using engine::Ref;

namespace VidorudIvode {

void AvatarPoolController::Fields(engine::FieldVisitor& f)
{
    f("avatarsContainer", avatarsContainer);
    f("pagesController", pagesController);
    f("softlyDeactivationParent", softlyDeactivationParent);
    f("avatarSelectionPlacement", avatarSelectionPlacement);
    f.Shown("usedAvatars", usedAvatars);
}

void AvatarPoolController::Init()
{
    avatarSelectionPlacement->OnAvatarAdded.Add(this, &AvatarPoolController::OnAvatarPlaced);
    avatarsContainer->OnItemRemoved.Add(this, &AvatarPoolController::OnAvatarRemoved);
}

bool AvatarPoolController::IsAvatarUsed(const std::string& avatarID) const
{
    return std::ranges::any_of(usedAvatars, [&](const auto& avatar) { return avatar->OriginalID() == avatarID; });
}

int AvatarPoolController::GetUsedAvatarIndex(const SavableAvatar& avatar) const
{
    const auto found = std::ranges::find_if(usedAvatars, [&](const auto& used) { return used == &avatar; });
    return found == usedAvatars.end() ? -1 : static_cast<int>(found - usedAvatars.begin());
}

// Out of the pool

SavableAvatar& AvatarPoolController::TakeIdleAvatar(const std::string& prefabName)
{
    const auto idle =
        std::ranges::find_if(avatarsPool, [&](const auto& avatar) { return avatar->PrefabName() == prefabName; });
    // A new object is not entered in avatarsPool; it gets there when it is first retired. The
    // physics call covers the whole list of loaded avatars, not just this one.
    if (idle == avatarsPool.end()) {
        auto& made =
            *SavableItemsFactory::GetSavableItem(*SavableItemLoader::FindPrefabObject(prefabName)).As<SavableAvatar>();
        AvatarPhysicsManager::DisablePhysicsForAvatars(SavableItemLoader::LoadedAvatars());
        return made;
    }
    // The object is bound before the erase, which invalidates the iterator.
    SavableAvatar& avatar = **idle;
    avatarsPool.erase(idle);
    SavableItemLoader::AddLoadedAvatar(avatar);
    avatar.ToggleAvatar(true);
    return avatar;
}

SavableAvatar& AvatarPoolController::GetAvatarFromPool(const std::string& prefabName)
{
    SavableAvatar& avatar = TakeIdleAvatar(prefabName);
    avatarsContainer->AddItemDuringPlacement(*avatar.GetItemBase(), avatar.GetTransform().Position().XY());
    usedAvatars.emplace_back(avatar);
    return avatar;
}

SavableItem* AvatarPoolController::TakeParkedItem(const std::string& id)
{
    SavableItem* item = SavableItemLoader::GetItemByID(id);
    // The parent object is what marks an item as parked. An item with this id anywhere else is in
    // use and must not be taken, so the result is null.
    if (!item || item->GetObject().Parent() != softlyDeactivationParent.Get())
        return nullptr;
    // Undoes the list removal and deactivation done by Park. The item stays under the parking
    // parent until the caller puts it into a container.
    SavableItemLoader::AddLoadedItemToList(*item);
    item->GetObject().SetActive(true);
    return item;
}

// Into the pool

void AvatarPoolController::ReturnAvatarToPool(SavableAvatar& avatar)
{
    // Listeners are told first, while the avatar still has its id, its items and its place in the
    // row.
    OnAvatarReturnToPool(avatar);
    AvatarSelectionManager::Instance()->StopSlide(avatar);
    // Erased by hand, because Retire takes the avatar out of its container silently and
    // OnAvatarRemoved is not there to do it.
    std::erase(usedAvatars, &avatar);
    Retire(avatar);
}

void AvatarPoolController::ReturnAvatarsToPool()
{
    avatarSelectionPlacement->LandNow();
    // Each return shortens usedAvatars, so the loop takes the front again and again instead of
    // iterating over a changing vector.
    while (!usedAvatars.empty())
        ReturnAvatarToPool(*usedAvatars.front());
}

/// A pooled object has no identity: no id, no held items, and the room does not save it.
void AvatarPoolController::Retire(SavableAvatar& avatar)
{
    ItemDraggable& body = *avatar.Get<ItemDraggable>();
    body.ResetPointerDownParams(); // another finger may have turned the page under this press
    // Walks a copy because the loop empties the hand. For a toddler holding a toy, the toy is
    // parked and the toddler pooled before the carrier itself is.
    for (const Ref<ItemsContainer>& hand : body.GetContainers())
        for (const Ref<ItemBase>& held : hand->GetItemsCopy()) {
            if (auto* carried = held->Get<SavableAvatar>())
                Retire(*carried);
            else
                Park(*held->GetSavableItem());
            avatar.ItemController()->OnItemRemovedSilently(*held);
        }
    AvatarLoadingController::RemoveItemFromLastContainer(body);
    SavableItemLoader::RemoveAvatarFromList(avatar);
    avatar.TryResetItemIDToNull();
    avatar.GetObject().SetParent(softlyDeactivationParent.Get());
    avatar.ToggleAvatar(false);
    avatarsPool.emplace_back(avatar);
}

/// The item keeps its id, but belongs to its carrier's record and not to this room.
void AvatarPoolController::Park(SavableItem& item)
{
    // The id is registered after the list removal, because TakeParkedItem later finds the item by
    // its id.
    AvatarLoadingController::RemoveItemFromLastContainer(*item.GetItemBase());
    SavableItemLoader::RemoveItemFromList(item);
    SavableIDs::Add(item);
    item.GetObject().SetActive(false);
    item.GetObject().SetParent(softlyDeactivationParent.Get(), engine::Object::Place::KeepLocal);
}

// The row

void AvatarPoolController::AlignAvatarsPositions(bool animated)
{
    // The real number of avatars is passed on, so a row that is not full is still centred.
    const int count = static_cast<int>(usedAvatars.size());
    for (int index = 0; const Ref<SavableAvatar>& avatar : usedAvatars)
        AvatarSelectionManager::Instance()->SetAvatarPosition(index++, *avatar, count, animated);
}

void AvatarPoolController::SortUsedAvatarsByPosition()
{
    // Stable, so avatars with equal x keep their order.
    std::ranges::stable_sort(usedAvatars, {}, [](const auto& avatar) { return avatar->GetTransform().Position().x; });
}

void AvatarPoolController::OnAvatarPlaced(int placementIndex, SavableAvatar& avatar)
{
    // Limits the index to the end of the row: with three avatars, index 5 becomes 3 and the avatar
    // is appended. Listeners get the limited index, after the insertion.
    placementIndex = std::min(placementIndex, static_cast<int>(usedAvatars.size()));
    usedAvatars.insert(usedAvatars.begin() + placementIndex, avatar);
    OnAvatarAdded(placementIndex, avatar);
}

void AvatarPoolController::OnAvatarRemoved(ItemBase& item)
{
    std::erase(usedAvatars, item.Get<SavableAvatar>());
    if (!usedAvatars.empty())
        return AlignAvatarsPositions(true);
    // Changing the page is put off and the container checked again, so that the page stays if an
    // avatar has come in meanwhile.
    engine::Tween::Call(*this, 0, [this] {
        if (!avatarsContainer->HasItemsInside())
            pagesController->OpenPreviousPageOrFirst();
    });
}

} // namespace VidorudIvode
