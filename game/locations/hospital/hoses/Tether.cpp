/*
 * Holds an item within a fixed length of an origin, and helps stations find an item's carrier or
 * create an item in its holder. Attach has to come first, as Update does nothing without an item.
 * Update then pulls a dragged item back to the circle, or sends one that rests outside it to the
 * holder, and moves the hose last so that it sees the corrected position.
 */
#include "game/locations/hospital/hoses/Tether.h"

#include "engine/reflection/Fields.h"
#include "engine/time/Time.h"
#include "game/core/TransformExtensions.h"
#include "game/items/looks/OrderController.h"
#include "game/people/hands/HandPlacementBase.h"
#include "game/placement/InteractionsController.h"
#include "game/placement/containers/ItemsContainer.h"

using engine::Vec2;
using engine::Vec3;

namespace VidorudIvode {

void HoseEnd::Fields(engine::FieldVisitor& f)
{
    FlagAction::Fields(f);
    f("FuelLineConnectionPoint", fuelLineConnectionPoint);
}

void Tether::Attach(const HoseEnd& end, engine::Object& newOrigin, PlacementBase& newHolder,
                    FuelPumpVisualTransformFollower* newFollower)
{
    item = end.SelfItem()->As<ItemDraggable>();
    origin = newOrigin;
    holder = newHolder;
    follower = newFollower;
    // Starts the grace period during which Update leaves a resting item alone, even out of reach.
    attachTime = engine::Time::SinceStart();
    if (follower)
        follower->Initialize(end.FuelLineConnectionPoint());
}

void Tether::Update()
{
    constexpr double kUntilPosed = 1; // a patient stands up in bed while the room is being restored
    if (!item)
        return;
    const Vec2 center = origin->GetTransform().Position().XY();
    const Vec3 position = item->GetTransform().Position();
    if (const Vec2 offset = position.XY() - center; offset.Length() > length) {
        // With a length of 7, an item dragged 10 to the right of the origin is set at 7 in the
        // same direction, and keeps its z.
        if (item->CurrentStateController)
            TransformExtensions::SetPosition(item->GetTransform(), {center + offset.Normalized() * length, position.z},
                                             TransformActionTag::OnDrag);
        else if (IsAtRest() && engine::Time::SinceStart() - attachTime > kUntilPosed)
            ReturnToHolder();
    }
    if (follower)
        follower->Follow(); // by itself it would trail the item by a physics step
}

bool Tether::IsAtRest() const
{
    // An item in flight does not count as resting; otherwise Update would start the return again
    // on every frame until it arrived.
    return !item->CurrentStateController && !item->GetInteractionsController()->IsItemBeingPlaced();
}

bool Tether::IsInHolder() const { return holder->GetItemsContainer()->ContainsItem(*item); }

void Tether::ReturnToHolder()
{
    if (IsInHolder() || item->CurrentStateController)
        return;
    // Callers need not check for a placement under way, so it is ended here before the one into
    // the holder starts.
    item->StopActivePlacementInteraction();
    item->GetOrderController()->ResetOrder(*item);
    item->StartInteractionFromOutside(*holder);
}

ItemBase* CarrierOf(const ItemBase& item)
{
    const ItemsContainer* container = item.GetParentContainer();
    return container ? container->SelfItem() : nullptr;
}

bool IsInHands(const ItemBase& item)
{
    const ItemBase* carrier = CarrierOf(item);
    return carrier && carrier->HasActionOfType<HandPlacementBase>();
}

ItemDraggable& CreateInHolder(const ItemDraggable& prefab, PlacementBase& holder)
{
    ItemDraggable& item = ItemDraggable::InstantiateAndStartAction(prefab, holder.GetTransform().Position(), holder);
    item.GetSavableItem()->SetRandomItemID();
    return item;
}

} // namespace VidorudIvode
