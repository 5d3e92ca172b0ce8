/*
 * Carries one reward along a path and leaves it on the floor halfway. The item is made and
 * registered for saving before the flight starts, and is held disabled under the flying object
 * until its release. The release comes from the end of the first half of the flight or from a
 * scene change, whichever is first; the second half only takes the bat away.
 */
#include "game/seasons/halloween/HalloweenDeliveryController.h"

#include "engine/core/Log.h"
#include "engine/core/Random.h"
#include "engine/reflection/Fields.h"
#include "engine/time/SplineContainer.h"
#include "engine/time/Tween.h"
#include "game/items/ItemDraggable.h"
#include "game/items/colliders/BoundsCollider.h"
#include "game/items/drag/ScrollController.h"
#include "game/items/looks/OrderController.h"
#include "game/placement/floor/GridGround.h"
#include "game/saving/PersistentItemsData.h"
#include "game/saving/SavableItem.h"
#include "game/saving/SavableItemLoader.h"
#include "game/scenes/ScenesManagement.h"
#include "game/sound/Sounds.h"

using engine::Tween;
using engine::Vec2;

namespace VidorudIvode {
namespace {

constexpr float kDropPlace = 0.5f; // on the path

} // namespace

void HalloweenDeliveryController::Fields(engine::FieldVisitor& f)
{
    f("orderController", orderController);
    f("flyObject", flyObject);
    f("yDropExtremum", yDropExtremum);
    f("flyDuration", flyDuration);
    f("flyPath", flyPath);
    f("flyInEasing", flyInEasing);
    f("flyOutEasing", flyOutEasing);
}

const ItemDraggable* HalloweenDeliveryController::FindReward(const std::string& rewardName)
{
    const SavableItem* prefab = SavableItemLoader::FindPrefabObject(rewardName, true);
    const auto* reward = prefab ? prefab->Get<ItemDraggable>() : nullptr;
    // The message tells the two failures apart: no prefab of that name, or a prefab without an
    // ItemDraggable.
    if (!reward)
        engine::LogError("HalloweenDeliveryController: {} is null for quest", prefab ? "itemDraggable" : "savableItem");
    return reward;
}

bool HalloweenDeliveryController::DeliverReward(const std::string& rewardName)
{
    const ItemDraggable* reward = FindReward(rewardName);
    if (!reward) {
        engine::Destroy(GetObject());
        return false;
    }
    // Kept because the bat itself is moved to the spot below, while a later FindDropSpot still
    // needs the x it came with.
    originalPos = GetTransform().Position();
    spawnedItem = engine::Copy(*reward, flyObject.Get());
    PersistentItemsData::SaveNewlySpawnedPrefabToList(*spawnedItem);
    spawnedItem->GetTransform().SetLocalPosition({});
    spawnedItem->ResetRotation();
    // ReleaseItem has to pass the same type and object to lift this state again.
    spawnedItem->AddDisableState(ItemDisableType::DisableBoth, GetObject());

    // The item must exist by now, since the grid is asked for a place of its width.
    const Vec2 spot = FindDropSpot();
    spawnedItem->PlacementTargetPos = spot; // a save during the flight must not leave it in the air
    GetTransform().SetPosition(spot);
    orderController->SetCorrectOrder(spot);
    ShowAt(0);
    if (auto* scroll = ScrollController::Instance())
        scroll->ScrollToPosition(spot.x);
    // If the item is already on the floor when the scene changes, PutItemOnFloor does nothing.
    if (auto* scenes = ScenesManagement::Instance())
        scenes->OnSceneChange.Add(this, [this](SceneNames, SceneNames) { PutItemOnFloor(); });
    SoundSystem::PlayOn(REWARD_DELIVER_AUDIO_CLIP_NAME, *spawnedItem);

    Fly(0, kDropPlace, flyInEasing).OnComplete([this] {
        ReleaseItem();
        Fly(kDropPlace, 1, flyOutEasing).OnComplete([this] { engine::Destroy(GetObject()); });
    });
    return true;
}

Vec2 HalloweenDeliveryController::FindDropSpot() const
{
    // With a bat made at x 12 and yDropExtremum (-3, -1), this may be (12, -2). The grid, if there
    // is one, then has the last word. Each call draws a new height, so a second call can give
    // another spot.
    const Vec2 spot{originalPos.x, engine::Random::Number(yDropExtremum.x, yDropExtremum.y)};
    const auto* grid = GridGround::Instance();
    return grid ? grid->FindPlacement(spot, spawnedItem->GetBoundsCollider()->GetWidth(false)) : spot;
}

Tween HalloweenDeliveryController::Fly(float from, float to, engine::Ease ease)
{
    // Each half takes half the time: with flyDuration 4, two seconds in and two seconds out,
    // whatever the easings.
    return Tween::Value(*this, from, to, flyDuration / 2, [this](float place) { ShowAt(place); }).Ease(ease);
}

void HalloweenDeliveryController::ShowAt(float place)
{
    flyObject->GetTransform().SetPosition(flyPath->PointAt(place).WithZ(0));
}

void HalloweenDeliveryController::ReleaseItem()
{
    // Emptying the reference first makes IsCarrying false, which HalloweenManager waits for, and
    // turns a second release into nothing. The item may also be gone by now.
    ItemDraggable* item = std::exchange(spawnedItem, nullptr).Get();
    if (!item)
        return;
    item->PlacementTargetPos.reset();
    item->RemoveDisableState(ItemDisableType::DisableBoth, GetObject());
    // With a grid, FindDropSpot has already found a fitting place and only the order is left to
    // set. Without one, the item has to look for a place itself.
    if (!GridGround::Instance())
        return item->FindNewPlacement();
    item->GetOrderController()->ResetOrder(*item);
    item->GetOrderController()->SetCorrectOrder(item->GetTransform().Position().XY());
}

/// The scene change will cancel the flight.
void HalloweenDeliveryController::PutItemOnFloor()
{
    if (!spawnedItem)
        return;
    // In mid-flight the item is somewhere on the path, so it gets a floor spot before ReleaseItem
    // sets its order from its position.
    spawnedItem->GetTransform().SetPosition(FindDropSpot());
    ReleaseItem();
}

} // namespace VidorudIvode
