#include "game/shops/delivery/DeliverySceneItemsTacker.h"

#include "engine/reflection/Fields.h"
#include "engine/scene/Object.h"
#include "game/core/log/Log.h"
#include "game/core/records/DataManager.h"
#include "game/items/ItemDraggable.h"
#include "game/items/ItemEvents.h"
#include "game/items/ItemID.h"
#include "game/placement/addons/TrashBinController.h"
#include "game/placement/containers/ItemsContainer.h"
#include "game/saving/SavableItem.h"
#include "game/saving/SavableItemLoader.h"
#include "game/saving/SavableItemsManager.h"
#include "game/saving/recovery/OwnedIds.h"
#include "game/shops/delivery/DeliveryController.h"
#include "game/shops/delivery/DeliveryItemsSO.h"

#include <algorithm>

using namespace VidorudIvode;
using engine::Ref;

namespace Delivery {

void DeliverySceneItemsTacker::Fields(engine::FieldVisitor& f)
{
    f("deliveryController", deliveryController);
    f("trashBinController", trashBinController);
}

/// The first check also reads the other places' files, while the scene is still being revealed.
void DeliverySceneItemsTacker::Started()
{
    SetFrames(false);
    SavableItemsManager::OnItemsLoaded().Subscribe(this, &DeliverySceneItemsTacker::RequestCheck);
    if (trashBinController)
        trashBinController->OnItemPlacedToTrashBin.Add(this, [this](ItemBase&) { RequestCheck(); });
    if (ItemEvents* events = ItemEvents::Instance())
        events->OnItemDestroy.Add(this, &DeliverySceneItemsTacker::OnItemDestroy);
}

void DeliverySceneItemsTacker::OnItemDestroy(ItemBase& item)
{
    if (item.DestroyCallbackAdded()) // not the passing copies from which icons are drawn
        RequestCheck();
}

/// Every item here counts, listed or not: one that the player has fetched has left its own location's records.
std::vector<ItemBase*> DeliverySceneItemsTacker::ItemsHereAndInShops() const
{
    std::vector<ItemBase*> pool;
    for (const Ref<SavableItem>& item : SavableItemLoader::LoadedItems())
        if (item && item->GetItemBase() && !IsInBin(*item->GetItemBase()))
            pool.push_back(item->GetItemBase());
    for (const Ref<DeliveryItemsSO>& place : deliveryController->DeliveryItems())
        if (!place->IsOfActiveScene())
            for (const Ref<ItemDraggable>& item : place->GetCurrentSceneItems())
                pool.push_back(item.Get());
    return pool;
}

bool DeliverySceneItemsTacker::IsInBin(const ItemBase& item) const
{
    const ItemsContainer* bin = trashBinController ? trashBinController->GetItemsContainer() : nullptr;
    return bin && bin->HoldsInChain(item);
}

/// Somebody may be bringing it: from the avatar bar, or by way of any other room. Reads every record of the town, but
/// only when the item is nowhere else, and not again while the one that was found is there.
bool DeliverySceneItemsTacker::IsElsewhere(const ItemDraggable& wanted)
{
    const auto isThere = [this](const std::string& id) {
        const SavableItem* loaded = SavableItemLoader::GetItemByID(id);
        return loaded ? !loaded->GetItemBase()->DestroyCallbackAdded() && !IsInBin(*loaded->GetItemBase())
                      : DataManager::HasData<SavableItemData>(id, SaveFolders::DRAGGABLE_ITEMS);
    };
    const std::string& prefabName = wanted.GetSavableItem()->PrefabName();
    std::string& known = elsewhere[prefabName];
    if (known.empty() || !isThere(known)) {
        const std::vector<std::string> ids = OwnedIds().MadeFrom(prefabName);
        const auto found = std::ranges::find_if(ids, isThere);
        known = found == ids.end() ? "" : *found;
    }
    return !known.empty();
}

void DeliverySceneItemsTacker::LateUpdate()
{
    SetFrames(false);
    std::vector<ItemBase*> pool = ItemsHereAndInShops();
    for (const Ref<ItemDraggable>& wanted : deliveryController->CurrentOrder()) {
        const ItemID& id = wanted->GetItemID();
        const auto found =
            std::ranges::find_if(pool, [&](ItemBase* item) { return id.IsMatchingFullID(item->GetItemID()); });
        if (found == pool.end()) {
            if (IsElsewhere(*wanted))
                continue;
            Log::Message("Order item [" + wanted->Name() + "] is missing from the scene, preparing a new order");
            return deliveryController->PrepareNewDeliveryOrder();
        }
        pool.erase(found);
    }
}

} // namespace Delivery
