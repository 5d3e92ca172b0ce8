#pragma once

#include "engine/core/Vec.h"
#include "engine/scene/Component.h"
#include "game/items/Forward.h"
#include "game/shops/delivery/DeliveryItemsSO.h"

#include <vector>

namespace Delivery {

/// Where the icons of an order go.
struct OrderRow {
    float iconWidth;
    int iconPixels;
    float firstX; // the centre of the first icon
    float stepX;
};

/// Shows the order as a row of icons, and ticks off what lies on the order belt.
class DeliveryScreenController final : public engine::Component {
public:
    /// Sorts the list by template name. An empty one leaves the old icons.
    void SpawnOrderItems(ItemTemplates& itemDraggables);
    void UpdateOrderStatus(const std::vector<engine::Ref<VidorudIvode::ItemDraggable>>& activeDraggables);
    OrderRow LayOutRow(int count) const;

    void Fields(engine::FieldVisitor& f) override;
    void Update() override;

private:
    struct OrderVisual {
        engine::Ref<VidorudIvode::ItemDraggable> prefab;
        engine::Vec2 position;
        engine::Ref<engine::Object> icon; // null until it is drawn
        engine::Ref<engine::Object> checkMark;
    };

    // Commands for designers.
    template <int Count>
    void TestSpawn();
    void TestSpawnItems() { SpawnOrderItems(testSpawnItems); }

    float preferredSpacing = 0.2f;
    float itemSizeReductionFactor = 0.1f; // for each icon beyond the first
    float checkMarkScale = 1.5f;
    engine::Vec2 maxSize{2.25f, 2.25f}; // of a single icon
    engine::Ref<engine::Object> checkMarkPrefab;
    engine::Ref<DeliveryItemsSO> deliveryItems; // only for the test commands
    engine::Ref<engine::Object> checkMarksContainer;
    engine::Ref<engine::Object> orderItemsContainer;
    engine::Ref<engine::Object> orderStartPos;
    engine::Ref<engine::Object> orderEndPos;
    ItemTemplates testSpawnItems;

    std::vector<OrderVisual> orderVisuals;
    int iconPixels = 0;
};

} // namespace Delivery
