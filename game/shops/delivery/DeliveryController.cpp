/*
 * Runs the cycle of the delivery station. An order is drawn and shown on the screen, the order
 * belt reports what is placed on it, and its finish event triggers the judging. The answer, either
 * a reward or the rejected items, is laid out on the restock belt, whose finish event switches the
 * levers back on. The restock lever uses the same belt for a box of goods. The levers are off
 * during a run, so that the two uses do not mix.
 */
#include "game/shops/delivery/DeliveryController.h"

#include "engine/core/Lists.h"
#include "engine/core/Random.h"
#include "engine/platform/Preferences.h"
#include "engine/reflection/Fields.h"
#include "game/analytics/Discoveries.h"
#include "game/core/CollectionExtensions.h"
#include "game/core/log/Log.h"
#include "game/core/names/AudioClipName.h"
#include "game/core/records/RecordFiles.h"
#include "game/core/records/RewardFlag.h"
#include "game/items/ItemDraggable.h"
#include "game/saving/SavableItem.h"
#include "game/saving/SavableItemsManager.h"
#include "game/shops/delivery/DeliveryConveyor.h"
#include "game/shops/delivery/DeliveryItemsSO.h"
#include "game/shops/delivery/DeliveryLever.h"
#include "game/shops/delivery/DeliveryScreenController.h"
#include "game/shops/delivery/RewardData.h"
#include "game/sound/Sounds.h"

#include <algorithm>
#include <ranges>
#include <utility>

using namespace VidorudIvode;
using engine::Ref;
using SoundSystem::AudioClipName;

