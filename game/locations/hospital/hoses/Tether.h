#pragma once

#include "game/items/ItemDraggable.h"
#include "game/items/actions/FlagActions.h"
#include "game/placement/PlacementBase.h"
#include "game/saving/SavableItem.h"
#include "game/saving/SavableItemLoader.h"
#include "game/widgets/Followers.h"

#include <vector>

namespace VidorudIvode {

/// Marks an item that hangs on a hose or cable.
class HoseEnd : public FlagAction {
public:
    engine::Object* FuelLineConnectionPoint() const { return fuelLineConnectionPoint.Get(); }

    void Fields(engine::FieldVisitor& f) override;

private:
    engine::Ref<engine::Object> fuelLineConnectionPoint; // where the hose attaches
};

/// The hose ends of one kind among the scene's items, in load order.
template <class End>
std::vector<End*> LoadedHoseEnds()
{
    std::vector<End*> ends;
    for (const engine::Ref<SavableItem>& item : SavableItemLoader::LoadedItems())
        if (End* end = item && item->GetItemBase() ? item->GetItemBase()->GetActionOfType<End>() : nullptr)
            ends.push_back(end);
    return ends;
}

/// Ties an item to its station: a finger cannot pull it further than the hose reaches, and if it comes to rest out of
/// reach it flies back to its holder. Distances ignore z, which only encodes the draw depth.
class Tether {
public:
    /// Execution order of the stations: after drags and bone followers have moved the item.
    static constexpr int kOrder = 100;

    explicit Tether(float length) : length(length) {}

    void Attach(const HoseEnd& end, engine::Object& origin, PlacementBase& holder,
                FuelPumpVisualTransformFollower* follower);
    /// Null until it is attached to a draggable item.
    ItemDraggable* Item() const { return item.Get(); }
    /// Call it from the station's LateUpdate.
    void Update();

    // These need an item.
    bool IsAtRest() const; // neither dragged nor flying to a placement
    bool IsInHolder() const;
    /// Does nothing to an item that is in the holder or under a finger.
    void ReturnToHolder();

private:
    float length;
    double attachTime = 0;
    engine::Ref<ItemDraggable> item;
    engine::Ref<engine::Object> origin;
    engine::Ref<PlacementBase> holder;
    engine::Ref<FuelPumpVisualTransformFollower> follower;
};

/// The item that owns the container in which this one lies; null for a loose item.
ItemBase* CarrierOf(const ItemBase& item);
/// True if the item's carrier has hands.
bool IsInHands(const ItemBase& item);
/// A new item with an id of its own, on its way into the holder.
ItemDraggable& CreateInHolder(const ItemDraggable& prefab, PlacementBase& holder);

} // namespace VidorudIvode
