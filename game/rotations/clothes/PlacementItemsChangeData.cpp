/*
 * Tells the items that the player has laid in a display container from the shipped ones, by id.
 * Once the room's items are loaded, whatever lies inside without being recorded counts as shipped,
 * and the container's events then keep the record up to date. When the collection leaves,
 * DropItems moves the recorded items themselves to the floor, not copies, and ResetData starts
 * afresh with what the container then holds.
 */
#include "game/rotations/clothes/PlacementItemsChangeData.h"

#include "engine/core/Log.h"
#include "engine/reflection/Fields.h"
#include "game/items/ItemDraggable.h"
#include "game/people/clothes/DragActionStylingItemUnfold.h"
#include "game/placement/containers/ItemsContainer.h"
#include "game/rotations/DropArea.h"
#include "game/rotations/clothes/ClothesCollectionController.h"
#include "game/saving/SavableItem.h"
#include "game/saving/SavableItemLoader.h"
#include "game/saving/SavableItemsManager.h"

#include <algorithm>

namespace VidorudIvode {

void PlacementCollectionData::Fields(engine::FieldVisitor& f) { f("itemsData", itemsData); }

void PlacementItemsChangeData::Fields(engine::FieldVisitor& f)
{
    f("itemsContainer", itemsContainer);
    f.Shown("defaultItems", defaultItems);
}

void PlacementItemsChangeData::Started()
{
    if (!itemsContainer)
        return engine::LogWarning(
            "ItemsContainer is not assigned in PlacementItemsChangeData. Please assign it in the inspector.");
    // Waits for the items because FindDefaultItems goes by what is in the container at that
    // moment.
    SavableItemsManager::OnItemsLoaded().Subscribe(this, &PlacementItemsChangeData::StartTracking);
}

// Tracking

void PlacementItemsChangeData::StartTracking()
{
    FindDefaultItems();
    // An item belongs to the container from the start of its flight, and a save may come before it lands.
    itemsContainer->OnItemPlacementStart.Add(this, &PlacementItemsChangeData::OnItemPlacementStart);
    itemsContainer->OnItemPlacedToChain.Add(this, &PlacementItemsChangeData::OnItemPlaced);
    itemsContainer->OnItemRemovedFromChain.Add(this, &PlacementItemsChangeData::OnItemRemoved);
}

void PlacementItemsChangeData::FindDefaultItems()
{
    defaultItems.clear();
    if (!itemsContainer)
        return;
    // With items a, b and c inside and c recorded, a and b are the shipped ones.
    for (const ItemBase* item : itemsContainer->GetAllItemsInside(false))
        if (!IsTracked(item->InstanceID()))
            defaultItems.push_back(item->InstanceID());
}

bool PlacementItemsChangeData::IsTracked(const std::string& id) const
{
    return std::ranges::find(activeCollectionData.itemsData, id) != activeCollectionData.itemsData.end();
}

void PlacementItemsChangeData::OnItemPlaced(ItemBase& item)
{
    // An id is listed once, however often its placement is reported. A shipped item that was taken
    // out and put back is not in the record, so it is added here and from then on handed back like
    // the player's own.
    if (IsTracked(item.InstanceID()))
        return;
    activeCollectionData.itemsData.push_back(item.InstanceID());
    componentState = ComponentState::Modified;
}

void PlacementItemsChangeData::OnItemRemoved(ItemBase& item)
{
    auto* controller = ClothesCollectionController::Instance();
    // Shipped ids stay listed after a removal; it is the controller that limits the reports to one
    // for each collection on display.
    if (controller && std::ranges::find(defaultItems, item.InstanceID()) != defaultItems.end())
        controller->TrySendAnalytic();
    // Taking out a shipped item that was not recorded leaves the record as it was, so nothing is
    // marked for saving.
    if (std::erase(activeCollectionData.itemsData, item.InstanceID()) > 0)
        componentState = ComponentState::Modified;
}

// Handing back

void PlacementItemsChangeData::DropItems(const DropArea& area, bool animate)
{
    // Runs over a copy because moving an item out can call OnItemRemoved, which erases its id from
    // the list.
    for (const std::string& id : std::vector(activeCollectionData.itemsData)) {
        const SavableItem* savable = SavableItemLoader::GetItemByID(id);
        auto* item = savable ? savable->Get<ItemDraggable>() : nullptr;
        if (!item || !itemsContainer || !itemsContainer->HoldsInChain(*item))
            continue; // it was carried off inside something else
        item->StopActivePlacementInteraction();
        if (animate)
            item->FindPlacementAtTargetPos(item->GetTransform().Position().XY(), area.RandomPoint());
        else
            LayOnFloor(*item, area.RandomPoint());
        DragActionStylingItemUnfold::TrySetFolded(*item);
    }
    ResetData();
}

// The record

void PlacementItemsChangeData::ResetData()
{
    activeCollectionData = {};
    componentState = ComponentState::Modified;
    // The record is empty by now, so everything still inside counts as shipped. A caller must
    // therefore have taken the player's items out, or put the new stock in, beforehand.
    FindDefaultItems();
}

// Has to come before StartTracking, which would otherwise list the player's items as shipped.
void PlacementItemsChangeData::Restore(const PlacementCollectionData& record) { activeCollectionData = record; }

PlacementCollectionData PlacementItemsChangeData::State() const { return activeCollectionData; }

} // namespace VidorudIvode
