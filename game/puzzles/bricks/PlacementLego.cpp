/*
 * Turns events on a stud's container into links between bricks. Before a drop, the stud asks the
 * root's grid whether the other brick fits and lines its nearest port up with itself. A brick
 * dropped in play is attached when placement starts and again once it has landed, while a restored
 * one waits for the end of the frame. Removal undoes the link and the drawing change.
 */
#include "game/puzzles/bricks/PlacementLego.h"

#include "game/items/ItemDraggable.h"
#include "game/items/looks/OrderController.h"
#include "game/placement/containers/ItemsContainer.h"
#include "game/puzzles/bricks/LegoBrickController.h"

using engine::Ref;

namespace VidorudIvode {

LegoBrickController* PlacementLego::OwnBrick() const { return LegoBrickController::Of(selfItem.Get()); }

void PlacementLego::Created()
{
    PlacementSpecificSpot::Created();
    GetItemsContainer()->OnItemPlacementStart.Add(this, &PlacementLego::OnPlacementStart);
    GetItemsContainer()->OnItemRemoved.Add(this, &PlacementLego::Detach);

    // A brick's column is read from where its ports are, which is certain only once it has landed.
    OnItemPlaced.Add(this, &PlacementLego::Attach);
}

bool PlacementLego::CanInteractWith(ItemBase& item) const
{
    const LegoBrickController* other = LegoBrickController::Of(&item);
    return other && PlacementSpecificSpot::CanInteractWith(item) && CanBePlaced(*other);
}

bool PlacementLego::CanBePlaced(const LegoBrickController& other) const
{
    LegoBrickController* brick = OwnBrick();
    if (!brick)
        return false;
    // The cell follows from the port nearest to this stud now, so the same brick may fit or not
    // depending on how it is held.
    const auto start = brick->GetRootRelativePositionFromPlacement(*this, other.PortIndexAt(*this));
    const LegoBrickController& root = brick->GetRootBrick();
    // With a grid, the whole carried assembly is tested; without one, only a single row as long as
    // the brick's studs.
    return other.HasGrid() ? root.CanAssemblyBePlaced(other, start)
                           : root.AreCellsFree(start, other.GetPlacementsCount());
}

// Puts the nearest port over the stud, not the item's origin: with the stud at x 5 and the port at
// local x 0.5, the item goes to x 4.5. The height stays that of the base class.
engine::Vec2 PlacementLego::GetPlacePos(ItemBase& item) const
{
    const Vec2 spot = PlacementSpecificSpot::GetPlacePos(item);
    const Vec2 stud = GetTransform().Position().XY();
    const LegoBrickController* other = LegoBrickController::Of(&item);
    const engine::Object* port = other ? other->FindClosestFemalePort(stud) : nullptr;
    if (!port)
        return spot;

    // In the item's own space, as a carried brick is enlarged.
    return {stud.x - item.GetTransform().ToLocal(port->GetTransform().Position()).x, spot.y};
}

void PlacementLego::OnPlacementStart(ItemBase& item, bool onSceneStart)
{
    if (onSceneStart)
        engine::StartRoutine(AttachAtEndOfFrame(this, item)); // without an owner: the tower may lie in a shut box
    else
        Attach(item);
}

engine::Routine PlacementLego::AttachAtEndOfFrame(Ref<PlacementLego> stud, Ref<ItemBase> item)
{
    co_await engine::EndOfFrame();
    // During the wait either object may have gone or the brick may have left the stud, and
    // attaching it then would link bricks that are apart.
    if (stud && item && stud->GetItemsContainer()->ContainsItem(*item))
        stud->Attach(*item);
}

void PlacementLego::Attach(ItemBase& item)
{
    LegoBrickController* placed = LegoBrickController::Of(&item);
    if (!placed || !OwnBrick())
        return;
    item.GetOrderController()->SetSortingGroupActiveState(false); // an assembly is drawn as one
    OwnBrick()->Attach(*placed);
}

void PlacementLego::Detach(ItemBase& item)
{
    LegoBrickController* removed = LegoBrickController::Of(&item);
    if (!removed || !OwnBrick())
        return;
    OwnBrick()->Detach(*removed);
    if (OrderController* order = item.GetOrderController())
        order->SetSortingGroupActiveState(true);
}

} // namespace VidorudIvode
