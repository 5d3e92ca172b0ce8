/*
 * Watches the item container of one robot hand and reports arrivals and departures through
 * OnItemChanged. An arriving item is barred from interactions before listeners hear of it, and the
 * bar is lifted before they hear that it left. Nothing is reported until Created has subscribed to
 * the container.
 */
#include "game/locations/glam/GlamRobotHand.h"

#include "engine/core/Log.h"
#include "engine/reflection/Fields.h"
#include "game/items/ItemDraggable.h"
#include "game/locations/glam/PlacementRobotHand.h"
#include "game/placement/containers/ItemsContainer.h"

using engine::Vec2;

namespace VidorudIvode {

namespace {

constexpr float DROP_OFFSET_Y = 7;

} // namespace

void GlamRobotHand::Fields(engine::FieldVisitor& f)
{
    f("hand", hand);
    f("handPlacement", handPlacement);
    f("OnItemChanged", OnItemChanged);
}

void GlamRobotHand::Created()
{
    if (!handPlacement)
        return engine::LogError("PlacementBase reference is missing on {} hand.", engine::NameOf(hand));
    handPlacement->GetItemsContainer()->OnItemPlaced.Add(this, &GlamRobotHand::OnItemPlaced);
    handPlacement->GetItemsContainer()->OnItemRemoved.Add(this, &GlamRobotHand::OnItemRemoved);
}

ItemBase* GlamRobotHand::GetCurrentItem() const
{
    const ItemsContainer* container = handPlacement ? handPlacement->GetItemsContainer() : nullptr;
    return container && container->HasItemsInside() ? container->GetItems().front().Get() : nullptr;
}

void GlamRobotHand::RemoveCurrentItem(float xOffset)
{
    // An item that isn't an ItemDraggable can't be thrown and stays in the hand.
    auto* item = GetCurrentItem() ? GetCurrentItem()->As<ItemDraggable>() : nullptr;
    if (!item)
        return;
    item->StopActivePlacementInteraction(); // it may still be on its way here
    // The target lies 7 units below the hand: from (3, 10) with an xOffset of 2 it is (5, 3).
    item->FindPlacementAtTargetPos(item->GetTransform().Position().XY(),
                                   GetTransform().Position().XY() + Vec2(xOffset, -DROP_OFFSET_Y));
}

void GlamRobotHand::OnItemPlaced(ItemBase& item)
{
    // The hand names itself as the source, and OnItemRemoved must pass the same one to lift this
    // state.
    item.AddDisableState(ItemDisableType::DisableInteractions, *this);
    handPlacement->UpdateHandPlacement(item);
    OnItemChanged(hand, &item);
}

void GlamRobotHand::OnItemRemoved(ItemBase& item)
{
    item.RemoveDisableState(*this);
    OnItemChanged(hand, nullptr);
}

} // namespace VidorudIvode