namespace Delivery {

namespace {

constexpr const char* GLIMMO_SPAWNED_SAVE_KEY = "I_1009_1_glimmo_spawned";
constexpr const char* ORDERS_COMPLETED_SAVE_KEY = "delivery_orders_completed_count";
constexpr float MAIN_AREA_ORDER_ITEMS_CHANCE = 0.6f;
constexpr int kSingleItemOrders = 3; // orders ask for one item until this many are completed

/// Saved with the room that holds the figure. The preference, which is written at once, follows at the next visit.
const RewardFlag glimmoGiven(GLIMMO_SPAWNED_SAVE_KEY);

int OrdersCompleted() { return RecordFiles::WholeValue(ORDERS_COMPLETED_SAVE_KEY, 0); }

// The bounds are cut to whole numbers, so {3, 6} gives 3, 4 or 5.
int RandomCount(engine::Vec2 range)
{
    return engine::Random::Whole(static_cast<int>(range.x), static_cast<int>(range.y));
}

// Compares prefab names, so that an item on the belt matches the template in an order. Empty
// references in the list are skipped, but `wanted` must be set.
bool HasSameTemplate(const ItemTemplates& items, const Ref<ItemDraggable>& wanted)
{
    return std::ranges::any_of(items, [&](const Ref<ItemDraggable>& item) {
        return item && item->GetSavableItem()->PrefabName() == wanted->GetSavableItem()->PrefabName();
    });
}

} // namespace

OrderSaveData::OrderSaveData(const ItemTemplates& orderItems)
{
    for (const Ref<ItemDraggable>& item : orderItems)
        orderPrefabNames.push_back(item->GetSavableItem()->PrefabName());
}

void OrderSaveData::Fields(engine::FieldVisitor& f) { f("orderPrefabNames", orderPrefabNames); }

ItemTemplates OrderSaveData::GetItemDraggables() const
{
    ItemTemplates items;
    // Avatars are dropped along with unknown names. The restored order may thus be shorter than
    // the saved one, and FindReward then goes by the shorter count.
    for (const std::string& name : orderPrefabNames)
        if (ItemDraggable* item = FindItemTemplate(name); item && !item->IsAvatar())
            items.emplace_back(item);
    return items;
}

void DeliveryController::Fields(engine::FieldVisitor& f)
{
    f("restockItemsRange", restockItemsRange);
    f("orderItemsRange", orderItemsRange);
    f("rewardData", rewardData);
    f("orderLever", orderLever);
    f("restockLever", restockLever);
    f("orderConveyor", orderConveyor);
    f("restockConveyor", restockConveyor);
    f("screenController", screenController);
    f("glimmoPrefab", glimmoPrefab);
    f("mainAreaDeliveryItems", mainAreaDeliveryItems);
    f("deliveryItems", deliveryItems);
    f.Method("TestCorrectOrder", this, &DeliveryController::TestCorrectOrder);
}

void DeliveryController::Created()
{
    orderLever->OnLeverPull.Add(this, [this] { SetLeversActiveStatus(false); });
    restockLever->OnLeverPull.Add(this, &DeliveryController::OnRestockLeverPull);
    orderConveyor->OnItemPlacedToConveyor.Add(this, &DeliveryController::OnItemPlacedToConveyor);
    orderConveyor->OnItemRemovedFromConveyor.Add(this, &DeliveryController::OnItemRemovedFromConveyor);
    orderConveyor->OnConveyorFinished.Add(this, &DeliveryController::OnOrderConveyorFinished);
    // Judged orders and restock boxes both end here, whatever was carried.
    restockConveyor->OnConveyorFinished.Add(this, [this](const Items&) { SetLeversActiveStatus(true); });
    restockConveyor->OnItemRemovedFromConveyor.Add(this, [this](ItemDraggable&) { UpdateRestockLever(); });
}

void DeliveryController::Started()
{
    SavableItemsManager::OnItemsLoaded().Subscribe(this, &DeliveryController::OnItemsLoaded);
}

void DeliveryController::OnItemsLoaded()
{
    if (glimmoGiven.IsSet())
        engine::Preferences::Set(GLIMMO_SPAWNED_SAVE_KEY, 1);
    orderLever->SetActiveStatus(true);
    UpdateRestockLever();
    // An order that Restore has already set is kept. This draws one if nothing usable was saved.
    if (currentOrder.empty())
        PrepareNewDeliveryOrder();
    if (restockConveyor->HasItemsOnTheWay()) { // the last run was cut short, and left them behind the housing
        SetLeversActiveStatus(false);
        restockConveyor->StartConveyor();
    }
}

void DeliveryController::SetLeversActiveStatus(bool active)
{
    // The order lever comes first because UpdateRestockLever reads its state.
    orderLever->SetActiveStatus(active);
    UpdateRestockLever();
    SoundSystem::PlayAt(active ? AudioClipName::SFX_LeverOnVar2 : AudioClipName::SFX_LeverOffVar2, *this);
}

/// One box at a time: the next comes once the last has been taken off the belt.
void DeliveryController::UpdateRestockLever()
{
    restockLever->SetActiveStatus(orderLever->IsActive() && !restockConveyor->HoldsBox());
}

// Drawing orders

void DeliveryController::PrepareNewDeliveryOrder()
{
    const int count = OrdersCompleted() < kSingleItemOrders ? 1 : RandomCount(orderItemsRange);
    const bool isFromHere = engine::Random::Number(0, 1) < MAIN_AREA_ORDER_ITEMS_CHANCE;
    ShowOrder(ShortList(isFromHere ? mainAreaDeliveryItems->GetAvailableItems(count)
                                   : DrawFromAllPlaces(&DeliveryItemsSO::GetAvailableItems, count),
                        count));
}

void DeliveryController::ShowOrder(ItemTemplates order)
{
    currentOrder = std::move(order);
    screenController->SpawnOrderItems(currentOrder);
    screenController->UpdateOrderStatus(itemsInOrderConveyor);
}

ItemTemplates DeliveryController::DrawFromAllPlaces(Source source, int count) const
{
    // Each place is asked for the full count, so four places and a count of 3 can give 12
    // candidates. ShortList cuts them down.
    ItemTemplates candidates;
    for (const Ref<DeliveryItemsSO>& place : deliveryItems)
        std::ranges::copy(((*place).*source)(count), std::back_inserter(candidates));
    return candidates;
}

/// Keeps that many at random, and tops up with shipped items of random places.
ItemTemplates DeliveryController::ShortList(ItemTemplates candidates, int count) const
{
    CollectionExtensions::Shuffle(candidates);
    // With a count of 4, seven candidates give -3 and are cut to four, while two candidates give 2
    // and lead to two more draws. The shuffle before it makes the cut random.
    const int missing = count - static_cast<int>(candidates.size());
    if (missing < 0)
        candidates.resize(static_cast<size_t>(count));
    // The additions are not compared with what is already listed, so nothing here keeps an item
    // from coming twice. The list stays short if there are no places or a place returns nothing.
    for (int i = 0; i < missing && !deliveryItems.empty(); ++i)
        std::ranges::copy(engine::Random::Pick(deliveryItems)->GetRandomItems(1), std::back_inserter(candidates));
    return candidates;
}

// Judging

void DeliveryController::OnItemPlacedToConveyor(ItemDraggable& item)
{
    engine::AddOnce(itemsInOrderConveyor, item);
    screenController->UpdateOrderStatus(itemsInOrderConveyor);
}

void DeliveryController::OnItemRemovedFromConveyor(ItemDraggable& item)
{
    std::erase(itemsInOrderConveyor, &item);
    screenController->UpdateOrderStatus(itemsInOrderConveyor);
}

void DeliveryController::OnOrderConveyorFinished(const Items& arrived)
{
    // The restock belt is not started in this case, so its finish event cannot switch the levers
    // on and it has to happen here.
    if (arrived.empty()) { // what waits on the other belt stays there
        SoundSystem::PlayAt(AudioClipName::SFX_Error, *this);
        return SetLeversActiveStatus(true);
    }
    // Each wanted entry needs at least one match; amounts are not compared and surplus items do no
    // harm. If A and B are wanted, a belt with A, A, B and C is correct.
    const bool isCorrect = std::ranges::all_of(currentOrder, [this](const Ref<ItemDraggable>& wanted) {
        return HasSameTemplate(itemsInOrderConveyor, wanted);
    });
    if (isCorrect) {
        Items extras = arrived;
        // In that example both A and the B are used up, and C remains as an extra. This has to
        // come before CompleteOrder, which replaces currentOrder.
        std::erase_if(extras, [this](const Ref<ItemDraggable>& item) { return HasSameTemplate(currentOrder, item); });
        CompleteOrder(std::move(extras));
        // Destroyed after CompleteOrder, which still needs the originals to clone the extras from.
        for (const Ref<ItemDraggable>& item : std::views::reverse(arrived)) // contents before their holders
            item->DestroyItem(true, true);
        RecordFiles::SetValue(ORDERS_COMPLETED_SAVE_KEY, std::to_string(OrdersCompleted() + 1));
    } else {
        SoundSystem::PlayAt(AudioClipName::SFX_Error, *this);
        // The arrived items themselves go back, with no copies made and none destroyed.
        restockConveyor->SpawnItemsInFinishZone(arrived, DeliveryConveyor::SpawnMode::TeleportItems);
    }

    // Needed after either outcome: the levers have been off since the pull, and the end of this
    // run switches them on.
    restockConveyor->StartConveyor();
    RuvuDiverAnalytics::ReportRepeatedUse(isCorrect ? "sent_correct_delivery_order" : "sent_incorrect_delivery_order");
}

/// Draws the next order, and lays out the reward with copies of the extras.
void DeliveryController::CompleteOrder(Items extras)
{
    Log::Message("Order was correct!");
    // Looked up before the next order is drawn, because the reward goes by the size of the
    // completed one.
    const RewardData* reward = FindReward();
    // Either mark is enough to withhold the figure, so both the flag and the preference have to be
    // unset.
    const bool givesGlimmo =
        glimmoPrefab && !glimmoGiven.IsSet() && engine::Preferences::Whole(GLIMMO_SPAWNED_SAVE_KEY) != 1;
    if (givesGlimmo)
        extras.push_back(glimmoPrefab);

    PrepareNewDeliveryOrder();
    restockConveyor->SpawnItemsInFinishZone(std::move(extras), DeliveryConveyor::SpawnMode::SeparateItems, reward);
    if (givesGlimmo)
        glimmoGiven.Set();
    SoundSystem::PlayAt(AudioClipName::SFX_Chime, *this);
}

const RewardData* DeliveryController::FindReward() const
{
    const int count = static_cast<int>(currentOrder.size());
    // The count must match exactly, and the first such entry wins. Without one the extras are
    // still laid out, but no reward. The result points into rewardData, so the list must not
    // change while it is in use.
    const auto found = std::ranges::find(rewardData, count, &RewardData::OrderItemCount);
    if (found == rewardData.end())
        return nullptr;
    Log::MessageFormat("Preparing reward for {0} items order", count);
    return &*found;
}

// Takes the shown order as completed without looking at the order belt. Nothing on that belt is
// destroyed, and the count of completed orders stays as it is.
void DeliveryController::TestCorrectOrder()
{
    CompleteOrder({});
    restockConveyor->StartConveyor();
}

void DeliveryController::OnRestockLeverPull()
{
    SetLeversActiveStatus(false);
    const int count = RandomCount(restockItemsRange);
    // Goods that the places report as missing come first; ShortList fills the rest with random
    // ones.
    restockConveyor->SpawnItemsInFinishZone(
        ShortList(DrawFromAllPlaces(&DeliveryItemsSO::GetMissingItems, count), count),
        DeliveryConveyor::SpawnMode::ItemsInBox);
    RuvuDiverAnalytics::ReportRepeatedUse("received_item_delivery");
}

// Saving

void DeliveryController::Restore(const OrderSaveData& record)
{
    // If no saved name is usable, currentOrder stays untouched, and OnItemsLoaded draws a new
    // order if it is empty.
    if (ItemTemplates order = record.GetItemDraggables(); !order.empty())
        ShowOrder(std::move(order));
}

OrderSaveData DeliveryController::State() const { return OrderSaveData(currentOrder); }

} // namespace Delivery
