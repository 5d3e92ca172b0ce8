/*
 * Turns an idle pooled avatar into the avatar of a record and fills its hands. Dress applies the
 * record, then has FillContainers call LoadCarriedItem for the ids in the record's containers.
 * PutIntoHand takes the object from one of three sources: parked items, the normal loader or an
 * idle toddler. A carried toddler is dressed in turn, so the path is recursive and also fills the
 * toddler's hands.
 */
#include "game/people/bar/AvatarLoadingController.h"

#include "engine/core/Log.h"
#include "engine/scene/Object.h"
#include "game/core/records/DataManager.h"
#include "game/items/ItemBase.h"
#include "game/items/ItemDraggable.h"
#include "game/people/SavableAvatar.h"
#include "game/people/StringExtensions.h"
#include "game/people/animation/AnimationController.h"
#include "game/people/animation/AvatarDataController.h"
#include "game/people/bar/AvatarPoolController.h"
#include "game/people/bar/AvatarSelectionManager.h"
#include "game/people/body/AvatarPlaceholder.h"
#include "game/people/body/ToddlerController.h"
#include "game/people/hands/AvatarItemsController.h"
#include "game/placement/PlacementBase.h"
#include "game/placement/containers/ItemsContainer.h"
#include "game/saving/SavableItem.h"
#include "game/saving/SavableItemData.h"
#include "game/saving/SavableItemLoader.h"
#include "game/saving/SavableStaticContainer.h"

#include <string>

namespace VidorudIvode {

SavableAvatar& AvatarLoadingController::LoadAvatar(const SavableItemData& record)
{
    SavableAvatar& avatar = avatarPoolController.GetAvatarFromPool(record.prefabName);
    Dress(avatar, record, AvatarSelectionManager::AVATAR_SCALE_IN_CONTAINER_FLOAT);
    return avatar;
}

void AvatarLoadingController::Dress(SavableAvatar& avatar, const SavableItemData& record, float figureScale)
{
    auto* animations = AvatarDataController::Of(avatar);
    // These two animation calls enclose the whole filling: the first comes before the record is
    // applied, the second after the hands are full.
    if (animations)
        animations->ExpectRecord();
    avatar.OnLoadedInAvatarSelection(record);
    // The scale is 0.9 for an avatar in the row and 1 for a toddler in somebody's arms.
    avatar.GetInChildren<AvatarPlaceholder>()->SetScale({figureScale, figureScale, figureScale});
    avatar.FillContainers(record, [&](const std::string& id, const ContainerData& hand) {
        // An empty id is logged but counts as handled, so it never reaches LoadCarriedItem.
        if (id.empty())
            engine::LogInfo("Is null or empty {}", record.id);
        return id.empty() || LoadCarriedItem(id, hand);
    });
    if (animations)
        animations->ResumeInBar();
}

void AvatarLoadingController::RemoveItemFromLastContainer(ItemBase& item)
{
    if (auto* draggable = item.As<ItemDraggable>())
        draggable->StopActivePlacementInteraction();
    if (ItemsContainer* container = item.GetParentContainer())
        container->RemoveItemSilently(item);
}

/// False when the id must stay in the carrier's record although nothing could be shown for it.
bool AvatarLoadingController::LoadCarriedItem(const std::string& id, const ContainerData& hand)
{
    if (!hand.container) // the record lists more containers than the avatar has
        return false;
    // Avatars and other items are kept in different save folders, and the id alone decides which
    // one is read.
    const auto record = DataManager::LoadData<SavableItemData>(
        id, StringExtensions::IsAvatar(id) ? SaveFolders::AVATARS_SLOTS_DATA : SaveFolders::DRAGGABLE_ITEMS);
    if (!record) {
        engine::LogWarning("containerItemData is null or empty {}", id);
        engine::LogError("Failed to load container item data for {} in container {}", id, hand.container->Name());
        return false;
    }
    if (record->prefabName == PrefabNameExtensions::AVATAR_PREFAB_NAME)
        return true; // a toddler who has grown up in the dress-up screen

    SavableItem* item = PutIntoHand(*record, hand);
    // Asked only after PutIntoHand came back empty: an object with this id does exist, so this is
    // no load failure.
    if (!item && SavableItemLoader::GetItemByID(id))
        return true; // the object has been reused for another avatar
    if (!item) {
        engine::LogError("Failed to load item {} in container {}", id, hand.container->Name());
        return false;
    }
    // Only x and y come from the record. The depth is the one the item has after entering the
    // container, and the scale goes back to 1.
    item->GetTransform().SetLocal({record->position.XY(), item->GetTransform().LocalPosition().z}, {}, {1, 1, 1});
    AvatarItemsController::FixItemPositionInHand(item->GetItemBase());
    return true;
}

SavableItem* AvatarLoadingController::PutIntoHand(const SavableItemData& record, const ContainerData& hand)
{
    // Parked items come first because such an object still exists under this id, and loading the
    // record would make a second one.
    if (SavableItem* parked = avatarPoolController.TakeParkedItem(record.id)) {
        hand.container->AddItem(*parked->GetItemBase(), true);
        return parked;
    }
    // The pool serves only toddlers whose id has no object yet; everything else goes through the
    // loader.
    if (record.prefabName != PrefabNameExtensions::AVATAR_TODDLER_NAME || SavableItemLoader::GetItemByID(record.id))
        return SavableItemLoader::LoadItemNow(record, hand.container.Get(), true);

    // The toddler gets its record and its own carried items before it enters the hand. Its pose
    // comes last, with placement data only if the hand has a placement.
    SavableAvatar& toddler = avatarPoolController.TakeIdleAvatar(record.prefabName);
    Dress(toddler, record, 1);
    hand.container->AddItem(*toddler.GetItemBase(), true);
    if (hand.placement)
        toddler.GetAnimationController()->SetPlacementAnimationState(hand.placement->GetPlacementReactionData(0, true));
    toddler.Get<ToddlerController>()->TryPlayBeingHeld();
    return &toddler;
}

} // namespace VidorudIvode
