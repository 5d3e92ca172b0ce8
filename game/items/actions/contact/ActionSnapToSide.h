#pragma once

#include "engine/core/Event.h"
#include "engine/core/Vec.h"
#include "game/items/actions/ActionBase.h"

#include <vector>

namespace VidorudIvode {

/// A point at one side of an item. Another item with snap points that is let go there moves right
/// next to it; the two are partners until either is picked up. Unlike PlacementSnap it holds nothing.
class ActionSnapToSide final : public ActionBase {
public:
    enum class Side { Left, Right };

    Side GetSide() const;
    bool AreAnyItemsSnapped() const { return TryGetSnappedItem() != nullptr; }
    ItemBase* TryGetSnappedItem() const { return snappedItem.Get(); }
    /// Only records the partner: nothing moves, and no event is raised.
    void AddSnappedItem(ItemBase* item);
    void ResetSnapAction();

    engine::Event<ActionSnapToSide&> OnItemSnapped;
    engine::Event<ActionSnapToSide&> OnItemReleased; // also when its item is picked up without a partner

    bool CanInteractWith(ItemBase& other) const override;
    void StartAction(ItemBase& other) override;
    void StopAction(ItemBase&) override {}

    void Fields(engine::FieldVisitor& f) override;
    void SwitchedOn() override;
    void SwitchedOff() override;

private:
    static constexpr float HEIGHT_INCREMENT = 0.01f; // so that neighbours never share a draw order

    struct DragStartHandler {
        engine::Ref<ItemDraggable> item;
        engine::Delegate<> callback;
    };

    /// The item's first snap point on the opposite side, or null.
    ActionSnapToSide* PartnerAction(const ItemBase& item) const;
    engine::Vec2 SidePosition(const ItemBase& item) const;
    DragControllerBase* OwnDragController() const;
    void FollowPickUp(ItemDraggable& item);
    void StopFollowing(const ItemDraggable* item); // null: all
    void OnSnappedItemPickedUp(ItemDraggable& item);
    void ClearSnappedItems();

    engine::Ref<ItemBase> snappedItem;
    std::vector<DragStartHandler> dragStartHandlers;
};

} // namespace VidorudIvode
