/*
 * Declares the station that links two levers, two belts and a screen, and the record that carries
 * its current order between visits. The station keeps two lists that must not be confused: the
 * order holds templates, while the belt's list holds the items lying on it. They are matched by
 * prefab name. The record stores just these names and looks the templates up again on loading.
 */
#pragma once

#include "engine/core/Vec.h"
#include "engine/scene/Component.h"
#include "game/core/records/SavableComponent.h"
#include "game/items/ItemDraggable.h"
#include "game/shops/delivery/DeliveryItemsSO.h"
#include "game/shops/delivery/RewardData.h"

#include <string>
#include <utility>
#include <vector>

namespace Delivery {

class DeliveryConveyor;
class DeliveryLever;
class DeliveryScreenController;

/// The saved form of an order.
struct OrderSaveData {
    std::vector<std::string> orderPrefabNames;

    OrderSaveData() = default;
    // Every entry must be set, since its prefab name is read without a check.
    explicit OrderSaveData(const ItemTemplates& orderItems);
    /// Leaves out names that have no template.
    ItemTemplates GetItemDraggables() const;

    void Fields(engine::FieldVisitor& f);
};

/// The delivery station: draws orders, judges what the order belt carries out, and answers on the restock belt.
class DeliveryController final : public engine::Component, public VidorudIvode::SavableComponent<OrderSaveData> {
public:
    // Replaces the current order at once, even an unfinished one, and updates the screen.
    void PrepareNewDeliveryOrder();
    const ItemTemplates& CurrentOrder() const { return currentOrder; }
    const std::vector<engine::Ref<DeliveryItemsSO>>& DeliveryItems() const { return deliveryItems; }
    // Affects later draws; the order already shown stays.
    void SetDeliveryItems(std::vector<engine::Ref<DeliveryItemsSO>> places) { deliveryItems = std::move(places); }

    OrderSaveData State() const override;
    void Restore(const OrderSaveData& record) override;

    void Fields(engine::FieldVisitor& f) override;
    void Created() override;
    void Started() override;

private:
    using ItemDraggable = VidorudIvode::ItemDraggable;
    using Items = std::vector<engine::Ref<ItemDraggable>>;
    using Source = ItemTemplates (DeliveryItemsSO::*)(int);

    void OnItemsLoaded();
    void ShowOrder(ItemTemplates order);
    // `source` selects the method that each place is asked with, such as its available or its
    // missing items.
    ItemTemplates DrawFromAllPlaces(Source source, int count) const;
    ItemTemplates ShortList(ItemTemplates candidates, int count) const;
    void SetLeversActiveStatus(bool active);
    void UpdateRestockLever();

    void OnItemPlacedToConveyor(ItemDraggable& item);
    void OnItemRemovedFromConveyor(ItemDraggable& item);
    void OnOrderConveyorFinished(const Items& arrived);
    void CompleteOrder(Items extras);
    // Null if no reward is set for the size of the current order.
    const RewardData* FindReward() const;
    void OnRestockLeverPull();
    void TestCorrectOrder(); // a command for designers

    engine::Vec2 restockItemsRange{3, 6}; // the upper bounds are exclusive
    engine::Vec2 orderItemsRange{3, 5};
    std::vector<RewardData> rewardData;
    engine::Ref<DeliveryLever> orderLever;
    engine::Ref<DeliveryLever> restockLever;
    engine::Ref<DeliveryConveyor> orderConveyor;
    engine::Ref<DeliveryConveyor> restockConveyor;
    engine::Ref<DeliveryScreenController> screenController;
    engine::Ref<ItemDraggable> glimmoPrefab; // comes with the first complete order
    engine::Ref<DeliveryItemsSO> mainAreaDeliveryItems;
    std::vector<engine::Ref<DeliveryItemsSO>> deliveryItems;

    ItemTemplates currentOrder;
    // Follows the order belt's placed and removed events, and holds an item at most once.
    Items itemsInOrderConveyor;
};

} // namespace Delivery
