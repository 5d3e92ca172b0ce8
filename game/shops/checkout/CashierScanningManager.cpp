/*
 * Packs the items of a counter one at a time. Whatever lands in takeContainer or in the cashier's
 * hands is queued, and TakeNextItem starts the clip for the first one still waiting. DropItemLeft
 * then picks a target, which is a box, a bag, the money place or the counter itself, and goes
 * straight on to the next item without waiting for the clip to end. Boxes and bags are created on
 * demand in placeContainer, so choosing a target can change the scene.
 */
#include "game/shops/checkout/CashierScanningManager.h"

#include "engine/core/Log.h"
#include "engine/core/Random.h"
#include "engine/reflection/Fields.h"
#include "engine/render/SortingGroup.h"
#include "engine/scene/Object.h"
#include "engine/skeleton/Skeleton.h"
#include "game/core/MonoSingleton.h"
#include "game/effects/EffectsManager.h"
#include "game/items/ItemDraggable.h"
#include "game/items/ItemID.h"
#include "game/items/actions/ActionBase.h"
#include "game/items/clicks/ClickClosableContainerBase.h"
#include "game/people/animation/data/AnimationData.h"
#include "game/people/clothes/ActionStylingItemProvider.h"
#include "game/people/outfits/catalogue/ItemBaseSO.h"
#include "game/placement/PlacementBase.h"
#include "game/placement/containers/ItemsContainer.h"
#include "game/placement/placements/PlacementStackable.h"
#include "game/placement/placements/PlacementWithinAreaBase.h"
#include "game/shops/checkout/CashierBase.h"

#include <algorithm>
#include <cmath>
#include <limits>

using engine::Ref;
using engine::Vec2;

