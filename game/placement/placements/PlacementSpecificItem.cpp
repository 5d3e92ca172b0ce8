/*
 * Gives items from an allowed list a spot each and remembers who stands where. A spot is claimed
 * in SetupItemOnPlace, both for newcomers and for what the container already holds at the start,
 * and freed by the container's removal event. The occupant stored in a spot is the shared state:
 * it decides whether there is room, and GetPlacePos finds an item's position by it.
 */
#include "game/placement/placements/PlacementSpecificItem.h"

#include "engine/reflection/Fields.h"
#include "game/items/ItemDraggable.h"
#include "game/items/ItemIDMapper.h"
#include "game/placement/containers/ItemsContainer.h"

#include <algorithm>
#include <limits>

using engine::Ref;

namespace VidorudIvode {

void PlacementSpecificItem::PlacePosition::Fields(engine::FieldVisitor& f) { f("PlacePos", PlacePos); }

void PlacementSpecificItem::Fields(engine::FieldVisitor& f)
{
    PlacementBase::Fields(f);
    f("allowedItems", allowedItems);
    f("placePositions", placePositions);
}

void PlacementSpecificItem::Started()
{
    if (!GetItemsContainer())
        return;
    GetItemsContainer()->OnItemRemoved.Add(this, &PlacementSpecificItem::OnItemRemoved);
    SetupPlacedItems();
}

void PlacementSpecificItem::SetupPlacedItems()
{
    // With two spots and three items in the container, the first two take the spots and the third,
    // if it can be dragged, looks for another placement.
    for (const Ref<ItemBase>& item : GetItemsContainer()->GetItemsCopy())
        if (HasAnyEmptyPos())
            SetupItemOnPlace(*item);
        else if (auto* draggable = item->As<ItemDraggable>())
            draggable->FindNewPlacement();
}

bool PlacementSpecificItem::HasAnyEmptyPos() const
{
    return std::ranges::any_of(placePositions, [](const PlacePosition& place) { return !place.item; });
}

bool PlacementSpecificItem::CanInteractWith(ItemBase& item) const
{
    return PlacementBase::CanInteractWith(item) && HasAnyEmptyPos() && allowedItems && allowedItems->IsMatchingID(item);
}

void PlacementSpecificItem::StartAction(ItemBase& item)
{
    // The spot is claimed first, because GetPlacePos knows no position for an item without one.
    SetupItemOnPlace(item);
    PlacementBase::StartAction(item);
}

void PlacementSpecificItem::SetupItemOnPlace(ItemBase& item)
{
    if (PlacePosition* place = GetClosestEmptyPlacePos(item))
        place->item = item;
    item.AddDisableState(ItemDisableType::DisableInteractions, GetObject());
}

void PlacementSpecificItem::OnItemRemoved(ItemBase& item)
{
    for (PlacePosition& place : placePositions)
        if (place.item == &item) {
            place.item = nullptr;
            // Undoes the state set in SetupItemOnPlace, for the same type and object.
            item.RemoveDisableState(ItemDisableType::DisableInteractions, GetObject());
        }
}

PlacementSpecificItem::PlacePosition* PlacementSpecificItem::GetClosestEmptyPlacePos(const ItemBase& item)
{
    PlacePosition* closest = nullptr;
    float shortest = std::numeric_limits<float>::max();
    for (PlacePosition& place : placePositions) {
        const float distance = Distance(place.PlacePos->GetTransform().Position(), item.GetTransform().Position());
        // On equal distances the earlier spot stays, and the result is null if all are taken.
        if (!place.item && distance < shortest) {
            shortest = distance;
            closest = &place;
        }
    }
    return closest;
}

engine::Vec2 PlacementSpecificItem::GetPlacePos(ItemBase& item) const
{
    for (const PlacePosition& place : placePositions)
        if (place.item == &item)
            return place.PlacePos->GetTransform().Position().XY();
    return {};
}

} // namespace VidorudIvode
