#pragma once

#include "engine/core/Vec.h"
#include "game/core/MonoSingleton.h"
#include "game/items/Forward.h"
#include "game/people/animation/Forward.h"
#include "game/placement/Forward.h"
#include "game/shops/checkout/CashierBase.h"

#include <vector>

namespace engine {
class Component;
class SortingGroup;
} // namespace engine

namespace VidorudIvode {

/// The boutique's counter: the cashier packs footwear into boxes, and everything else into a bag.
class CashierScanningManager final : public MonoSingleton<CashierScanningManager>, public CashierBase {
public:
    CashierScanningManager() : CashierBase(static_cast<engine::Component&>(*this)) {}

    void TakeItemRight() override;
    void TakeItemLeft() override;
    void DropItemLeft() override;

    void Fields(engine::FieldVisitor& f) override;
    void Created() override;
    void Started() override { WatchBehindCounter(); }

private:
    ItemsContainer& Counter() const override { return *takeContainer; }
    void TakeNextItem() override;
    void OnItemPlacedInHand(ItemBase& item) override { Enqueue(item); }
    void OnItemRemovedFromHand(ItemBase& item) override { std::erase(queue, &item); }
    void Enqueue(ItemBase& item);

    PlacementBase& ChoosePackingTarget(ItemBase& item);
    bool IsFootwear(ItemBase& item) const;
    std::vector<ItemDraggable*> OnCounter(const engine::Ref<ItemDraggable>& prefab) const;
    ItemDraggable* FetchShoeBox();
    ItemDraggable* FetchShoppingBag();
    engine::Vec2 RandomCounterPos() const;
    ItemDraggable& Spawn(const ItemDraggable& prefab, ItemsContainer& container, engine::Vec2 localPos);

    engine::Ref<ItemsContainer> placeContainer; // where bought items end up
    engine::Ref<PlacementBase> placeContainerPlacement;
    engine::Ref<ItemsContainer> takeContainer;
    engine::Ref<AnimationData> cashierAnimation;
    engine::Ref<engine::SortingGroup> takeContainerSortingOrder;
    float maxThrowPower = 2.5f;                         // caps the pace
    engine::Vec2 placeContainerMaxYRange{-0.3f, -1.5f}; // local, of a new box or bag
    engine::Vec2 placeContainerMaxXRange{0.15f, 2};
    engine::Ref<ItemDraggable> shoesBoxPrefab;
    engine::Ref<ItemDraggable> shoppingBagPrefab;
    engine::Ref<ActionBase> scanAction;        // optional: runs while the item is in the left hand
    engine::Ref<PlacementBase> moneyPlacement; // optional: money is put there, not into a bag
};

} // namespace VidorudIvode
