/*
 * Brings deleted persistent items back at the gift station and tidies gifts off its platforms into
 * closets. When the saved items have loaded, it first notes where loose persistent items lie, then
 * restores the deleted ones and lays them on the closet shelves from left to right. That placing
 * is driven by two shared fields, the index of the current closet and the right edge of the last
 * item placed. ClearPlatforms uses the noted places later, so it has nothing to do until the load
 * event has come.
 */
#include "game/rewards/RewardsDestroyedItemsManager.h"

#include "engine/core/Log.h"
#include "game/core/TransformExtensions.h"
#include "game/core/log/Log.h"
#include "game/core/records/DataManager.h"
#include "game/effects/EffectsManager.h"
#include "game/items/ItemDraggable.h"
#include "game/items/colliders/BoundsCollider.h"
#include "game/rewards/RewardsCannon.h"
#include "game/rewards/RewardsGiftboxController.h"
#include "game/saving/PackedItemData.h"
#include "game/saving/PersistentItemsData.h"
#include "game/saving/SavableItem.h"
#include "game/saving/SavableItemLoader.h"
#include "game/saving/SavableItemsManager.h"
#include "game/saving/SceneSavableItemsData.h"
#include "game/shops/storage/StorageClosetController.h"

#include <algorithm>
#include <iterator>

using engine::Ref;
using namespace VidorudIvode;

