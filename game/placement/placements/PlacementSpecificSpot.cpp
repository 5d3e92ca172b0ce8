#include "game/placement/placements/PlacementSpecificSpot.h"

#include "engine/reflection/Fields.h"
#include "game/items/ItemDraggable.h"
#include "game/locations/garden/SeedActions.h"
#include "game/people/body/FlipOnDragController.h"
#include "game/placement/containers/ItemsContainer.h"
#include "game/placement/placements/PlacementSpecificItem.h"

using engine::Ref;

namespace VidorudIvode {

void PlacementSpecificSpot::Fields(engine::FieldVisitor& f)
{
    PlacementBase::Fields(f);
    f("placeSpot", placeSpot);
    f("allowOnlyOne", allowOnlyOne);
    f("replaceExistingItem", replaceExistingItem);
}

engine::Vec2 PlacementSpecificSpot::GetPlacePos(ItemBase&) const { return placeSpot->GetTransform().Position().XY(); }

bool PlacementSpecificSpot::IsOccupied() const
{
    const bool takesOne = allowOnlyOne || AllowAddAvatarOfType() != AvatarAgeCategory::None;
    return takesOne && GetItemsContainer() && GetItemsContainer()->HasItemsInside();
}

bool PlacementSpecificSpot::CanInteractWith(ItemBase& item) const
{
    if (!PlacementBase::CanInteractWith(item))
        return false;
    if (IsOccupied()) {
        const Ref<ItemBase>& occupant = GetItemsContainer()->GetItems().front();
        return replaceExistingItem && (item.IsAvatar() || !occupant || !occupant->IsAvatar());
    }
    const auto* blocks = item.GetActionOfType<ActionBlockPlacements>();
    return !blocks || blocks->IgnoreSpecificSpotBlocking() ||
           !blocks->IsPlacementBlocked(ActionBlockPlacements::BlockedPlacements::Stack);
}

void PlacementSpecificSpot::StartAction(ItemBase& item)
{
    if (IsOccupied())
        MakeRoomFor(item);
    if (item.IsAvatar()) {
        *isAnyAvatarBeingPlaced = true;
        item.OnDestroyItem.Add(this, [] { *isAnyAvatarBeingPlaced = false; }); // an unloaded scene stops no action
    }
    PlacementBase::StartAction(item);
}

void PlacementSpecificSpot::StopAction(ItemBase& item)
{
    if (item.IsAvatar()) {
        *isAnyAvatarBeingPlaced = false;
        item.OnDestroyItem.RemoveAll(this);
    }
    PlacementBase::StopAction(item);
}

/// Evicts the occupant, with this spot and the new item blocked so that it lands on neither.
void PlacementSpecificSpot::MakeRoomFor(ItemBase& item)
{
    ItemBase* occupant = GetItemsContainer()->GetItems().front().Get();
    auto* draggable = occupant ? occupant->As<ItemDraggable>() : nullptr;
    if (!draggable)
        return;
    item.AddDisableStateForAllItems(ItemDisableType::DisableInteractions, GetObject());
    const bool wasBlocked = std::exchange(BlockInteraction, true);
    draggable->StopActivePlacementInteraction(); // it may still be flying here
    draggable->FindNewPlacement();
    BlockInteraction = wasBlocked;
    item.RemoveDisableStateForAllItems(ItemDisableType::DisableInteractions, GetObject());
}

void PlacementSpecificSpot::DropLooseStack(ItemBase& item)
{
    std::vector<Ref<ItemsContainer>> stacks = item.GetContainers();
    for (const PlacementSpecificItem* fixed : item.GetActionsOfType<PlacementSpecificItem>())
        std::erase(stacks, fixed->GetItemsContainer());
    const bool wasBlocked = std::exchange(BlockInteraction, true);
    item.DropStackedItemsForContainers(stacks);
    BlockInteraction = wasBlocked;
}

void PlacementSpecificSpotWithDirection::Fields(engine::FieldVisitor& f)
{
    PlacementSpecificSpot::Fields(f);
    f("isFlipped", isFlipped);
    f("affectAvatar", affectAvatar);
    f("affectNonAvatar", affectNonAvatar);
}

void PlacementSpecificSpotWithDirection::StartAction(ItemBase& item)
{
    PlacementSpecificSpot::StartAction(item);
    auto* facing = item.Get<FlipOnDragController>();
    if (facing && (item.IsAvatar() ? affectAvatar : affectNonAvatar))
        facing->SetOrientation(!isFlipped);
}

bool PlacementGarden::CanInteractWith(ItemBase& item) const
{
    return PlacementSpecificSpot::CanInteractWith(item) && item.HasActionOfType<ActionGardenSeed>();
}

void PlacementWithoutStacks::Created()
{
    PlacementSpecificSpot::Created();
    if (GetItemsContainer())
        GetItemsContainer()->OnItemRemoved.Add(this, &PlacementWithoutStacks::OnItemLeft);
}

void PlacementWithoutStacks::StartAction(ItemBase& item)
{
    DropLooseStack(item);
    item.AddDisableState(ItemDisableType::DisableInteractions, GetObject());
    PlacementSpecificSpot::StartAction(item);
}

void PlacementWithoutStacks::OnItemLeft(ItemBase& item)
{
    item.RemoveDisableState(ItemDisableType::DisableInteractions, GetObject());
}

} // namespace VidorudIvode
