/*
 * Shows an order as a centred row of icons and ticks off the items that are at hand.
 * SpawnOrderItems clears the old row and stores a template and a position for each new icon, and
 * Update then draws the icons over the following frames. UpdateOrderStatus uses the stored
 * positions, so it can set marks before the icons are drawn.
 */
#include "game/shops/delivery/DeliveryScreenController.h"

#include "engine/reflection/Fields.h"
#include "engine/render/SpriteRenderer.h"
#include "engine/scene/Object.h"
#include "engine/scene/Transform.h"
#include "game/items/ItemDraggable.h"
#include "game/items/looks/ItemSpriteRenderersOriginal.h"
#include "game/saving/SavableItem.h"
#include "game/shops/delivery/DeliveryItemsSO.h"

#include <algorithm>
#include <cmath>
#include <utility>

using namespace VidorudIvode;
using engine::Ref;

namespace Delivery {

namespace {

constexpr float BASE_ICON_SIZE = 225;
constexpr int kMinIconSize = 64;

const std::string& PrefabNameOf(const Ref<ItemDraggable>& item) { return item->GetSavableItem()->PrefabName(); }

} // namespace

// The count is a template argument so that each designer command can be a method without
// parameters.
template <int Count>
void DeliveryScreenController::TestSpawn()
{
    ItemTemplates items = deliveryItems ? deliveryItems->GetRandomItems(Count) : ItemTemplates();
    SpawnOrderItems(items);
}

void DeliveryScreenController::Fields(engine::FieldVisitor& f)
{
    f("preferredSpacing", preferredSpacing);
    f("itemSizeReductionFactor", itemSizeReductionFactor);
    f("checkMarkScale", checkMarkScale);
    f("maxSize", maxSize);
    f("checkMarkPrefab", checkMarkPrefab);
    f("deliveryItems", deliveryItems);
    f("checkMarksContainer", checkMarksContainer);
    f("orderItemsContainer", orderItemsContainer);
    f("orderStartPos", orderStartPos);
    f("orderEndPos", orderEndPos);
    f("testSpawnItems", testSpawnItems);
    f.Method("TestSpawn1", this, &DeliveryScreenController::TestSpawn<1>);
    f.Method("TestSpawn2", this, &DeliveryScreenController::TestSpawn<2>);
    f.Method("TestSpawn3", this, &DeliveryScreenController::TestSpawn<3>);
    f.Method("TestSpawn4", this, &DeliveryScreenController::TestSpawn<4>);
    f.Method("TestSpawn5", this, &DeliveryScreenController::TestSpawn<5>);
    f.Method("TestSpawnItems", this, &DeliveryScreenController::TestSpawnItems);
}

OrderRow DeliveryScreenController::LayOutRow(int count) const
{
    // For 3 icons with maxSize.x 2, reduction 0.1, spacing 0.5 and a row from x 0 to 10: gaps is
    // 2, scale 0.8, width 1.6 and the step min(2.1, 4.2) = 2.1. The first icon is centred at (10 -
    // 4.2) / 2 = 2.9, the others at 5 and 7.1, and each is 180 pixels in size.
    const float gaps = static_cast<float>(count - 1);
    const float scale = engine::Clamp01(1 - itemSizeReductionFactor * gaps);
    const float width = maxSize.x * scale;
    const float startX = orderStartPos->GetTransform().Position().x, endX = orderEndPos->GetTransform().Position().x;
    // The largest step that keeps the outer icons' edges within the row. A single icon has no gaps
    // to divide by; its step is 0 and it sits in the middle.
    const float widestStep = count > 1 ? (endX - startX - width) / gaps : 0;
    const float step = std::min(width + preferredSpacing, widestStep);
    return {.iconWidth = width,
            .iconPixels = std::max(kMinIconSize, static_cast<int>(std::nearbyint(BASE_ICON_SIZE * scale))),
            .firstX = (startX + endX - gaps * step) / 2,
            .stepX = step};
}

void DeliveryScreenController::SpawnOrderItems(ItemTemplates& itemDraggables)
{
    if (itemDraggables.empty())
        return;
    // Must come before the list is emptied, since the marks are reachable only through
    // orderVisuals.
    UpdateOrderStatus({});
    for (const OrderVisual& visual : std::exchange(orderVisuals, {}))
        if (visual.icon)
            engine::Destroy(*visual.icon);

    // Puts equal templates side by side. This reorders the caller's own list.
    std::ranges::stable_sort(itemDraggables, {}, PrefabNameOf);
    const OrderRow row = LayOutRow(static_cast<int>(itemDraggables.size()));
    iconPixels = row.iconPixels;
    engine::Vec2 position{row.firstX, orderStartPos->GetTransform().Position().y};
    for (const Ref<ItemDraggable>& item : itemDraggables) {
        // Update relies on the renderers being there, so an item without them gets no entry. The
        // position still advances, which leaves its place in the row empty.
        if (item->GetItemSpriteRenderers())
            orderVisuals.push_back({.prefab = item, .position = position});
        position.x += row.stepX;
    }
    SetFrames(true);
}

/// One icon a frame: drawing a whole order at once would make the game stutter.
void DeliveryScreenController::Update()
{
    // A missing icon marks an entry as still to be drawn. When none is left, frames go off until
    // the next order.
    const auto next = std::ranges::find_if(orderVisuals, [](const OrderVisual& visual) { return !visual.icon; });
    if (next == orderVisuals.end())
        return SetFrames(false);
    ItemSpriteRenderersOriginal& source = *next->prefab->GetItemSpriteRenderers();
    next->icon = source.GetSpriteRendererCopy(next->position, orderItemsContainer.Get(), iconPixels).GetObject();
}

void DeliveryScreenController::UpdateOrderStatus(const std::vector<Ref<ItemDraggable>>& activeDraggables)
{
    for (OrderVisual& visual : orderVisuals)
        if (visual.checkMark)
            engine::Destroy(*std::exchange(visual.checkMark, nullptr));

    for (const Ref<ItemDraggable>& item : activeDraggables) {
        // Each active item claims one unmarked entry of the same template. If the order holds two
        // of a kind and one is at hand, one mark appears; a third of that kind finds no entry and
        // is passed over.
        const auto open = std::ranges::find_if(orderVisuals, [&](const OrderVisual& visual) {
            return item && !visual.checkMark && PrefabNameOf(visual.prefab) == PrefabNameOf(item);
        });
        if (open == orderVisuals.end())
            continue;
        open->checkMark = engine::Copy(*checkMarkPrefab, checkMarksContainer.Get());
        engine::Transform& mark = open->checkMark->GetTransform();
        mark.SetPosition(open->position);
        // The mark is a fresh copy each time, so the factor applies to the prefab's scale and does
        // not build up over updates.
        mark.SetLocalScale(mark.LocalScale() * checkMarkScale);
    }
}

} // namespace Delivery