namespace RewardsStation {
namespace {

float WidthOf(const ItemDraggable* item) { return item->GetBoundsCollider()->GetWidth(true); }

/// Null, after a line in the log, if it cannot be restored.
ItemDraggable* LoadDestroyedItem(const std::string& id)
{
    const auto record = DataManager::LoadData<SavableItemData>(id, SaveFolders::DRAGGABLE_ITEMS);
    if (!record) {
        engine::LogWarning("Couldn't find itemData for id: {}", id);
        return nullptr;
    }
    const SavableItem* savable = SavableItemLoader::LoadItemNow(*record, nullptr, false);
    if (!savable) {
        engine::LogError("Couldn't load item for id: {} | {}", id, record->prefabName);
        return nullptr;
    }
    auto* item = savable->Get<ItemDraggable>();
    if (!item)
        engine::LogError("Couldn't find ItemDraggable component for item: {}", id);
    return item;
}

/// Items that come back inside a returning gift box, and must not also appear beside it.
std::vector<std::string> PackedInReturningBoxes()
{
    std::vector<SavableItemData> returning;
    // An id without a record is skipped silently here; LoadDestroyedItem logs it when the main
    // loop reaches it.
    for (const std::string& id : PersistentItemsData::GetDeletedIds())
        if (const auto record = DataManager::LoadData<SavableItemData>(id, SaveFolders::DRAGGABLE_ITEMS)) {
            returning.push_back(*record);
            std::ranges::move(SavableItemsHelper::GetContents(*record), std::back_inserter(returning));
        }
    return PackedItemData::IdsIn(returning);
}

} // namespace

void RewardsDestroyedItemsManager::Fields(engine::FieldVisitor& f)
{
    f("storageControllers", storageControllers);
    f("placementOffset", placementOffset);
}

void RewardsDestroyedItemsManager::Started()
{
    // Without closets nothing is subscribed, so no items are restored and placesOnEntry stays
    // empty. The code below relies on this: CurrentCloset, front() and the dereferenced
    // max_element all need at least one closet.
    if (!storageControllers.empty())
        SavableItemsManager::OnItemsLoaded().Subscribe(this, &RewardsDestroyedItemsManager::OnItemsLoaded);
}

void RewardsDestroyedItemsManager::OnItemsLoaded()
{
    // The places are noted before the deleted items are loaded, so a returning item does not count
    // as one that was lying here on entry.
    for (const Ref<SavableItem>& savable : SavableItemLoader::GetLoadedItemsCopy())
        if (auto* item = savable ? savable->Get<ItemDraggable>() : nullptr;
            item && PersistentItemsData::IsItemPersistent(item->InstanceID()) && !item->IsInsideContainer())
            placesOnEntry.emplace_back(item, item->GetTransform().Position().XY());
    TryLoadingDestroyedItems();
}

void RewardsDestroyedItemsManager::TryLoadingDestroyedItems()
{
    Items itemsToPlace;
    std::vector<std::string> loaded = PackedInReturningBoxes(); // then each loaded item with its contents
    // The loop walks a vector of its own, so changes to the stored list during loading cannot
    // disturb it.
    for (const std::string& id : std::vector(PersistentItemsData::GetDeletedIds())) {
        Log::Message("1) Loading destroyed item with id: " + id, LogArea::RewardsArea);
        // With ids A and B, where B is connected to A, loading A puts both ids in the list and B
        // is then skipped here instead of being created twice.
        if (std::ranges::find(loaded, id) != loaded.end()) {
            Log::Message("1.1) Item with id: " + id + " already loaded from other item container!",
                         LogArea::RewardsArea);
        } else if (ItemDraggable* item = LoadDestroyedItem(id)) {
            Log::Message("2) Successfully Loaded from save system: " + id, LogArea::RewardsArea);
            // An item that has taken the place of an older one is already in a closet and must not
            // be placed a second time.
            if (!TryReplacingOlder(*item))
                itemsToPlace.push_back(item);
            for (const ItemBase* part : item->GetAllConnectedItemsHashSet())
                loaded.push_back(part->InstanceID());
        }
    }
    PlaceItemsToStorage(std::move(itemsToPlace));
    // Only ids in this list are handed over for clearing. One that failed to load is not added by
    // the loop, so it is not cleared on that account.
    if (!loaded.empty())
        PersistentItemsData::ClearDeletedIds(loaded);
    // Placing may have turned pages in MoveToNextStorageUnit, so the closets are put back to their
    // saved page at the end.
    for (const Ref<StorageClosetController>& closet : storageControllers)
        closet->ResetStorageToSavedPage();
}

void RewardsDestroyedItemsManager::ClearPlatforms(const RewardsCannon& cannon)
{
    // The exchange empties the list, so a second call finds nothing. Gifts skipped below are
    // dropped from it too and are not looked at again.
    for (const auto& [item, place] : std::exchange(placesOnEntry, {})) {
        // The comparison is exact: the slightest shift in x or y marks the gift as moved, and it
        // is left where it is.
        const bool hasMoved = !item || item->GetTransform().Position().XY() != place;
        if (hasMoved || item->IsInsideContainer() || item->IsDragging() || item->IsBeingDestroyed() ||
            !cannon.IsAtPlatform(*item) || !storageControllers.front()->CanStore(*item))
            continue;
        // The effect is spawned while the gift still lies on the platform, before it goes into a
        // closet.
        EffectsManager::Instance()->SpawnItemChangeParticles(*item);
        // When no older toy is replaced, the gift goes to the closet with the largest MostRoom,
        // the first one among equals. Gift boxes always take this way.
        if (!TryReplacingOlder(*item))
            (*std::ranges::max_element(storageControllers, {}, &StorageClosetController::MostRoom))->Store(*item);
    }
}

bool RewardsDestroyedItemsManager::TryReplacingOlder(ItemDraggable& item) const
{
    // Room equal to the width is enough. For an item 1.0 wide and closets with 0.4 and 1.0 of
    // room, the second has room, so nothing is replaced. The any_of below stops at the first
    // closet that accepts, so no more than one older toy gives way.
    const auto hasRoom = [&](const auto& closet) { return closet->MostRoom() >= WidthOf(&item); };
    return !item.Get<RewardsGiftboxController>() && std::ranges::none_of(storageControllers, hasRoom) &&
           std::ranges::any_of(storageControllers, [&](const auto& closet) { return closet->ReplaceOlder(item); });
}

void RewardsDestroyedItemsManager::PlaceItemsToStorage(Items itemsToPlace)
{
    // Take a shelf from -2 to 2, an offset of 0.1 and widths 1.5, 2 and 0.5. The 2 goes first,
    // centred at -1 with its right edge at 0. The 1.5 fits in the remaining 1.9 and spans 0.1 to
    // 1.6. Only 0.3 is left then, so the 0.5 starts the next shelf.
    while (!itemsToPlace.empty()) {
        const auto best = FindBestFittingItem(itemsToPlace);
        // The reference is to the item itself, not to its slot in the vector, so it outlives the
        // erase.
        ItemDraggable& item = **best;
        itemsToPlace.erase(best);

        // Must be asked after FindBestFittingItem, which may have moved on to another closet.
        StorageClosetController& closet = CurrentCloset();
        const float left = lastRightEdge ? *lastRightEdge + placementOffset : closet.GetCurrentContainerXBounds().x;
        lastRightEdge = left + WidthOf(&item);
        engine::Transform& transform = item.GetTransform();
        TransformExtensions::SetPosition(
            transform, {left + WidthOf(&item) / 2, closet.GetCurrentContainerYPos(), transform.Position().z});
        closet.AddItemToStorage(item);
    }
}

RewardsDestroyedItemsManager::Items::const_iterator
RewardsDestroyedItemsManager::FindBestFittingItem(const Items& itemsToPlace)
{
    if (lastRightEdge) {
        const float room = CurrentCloset().GetCurrentContainerXBounds().y - *lastRightEdge - placementOffset;
        // The test is strict: an item exactly as wide as the room left goes to the next shelf.
        const auto fitting = std::ranges::find_if(itemsToPlace, [&](float width) { return width < room; }, WidthOf);
        if (fitting != itemsToPlace.end())
            return fitting;
        MoveToNextStorageUnit();
    }
    // On a fresh shelf the widest item is taken without comparing it to the shelf, so each round
    // places one item and the loop ends even if an item is too wide. The list must not be empty.
    return std::ranges::max_element(itemsToPlace, {}, WidthOf);
}

/// After the last closet all of them turn a page.
void RewardsDestroyedItemsManager::MoveToNextStorageUnit()
{
    lastRightEdge.reset();
    // With two closets the index goes from 0 to 1 and returns here; the next call makes it 2,
    // which wraps to 0 and turns the page of both.
    if (++storageControllerIndex < storageControllers.size())
        return;
    storageControllerIndex = 0;
    for (const Ref<StorageClosetController>& closet : storageControllers)
        closet->JumpToNextPage();
}

} // namespace RewardsStation
