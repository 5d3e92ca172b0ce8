/*
 * Keeps a paper roll on a spot and answers from it which paper and sheet to use. A new roll first
 * has to pass CanInteractWith; StartAction then sends the held rolls away before the base class
 * places the new one. The container's events refresh the front sprite and lock the roll that has
 * arrived.
 */
#include "game/shops/packing/PlacementPackingPaperRack.h"

#include "engine/reflection/Fields.h"
#include "engine/render/SpriteRenderer.h"
#include "game/items/ItemDraggable.h"
#include "game/placement/containers/ItemsContainer.h"
#include "game/shops/packing/ActionPackingPaperProvide.h"
#include "game/shops/packing/PackingPaperDataSO.h"

#include <algorithm>
#include <ranges>
#include <utility>
#include <vector>

using engine::Ref;

namespace VidorudIvode {

void PlacementPackingPaperRack::Fields(engine::FieldVisitor& f)
{
    PlacementSpecificSpot::Fields(f);
    f("frontVisual", frontVisual);
    f("defaultPaperData", defaultPaperData);
}

/// A restored roll arrives through the placed event, like any other.
void PlacementPackingPaperRack::Created()
{
    PlacementSpecificSpot::Created();
    GetItemsContainer()->OnItemPlaced.Add(this, &PlacementPackingPaperRack::OnRollPlaced);
    GetItemsContainer()->OnItemRemoved.Add(this, [this](ItemBase&) { UpdateFrontVisual(); });
    UpdateFrontVisual();
}

bool PlacementPackingPaperRack::CanInteractWith(ItemBase& item) const
{
    // While a held roll's placement is still active no other roll is accepted, so a swap waits
    // until the last one has settled.
    const auto isFlyingIn = [this](const Ref<ItemBase>& roll) { return roll && IsPlacementStillActive(*roll); };
    return item.HasActionOfType<ActionPackingPaperProvide>() &&
           std::ranges::none_of(GetItemsContainer()->GetItems(), isFlyingIn) &&
           PlacementSpecificSpot::CanInteractWith(item);
}

void PlacementPackingPaperRack::StartAction(ItemBase& item)
{
    // Without the block, a roll that is pushed out could choose this rack again as its new place.
    const bool wasBlocked = std::exchange(BlockInteraction, true);
    // A copy, because finding a new placement can take rolls out of the container during the loop.
    const std::vector<Ref<ItemBase>> held = GetItemsContainer()->GetItemsCopy();
    for (const Ref<ItemBase>& roll : std::views::reverse(held))
        if (auto* draggable = roll && roll != &item ? roll->As<ItemDraggable>() : nullptr)
            draggable->FindNewPlacement(); // which also makes it touchable again
    item.DropStackedItems();
    BlockInteraction = wasBlocked;
    PlacementSpecificSpot::StartAction(item);
}

void PlacementPackingPaperRack::OnRollPlaced(ItemBase& item)
{
    UpdateFrontVisual();
    item.AddDisableState(ItemDisableType::DisableBoth, GetObject());
}

void PlacementPackingPaperRack::UpdateFrontVisual()
{
    if (frontVisual)
        frontVisual->SetEnabled(GetItemsContainer()->HasItemsInside());
}

const ActionPackingPaperProvide* PlacementPackingPaperRack::FirstRoll() const
{
    // Only the front item is asked; a null entry there counts as an empty rack.
    const std::vector<Ref<ItemBase>>& items = GetItemsContainer()->GetItems();
    return items.empty() || !items.front() ? nullptr : items.front()->GetActionOfType<ActionPackingPaperProvide>();
}

engine::Object* PlacementPackingPaperRack::GetPackingPaperGO() const
{
    return FirstRoll() ? FirstRoll()->GetPackingPaperObject() : nullptr;
}

PackingPaperDataSO* PlacementPackingPaperRack::GetPackingPaperData() const
{
    // With no roll the answer is defaultPaperData, which may itself be unset, so callers can still
    // get null.
    return FirstRoll() ? FirstRoll()->PackingPaperData() : defaultPaperData.Get();
}

} // namespace VidorudIvode