namespace VidorudIvode {

namespace {

// A prefab that is not set matches nothing, so OnCounter returns an empty list for it.
bool IsOfKind(ItemBase& item, const Ref<ItemDraggable>& prefab)
{
    return prefab && item.GetItemID().IsMatchingFullID(prefab->GetItemID());
}

} // namespace

void CashierScanningManager::Fields(engine::FieldVisitor& f)
{
    f("placeContainer", placeContainer);
    f("placeContainerPlacement", placeContainerPlacement);
    f("takeContainer", takeContainer);
    f("cashierAnimation", cashierAnimation);
    f("behindCounterPlacement", behindCounterPlacement);
    f("takeContainerSortingOrder", takeContainerSortingOrder);
    f("maxThrowPower", maxThrowPower);
    f("placeContainerMaxYRange", placeContainerMaxYRange);
    f("placeContainerMaxXRange", placeContainerMaxXRange);
    f("shoesBoxPrefab", shoesBoxPrefab);
    f("shoppingBagPrefab", shoppingBagPrefab);
    f("scanAction", scanAction);
    f("moneyPlacement", moneyPlacement);
}

void CashierScanningManager::Created()
{
    MonoSingleton::Created();
    takeContainer->OnItemPlaced.Add(this, &CashierScanningManager::Enqueue);
    // An item that is taken off the counter before its turn loses its place in the queue.
    takeContainer->OnItemRemoved.Add(this, [this](ItemBase& item) { std::erase(queue, &item); });
}

void CashierScanningManager::Enqueue(ItemBase& item)
{
    // The clip's own moves into a hand also arrive here. Without this check the selected item
    // would be queued a second time.
    if (selectedItem == &item)
        return;
    queue.emplace_back(item);
    TakeNextItem();
}

void CashierScanningManager::TakeNextItem()
{
    if (selectedItem || queue.empty())
        return;
    // Items stay queued until a cashier comes. Forgetting the time scale lets the next run choose
    // its own.
    if (!cashier)
        return currentAnimationTimescale.reset();
    ItemBase* item = PopWaitingItem();
    if (!item)
        return;

    // A queued item may also be in a hand already. Then the hands need not be raised, and the item
    // is not part of the counter's count.
    const bool isOnCounter = takeContainer->ContainsItem(*item);
    if (isOnCounter)
        SortHandsAbove(*takeContainerSortingOrder);
    // With four items on the counter, one of them this, three others give a pace of 1.5. For a
    // held item all four count and give 2, which StartClip cuts to 1.9.
    const int others = takeContainer->GetItemsCount() - (isOnCounter ? 1 : 0);
    StartClip(*item, *cashierAnimation, std::min(static_cast<float>(others) * SPEED_MULTIPLIER, maxThrowPower));
}

void CashierScanningManager::TakeItemRight()
{
    CashierBase::TakeItemRight();
    // Tested after the base step, which abandons an item that has been taken away.
    if (selectedItem)
        ResetHandSorting();
}

void CashierScanningManager::TakeItemLeft()
{
    // Has to run before the base step, after which the item is in the left hand and the test would
    // fail. An item that began in the left hand starts no action.
    if (scanAction && selectedItem && !IsInLeftHand(*selectedItem))
        scanAction->StartAction(*selectedItem);
    CashierBase::TakeItemLeft();
}

void CashierScanningManager::DropItemLeft()
{
    if (!selectedItem)
        return;
    // Must precede the release, which clears selectedItem.
    if (scanAction)
        scanAction->StopAction(*selectedItem);
    ItemBase& item = ReleaseSelectedItem();
    item.StartInteractionFromOutside(ChoosePackingTarget(item));
    // Works only because the selection has ended: TakeNextItem returns at once while an item is
    // selected.
    TakeNextItem();
}

// Packing

PlacementBase& CashierScanningManager::ChoosePackingTarget(ItemBase& item)
{
    // Comes first, so that a bag or box being bought goes on the counter and is not packed into
    // another one.
    if (IsOfKind(item, shoppingBagPrefab) || IsOfKind(item, shoesBoxPrefab))
        return *placeContainerPlacement;
    if (moneyPlacement && moneyPlacement->CanInteractWith(item))
        return *moneyPlacement;
    const bool isFootwear = IsFootwear(item);
    const ItemDraggable* holder = isFootwear ? FetchShoeBox() : FetchShoppingBag();
    PlacementBase* inside = holder ? holder->GetActionOfType<PlacementWithinBox>() : nullptr;
    // Footwear goes into its new box without asking, while a bag must accept the item. A missing
    // prefab, a holder without an inside or a refusal all lead to the counter.
    return inside && (isFootwear || inside->CanInteractWith(item)) ? *inside : *placeContainerPlacement;
}

bool CashierScanningManager::IsFootwear(ItemBase& item) const
{
    const auto* garment = item.GetActionOfType<ActionStylingItemProvider>();
    // An item without a garment, or a garment without its data, counts as not footwear.
    return garment && garment->DressUpItem() && garment->DressUpItem()->IsFootwearCategory();
}

std::vector<ItemDraggable*> CashierScanningManager::OnCounter(const Ref<ItemDraggable>& prefab) const
{
    std::vector<ItemDraggable*> found;
    for (const Ref<ItemBase>& item : placeContainer->GetItems())
        if (IsOfKind(*item, prefab))
            found.push_back(item->As<ItemDraggable>());
    return found;
}

/// Always a new one: on top of a box that carries nothing yet, else on the counter.
ItemDraggable* CashierScanningManager::FetchShoeBox()
{
    // What matters is the container on top of a box, not the one inside. On an empty counter the
    // first pair gets a box there, and the second pair's box goes on top of the first.
    for (const ItemDraggable* box : OnCounter(shoesBoxPrefab)) {
        const auto* top = box->GetActionOfType<PlacementStackable>();
        if (!top) {
            engine::LogError("No PlacementStackable action found on {}. Cannot place item.", box->Name());
        } else if (!top->GetItemsContainer()->HasItemsInside()) {
            // An open lid is closed before the new box is put on it.
            if (auto* lid = box->GetClickActionOfType<ClickClosableContainerBase>(); lid && lid->IsOpen())
                lid->ExecuteActionFromOutside();
            return &Spawn(*shoesBoxPrefab, *top->GetItemsContainer(), {});
        }
    }
    return shoesBoxPrefab ? &Spawn(*shoesBoxPrefab, *placeContainer, RandomCounterPos()) : nullptr;
}

/// The first bag decides, also when it is full.
ItemDraggable* CashierScanningManager::FetchShoppingBag()
{
    if (const std::vector<ItemDraggable*> bags = OnCounter(shoppingBagPrefab); !bags.empty())
        return bags.front();
    return shoppingBagPrefab ? &Spawn(*shoppingBagPrefab, *placeContainer, RandomCounterPos()) : nullptr;
}

/// The freest of a few random places, so that a new box does not hide the last one.
Vec2 CashierScanningManager::RandomCounterPos() const
{
    // Each candidate scores its sideways distance to the nearest item, and the highest score wins.
    // With items at x = 0.5 and 1.5, candidate 1.0 scores 0.5 and beats 1.9, which scores 0.4. The
    // y value is not scored.
    constexpr int kTries = 8;
    const auto between = [](Vec2 range) { return engine::Lerp(range.x, range.y, engine::Random::Number(0, 1)); };
    std::vector<float> candidates(kTries);
    std::ranges::generate(candidates, [&] { return between(placeContainerMaxXRange); });
    const float x = std::ranges::max(candidates, {}, [this](float candidate) {
        float room = std::numeric_limits<float>::max();
        for (const Ref<ItemBase>& item : placeContainer->GetItems())
            room = std::min(room, std::abs(item->GetTransform().LocalPosition().x - candidate));
        // On an empty counter the room would be the same maximum for each candidate, so the one
        // farthest from x = 0 wins instead.
        return placeContainer->HasItemsInside() ? room : std::abs(candidate); // the first keeps to one side
    });
    return {x, between(placeContainerMaxYRange)};
}

ItemDraggable& CashierScanningManager::Spawn(const ItemDraggable& prefab, ItemsContainer& container, Vec2 localPos)
{
    ItemDraggable& item = engine::Copy(prefab);
    // The copy is not in the container yet, so the local position is converted through the
    // container's items parent.
    item.GetTransform().SetPosition(container.GetItemsParent()->GetTransform().ToWorld(localPos));
    container.AddItem(item);
    if (EffectsManager* effects = EffectsManager::Instance())
        effects->SpawnChangeParticles(item, item.GetTransform().Position().XY());
    return item;
}

} // namespace VidorudIvode
