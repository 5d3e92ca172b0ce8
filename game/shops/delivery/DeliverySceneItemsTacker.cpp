#include "game/shops/delivery/DeliverySceneItemsTacker.h"

#include "engine/reflection/Fields.h"
#include "engine/scene/Object.h"
#include "game/core/log/Log.h"
#include "game/items/ItemDraggable.h"
#include "game/items/ItemEvents.h"
#include "game/items/ItemID.h"
#include "game/placement/addons/TrashBinController.h"
#include "game/placement/containers/ItemsContainer.h"
#include "game/saving/SavableItem.h"
#include "game/saving/SavableItemLoader.h"
#include "game/saving/SavableItemsManager.h"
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
std::vector<ItemBase*> DeliverySceneItemsTacker::ItemsInTown() const
{
    std::vector<ItemBase*> pool;
    const ItemsContainer* bin = trashBinController ? trashBinController->GetItemsContainer() : nullptr;
    for (const Ref<SavableItem>& item : SavableItemLoader::LoadedItems())
        if (item && item->GetItemBase() && !(bin && bin->HoldsInChain(*item->GetItemBase())))
            pool.push_back(item->GetItemBase());
    for (const Ref<DeliveryItemsSO>& place : deliveryController->DeliveryItems())
        if (!place->IsOfActiveScene())
            for (const Ref<ItemDraggable>& item : place->GetCurrentSceneItems())
                pool.push_back(item.Get());
    return pool;
}

void DeliverySceneItemsTacker::LateUpdate()
{
    SetFrames(false);
    std::vector<ItemBase*> pool = ItemsInTown();
    for (const Ref<ItemDraggable>& wanted : deliveryController->CurrentOrder()) {
        const ItemID& id = wanted->GetItemID();
        const auto found =
            std::ranges::find_if(pool, [&](ItemBase* item) { return id.IsMatchingFullID(item->GetItemID()); });
        if (found == pool.end()) {
            Log::Message("Order item [" + wanted->Name() + "] is missing from the scene, preparing a new order");
            return deliveryController->PrepareNewDeliveryOrder();
        }
        pool.erase(found);
    }
}

} // namespace Delivery
