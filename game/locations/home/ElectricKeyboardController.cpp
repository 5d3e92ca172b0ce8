/*
 * Folds and unfolds a keyboard by applying the state of its click changer to two placements, a
 * collider and a visual. Closing blocks the top and the seat and sends their contents elsewhere,
 * while opening lets items in again. In turn the seat controls the click changer, which is blocked
 * while an avatar sits there.
 */
#include "game/locations/home/ElectricKeyboardController.h"

#include "engine/reflection/Fields.h"
#include "game/items/ItemDraggable.h"
#include "game/items/clicks/ClickActionStateChanger.h"
#include "game/items/colliders/GroundCollider.h"
#include "game/placement/containers/ItemsContainer.h"
#include "game/placement/placements/PlacementSpecificSpot.h"
#include "game/placement/placements/PlacementStackable.h"

namespace VidorudIvode {

namespace {

// These match the states that the click changer reports; the handler ignores other values.
constexpr int CLOSED = 0;
constexpr int OPEN = 1;

void DropContents(const PlacementBase& placement)
{
    for (ItemBase* item : placement.GetItemsContainer()->GetAllItemsInside(false))
        if (auto* draggable = item->As<ItemDraggable>()) {
            draggable->StopActivePlacementInteraction(); // an item still in flight would refuse
            draggable->FindNewPlacement();
        }
}

} // namespace

void ElectricKeyboardController::Fields(engine::FieldVisitor& f)
{
    f("clickActionStateChanger", clickActionStateChanger);
    f("visualTransform", visualTransform);
    f("placementStackable", placementStackable);
    f("placementSpecificSpotWithDirection", seat);
    f("closedPosition", closed.position);
    f("openPosition", open.position);
    f("overlapCollider", overlapCollider);
    f("closedOverlapColliderOffset", closed.overlapOffset);
    f("closedOverlapColliderScale", closed.overlapSize);
    f("openOverlapColliderOffset", open.overlapOffset);
    f("openOverlapColliderScale", open.overlapSize);
}

// Applies the current state by calling the handler directly, since no click has happened yet. The
// seat comes second, so if the keyboard starts closed, its contents are told to leave before the
// remaining items are examined.
void ElectricKeyboardController::Started()
{
    clickActionStateChanger->OnClickStateChanged.Add(this, &ElectricKeyboardController::OnClickStateChanged);
    OnClickStateChanged(clickActionStateChanger->CurrentState(), false);

    ItemsContainer& onSeat = *seat->GetItemsContainer();
    onSeat.OnItemPlaced.Add(this, &ElectricKeyboardController::OnItemPlacedOnSeat);
    onSeat.OnItemRemoved.Add(this, &ElectricKeyboardController::OnItemLeftSeat);
    // Items that are already on the seat were placed before the subscription, so they are passed
    // to the handler by hand. Without this an avatar sitting there from the start would not keep
    // the keyboard open.
    for (const engine::Ref<ItemBase>& restored : onSeat.GetItems())
        OnItemPlacedOnSeat(*restored);
}

void ElectricKeyboardController::OnClickStateChanged(int state, bool)
{
    if (state != OPEN && state != CLOSED)
        return;
    // Blocking comes before the contents are dropped, so that the search for a new placement can't
    // choose the closing top or seat again.
    placementStackable->BlockInteraction = seat->BlockInteraction = state == CLOSED;
    if (state == CLOSED) {
        DropContents(*placementStackable);
        DropContents(*seat);
    }
    const Shape& shape = state == OPEN ? open : closed;
    overlapCollider->SetBox(shape.overlapSize, shape.overlapOffset);
    visualTransform->GetTransform().SetLocalPosition(shape.position);
}

void ElectricKeyboardController::OnItemPlacedOnSeat(ItemBase& item)
{
    // Other items on the seat don't prevent folding.
    if (item.IsAvatar())
        clickActionStateChanger->BlockInteraction = true;
}

void ElectricKeyboardController::OnItemLeftSeat(ItemBase&) { clickActionStateChanger->BlockInteraction = false; }

} // namespace VidorudIvode
